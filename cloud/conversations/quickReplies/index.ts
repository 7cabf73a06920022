import type { Area } from '../../area'
import { buttonOperations } from './buttons'
import { groupOperations } from './groups'
import { importOperations } from './importing'
import { offerFirst, readerOperations } from './readers'
import { replyOperations } from './replies'
import { quickReplyMigrations } from './schema'

/** Prepared answers: the company's and each agent's own, in groups, and the buttons that go with them. */
export const quickReplies: Area = {
  migrations: quickReplyMigrations,
  answers: [groupOperations, replyOperations, importOperations, ...buttonOperations, ...readerOperations],
  refresh: offerFirst,
}
