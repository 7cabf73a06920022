/*
 * Compares what the simulated company has stored with what it shows, tells and promises. A rule
 * gets the `Company` and gives a sentence about the first thing wrong, or something falsy. `play`
 * goes through `rules` after each act and again after the pause that follows it, and through
 * `nightly` once all steps are done; the first sentence ends the play, so the order of the entries
 * decides which rule is named. A visitor's id in the sentence lets `play` add the end of that
 * conversation. Not all rules only read: one shortens what windows were sent, and one has the
 * history written again.
 */
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { Session, SyncPayload } from '@/contract/session'
import { mayRead } from '@/contract/conversationRights'
import type { WorkOrder } from '@/contract/workOrders'
import { agentsWith } from '@/cloud/company/agents/rights'
import { agentsWithOrders, isManned } from '@/cloud/crm/workOrders/access'
import { isSomebodyThere, lastLeft } from '@/cloud/company/agents/outage'
import { deskOf } from '@/cloud/company/agents/signIn'
import { IS_SHOWN } from '@/cloud/conversations/chat/messages/forVisitor'
import { isHandedOver } from '@/cloud/conversations/chat/routing/handovers'
import { visibleSessions } from '@/cloud/conversations/desk/lists'
import { findMessage } from '@/cloud/conversations/chat/messages/messages'
import { isInReach } from '@/cloud/conversations/chat/messages/reach'
import { waitingOnes } from '@/cloud/conversations/chat/queue'
import { agentLoads } from '@/cloud/conversations/chat/routing/agents'
import { catchUp } from '@/cloud/insights/history/enter'
import { waitingFor } from '@/cloud/crm/leaveMessages/records'
import { countAnew } from '../countAnew'
import { said, type Company, type Word } from './company'
import { STREET } from './visitorActs'

/** Gives what is wrong, or nothing. */
type Rule = (company: Company) => string | undefined | false

const { chat, wait } = visitorStatus

const EXISTS = 'SELECT 1 FROM agents WHERE id = ? AND deleted = 0'
/**
 * Finds a row if the message belongs to a left message with a status below 2 that an agent handles
 * who isn't deleted.
 */
const IN_CHARGE = `SELECT 1 FROM leave_entries e JOIN leave_messages m ON m.id = e.leaveid
  JOIN leave_agents h ON h.leaveid = m.id AND h.handles JOIN agents a ON a.id = h.agentid AND a.deleted = 0
  WHERE e.clientmsgid = ? AND m.status < 2`

const { visitormsg, operatormsg, robotmsg, robottooperator, operatortransferchat, undomsg } = msgType
const { autoreply, keywordmsg } = msgType

/** Who is passed on can wait, whatever was said before. */
const LAST_SAID = `SELECT content ->> 'content' FROM messages WHERE sessionid = ?
  AND msgtype IN (${visitormsg}, ${operatormsg}, ${robotmsg}, ${robottooperator}, ${operatortransferchat}, ${undomsg})
  ORDER BY id DESC LIMIT 1`

/**
 * One row for each left message with status 0, its clientmsgids joined by commas. Those without an
 * entry of msgtype 1 fall out by the join.
 */
const PENDING = `SELECT visitorid, group_concat(clientmsgid) AS ids FROM leave_messages l
  JOIN leave_entries e ON e.leaveid = l.id AND e.msgtype = 1 WHERE l.status = 0 GROUP BY l.id`

/**
 * True during the first minute after `servedSince`. A visitor without an entry there gives NaN,
 * which is never below 60,000, and so counts as one who came long ago.
 */
const hasJustCome = ({ desk, servedSince }: Company, visitorid: string) =>
  desk.clock.now().getTime() - servedSince.get(visitorid)! < 60_000

