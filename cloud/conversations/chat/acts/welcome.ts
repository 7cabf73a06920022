import { accessway, msgType, operatorStatus } from '@/contract/enums'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { linesOf } from '@/contract/text/markupWords'
import type { Office } from '../../../office'
import { isForbidden } from '../../sensitiveWords/filter'
import { readSetting } from '@/cloud/ground/settings/records'
import type { LiveSession } from '../liveSessions'
import { addMessage, contentText } from '../messages/messages'
import { agentName } from '../visitors/names'
import { isExpired } from '../messages/reach'

/** The leave reasons 1 to 4, as the away replies name them. */
const reasons = [undefined, 'meeting', 'dining', 'rest', 'other'] as const

/** An editor that was left empty still gives markup. */
const isBlank = (content: string) => !linesOf(content, '[IMG]')

/** `markup`: what only the editor for the web channel gives; all other texts were typed as they are. */
function replyAs(office: Office, session: LiveSession, agentid: number, markup: string): void {
  if (isBlank(markup) || isExpired(office, session)) return
  // Agents write these too, so what they may not say is held back in the same way.
  const held = isForbidden(office.store, session.accessway, markup)
  addMessage(office, session, {
    msgtype: msgType.autoreply,
    // Windows show the agent as the sender where both are told.
    content: contentText('txt', {
      content: markup,
      sendertype: 0,
      ...(held && { extra: JSON.stringify({ entsenshit: 1 }) }),
    }),
    nickname: agentName(office, agentid),
    sender: agentid,
  })
}

/** The agent's own welcome: the text for the channel, else the one for all. */
export function sendWelcome(office: Office, session: LiveSession, agentid: number): void {
  const welcome = readSetting(office.store, 'oautoreply', agentid)
  if (!welcome.enable || session.accessway === accessway.colleague) return
  const { accessway: channel } = session
  const typed = welcome.customs?.find((entry) => Number(entry.accessway) === channel)?.content ?? ''
  const own = channel === accessway.web ? typed : plainAsMarkup(typed)
  replyAs(office, session, agentid, isBlank(own) ? plainAsMarkup(welcome.content) : own)
}

/** What the agent who serves the visitor has to say while they are away. */
export function awayReply(
  { store }: Office,
  { currentoperatorid: agentid, currentoperatortype }: LiveSession,
): string | undefined {
  if (!agentid || currentoperatortype !== 0) return undefined
  const agent = store.statement('SELECT status, leavestatus FROM agents WHERE id = ?').get(agentid) as
    { status: number; leavestatus: number } | undefined
  const reason = agent?.status === operatorStatus.leave ? reasons[agent.leavestatus] : undefined
  return (reason && readSetting(store, 'oleavereply', agentid)[reason].trim()) || undefined
}

/**
 * Answers a visitor's message with the reply for the reason why the agent is away, if there is one: once for
 * everything that the visitor writes before there is an answer, and again when the agent has left meanwhile.
 */
export function sendAwayReply(office: Office, session: LiveSession): void {
  const reply = awayReply(office, session)
  if (!reply) return
  const { store } = office
  const { currentoperatorid: agentid } = session
  const { since } = store
    .statement('SELECT since FROM agent_states WHERE agentid = ? AND until IS NULL')
    .get(agentid) as { since: number }
  const told = store
    .statement(
      'SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = ? AND sender = ? AND createtime >= ?',
    )
    .get(session.sessionid, msgType.autoreply, agentid, Math.max(session.waitsince, since))
  if (told) return
  replyAs(office, session, agentid, plainAsMarkup(reply))
}
