import type { Area } from '../../../area'
import { followRights, watchSessions } from '../watching'
import { conversationOperations } from './conversation'
import { fileOperations } from './files'
import { historyOperations } from './history'
import { listOperations } from './list'
import { messageOperations } from './messages'
import { searchOperations } from './search'
import { servingOperations } from './serving'
import { tagOperations } from './tags'
import { trafficOperations } from './traffic'
import { writingOperations } from './writing'

/** Conversations as agents have them before them: their lists, and all that they read, write and do there. */
export const desk: Area = {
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
  hears: { rightsChanged: followRights },
  refresh: watchSessions,
}