/** Why nobody sees to an open question. */
function forgotten(company: Company, { id, visitorid, sessionid }: Word): string | undefined {
  // The order of the checks matters: an agent who handles the left message settles it even if the
  // conversation is over, so that is asked before the end is. After it come the queue, the AI
  // employee, and at last the agent.
  const { store } = company.desk.office
  const session = company.live(visitorid)
  if (session?.isblack || store.statement(IN_CHARGE).get(id)) return undefined
  const what = `${id} of ${visitorid}`
  // The word may belong to an earlier conversation than the live one. Then the live one can't
  // vouch for it, whatever its status.
  if (session?.sessionid !== sessionid || session.endtime) return `${what} is over, and nobody has it`
  if (session.status === wait) return undefined
  if (session.status !== chat) return `${what} is in no conversation, and nobody has it`
  // An AI employee leaves it at what went out by itself, and can take its time, as people do.
  if (session.currentoperatortype === 1)
    return !company.isCalm || hasJustCome(company, visitorid) || company.words.get(id)!.hasReply
      ? undefined
      : `${what} has no word of the AI employee`
  // Undefined if the agent has no window now. Then what they may read isn't checked, and only
  // `waitsince` decides.
  const desk = company.present.find(({ window }) => window.id === session.currentoperatorid)
  const viewer = desk && company.desk.office.chat.sync.watcher(desk.window.id)
  const message = findMessage(company.desk.office, visitorid, id)!
  if (viewer && session.askedsince && !mayRead(session, message, viewer))
    return `${what} can't be read by ${desk.name}, who has it`
  // The word is still open, so the conversation has to carry the time since when it waits; 0 would
  // mean that somebody has answered.
  return session.waitsince ? undefined : `${what} waits, and counts as answered`
}

/** What customers of platforms wrote to an account that was bound, and have read nothing of since somebody spoke to them before. */
const UNTOLD = `SELECT 1 FROM messages w JOIN visitors v USING (visitorid)
  JOIN bound_accounts a ON a.kind = v.accessway AND a.appid = v.appid AND a.createtime <= w.createtime
  WHERE w.visitorid = @visitorid AND w.clientmsgid = @id AND v.accessway <> ${accessway.web} AND NOT EXISTS (
    SELECT 1 FROM messages m WHERE m.visitorid = w.visitorid AND m.msgtype IN (${autoreply}, ${keywordmsg})
    AND m.id > coalesce((
      SELECT max(m.id) FROM messages m
      WHERE m.visitorid = w.visitorid AND m.msgtype IN (${operatormsg}, ${robotmsg}) AND m.id < w.id AND ${IS_SHOWN}
    ), 0)
  )`

const FREE = `SELECT id, operatorname AS name, maxreception FROM agents WHERE status = 1 AND deleted = 0`

const ORDERS = 'SELECT id, assignedoid, assignedgid FROM work_orders WHERE state IN (1, 2)'

/** Addresses that were told before they were asked for, or after the company has turned to something else. */
const UNASKED = `SELECT c.visitorid, c.address FROM customers c
  JOIN messages m ON m.visitorid = c.visitorid AND m.msgtype = 2 AND m.content ->> 'content' = c.address
  WHERE c.address LIKE @street || '%' AND (
    SELECT b.content ->> 'content' FROM messages b WHERE b.visitorid = c.visitorid AND b.id < m.id
    AND b.content ->> 'content' IN (@asked, @sale) ORDER BY b.id DESC LIMIT 1
  ) IS NOT @asked`

