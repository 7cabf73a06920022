import { accessway, msgType, visitorStatus } from './enums'
import type { Message } from './message'
import type { Session } from './session'
import type { Viewer } from './sessionFilter'
import type { Id } from './sharedConfig'

/** Who acts. Page and service both ask here, so that no button is offered which the service refuses. */
export interface Actor {
  id: Id
  may(right: string): boolean
}

type Served = Pick<
  Session,
  'accessway' | 'status' | 'currentoperatorid' | 'currentoperatortype' | 'chatoperatorids'
>

const same = (a: Id, b: Id) => String(a) === String(b)

/** Whether the agent serves the conversation now. */
export const serves = ({ currentoperatorid, currentoperatortype }: Served, { id }: Actor): boolean =>
  currentoperatortype === 0 && same(currentoperatorid, id)

/** Whether the agent may write into the conversation. Where none is running, a message begins one. */
export function mayReply(session: Served, actor: Actor): boolean {
  if (session.accessway === accessway.colleague) return true
  const { status, chatoperatorids } = session
  if (status === visitorStatus.visit || status === visitorStatus.leave) return actor.may('k1')
  if (status !== visitorStatus.chat || actor.may('k6') || !chatoperatorids) return true
  return chatoperatorids.split(',').includes(String(actor.id))
}

/** A waiting visitor belongs to nobody yet: either right is enough. */
export function mayTransfer(session: Served, actor: Actor): boolean {
  if (session.accessway === accessway.colleague) return false
  if (session.status === visitorStatus.wait) return actor.may('k2') || actor.may('k3')
  return session.status === visitorStatus.chat && actor.may(serves(session, actor) ? 'k2' : 'k3')
}

export function mayEnd(session: Served, actor: Actor): boolean {
  if (session.accessway === accessway.colleague || session.status === visitorStatus.wait) return true
  return session.status === visitorStatus.chat && (serves(session, actor) || actor.may('k4'))
}

/** Agents without the right to see other agents' conversations read only their own part of one. */
export function mayRead(
  { accessway: channel }: Pick<Session, 'accessway'>,
  { msgtype, sender, receiver }: Pick<Message, 'msgtype' | 'sender' | 'receiver'>,
  viewer: Pick<Viewer, 'id' | 'seesAll'>,
): boolean {
  if (channel === accessway.colleague || viewer.seesAll) return true
  const isMine = (id: Id) => same(id, viewer.id)
  if (msgtype === msgType.visitormsg) return !receiver || isMine(receiver)
  if (msgtype === msgType.operatormsg) return isMine(sender)
  if (msgtype === msgType.autoreply) return !sender || isMine(sender)
  return msgtype !== msgType.robotmsg
}
