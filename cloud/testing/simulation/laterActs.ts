/*
 * Deals with questions through left messages, work orders and forwarded texts. An act draws an
 * agent at work and a fitting row from the store, and does nothing if either is missing. Replies
 * name the open words they answer by id, the form in which Company.take looks for them in agents'
 * messages. The status or state an act sets decides which acts can pick the same row next.
 */
import { serves } from '@/contract/conversationRights'
import { visitorStatus } from '@/contract/enums'
import { atWork, serving, type Act } from './act'
import type { Chance } from './chance'
import type { Company } from './company'

/**
 * The columns used here of a row in leave_messages; rows are cast to it unchecked.
 */
interface Left {
  id: number
  sessionid: string
  visitorid: string
  accessway: number
}

/**
 * Draws an agent and a left message for which the SQL condition `where` holds. `all` has every
 * word that was left with it, whatever its state, and `open` only those still waiting for an
 * answer.
 */
function leftMessage(company: Company, chance: Chance, where: string) {
  const { name, window } = atWork(company, chance) ?? {}
  const rows = company.desk.office.store
    .statement(`SELECT * FROM leave_messages WHERE ${where}`)
    .all() as Left[]
  const left = chance.of(rows)
  if (!window || !left) return undefined
  const said = 'SELECT clientmsgid FROM leave_entries WHERE leaveid = ? AND msgtype = 1'
  // A stored clientmsgid is the id of a Word, which is how rows and words are matched.
  const ids = new Set(company.desk.office.store.statement(said).pluck().all(left.id) as string[])
  const all = [...company.words.values()].filter(({ id }) => ids.has(id))
  return { name, window, left, all, open: all.filter(({ state }) => state === 'open') }
}

/** What a customer asked before their work order was made, or wrote to it since, has its answer there. */
const SETTLED = `SELECT m.clientmsgid FROM work_orders w JOIN messages m ON m.visitorid = w.visitorid AND m.msgtype = 2
  WHERE w.id = ? AND m.createtime <= coalesce(
    (SELECT max(createtime) FROM work_order_messages WHERE workorderid = w.id AND msgtype = 0 AND senderid = 0),
    w.createtime
  )`

const ordersIn = ({ desk }: Company, state: string) =>
  desk.office.store.statement(`SELECT id FROM work_orders WHERE ${state}`).pluck().all() as number[]

