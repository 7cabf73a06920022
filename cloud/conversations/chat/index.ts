import type { Area } from '../../area'
import { followAddress } from '@/cloud/ground/files/movedFiles'
import { replaceAgent } from './acts/transfer'
import { conversationOperations } from './operations/conversation'
import { toThoseMeant } from './handovers'
import { learnLanguage } from './hearLanguage'
import { historyOperations } from './operations/history'
import { fileOperations } from './operations/files'
import { listOperations } from './operations/list'
import { indexMessages } from './messageSearch'
import { messageOperations } from './operations/messages'
import { searchOperations } from './operations/search'
import { servingOperations } from './operations/serving'
import { tagOperations } from './operations/tags'
import { dropOutdated } from './outdated'
import { trafficOperations } from './operations/traffic'
import { writingOperations } from './operations/writing'
import { remindOverdue } from './overdue'
import { queueSteps, serveQueue } from './queue'
import { chatMigrations } from './schema'
import { followRights, watchSessions } from './watching'

export const chat: Area = {
  migrations: chatMigrations,
  answers: [
    listOperations,
    conversationOperations,
    messageOperations,
    servingOperations,
    tagOperations,
    searchOperations,
    writingOperations,
    historyOperations,
    fileOperations,
    trafficOperations,
  ],
  start(office) {
    followAddress(office)
    dropOutdated(office)
  },
  routing: { ...queueSteps, handedOver: toThoseMeant },
  rounds: [
    { name: 'overdue answers', every: 2_000, run: remindOverdue },
    { name: 'queue', every: 2_000, run: serveQueue },
    { name: 'message search', every: 1_000, run: ({ store }) => indexMessages(store) },
    { name: 'outdated visitors', every: 60_000, run: dropOutdated },
  ],
  hears: { rightsChanged: followRights, message: learnLanguage },
  records: { agentLeft: replaceAgent },
  refresh: watchSessions,
}
