/*
 * Gathers the calls of the channel screens into one table by spreading three imported groups next
 * to the shared `get baseinfo`.
 */
import { errorCodeAndData } from '../answers'
import type { BoundCounts } from '../channelAccounts'
import { passed, passesOn } from '../passing'
import { shortVideoReplies } from './autoReplies'
import { marketingCards } from './marketingCards'
import { shortVideoAccounts } from './shortVideoAccounts'

/**
 * A later spread replaces an earlier entry of the same key without an error, so route keys must
 * stay distinct across the groups.
 */
export const hostChannels = {
  post: passesOn,
  get: passesOn,
  /** Screens share it, so it is open to all. */
  'get baseinfo': passed({ answers: errorCodeAndData<BoundCounts>() }),
  ...marketingCards,
  ...shortVideoAccounts,
  ...shortVideoReplies,
}
