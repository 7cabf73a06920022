import { z } from 'zod'
import type { InstalledApp } from '../appStore'
import { errorCodeAndData } from '../answers'
import type { ChannelAccount } from '../channelAccounts'
import type { GroupBot } from '../groupBot'
import { later } from '../operation'
import { passed, passesOn } from '../passing'
import type { QuickButtonPage } from '../quickReplies'
import { channel, numeric } from '../schemas'

export const hostRobotFlow = {
  openURL: later.called(),

  post: passesOn,
  get: passesOn,
  /** Tools for AI employees (1) and the lines for translating (2). */
  'post appstore/apps': passed({
    takes: [z.object({ apptype: z.literal([1, 2]) })],
    answers: errorCodeAndData<{ list: InstalledApp[] }>(),
    right: ['k34', 'k52'],
  }),
  'get automation:third/list': passed({
    takes: [z.object({ kind: numeric.pipe(channel) })],
    answers: errorCodeAndData<{ list: ChannelAccount[] }>(),
    right: ['k34', 'k36', 'k44'],
  }),
  'post notifychannel:getlist': passed({
    answers: errorCodeAndData<{ channels: GroupBot[] }>(),
    right: 'k34',
  }),
  'post quickbutton:litelist': passed({ answers: errorCodeAndData<QuickButtonPage>(), right: 'k36' }),
}
