import { mayRead } from '@/contract/conversationRights'
import { soughtNumbers } from '@/contract/customerValues'
import { contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'
import { isVisible, type Listed } from '@/contract/sessionFilter'
import { mentions } from '@/contract/text/accents'
import { soughtName } from '@/contract/unnamed'
import type { Desk } from '../../office'
import { visibleSessions } from './lists'
import { toMessage } from '../chat/messages/toMessage'
import { namesOf } from '../chat/visitors/names'
import { LEAST_OF_CONTACT, ownNumber } from '../chat/visitors/ownNumber'

const MOST_VISITORS = 100
const MOST_MESSAGES = 1_000

const REACHED_BY = `SELECT visitorid FROM customers
  WHERE instr(lower(concat_ws(' ', phone, email, qq, weixin)), ?) AND visitorid IN (SELECT value FROM json_each(?))`

/** Live visitors who have a number or an address with these signs: in their record, or as the one from which they write. */
function reachedBy({ store, chat }: Desk, wanted: string): Set<string> {
  const forms = soughtNumbers(wanted).filter(({ length }) => length >= LEAST_OF_CONTACT)
  if (!forms.length) return new Set()
  const sessions = chat.live.all()
  const ids = JSON.stringify(sessions.map(({ visitorid }) => visitorid))
  const known = forms.flatMap((form) => store.statement(REACHED_BY).pluck().all(form, ids) as string[])
  const numbers = forms.map((form) => form.replace('+', ''))
  const writing = sessions.filter(
    (session) =>
      numbers.some((number) => session.openid.includes(number)) && ownNumber(store, session).ownnumber,
  )
  return new Set([...known, ...writing.map(({ visitorid }) => visitorid)])
}

/** Whether the agent would see a conversation, too, without the right to see those of others. */
function ownTo({ chat, agent }: Desk): (session: Listed) => boolean {
  const viewer = chat.sync.watcher(agent.id)!
  return (session) => isVisible(session, { ...viewer, seesAll: false })
}

/** Live visitors by name, by a way to reach them or by their whole id, those of one agent or of all, the latest first. */
export function searchVisitors(desk: Desk, keyword: string, oid: number): Session[] {
  const wanted = soughtName(keyword).trim().toLowerCase()
  const reached = reachedBy(desk, wanted)
  const found = visibleSessions(
    desk,
    (session) =>
      (!oid || session.currentoperatorid === oid) &&
      (session.visitorid === wanted ||
        reached.has(session.visitorid) ||
        namesOf(desk, session).some((name) => mentions(name, wanted))),
  ).reverse()
  if (found.length <= MOST_VISITORS) return found
  // In a large company many have the same name; the agent's own are found in any case.
  const chosen = new Set([...new Set([...found.filter(ownTo(desk)), ...found])].slice(0, MOST_VISITORS))
  return found.filter((session) => chosen.has(session))
}

interface MessageQuery {
  keyword: string
  /** 1 agents, 2 visitors. */
  sender: number
  /** 1 files, 2 links. */
  type: number
  /** Midnight at the start of the first and of the last day; 0 for no limit. */
  starttime: number
  endtime: number
}

const senders: Record<number, string> = {
  0: '1',
  1: `m.msgtype <> ${msgType.visitormsg}`,
  2: `m.msgtype = ${msgType.visitormsg}`,
}
const types: Record<number, string> = {
  0: '1',
  1: `m.contenttype = ${contentType.file}`,
  2: `m.contenttype = ${contentType.imgtxtlink}`,
}

/** What was said in the live conversations that the agent may see, by visitor, the newest first. */
export async function searchMessages(desk: Desk, query: MessageQuery) {
  const { keyword, sender, type, starttime, endtime } = query
  const viewer = desk.chat.sync.watcher(desk.agent.id)!
  const isOwn = ownTo(desk)
  const saidIn = (sessions: Session[], count: number) => {
    const condition = {
      sql: `m.sessionid IN (SELECT value FROM json_each(?)) AND ${senders[sender]} AND ${types[type]} AND m.createtime >= ? AND m.createtime < ?`,
      parameters: [JSON.stringify(sessions.map(({ sessionid }) => sessionid)), starttime, endOfDay(endtime)],
    }
    return desk.reader.run('findSaying', keyword, condition, count)
  }
  // Among the newest hits of everybody the agent's own could be too old to be there.
  const own = await saidIn(visibleSessions(desk, isOwn), MOST_MESSAGES)
  const others = visibleSessions(desk, (session) => !isOwn(session))
  const left = MOST_MESSAGES - own.length
  const rows = others.length && left ? [...own, ...(await saidIn(others, left))] : own

  const maps: Record<string, Message[]> = {}
  for (const message of rows.map((row) => toMessage(row))) {
    const session = desk.chat.live.get(message.visitorid)
    if (session && mayRead(session, message, viewer)) (maps[message.visitorid] ??= []).push(message)
  }
  const sessions = visibleSessions(desk, ({ visitorid }) => visitorid in maps)
  const seen = new Set(sessions.map(({ visitorid }) => visitorid))
  for (const visitorid of Object.keys(maps)) if (!seen.has(visitorid)) delete maps[visitorid]
  return { sessions: sessions.reverse(), maps }
}

function endOfDay(midnight: number): number {
  if (!midnight) return Number.MAX_SAFE_INTEGER
  const day = new Date(midnight)
  return day.setDate(day.getDate() + 1)
}
