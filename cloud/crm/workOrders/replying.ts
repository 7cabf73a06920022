/*
 * Carries messages both ways between a work order and the customer's conversation. An agent's
 * reply is checked, turned into a conversation message and queued per customer; then one write
 * sends it, records it for the statistics, stores it in the order and updates the order's state.
 * Sending also notes in `work_order_talks` which order the customer is now talking to.
 * `keepAnswer` looks there for each message event to decide whether the customer's words belong to
 * an order, and drops the entry once somebody else has written to them.
 */
import type { z } from 'zod'
import { isWebChannel } from '@/contract/channelRules'
import { contentType, enumErrorCode, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { ServiceError } from '@/contract/serviceError'
import { workOrderState, type OrderReply, type UnsentReason, type WorkOrder } from '@/contract/workOrders'
import { type newOrderMessage } from '@/contract/workOrderRequests'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { say } from '@/cloud/conversations/chat/acts/say'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { extraOf, isRobots, withExtra } from '@/cloud/conversations/chat/messages/forVisitor'
import { inOrder, inOrderAfter } from '@/cloud/conversations/desk/inOrder'
import { marksFor, type Outgoing } from '@/cloud/conversations/desk/sending'
import { translatedContent } from '@/cloud/conversations/desk/translating'
import { recordFact } from '@/cloud/company/facts'
import type { Desk, Office } from '../../office'
import { orderFor } from './access'
import { changeOrder } from './changing'
import { isFor } from './operating'
import { addMessage } from './stream'

const { open, working, resolved } = workOrderState

type Said = Pick<Outgoing, 'contenttype' | 'content'>
type Given = z.output<typeof newOrderMessage>

/**
 * Adds an answer, which also reaches the customer wherever that is possible, or a note, which never does. Either answers
 * an escalation, and begins the work of whoever has the order.
 */
export function addWorkOrderMessage(desk: Desk, given: Given) {
  // Checked before anything is translated or queued, so a resolved order refuses at once.
  const { visitorid } = openOrder(desk, given)
  const said = saidBy(given)
  const translating = translatedContent(desk, said)
  // Both ways queue by customer, so a short answer can't overtake an earlier one that still waits
  // for its translation.
  return translating
    ? inOrderAfter(desk, visitorid, translating, (content) => add(desk, given, { ...said, content }))
    : inOrder(desk, visitorid, () => add(desk, given, said))
}

function openOrder(desk: Desk, { workorderid }: Given): WorkOrder {
  const order = orderFor(desk, Number(workorderid))
  if (order.state === resolved) throw new ServiceError('session_status_error')
  return order
}

function add(desk: Desk, given: Given, said: Said) {
  const { store, agent: by } = desk
  return store.write(() => {
    // Read again, because the order may have been resolved or changed while this reply waited for
    // its turn.
    const order = openOrder(desk, given)
    const { id, state } = order
    const { content } = given
    const isNote = content.replytype === 1
    const sent = isNote ? {} : send(desk, order, said)
    // Counts an answer even if `send` gave a reason why it didn't arrive. It has to look for
    // earlier answers before it adds its own: a note, an answer and another answer get `isfirst`
    // 0, 1 and 0.
    recordReply(desk, order, isNote)
    const message = addMessage(desk, id, { msgtype: 1, senderid: by.id, content, ...sent })
    // A note begins the work as well, but a reply by somebody who doesn't have the order leaves
    // its state alone.
    const begun = state === open && isFor(desk, order)
    changeOrder(desk, id, { reminder: 0, state: begun ? working : state }, { by: by.id })
    return message
  })
}

function recordReply(desk: Desk, { id: workorderid, createtime }: WorkOrder, isNote: boolean): void {
  const { store, clock, agent: by } = desk
  const answered = 'SELECT 1 FROM work_order_replies WHERE workorderid = ? AND isnote = 0 LIMIT 1'
  recordFact(desk, 'work_order_replies', by.id, {
    workorderid,
    span: clock.now().getTime() - createtime,
    isnote: isNote ? 1 : 0,
    isfirst: isNote || store.statement(answered).get(workorderid) ? 0 : 1,
  })
}

/**
 * Codes that aren't listed here become 'refused'.
 */
const reasons: Partial<Record<number, UnsentReason>> = {
  [enumErrorCode.block_error]: 'blocked',
  [enumErrorCode.timeout_error]: 'late',
  [enumErrorCode.visitorid_invalid]: 'nobody',
  [enumErrorCode.session_status_error]: 'gone',
}

/** When the customer last wrote to a work order. */
const HEARD =
  'SELECT max(createtime) FROM work_order_messages WHERE workorderid = ? AND msgtype = 0 AND senderid = 0'

/** Brings an answer into the customer's conversation or last visit; gives the message, or the reason where it can't. */
function send(
  desk: Desk,
  { id, visitorid, createtime }: WorkOrder,
  said: Said,
): { unsent?: UnsentReason; messageid?: number } {
  const { chat, store, agent: by } = desk
  // `max` over no rows gives null, so an order to which the customer hasn't written yet counts
  // from its creation.
  const about = (store.statement(HEARD).pluck().get(id) as number | null) ?? createtime
  try {
    const { msgid, content } = chat.live.writeTo(visitorid, (session) => {
      // Who has left a web page can't be reached there any more; on other channels this check
      // doesn't stop the answer.
      if (isWebChannel(session.accessway) && session.status === visitorStatus.leave)
        throw new ServiceError('session_status_error')
      const extra = extraOf(said.content)
      const content = withExtra(said.content, { ...extra, ...marksFor(desk, session, said, extra) })
      return say(desk, session, agent(by.id), { ...said, content, workorderid: id, about })
    })
    const messageid = Number(msgid)
    // A held answer keeps its message id but starts no talk, so it doesn't tie the customer's next
    // message to this order.
    if (extraOf(content).entsenshit) return { unsent: 'held', messageid }
    // Comes after `say`, since an agent's message that passes through `keepAnswer` ends the
    // customer's talk.
    store
      .statement('INSERT OR REPLACE INTO work_order_talks (visitorid, workorderid) VALUES (?, ?)')
      .run(visitorid, id)
    return { messageid }
  } catch (error) {
    // The reason is returned instead of thrown, so that `add` goes on and the order keeps the
    // answer. Any other error stops the reply.
    if (error instanceof ServiceError) return { unsent: reasons[error.code] ?? 'refused' }
    throw error
  }
}

/** The answer as a message of a conversation. Quick replies mark their line breaks with tags. */
function saidBy({ content: reply, anonym, to_lang }: Given): Said {
  const { contenttype, content = '', url, thumburl = url }: OrderReply = reply
  // A type given with the reply wins over `anonym`.
  const replytype = reply.replytype ?? (anonym ? 2 : 0)
  // Tags become line breaks before the text is turned into markup; the other way round, 'a<br>b'
  // would show its tag to the customer.
  const body =
    contenttype === contentType.img
      ? { url, thumburl }
      : { content: plainAsMarkup(content.replace(/<br\s*\/?>/gi, '\n')) }
  return { contenttype, content: withExtra(JSON.stringify(body), { replytype, to_lang }) }
}

export const endTalk = (
  { store }: Office,
  { visitorid }: Pick<ChatEvents['reachedOut'], 'visitorid'>,
): void => void store.statement('DELETE FROM work_order_talks WHERE visitorid = ?').run(visitorid)

const { visitormsg, operatormsg } = msgType

const DAY = 24 * 3_600_000
/** A resolved order hears of its customer for one more day. */
const TALK = `SELECT t.workorderid FROM work_order_talks t JOIN work_orders w ON w.id = t.workorderid
  WHERE t.visitorid = @visitorid AND (w.state <> ${resolved} OR EXISTS (
    SELECT 1 FROM work_order_resolutions r WHERE r.time > @since AND r.workorderid = w.id
  ))`
const REACHED = `SELECT 1 FROM work_order_messages
  WHERE workorderid = ? AND msgtype = 1 AND messageid > 0 AND createtime > ? LIMIT 1`

/**
 * What a customer writes after an answer from a work order belongs to it, until somebody else writes to them. What an AI employee
 * says to their answer, where no agent is there to read it, doesn't count for a day.
 */
export function keepAnswer(office: Office, { visitorid, message }: ChatEvents['message']): void {
  const { store } = office
  const { msgtype, contenttype, content, createtime } = message
  const isByRobot = isRobots(message)
  if (msgtype !== visitormsg && msgtype !== operatormsg && !isByRobot) return
  // Counted back from the time of the message, not from the present.
  const since = createtime - DAY
  const id = store.statement(TALK).pluck().get({ visitorid, since }) as number | undefined
  if (id === undefined) return
  // Has to stand before the next check, which would end the talk. If an answer arrived 23 hours
  // ago, the talk goes on; if the last one arrived 25 hours ago, the robot's message ends it.
  if (isByRobot && store.statement(REACHED).get(id, since)) return
  if (msgtype !== visitormsg) return endTalk(office, { visitorid })
  // Type 0 and sender 0 are what `HEARD` looks for when the next answer is sent.
  addMessage(office, id, { msgtype: 0, senderid: 0, content: answerIn(contenttype, content) })
  changeOrder(office, id, {}, { by: 0 })
}

function answerIn(contenttype: number, content: string): OrderReply {
  if (contenttype === contentType.txt) {
    return { contenttype: 0, content: (JSON.parse(content) as MessageContents['txt']).content }
  }
  // Other types keep their content as the conversation has it, still in JSON.
  if (contenttype !== contentType.img) return { contenttype, content }
  const { url, thumburl } = JSON.parse(content) as MessageContents['img']
  return { contenttype: 1, url, thumburl }
}
