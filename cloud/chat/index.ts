/*
 * Puts together the chat area: its migrations, the operations that answer windows, the work done
 * at start, the routing steps and the timed rounds. When a window is ready, refresh registers its
 * agent with chat.sync and then sends that window its first list, in this order because the list
 * depends on the registration.
 */
import type { Area } from '../area'
import { followAddress } from '../files/movedFiles'
import type { Desk } from '../office'
import { visibleSessions } from './lists'
import { conversationOperations } from './operations/conversation'
import { historyOperations } from './operations/history'
import { fileOperations } from './operations/files'
import { listOperations } from './operations/list'
import { indexMessages } from './messageSearch'
import { messageOperations } from './operations/messages'
import { searchOperations } from './operations/search'
import { servingOperations } from './operations/serving'
import { tagOperations } from './operations/tags'
import { dropOutdated } from './outdated'
import { writingOperations } from './operations/writing'
import { remindOverdue } from './overdue'
import { serveQueue } from './queue'
import { chatSteps } from './routing/steps'
import { chatMigrations } from './schema'

/** The window is ready: from now on it follows the conversations that its agent may see. */
function refresh(desk: Desk): void {
  const { store, hub, chat, agent } = desk
  const { query } = store
  const { groupid } = store.first(query.selectFrom('agents').select('groupid').where('id', '=', agent.id))!
  const pins = store.all(
    query.selectFrom('pins').select(['visitorid', 'istop']).where('agentid', '=', agent.id),
  )
  // Must come before the list is made: visibleSessions asks chat.sync for this agent's watcher and
  // returns an empty list when there is none.
  chat.sync.watch({
    id: agent.id,
    groupid,
    seesAll: agent.may('k5'),
    pins: new Map(pins.map(({ visitorid, istop }) => [visitorid, istop])),
  })
  hub.toSid(
    agent.sid,
    'JSChat.initCacheSessions',
    visibleSessions(desk, () => true),
  )
}

/**
 * A call of indexMessages covers at most 200 message ids, so a backlog is worked off over several:
 * with ids 1 to 450 waiting, the calls end at 200, 400 and 450, and the next one returns false.
 */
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
  ],
  start(office) {
    followAddress(office)
    dropOutdated(office)
  },
  routing: chatSteps,
  rounds: [
    { name: 'overdue answers', every: 2_000, run: remindOverdue },
    { name: 'queue', every: 2_000, run: serveQueue },
    { name: 'message search', every: 1_000, run: ({ store }) => indexMessages(store) },
    { name: 'outdated visitors', every: 60_000, run: dropOutdated },
  ],
  refresh,
}
