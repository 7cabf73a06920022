import * as z from 'zod/mini'
import { flag, list, maybe, record, text } from './forms'
import { setting } from './setting'

const yesNoText = z.enum(['0', '1'])

const general = record({
  autologin: flag,
  language: z.enum(['cn', 'big5', 'en', 'kr', 'th', 'vi']),
  fastReplyInitState: flag,
  fastReplyDbClickSend: yesNoText,
  fastReplyQuoteWay: yesNoText,
  displayInputState: flag,
})
export const changedGeneralSettings = z.partial(general)

/** What each agent settles alone. */
export const personal = {
  generalsettings: setting(general, {
    autologin: 0,
    language: 'cn',
    fastReplyInitState: 0,
    fastReplyDbClickSend: '0',
    fastReplyQuoteWay: '0',
    displayInputState: 1,
  }),
  /** The welcome: `customs` holds the texts of single channels, that of the web is markup. */
  oautoreply: setting(
    record({
      enable: flag,
      content: text(10_000),
      customs: maybe(list(record({ accessway: text(8, 1), content: text(100_000) }))),
    }),
    { enable: 0, content: '' },
  ),
  /** What answers a visitor while the agent is away, by the reason. */
  oleavereply: setting(
    record({ meeting: text(10_000), dining: text(10_000), rest: text(10_000), other: text(10_000) }),
    { meeting: '', dining: '', rest: '', other: '' },
  ),
}
