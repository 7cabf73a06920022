import { visitorStatus } from '@/contract/enums'
import { repeat } from '@/cloud/ground/background'
import { robot } from '@/cloud/conversations/chat/acts/by'
import { deliver } from '@/cloud/conversations/chat/acts/say'
import { asSaid, forChannel } from '@/cloud/conversations/chat/messages/forChannel'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Reply } from '../replies'

/** A conversation as an AI employee has it; what it does later holds only while it still does. */
export interface Served {
  visitorid: string
  sessionid: string
  robotid: number
}

/** The conversation, unless an agent has taken over meanwhile or it is another one. */
export function served(office: Office, { visitorid, sessionid, robotid }: Served): LiveSession | undefined {
  const session = office.chat.live.get(visitorid)
  if (session?.sessionid !== sessionid || session.status !== visitorStatus.chat) return undefined
  return session.currentoperatortype === 1 && session.currentoperatorid === robotid ? session : undefined
}

/** `about`: as in `Said`. */
export const speak = (
  office: Office,
  session: LiveSession,
  robotid: number,
  replies: readonly Reply[],
  about?: number,
) =>
  replies
    .flatMap((reply) => forChannel(session.accessway, reply))
    .map((part) => deliver(office, session, robot(robotid), { ...asSaid(part), about }))

/** The id of the last message, or of the last one of a type; another one ends a silence. */
export function lastMessage({ store }: Pick<Office, 'store'>, sessionid: string, type?: number): number {
  const sql = `SELECT MAX(id) AS id FROM messages WHERE sessionid = ?${type ? ` AND msgtype = ${type}` : ''}`
  return (store.statement(sql).get(sessionid) as { id: number | null }).id ?? 0
}

/** Shows that the AI employee is writing, where it is told to seem human. */
export function showTyping(office: Office, talk: Served): void {
  const { visitorid, sessionid, robotid } = talk
  const { enabled, typing } = readSetting(office.store, 'reception_basic', robotid).humanlike
  const news = { kind: 'typing', agentid: robotid, typing: true } as const
  if (enabled && typing && served(office, talk)) office.events.tell('news', { visitorid, sessionid, news })
}

/** Visitors forget after 5 seconds that somebody is writing. */
const SHOWN_AGAIN = 4_000

/** Shows it as long as others think about an answer. */
export async function whileTyping(office: Office, talk: Served, answer: () => Promise<void>): Promise<void> {
  showTyping(office, talk)
  const rest = repeat(() => showTyping(office, talk), SHOWN_AGAIN)
  await answer().finally(rest)
}
