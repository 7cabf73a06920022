/*
 * Plays the agents' part in the simulation. An act draws an agent, mostly together with a
 * conversation or message, and returns undefined when nothing fits. Otherwise it calls the service
 * through that agent's window and returns a sentence telling what was done. Agents answer by
 * putting the ids of open words, such as c12, into their text: Company.take finds them in the
 * stored message and marks those words over. Recalling, blocking and unblocking change the state
 * of words right here instead, after the call.
 */
import { visitorStatus } from '@/contract/enums'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { outgoing } from '../visitors'
import { atWork, serving, type Act } from './act'
import type { Chance } from './chance'
import { isTalking, type Company } from './company'
import { questions, says } from './visitorActs'

export const agentActs: Record<string, Act> = {
  async swear(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    // The text names no word id, so no question could count as answered by it.
    await window!.call('hostChat', 'sendText', outgoing(one.visitorid, 'damn', id) as never)
    return `${name} writes to ${one.visitorid} what nobody may`
  },
  async read(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const { visitorid } = one
    const { Messages } = await window!.call('hostChat', 'loadConversation', visitorid)
    // An empty conversation gives undefined here, and readMessages isn't called.
    const seqid = Messages.at(-1)?.seqid
    if (seqid) await window!.call('hostChat', 'readMessages', { visitorid, seqid } as never)
    return `${name} reads ${visitorid}`
  },
  async answer(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    // Only open words of this very conversation are named. With c4 and c7 open the text is "Yes,
    // c4 c7", and Company.take marks both as over. With none open the agent writes all the same.
    const open = company.openWords(({ sessionid }) => sessionid === one.sessionid).map((word) => word.id)
    await window!.call('hostChat', 'sendText', outgoing(one.visitorid, `Yes, ${open.join(' ')}`, id) as never)
    return `${name} answers ${one.visitorid} ${open.join(' ')}`
  },
  async note(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    await window!.call(
      'hostChat',
      'sendText',
      outgoing(one.visitorid, 'A regular', id, { replytype: 1 }) as never,
    )
    return `${name} notes something about ${one.visitorid}`
  },
  async accept(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    // With nobody at a window the list is empty and chance.of gives undefined, so the call below
    // is reached only with an agent. The draw uses up a number even then, which shifts all later
    // draws.
    const waiting = chance.of(all.filter(({ status }) => status === visitorStatus.wait))
    if (!waiting) return
    await window!.call('hostChat', 'acceptChat', waiting.visitorid)
    return `${name} takes ${waiting.visitorid} out of the queue`
  },
  async takeOver(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    // Counts what an AI employee has (type 1) as well as what another agent has. An id alone
    // wouldn't do, as it is compared with agents' ids only. The window is there whenever this
    // runs, since conversations come only together with an agent.
    const isOthers = (one: LiveSession) =>
      one.currentoperatortype === 1 || one.currentoperatorid !== window!.id
    const other = chance.of(all.filter((one) => isTalking(one) && isOthers(one)))
    if (!other) return
    const { visitorid } = other
    await window!.call('hostChat', 'transferChat', {
      visitorid,
      opid: String(window!.id),
      remark: '',
    } as never)
    return `${name} takes ${visitorid} over`
  },
  async transfer(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    // The receiver has to be signed in, but needs no line, so a conversation can go to somebody
    // who is missing from company.present.
    const to = chance.of(company.staff.filter((other) => other.window && other.window !== window))
    if (!one || !to) return
    const { visitorid } = one
    await window!.call('hostChat', 'transferChat', {
      visitorid,
      opid: String(to.window!.id),
      remark: '',
    } as never)
    return `${name} transfers ${visitorid} to ${to.name}`
  },
  async end(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    await window!.call('hostChat', 'closeChat', one.visitorid)
    return `${name} ends the conversation with ${one.visitorid}`
  },
  async endAsAsked(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    const guest = company.guests.find(({ id }) => id === one?.visitorid)
    if (!guest) return
    // The question has to come before closeChat, while the conversation still goes on.
    // Company.take keeps a question open if it was stored less than MOMENT before the close, so
    // this one can outlast its conversation.
    const told = says(company, guest, id, chance.of(questions)!)
    await window!.call('hostChat', 'closeChat', guest.id)
    return `${told} as ${name} ends the conversation`
  },
  async write(company, chance, id) {
    const { name, window } = atWork(company, chance) ?? {}
    const guest = chance.of(company.guests)!
    if (!window) return
    // The guest may have no live conversation. The id to compare with is then undefined, no word
    // fits, and the text is a bare "Hello ".
    const open = company.openWords(({ sessionid }) => sessionid === company.live(guest.id)?.sessionid)
    const text = `Hello ${open.map((word) => word.id).join(' ')}`
    await window.call('hostChat', 'sendText', outgoing(guest.id, text, id) as never)
    return `${name} writes to ${guest.id}: ${text}`
  },
  async invite(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    const visitor = chance.of(all.filter(({ status }) => status === visitorStatus.visit))
    if (!visitor) return
    await window!.call('hostChat', 'inviteChat', visitor.visitorid)
    return `${name} invites ${visitor.visitorid}`
  },
  async openVisitor(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    const one = chance.of(all)
    if (!one) return
    await window!.call('hostChat', 'saveCustomerInfo', {
      visitorid: one.visitorid,
      sessionid: '',
      fields: { remark: name },
    } as never)
    return `${name} keeps ${one.visitorid} as a customer`
  },
  async recall(company, chance) {
    const { name, window, row } = ownMessage(company, chance) ?? {}
    if (!row) return
    await window!.call('hostChat', 'undoMsg', row.visitorid, String(row.id))
    const session = company.live(row.visitorid)
    const later = 'SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = 3 AND id > ?'
    // Taking back an answer opens its questions again, but only while their conversation still
    // goes on and holds no later agent message. If message 40 named c4 and is recalled, c4 opens
    // again; with an agent's message 45 in the same conversation it stays as it is.
    for (const [id] of row.content.matchAll(/c\d+/g)) {
      const word = company.words.get(id)!
      const isThere = session?.sessionid === word.sessionid && isTalking(session)
      // For a blocked visitor the word becomes shut, the state from which unblock can open it
      // later.
      if (isThere && !company.desk.office.store.statement(later).get(word.sessionid, row.id))
        word.state = session.isblack ? 'shut' : 'open'
    }
    return `${name} recalls what they wrote to ${row.visitorid}`
  },
  async edit(company, chance) {
    const { name, window, row } = ownMessage(company, chance) ?? {}
    if (!row) return
    const { visitorid, id, content } = row
    // The content is stored as JSON, so the text has to be taken out first. Word ids survive the
    // change: "Yes, c4" becomes "Yes, c4!".
    const text = `${(JSON.parse(content) as { content: string }).content}!`
    await window!.call('hostChat', 'editMsg', { visitorid, msgid: String(id), content: text })
    return `${name} words anew what they wrote to ${visitorid}`
  },
  async askForRating(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    await window!.call('hostChat', 'inviteScore', { visitorid: one.visitorid })
    return `${name} asks ${one.visitorid} for a rating`
  },
  async changeStatus(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // Status 1 comes up four times in seven, the others once each, so that agents don't spend most
    // of the time away from it.
    const status = chance.of([1, 1, 1, 1, 2, 3, 4])!
    await window?.call('hostMain', 'changeStatus', status, status === 2 ? 1 : 0)
    return window && `${name} sets status ${status}`
  },
  async block(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const { visitorid } = one
    await window!.call('hostChat', 'addBlacklist', { visitorid, reason: '', blockip: 0 })
    // Company.take never sets this state, so it has to be done here. Open words from any
    // conversation of the visitor are shut; those told or over stay as they are.
    for (const word of company.openWords((open) => open.visitorid === visitorid)) word.state = 'shut'
    return `${name} blocks ${visitorid}`
  },
  async unblock(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    const blocked = chance.of(all.filter(({ isblack }) => isblack))
    if (!blocked) return
    // The conversation id decides what becomes of shut words. With c3 from an earlier conversation
    // and c8 from this one, still going on, c3 becomes over and c8 open.
    const { visitorid, sessionid } = blocked
    await window!.call('hostChat', 'removeBlacklist', { visitorid })
    // As long as the conversation goes on it was a mistake.
    for (const word of company.words.values())
      if (word.state === 'shut' && word.visitorid === visitorid)
        word.state = word.sessionid === sessionid && isTalking(blocked) ? 'open' : 'over'
    return `${name} unblocks ${visitorid}`
  },
}

function ownMessage(company: Company, chance: Chance) {
  const { name, window } = atWork(company, chance) ?? {}
  if (!window) return undefined
  const newest =
    'SELECT id, visitorid, content FROM messages WHERE msgtype = 3 AND sender = ? ORDER BY id DESC LIMIT 3'
  // These are the agent's three newest messages across all conversations, so one that has ended
  // can be hit too. Without any, the draw gives undefined and neither recall nor edit does
  // anything.
  const rows = company.desk.office.store.statement(newest).all(window.id)
  const row = chance.of(rows) as { id: number; visitorid: string; content: string } | undefined
  return row && { name, window, row }
}
