import { asText, choice, flag, record, whole } from './forms'
import { setting, withRight } from './setting'

/** The least number of messages from the visitor and from agents. */
const messages = record({ vmin: asText(whole(1, 100_000)), omin: asText(whole(1, 100_000)) })

/** What happens in conversations and to them by itself. */
export const dialogueRules = withRight('k52', {
  /** Whether a conversation ends after so many minutes without a message: on the web, and on other channels. */
  chatautoend: setting(
    record({
      web: asText(flag),
      webtime: asText(whole(10, 720)),
      third: asText(flag),
      thirdtime: asText(whole(10, 2_880)),
    }),
    { web: 0, webtime: 10, third: 0, thirdtime: 10 },
  ),
  /** A visitor of the web has no conversation before the first message. */
  nomsgfilter: setting(flag, 1),
  /** The reminder of answers that are overdue, after `time` seconds. */
  chattimeoutrmd: setting(record({ enable: flag, time: whole(10, 2_880) }), { enable: 1, time: 180 }),
  /** From how many messages on a conversation counts as excellent, good or average. */
  chatsessiontype: setting(record({ best: messages, good: messages, normal: messages }), {
    best: { vmin: 10, omin: 10 },
    good: { vmin: 10, omin: 10 },
    normal: { vmin: 10, omin: 10 },
  }),
  /** Conversations of an agent who goes offline: 0 back to the queue, or ended where nobody is there; 1 ended; 2 kept. */
  opofflineautoend: setting(choice(0, 1, 2), 0),
  /** A conversation ends when its visitor closes the page. */
  vcwautoend: setting(flag, 1),
  /** A customer belongs to the agent who got the conversation last. */
  tchangeowner: setting(flag, 1),
})
