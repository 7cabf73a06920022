import * as z from 'zod/mini'
import { visitorLanguages } from '../visitorLanguages'
import { choice, flag, maybe, record, text, whole } from './forms'
import { setting, withRight } from './setting'

/** What agents and visitors can do in a conversation. */
export const extendedFunctions = withRight('k52', {
  /** Who translates: `channel` 0 the service itself, 1 the installed app `appid` of the tool `mode`. */
  tsprovider: setting(record({ channel: flag, mode: choice(0, 1, 2), appid: maybe(text(64)) })),
  /** Whether a new visitor's language is told by the first message, and what holds otherwise. */
  lngdetect: setting(
    record({
      enable: flag,
      /** On the web; "auto" goes by the browser. */
      deflang: z.enum(['auto', ...visitorLanguages]),
      /** On other channels. */
      otherlang: maybe(z.enum(visitorLanguages)),
    }),
    { enable: 0, deflang: 'auto', otherlang: 'en' },
  ),
  /** What visitors find in the chat window. */
  cwebfeatures: setting(
    record({
      filetransfer: flag,
      webnotify: flag,
      viewhistory: flag,
      viewlatest: flag,
      speechtotext: flag,
      hidelogo: flag,
    }),
    { filetransfer: 0, webnotify: 1, viewhistory: 1, viewlatest: 1, speechtotext: 1, hidelogo: 1 },
  ),
  /** Agents can recall messages for `timespan` minutes. */
  cmundo: setting(record({ enable: flag, timespan: whole(1, 180) }), { enable: 0, timespan: 2 }),
  /** Agents see what visitors are typing. */
  cmpredict: setting(flag, 0),
  /** Agents can keep what they copied in the customer's record at once. */
  cmfastsave: setting(flag, 0),
  /** Visitors' and agents' messages are searched for sensitive words. */
  sensvenable: setting(flag, 0),
  sensoenable: setting(flag, 0),
})
