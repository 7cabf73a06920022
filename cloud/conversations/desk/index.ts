import type { Area } from '../../area'
import { followRights, watchSessions } from './watching'
import { conversationOperations } from './operations/conversation'
import { fileOperations } from './operations/files'
import { historyOperations } from './operations/history'
import { listOperations } from './operations/list'
import { messageOperations } from './operations/messages'
import { searchOperations } from './operations/search'
import { servingOperations } from './operations/serving'
import { tagOperations } from './operations/tags'
import { trafficOperations } from './operations/traffic'
import { writingOperations } from './operations/writing'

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
