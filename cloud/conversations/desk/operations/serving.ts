/*
 * Covers who serves a conversation: accepting, closing, inviting and transferring, singly or for
 * many at once, and the list of agents to transfer to. Closing and transferring wait for their
 * turn in the queue of each conversation concerned, while accepting and inviting act at once.
 * Batches that accept, invite or close skip conversations already in the wanted state; a batch
 * transfer acts on each one.
 */
import { operatorStatus, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { TransferCandidate } from '@/contract/session'
import { mentions } from '@/contract/text/accents'
import { absolute } from '@/cloud/company/agents/records'
import { answers } from '../../../area'
import type { Desk } from '../../../office'
import { forEach, sessionFor } from '../access'
import { inviteChat } from '../../chat/acts/invite'
import { inOrder, inOrderForAll } from '../inOrder'
import type { LiveSession } from '../../chat/liveSessions'
import { agentLoads } from '../../chat/routing/agents'
import { isOver } from '../sending'
import { acceptChat, closeChat, transferChat } from '../serving'

/** Other accounts can't be reached: this service holds one company. */
function noOtherAccount(): never {
  throw new ServiceError('account_invalid')
}

const invite = (desk: Desk, visitorid: string): void =>
  void inviteChat(desk, sessionFor(desk, visitorid), desk.agent.id)

/**
 * Being in a chat isn't enough: the operator type must be 0 as well, or the conversation can still
 * be accepted.
 */
const isServed = ({ status, currentoperatortype }: LiveSession): boolean =>
  status === visitorStatus.chat && currentoperatortype === 0

/** Does for each what is still to be done: where somebody was quicker, nothing has failed. */
function forRest(
  desk: Desk,
  visitorids: readonly string[],
  isDone: (session: LiveSession) => boolean,
  act: (visitorid: string) => void,
): void {
  // The state is asked for right before each act, so it reflects what was done earlier in the same
  // batch.
  forEach(visitorids, (id) => {
    if (!isDone(sessionFor(desk, id))) act(id)
  })
}

export const servingOperations = answers('hostChat', {
  acceptChat(desk, visitorid) {
    const session = sessionFor(desk, visitorid)
    if (!isServed(session)) return acceptChat(desk, visitorid)
    // Somebody was quicker.
    const { hub, agent } = desk
    const { currentoperatorid } = session
    // Losing the race is no error. Just the window that asked is told who has the conversation,
    // and an agent who accepts their own again hears nothing.
    if (currentoperatorid !== agent.id) hub.toSid(agent.sid, 'JSChat.onChatTaken', currentoperatorid)
  },
  closeChat: (desk, visitorid) => inOrder(desk, visitorid, () => closeChat(desk, visitorid)),
  inviteChat: (desk, visitorid) => invite(desk, visitorid),

  batchAcceptChat: (desk, visitorids) => forRest(desk, visitorids, isServed, (id) => acceptChat(desk, id)),
  // `isOver` is asked inside the turn, so a conversation that ended while the batch waited is
  // skipped.
  batchCloseChat: (desk, visitorids) =>
    inOrderForAll(desk, visitorids, () => forRest(desk, visitorids, isOver, (id) => closeChat(desk, id))),
  batchInviteChat: (desk, visitors) => {
    const visitorids = visitors.map(({ visitorid }) => visitorid)
    forRest(desk, visitorids, isServed, (id) => invite(desk, id))
  },

  loadTransferObjects: (desk, word, current) => transferCandidates(desk, word, Number(current)),
  transferChat: (desk, { visitorid, opid, remark }) =>
    inOrder(desk, visitorid, () => transferChat(desk, visitorid, Number(opid), remark)),
  batchTransferChat: (desk, { visitorids, opid, remark }) =>
    inOrderForAll(desk, visitorids, () =>
      forEach(visitorids, (id) => transferChat(desk, id, Number(opid), remark)),
    ),

  loadTransferOutObjects: noOtherAccount,
  transferOutChat: noOtherAccount,
  batchTransferOutChat: noOtherAccount,
})

/** The name that customers read, and those of the agent's groups. */
const ALIASES = `SELECT concat_ws(char(10), friendlyname, (SELECT group_concat(name, char(10)) FROM agent_groups g
  WHERE g.id IN (SELECT value FROM json_each(groupids)))) FROM agents WHERE id = ?`

/**
 * Who is there, save the agent who serves the conversation now: those online first, then whoever serves the fewest.
 * Agents can also take one over themselves. The word finds them by their names, and everybody of a group by that.
 */
function transferCandidates(desk: Desk, word: string, current: number): TransferCandidate[] {
  const { store, address } = desk
  // Loads are prepared once for the whole list and then looked up by agent.
  const load = agentLoads(desk)
  const rows = store.all(
    store.query
      .selectFrom('agents')
      .select(['id', 'avatar', 'operatorname', 'status', 'leavestatus'])
      .where('deleted', '=', 0)
      .where('status', '!=', operatorStatus.offline)
      .where('id', '!=', current)
      .orderBy('id'),
  )
  // `pluck` gives the bare string instead of a row. It runs once for each agent, with names parted
  // by line breaks.
  const aliases = store.statement(ALIASES).pluck()
  const sought = word.trim().toLowerCase()
  // Trimmed and in lower case, so an empty word or mere spaces seek nothing in particular. The
  // line break keeps a word from matching across the end of one name and the start of the next.
  return rows
    .filter(({ id, operatorname }) => mentions(`${operatorname}\n${String(aliases.get(id))}`, sought))
    .map((row) => ({ ...row, avatar: absolute(address, row.avatar), count: load(row.id) }))
    .sort((a, b) => order(a) - order(b) || a.count - b.count)
}

/**
 * Status weighs more than load: an agent online with 5 conversations stands above one who is away
 * with none. Equal ones keep the order of their ids from the query.
 */
const order = ({ status }: { status: number }) => (status === operatorStatus.online ? 0 : 1)