/** Each after every step. */
export const rules: Record<string, Rule> = {
  'nobody is forgotten': (company) => {
    // Only words that ask for something count, and the first forgotten one is enough.
    for (const word of company.openWords(({ asks }) => asks)) {
      const why = forgotten(company, word)
      if (why) return why
    }
    return undefined
  },
  'who waits for somebody was told so': (company) => {
    const { office } = company.desk
    for (const { id: visitorid } of company.guests) {
      const session = company.live(visitorid)
      // Who is in a conversation needs no notice, and who is out of reach can't be sent one.
      if (!session || session.isblack || session.status === chat || !isInReach(office, session)) continue
      // Words stand in the map in the order they were added, so the last match is the visitor's
      // newest.
      const last = [...company.words.values()].findLast((word) => word.visitorid === visitorid)
      if (last?.state !== 'open' || !last.asks) continue
      // `UNTOLD` begins at the last thing an agent or AI employee said before the word. If that
      // has id 25 and the word id 40, an automatic reply with id 30 is enough, though it came
      // before the word, and one with id 20 isn't. If nobody has spoken yet, the search begins at
      // 0 and any automatic reply will do.
      if (office.store.statement(UNTOLD).get({ visitorid, id: last.id }))
        return `${visitorid} waits with ${last.id}, and has read nothing of it`
    }
    return undefined
  },
  'who has an answer waits nowhere': (company) => {
    const { words, passedOn } = company
    const { office } = company.desk
    for (const { visitorid, sessionid, status, waitsince, vcount } of office.chat.live.all()) {
      // Who has said goodbye needs nobody, unless the conversation was passed on: then somebody
      // else still has to see to it.
      const isOver = company.hasTakenLeave(visitorid) && !passedOn.has(sessionid)
      // Leaving the queue may take a moment, so this is only wrong once the company is calm.
      // Without `vcount` the visitor isn't judged here.
      if (status === wait && company.isCalm && vcount && (!waitsince || isOver))
        return `${visitorid} needs nobody, and stands in the queue`
      if (status !== wait && !waitsince) continue
      // The newest message of the listed kinds counts. If the visitor says `said.known` and is
      // then passed on, the passing on is newer, and waiting is right again.
      if (office.store.statement(LAST_SAID).pluck().get(sessionid) === said.known)
        return `${visitorid} has an answer, and waits`
    }
    const left = office.store.statement(PENDING).all() as { visitorid: string; ids: string }[]
    // Thanks as the very first word of a visitor can't close anything, so it may count as a left
    // message.
    const isFirst = ({ id, visitorid }: Word) =>
      [...words.values()].find((word) => word.visitorid === visitorid)?.id === id
    const isThankful = (word: Word) =>
      /^(Thanks|Solved)/.test(word.text) && !passedOn.has(word.sessionid) && !isFirst(word)
    // Every word of the left message has to be thanks. With "a,b", where a is "Thanks" and b a
    // question, it rightly waits for an answer.
    const thankful = left.find(({ ids }) => ids.split(',').every((id) => isThankful(words.get(id)!)))
    return thankful && `${thankful.visitorid} has said thanks, and counts as somebody who left a message`
  },
  'what goes out by itself is true': ({ wrongs }) => wrongs[0],
  // What a platform no longer takes isn't a fault of the program.
  'the log is empty': ({ errors }) => errors.find((error) => !/(timeout|token)_error/.test(error)),
  'a conversation is with somebody who is there, in the queue or over': (company) => {
    // Checks each live conversation for fields that contradict each other: first who has it, then
    // its end, then the times it waits since.
    const { store, chat: talks } = company.desk.office
    for (const session of talks.live.all()) {
      const { visitorid, status, endtime, currentoperatorid: by, currentoperatortype: type } = session
      if (session.accessway === accessway.colleague) continue
      const { waitsince, askedsince, waitreply, unread } = session
      if (status === chat) {
        // A type other than 0 means an AI employee, who is only there while switched on, which is
        // state 0. An agent is there as long as they aren't deleted, even if they are signed out.
        const isThere = type
          ? store.statement('SELECT 1 FROM robots WHERE id = ? AND state = 0').get(by)
          : store.statement(EXISTS).get(by)
        if (!isThere) return `${visitorid} is with ${type ? 'AI employee' : 'agent'} ${by}, who isn't there`
        if (endtime) return `${visitorid} has an end, and goes on`
      } else if (by) return `${visitorid} has status ${status}, and is with ${by}`
      // An end has to clear all three, or a conversation that is over would still count as
      // waiting.
      if (endtime && (waitsince || waitreply || unread)) return `${visitorid} waits after the end`
      if (!waitsince && waitreply) return `${visitorid} has an answer, and counts as overdue`
      // An open question and `waitsince` go together until the end: whoever clears one of them has
      // to look after the other.
      if (!endtime && askedsince > 0 && !waitsince) return `${visitorid} has asked, and nobody owes a word`
    }
    return undefined
  },
  'nobody waits in the queue for nothing': (company) => {
    const { office } = company.desk
    const load = agentLoads(office)
    const agents = office.store.statement(FREE).all() as { id: number; name: string; maxreception: number }[]
    // The limit itself is full: with a `maxreception` of 5, a load of 4 leaves room and a load of
    // 5 doesn't.
    const free = agents.find(({ id, maxreception }) => load(id) < maxreception)
    const now = office.clock.now().getTime()
    // The minute runs from the later of the two times. Who came five minutes ago but has waited
    // for 30 seconds isn't found yet.
    const waiting = waitingOnes(office).find(
      ({ requesttime, waitsince }) => now - Math.max(requesttime, waitsince) > 60_000,
    )
    if (!waiting) return undefined
    // A free agent is of no use to who wants a certain one or was handed over, so those go on to
    // the check for late ones. For the others this returns either way, calm or not.
    if (free && !waiting.wantedoid && !isHandedOver(office, waiting.visitorid))
      return company.isCalm && `${waiting.visitorid} waits, and ${free.name} is free`
    // The shortest of the three spans has to be over 20 minutes. With 50 minutes in the queue, 30
    // since the last one left and 10 on the clock, it is 10, and nobody is late.
    const isLate =
      Math.min(now - waiting.requesttime, now - lastLeft(office), office.clock.elapsed()) > 20 * 60_000
    return (
      isLate &&
      company.isCalm &&
      !isSomebodyThere(office) &&
      `${waiting.visitorid} waits, and everybody has gone home`
    )
  },
  'hours are counted for those who are there': ({ desk }) => {
    const { store } = desk.office
    // The comparison on the left gives 1 or 0, and the count has to be the same number. So an
    // agent at work needs exactly one open entry with their present status: none is wrong, and so
    // are two.
    const wrong = `SELECT operatorname FROM agents a WHERE (status > 0) <>
      (SELECT count(*) FROM agent_states s WHERE s.agentid = a.id AND until IS NULL AND s.status = a.status)`
    const name = store.statement(wrong).pluck().get()
    // Compared with undefined, as a name may be empty and would then pass for no result.
    return name !== undefined && `${String(name)} has other hours than their status`
  },
  'badges tell what waits': (company) => {
    const { store } = company.desk.office
    for (const { name, window } of company.present) {
      // The newest notice with a count is what the window shows. A window that holds no such
      // notice isn't judged.
      const told = window.pushes.findLast(
        ([entry, notice]) => entry === 'JSMain.noticeUpdate' && 'lmcount' in (notice as object),
      )
      const count = waitingFor(store, window.id)
      const shown = (told?.[1] as { lmcount?: number } | undefined)?.lmcount
      if (shown !== undefined && shown !== count)
        return `${name} reads ${shown} left messages, and has ${count}`
    }
    return undefined
  },
  'what is stored is what is shown': (company) => {
    const { store, chat: talks } = company.desk.office
    const all = `SELECT v.*, s.* FROM visitors v JOIN sessions s ON s.sessionid = v.sessionid WHERE v.listed = 1`
    const stored = store.statement(all).all() as { visitorid: string; isblack: number }[]
    // The counts are compared first, because the loop below goes by the stored rows and wouldn't
    // notice a live conversation that isn't stored.
    if (stored.length !== talks.live.all().length) return `${stored.length} are stored as listed`
    for (const row of stored) {
      // The store keeps `isblack` as a number and the live conversation as a truth value, so it is
      // made a number for the strict comparison. If there is no live conversation it becomes NaN,
      // which equals nothing, and the row is reported.
      const shown = {
        ...talks.live.get(row.visitorid),
        isblack: Number(talks.live.get(row.visitorid)?.isblack),
      }
      // Goes by the stored columns, so each of them needs a field of the same name and type in the
      // live conversation. A field that is only live isn't looked at.
      const other = Object.entries(row).find(([key, value]) => shown[key as 'isblack'] !== value)
      if (other)
        return `${row.visitorid} has ${other[0]} ${other[1]}, and shows ${shown[other[0] as 'isblack']}`
    }
    return undefined
  },
  'windows have heard of every change': (company) => {
    for (const { name, window } of company.present) {
      const desk = deskOf(company.desk.office, window.sid)
      if (!desk) return `${name} is signed in no more`
      // What the cloud would list for this agent now. The rest of the rule builds the list the
      // window must have by what it was sent, and compares the two.
      const present = visibleSessions(desk, () => true)
      // The pushes are gone through in the order they came: a conversation that was removed and
      // then updated is there, and the other way round it is gone.
      const list = new Map<string, Session>()
      for (const [entryPoint, argument] of window.pushes) {
        if (entryPoint === 'JSChat.updateSessions')
          for (const session of argument as Session[]) list.set(session.visitorid, session)
        else if (entryPoint === 'JSChat.removeSessions')
          for (const id of argument as string[]) list.delete(id)
        else if (entryPoint === 'JSChat.updateVisitorInfo') {
          const session = argument as Session
          list.set(session.visitorid, session)
        } else if (entryPoint === 'JSChat.syncData') {
          const { Sessions = [], States = [] } = argument as SyncPayload
          // Whole conversations go in before the states, which hold only some fields and are laid
          // over what the list already has.
          for (const session of Sessions) list.set(session.visitorid, session)
          for (const state of States) list.set(state.visitorid, { ...list.get(state.visitorid)!, ...state })
        }
      }
      // One that begins, or begins anew, reads its list.
      if (window.last('JSChat.initCacheSessions')) {
        list.clear()
        for (const session of present) list.set(session.visitorid, session)
      }
      // What is known by now needn't be heard again.
      const notices = window.pushes.filter(([entryPoint]) => entryPoint === 'JSMain.noticeUpdate').slice(-10)
      // One update with the whole list takes the place of all pushes so far, so the next check
      // goes on from here instead of from an empty list. The newest notices stay because the rule
      // about badges reads them.
      window.pushes.splice(0, Infinity, ['JSChat.updateSessions', [...list.values()]], ...notices)
      if (present.length !== list.size) return `${name} sees ${list.size} of ${present.length} conversations`
      for (const session of present) {
        // Equal lengths don't mean equal conversations. One that the window lacks gives undefined
        // here and fails at `sessionid`.
        const shown = list.get(session.visitorid)
        for (const key of [
          'sessionid',
          'status',
          'currentoperatorid',
          'currentoperatortype',
          'lastmsg',
          'vcount',
          'isblack',
        ] as const)
          if (shown?.[key] !== session[key])
            return `${name} sees ${session.visitorid} with ${key} ${String(shown?.[key])}, not ${String(session[key])}`
      }
    }
    return undefined
  },
  'every open work order is on the list of somebody who may see to it': ({ desk: { office } }) => {
    const agents = agentsWithOrders(office.store)
    const orders = office.store.statement(ORDERS).all() as Pick<
      WorkOrder,
      'id' | 'assignedoid' | 'assignedgid'
    >[]
    // An order with an agent is judged by that agent alone, even if it has a group too. Only with
    // `assignedoid` 0 does the group have to be manned.
    const lost = orders.find(({ assignedoid, assignedgid }) =>
      assignedoid ? !agents.includes(assignedoid) : !isManned(office.store, assignedgid),
    )
    return lost && `work order ${lost.id} waits for agent ${lost.assignedoid} or group ${lost.assignedgid}`
  },
  'a customer belongs to nobody, or to one who may open them': ({ desk: { office } }) => {
    // 0 stands for nobody, and also keeps the list in the query from being empty when no agent has
    // the right.
    const agents = [0, ...agentsWith(office.store, 'k13')]
    const wrong = `SELECT visitorid, owneroid FROM customers WHERE owneroid NOT IN (${agents.join()})`
    const lost = office.store.statement(wrong).get() as { visitorid: string; owneroid: number } | undefined
    return lost && `${lost.visitorid} belongs to ${lost.owneroid}`
  },
  'what is stored as an answer was asked for': ({ desk: { office } }) => {
    // For each stored address, the newest earlier message that is either the question or the sale
    // has to be the question. With the question at id 10, the sale at 12 and the address at 15,
    // the sale is found, and the address is wrong. If neither came before it, the result is NULL,
    // which `IS NOT` counts as different too.
    const wrong = office.store
      .statement(UNASKED)
      .get({ street: STREET, asked: said.address, sale: said.sale })
    const { visitorid, address } = (wrong ?? {}) as { visitorid?: string; address?: string }
    return visitorid && `"${address}" of ${visitorid} answers something else`
  },
  'all that was taken is there once': ({ words, desk }) => {
    const { store } = desk.office
    // The same count tells of a word that got lost, which makes it too low, and of one that was
    // stored twice, which makes it too high.
    const count = store
      .statement("SELECT count(*) FROM messages WHERE msgtype = 2 AND clientmsgid <> ''")
      .pluck()
      .get()
    return count !== words.size && `${words.size} words were taken, and ${String(count)} are stored`
  },
}