/** What happens to questions beside the conversation in which they were asked. */
export const laterActs: Record<string, Act> = {
  async answerLeft(company, chance) {
    const { name, window, left, open = [] } = leftMessage(company, chance, 'status < 2') ?? {}
    if (!left) return
    const { sessionid, visitorid, accessway } = left
    // Only open words are named, so a question that was answered before isn't answered twice. With
    // c4 and c7 open the text is "It is back, c4 c7".
    const content = JSON.stringify({ content: `It is back, ${open.map(({ id }) => id).join(' ')}` })
    const reply = { sessionid, visitorid, accessway, islocal: 0, contenttype: 0, content }
    await window!.call('hostLeave', 'leaveFastreplySend', reply as never)
    return `${name} answers what ${visitorid} left: ${open.map(({ id }) => id).join(' ')}`
  },
  async settleLeft(company, chance) {
    const { name, window, left, all = [] } = leftMessage(company, chance, 'status < 2') ?? {}
    if (!left) return
    const { id, sessionid, visitorid } = left
    await window!.call('hostLeave', 'leaveUpdateLeaveMsg', {
      id,
      sessionid,
      status: chance.is(0.5) ? 2 : 3,
    } as never)
    // No text names these words, so they are closed here, whatever state they were in.
    for (const word of all) word.state = 'over'
    return `${name} settles what ${visitorid} left`
  },
  async openLeft(company, chance) {
    const { name, window, left } = leftMessage(company, chance, 'status > 1') ?? {}
    if (!left) return
    const { id, sessionid, visitorid } = left
    // Status 1 brings the message back under "status < 2", where answerLeft and settleLeft find
    // it. Its words keep their state: what settleLeft made over stays over.
    await window!.call('hostLeave', 'leaveUpdateLeaveMsg', { id, sessionid, status: 1 } as never)
    return `${name} opens again what ${visitorid} left`
  },
  async order(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const texts = { description: 'broken leg', extra: '[]', attachment: '', ccids: '', followids: '' }
    // Making the order answers nothing, so no word changes. What the visitor asked up to now can
    // be answered from the order later.
    await window!.call('hostWorkOrder', 'addWorkOrder', {
      ...texts,
      tmplateid: 1,
      visitorid: one.visitorid,
    } as never)
    return `${name} makes a work order for ${one.visitorid}`
  },
  async answerOrder(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const found = company.desk.office.store
      .statement('SELECT id, visitorid FROM work_orders WHERE state < 3')
      .all()
    const order = chance.of(found) as { id: number; visitorid: string } | undefined
    if (!window || !order) return
    // The cutoff is the customer's last message to the order, or the making of the order if there
    // is none. For an order made at 10:00 with a customer's message at 10:30, a question from
    // 10:20 counts and one from 10:40 doesn't.
    const settled = company.desk.office.store.statement(SETTLED).pluck().all(order.id) as string[]
    const open = company.openWords(({ id }) => settled.includes(id)).map(({ id }) => id)
    const text = `The new leg is on its way ${open.join(' ')}`
    const content = JSON.stringify({ contenttype: 0, content: text })
    const reply = { workorderid: order.id, msgtype: 1, accessway: 0, visitorid: '', reminder: 0, content }
    await window.call('hostWorkOrder', 'addWorkOrderMessage', reply as never)
    return `${name} writes to ${order.visitorid} from work order ${order.id}: ${text}`
  },
  async takeOrder(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // The receiver may be the same agent, or one without a line.
    const to = chance.of(company.staff.filter((one) => one.window))?.window
    const id = chance.of(ordersIn(company, 'state < 3'))
    if (!window || !to || !id) return
    // State 1 is set even if the order was further on, at 2. It also makes a new order one that
    // resolveOrder can pick.
    const change = { id, assignedoid: to.id, assignedgid: 0, state: 1 }
    await window.call('hostWorkOrder', 'updateWorkOrder', change as never)
    return `${name} gives work order ${id} to agent ${to.id}`
  },
  async reopenOrder(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // Only resolved orders are in state 3; back in state 1 they can be answered, given away and
    // resolved again.
    const id = chance.of(ordersIn(company, 'state = 3'))
    if (!window || !id) return
    await window.call('hostWorkOrder', 'updateWorkOrder', { id, state: 1 } as never)
    return `${name} opens work order ${id} again`
  },
  async resolveOrder(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // An order in state 0 is left out, so it has to be given to somebody before it can be
    // resolved.
    const id = chance.of(ordersIn(company, 'state IN (1, 2)'))
    if (!window || !id) return
    await window.call('hostWorkOrder', 'updateWorkOrder', {
      id,
      handleroid: 0,
      handlergid: 0,
      state: 3,
    } as never)
    return `${name} resolves work order ${id}`
  },
  async forward(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const guest = chance.of(company.guests)!
    if (!window) return
    // To their own visitors it's as good as an answer, and it makes theirs whom nobody has.
    const session = company.live(guest.id)
    // Somebody has a conversation, or is about to, only while it is going on or waiting; in any
    // other status it is free.
    const isFree = session && session.status !== visitorStatus.chat && session.status !== visitorStatus.wait
    const isOwn = session && (isFree || serves(session, { id: window.id, may: () => true }))
    // In a conversation that belongs to somebody else no word is named, so its questions stay open
    // and the text is a bare "We open at nine ". Answering `may` with yes leaves no missing right
    // to decide whether it is their own.
    const open = isOwn ? company.openWords(({ sessionid }) => sessionid === session.sessionid) : []
    const text = `We open at nine ${open.map(({ id }) => id).join(' ')}`
    const content = JSON.stringify({ contenttype: 0, content: text })
    await window.call('hostChat', 'forwardMsg', { content, vids: [guest.id], note: '' })
    return `${name} forwards to ${guest.id}: ${text}`
  },
}
