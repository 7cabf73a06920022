import { channelCan, EDIT_MINUTES, recallMinutes } from '@/contract/channelRules'
import { mayRead, mayReply } from '@/contract/conversationRights'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { fromCompany } from '@/contract/messageSides'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'
import { isForbidden } from '../sensitiveWords/filter'
import { readSetting } from '@/cloud/ground/settings/records'
import { demand, sessionFor } from './access'
import { digestOf } from '../chat/messages/digest'
import { extraOf, forVisitor, tellVisitor, withExtra } from '../chat/messages/forVisitor'
import type { LiveSession } from '../chat/liveSessions'
import { indexAgain } from '../chat/messages/messageSearch'
import { addEvent, findRow } from '../chat/messages/messages'
import { isExpired } from '../chat/messages/reach'
import { readableRow } from './readable'
import { toMessage } from '../chat/messages/toMessage'
import { agentName } from '../chat/visitors/names'
import type { MessageRow } from '../chat/schema'
import { takenBack } from '../chat/turn/turn'

const MINUTE = 60_000

/** What the page shows as the last message after a recall, in its own language. */
const RECALLED = '[UNDOMSG]'

/** Gives a text that went out another wording; `typed` tells what the agent wrote when it was translated. */
export function editMessage(
  desk: Desk,
  visitorid: string,
  msgid: string,
  text: string,
  typed = text,
): Message {
  const { store, chat, agent } = desk
  const session = sessionFor(desk, visitorid)
  const row = readableRow(desk, session, msgid)
  if (!row) throw new ServiceError('data_not_allow_edit')
  const extra = extraOf(row.content)
  demand(mayReply(session, agent) && fromCompany.includes(row.msgtype))
  const isSent = row.contenttype === contentType.txt && !Number(extra.replytype) && !extra.entsenshit
  if (!isSent || !channelCan(session.accessway, 'edit')) throw new ServiceError('data_not_allow_edit')
  if (minutesSince(desk, row) > EDIT_MINUTES) throw new ServiceError('timeout_error')
  if (session.isblack) throw new ServiceError('block_error')
  if ([text, typed].some((one) => isForbidden(store, session.accessway, one)))
    throw new ServiceError('data_error')

  const original_text = typed === text ? undefined : typed
  const edited_by = row.sender === agent.id ? undefined : agent.id
  const content = withExtra(row.content, { ...extra, edited_content: text, edited_by, original_text })
  // A translation told the former wording.
  const translation = { translate: '', translatelng: '' }
  const message = toMessage({ ...row, content, ...translation })
  store.write(() => {
    const changes = { content, ...translation }
    store.run(store.query.updateTable('messages').set(changes).where('id', '=', row.id))
    indexAgain(store, row.id)
    showAsLast(desk, session, row, digestOf(contentType.txt, JSON.stringify({ content: text })))
    chat.sync.pushToOpeners(
      session,
      'JSChat.onEditMsg',
      message,
      (watcher) => watcher.id !== agent.id && mayRead(session, message, watcher),
    )
    const shown = forVisitor(message)
    if (shown) tellVisitor(desk, session, { kind: 'edited', message: shown })
  })
  return message
}

/** Takes a message of the agent's own back, from every window and from the visitor who got it. */
export function recallMessage(desk: Desk, visitorid: string, msgid: string): void {
  const { store, chat, agent } = desk
  const session = sessionFor(desk, visitorid)
  const row = findRow(desk, visitorid, msgid)
  // Asked again after a lost answer.
  if (!row) return
  demand(row.msgtype === msgType.operatormsg && row.sender === agent.id)
  const limit = recallMinutes(session.accessway, readSetting(store, 'cmundo'))
  if (limit === undefined) throw new ServiceError('data_not_allow_edit')
  if (minutesSince(desk, row) > limit) throw new ServiceError('timeout_error')

  const wasShown = Boolean(forVisitor(toMessage(row)))
  // The platform wouldn't take it back from the customer.
  if (wasShown && isExpired(desk, session)) throw new ServiceError('token_error')
  store.write(() => {
    store.statement('DELETE FROM messages WHERE id = ?').run(row.id)
    indexAgain(store, row.id)
    showAsLast(desk, session, row, RECALLED)
    const undoclientid = row.clientmsgid
    chat.sync.pushToOpeners(session, 'JSChat.onUndoMsg', { undoclientid }, ({ id }) => id !== agent.id)
    if (wasShown) {
      tellVisitor(desk, session, { kind: 'recalled', msgid: String(row.id) })
      if (session.accessway !== accessway.colleague) takenBack(desk, session, row)
    }
    const nickname = agentName(desk, agent.id)
    addEvent(desk, session, 'undomsg', { sender: agent.id, nickname, ...(!wasShown && { inside: 1 }) })
  })
}

/** Whole minutes, as the page counts them before it offers the action. */
const minutesSince = ({ clock }: Office, { createtime }: MessageRow) =>
  Math.floor((clock.now().getTime() - createtime) / MINUTE)

function showAsLast({ chat }: Office, session: LiveSession, row: MessageRow, lastmsg: string): void {
  if (session.lastmsgtime === row.createtime) chat.live.changeSession(session, { lastmsg })
  // For an agent who may not read what came later it can be the last, too.
  chat.sync.sessionChanged(session)
}
