import { asText, choice, flag, idNumber, list, record, text, whole } from './forms'
import { setting, withRight } from './setting'

const milliseconds = whole(0, Number.MAX_SAFE_INTEGER)

const condition = record({
  /** 0 channel, 1 landing page, 2 chat page, 3 source page, 4 region, 5 browser language. */
  match_type: choice(0, 1, 2, 3, 4, 5),
  /** 0 contains, 1 does not contain, 2 equals, 3 does not equal. */
  option: choice(0, 1, 2, 3),
  /** The channel's code, or for a region 0 domestic, 1 foreign. */
  sub_type: whole(0, 1_000),
  /** For a channel its accounts as JSON text: a list of `appid` or of records with one. */
  value: text(100_000, 1),
})

/** Who gets a new conversation. */
export const distribution = withRight('k52', {
  /** 0 by turns in order, 1 the first in order with room, 2 the least busy, 3 at random. */
  allotbasescheme: setting(choice(0, 1, 2, 3), 0),
  /** Whoever came for one agent waits for that agent or leaves a message. */
  allotselchat: setting(flag, 1),
  /** The owner of a customer gets them beyond the limit of conversations too. */
  allotprotect: setting(flag, 1),
  /** Those who return go to the agent who served them last. */
  allotrepeat: setting(flag, 1),
  /** Rules that come before the scheme, the first that fits deciding. */
  allotcustom: setting(
    record({
      enable: flag,
      rules: list(
        record({
          id: milliseconds,
          name: text(20, 1),
          /** 0 one condition is enough, 1 all are needed. */
          type: flag,
          conditions: list(condition, 5),
          /** A group has `oid` -1, an agent `gid` -1 or 0. */
          targets: list(record({ gid: idNumber, oid: idNumber }), 5),
          /** When no target is free: 0 the next rules decide, 1 the visitor leaves a message. */
          unmatch: flag,
        }),
      ),
    }),
    { enable: 1, rules: [] },
  ),
  /** To whom a conversation goes whose first message stays unanswered; `gid` 0 lets the scheme decide. */
  allotdlytrans: setting(
    record({
      enable: flag,
      rules: list(record({ id: milliseconds, seconds: asText(whole(20, 180)), gid: asText(idNumber) }), 3),
    }),
    { enable: 1, rules: [] },
  ),
})
