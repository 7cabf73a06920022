import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import type { ChannelAccount } from '../channelAccounts'
import { passed, passesOn } from '../passing'
import type { QuickButtonPage } from '../quickReplies'
import { channel, numeric } from '../schemas'

export const hostAutomation = {
  post: passesOn,
  get: passesOn,
  'get third/list': passed({
    takes: [z.object({ kind: numeric.pipe(channel) })],
    answers: errorCodeAndData<{ list: ChannelAccount[] }>(),
    right: 'k44',
  }),
  'post quickbutton:litelist': passed({ answers: errorCodeAndData<QuickButtonPage>(), right: 'k44' }),
}
