import type { Area } from '../area'
import type { Desk } from '../office'
import { conversationOperations } from './operations/conversation'
import { historyOperations } from './operations/history'
import { fileOperations } from './operations/files'
import { listOperations } from './operations/list'
import { followMessages } from './messageSearch'
import { messageOperations } from './operations/messages'
import { searchOperations } from './operations/search'
import { servingOperations } from './operations/serving'
import { tagOperations } from './operations/tags'
import { dropOutdated } from './outdated'
import { followOverdue } from './overdue'
import { chatMigrations } from './schema'

/** The window is ready: from now on it follows the conversations that its agent may see. */
function refresh({ store, hub, chat, agent }: Desk): void {
  const { query } = store
  const { groupid } = store.first(query.selectFrom('agents').select('groupid').where('id', '=', agent.id))!
  const pins = store.all(
    query.selectFrom('pins').select(['visitorid', 'istop']).where('agentid', '=', agent.id),
  )
  const sessions = chat.sync.watch({
    id: agent.id,
    groupid,
    seesAll: agent.may('k5'),
    pins: new Map(pins.map(({ visitorid, istop }) => [visitorid, istop])),
  })
  hub.toSid(agent.sid, 'JSChat.initCacheSessions', sessions)
}

export const chat: Area = {
  migrations: chatMigrations,
  answers: [
    listOperations,
    conversationOperations,
    messageOperations,
    servingOperations,
    tagOperations,
    searchOperations,
    historyOperations,
    fileOperations,
  ],
  start(office) {
    const ends = [followOverdue(office), followMessages(office), dropOutdated(office)]
    return () => ends.forEach((end) => end())
  },
  refresh,
}
