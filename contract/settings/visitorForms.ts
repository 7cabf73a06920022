import {
  asText,
  choice,
  flag,
  idNumber,
  list,
  listOrBlank,
  maybe,
  record,
  text,
  translated,
  whole,
} from './forms'
import { setting, withRight } from './setting'

/** A customer field as it was when it came into the form: 0 text, 1 number, 2 time, 3 one of `items`, 4 several. */
const kind = choice(0, 1, 2, 3, 4)
const items = list(text(1_000))
const tags = maybe(listOrBlank(translated))

/** What visitors are shown and asked before, after and in place of a conversation. */
export const visitorForms = withRight('k52', {
  /** More visitors than `limit` don't wait; "[number]" in the text stands for the place in the queue. */
  queueset: setting(record({ tip: translated, limit: whole(20, 180), enable: flag }), {
    tip: { default: '您好，当前等待人数[number]人。客服会尽快来接待您，感谢您的耐心等待。' },
    limit: 20,
    enable: 1,
  }),
  /** The question by whose answer a visitor comes to a group or, unless `oid` is 0, to an agent. */
  callotform: setting(
    record({
      items: list(record({ label: translated, gid: asText(idNumber), oid: asText(idNumber) }), 10),
      tip: translated,
      enable: flag,
    }),
  ),
  /** What visitors tell of themselves before the conversation. */
  ccollectform: setting(
    record({
      onlynew: flag,
      tip: translated,
      fields: list(record({ kind, name: text(64, 1), title: text(1_000), must: flag, items })),
      enable: flag,
    }),
  ),
  /** What visitors fill in while nobody is there; `upload` lets them add pictures. */
  lmform: setting(
    record({
      upload: asText(flag),
      tip: translated,
      fields: list(record({ kind, field: text(64, 1), name: text(1_000), must: flag, items })),
    }),
  ),
  /** The agents who get left messages by turns. */
  lmallot: setting(listOrBlank(record({ gid: asText(idNumber), oid: asText(idNumber) })), []),
  /** The rating: its text, the tags of good and bad ratings, and whether a bad one needs a tag or a remark. */
  evatset: setting(
    record({
      tip: maybe(translated),
      sattags: tags,
      unsattagsreqd: maybe(flag),
      unsatcontreqd: maybe(flag),
      unsattags: tags,
    }),
  ),
  /** Visitors are asked for a rating when a conversation has ended. */
  evatauto: setting(flag, 1),
})