/**
 * The order matters, as `difference` compares rows by their place.
 */
const HISTORY = 'SELECT * FROM history ORDER BY sessionid'

/** Each once a day is over. */
export const nightly: Record<string, Rule> = {
  'the history says the same when it is written anew': ({ desk: { office } }) => {
    const { store } = office
    // Goes on until `catchUp` has nothing more to do. Otherwise `kept` would lack what is still
    // due, and the second writing would seem to differ.
    while (catchUp(office));
    const kept = store.statement(HISTORY).all()
    // Marks every conversation of the history as changed, so that the next `catchUp` writes it
    // again. Those that are marked already are passed over.
    store.statement('INSERT OR IGNORE INTO history_changes SELECT sessionid FROM history').run()
    while (catchUp(office));
    return difference(kept, store.statement(HISTORY).all())
  },
  'figures are the same when they are counted anew': ({ desk: { office } }) => {
    const { kept, anew } = countAnew(office.store)
    // The second pair is only compared if the first shows no difference.
    return difference(kept[0]!, anew[0]!) ?? difference(kept[1]!, anew[1]!)
  },
}

/** What can only be guessed later: who was where by then. */
const guessed: readonly string[] = ['isvisit', 'receiver', 'since', 'firstchatgid']
/** And whether an AI employee's visitor still waited when an agent came. */
const guessedBesideRobots: readonly string[] = [...guessed, 'rcount', 'firstspan']

/**
 * Gives the first difference between two lists of rows in the same order, or undefined. The
 * lengths come first, so that every place in one list has a row in the other.
 */
function difference(kept: readonly unknown[], anew: readonly unknown[]): string | undefined {
  if (kept.length !== anew.length) return `${kept.length} rows were kept, and ${anew.length} are found`
  for (const [place, row] of kept.entries()) {
    // The kept row decides what is excused. An `rcount` of 2 that becomes 3 is reported if
    // `firstrobot` is 0, and passed over if it is set.
    const left = (row as { firstrobot?: number }).firstrobot ? guessedBesideRobots : guessed
    // Only columns of the kept row are looked at, and values have to be strictly equal, so 1 and
    // "1" differ.
    const other = Object.entries(row as object).find(
      ([key, value]) => !left.includes(key) && (anew[place] as Record<string, unknown>)[key] !== value,
    )
    if (other)
      return `${other[0]} was ${String(other[1])}, and is ${String((anew[place] as Record<string, unknown>)[other[0]])}: ${JSON.stringify(row)}`
  }
  return undefined
}
