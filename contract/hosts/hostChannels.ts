import { errorCodeAndData } from '../answers'
import type { BoundCounts } from '../channelAccounts'
import { passed, passesOn } from '../passing'
import { shortVideoReplies } from './autoReplies'
import { marketingCards } from './marketingCards'
import { shortVideoAccounts } from './shortVideoAccounts'

export const hostChannels = {
  post: passesOn,
  get: passesOn,
  'get baseinfo': passed({ answers: errorCodeAndData<BoundCounts>(), right: ['k46', 'k47', 'k48'] }),
  ...marketingCards,
  ...shortVideoAccounts,
  ...shortVideoReplies,
}
