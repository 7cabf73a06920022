import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { isVisible } from '@/contract/sessionFilter'
import { withoutTurns } from '@/contract/text/names'
import type { Desk, Office } from '../../../office'
import { holds } from '@/cloud/ground/rights'
import type { VisitorTable } from '../schema'

type Changes = Partial<Omit<VisitorTable, 'visitorid' | 'sessionid'>>

/** What is to be known of a visitor, whose names anybody may have chosen. */
export const withPlainName = <Facts extends Changes>(facts: Facts): Facts => ({
  ...facts,
  ...(facts.nickname && { nickname: withoutTurns(facts.nickname) }),
  ...(facts.remark && { remark: withoutTurns(facts.remark) }),
})

/** Changes what is known of a visitor, live or not, in every list that shows them. */
export function changeVisitor({ store, chat }: Office, visitorid: string, given: Changes): void {
  const changes = withPlainName(given)
  const session = chat.live.get(visitorid)
  if (!session) {
    store.run(store.query.updateTable('visitors').set(changes).where('visitorid', '=', visitorid))
    return
  }
  store.write(() => {
    chat.live.changeVisitor(session, changes)
    chat.sync.visitorChanged(session)
  })
}

/** Whether a visitor is on the blacklist: nothing goes to them unasked. */
export const isBlocked = ({ store }: Pick<Office, 'store'>, visitorid: string): boolean =>
  store.statement('SELECT isblack FROM visitors WHERE visitorid = ?').pluck().get(visitorid) === 1

/** Screens that show visitors beyond the conversations an agent has part in. */
const beyondOwn = ['k5', 'k41']

/** The history shows everybody their own conversations, and with one of these rights those of others or of robots. */
const readsHistoryOfOthers = ({ agent }: Desk) => agent.may('k23') && (agent.may('k24') || agent.may('k9'))

const TOOK_PART = `SELECT 1 FROM sessions s JOIN session_agents a ON a.sessionid = s.sessionid
  WHERE s.visitorid = ? AND a.agentid = ? AND a.agenttype = 0 LIMIT 1`

type Partners = Pick<VisitorTable, 'accessway' | 'initiator' | 'receiver'>

const partnersIn = ({ store }: Office, visitorid: string) =>
  store
    .statement('SELECT accessway, initiator, receiver FROM visitors WHERE visitorid = ?')
    .get(visitorid) as Partners | undefined

/** The same for what is done with customers alone: a colleague has no customer data, tags or work orders. */
export function demandVisitor(desk: Desk, visitorid: string): void {
  demandReader(desk, visitorid)
  if (partnersIn(desk, visitorid)?.accessway === accessway.colleague)
    throw new ServiceError('accessway_error')
}

/** Refuses agents who have nothing to do with the visitor. A talk between colleagues concerns the two alone. */
export function demandReader(desk: Desk, visitorid: string): void {
  const { store, chat, agent } = desk
  const visitor = partnersIn(desk, visitorid)
  if (visitor?.accessway === accessway.colleague) {
    if (visitor.initiator === agent.id || visitor.receiver === agent.id) return
    throw new ServiceError('authorize_error')
  }
  if (holds(desk, beyondOwn) || readsHistoryOfOthers(desk) || desk.opens(desk, visitorid)) return
  const session = chat.live.get(visitorid)
  const viewer = chat.sync.watcher(agent.id)
  if (session && viewer && isVisible(session, viewer)) return
  if (!store.statement(TOOK_PART).get(visitorid, agent.id)) throw new ServiceError('authorize_error')
}
