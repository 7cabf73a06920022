import { serves } from '@/contract/conversationRights'
import { accessway, visitorStatus } from '@/contract/enums'
import { settingRecord } from '@/contract/settings'
import { endSignIns } from '../../accounts/signIn'
import { setStatus } from '../../accounts/status'
import { bindAccount, unbindAccount } from '../../channels/accounts'
import { reachOut } from '../../chat/acts/reachOut'
import { askForPerson } from '../../answering/person'
import { visitorEnds, visitorRates, visitorWrites } from '../../chat/visitorActions'
import { beginVisit } from '../../chat/visits'
import { takeLeave } from '../../dialogueRules/departure'
import { readSetting, saveSetting } from '../../settings/records'
import { openChat } from '../../visitor/arrival'
import { outgoing } from '../visitors'
import type { LiveSession } from '../../chat/liveSessions'
import type { TestAgent } from '../startDesk'
import type { Chance } from './chance'
import { isTalking, type Company, type Guest, type Word } from './company'

/** Does something, if it can be done just now, and tells what. */
export type Act = (company: Company, chance: Chance, id: string) => unknown

const isWeb = (guest: Guest) => guest.channel === accessway.web

function says(company: Company, guest: Guest, id: string, text: string, asks = true): string {
  const { desk, words } = company
  if (isWeb(guest) && !guest.isThere) come(company, guest, 0, 0)
  words.set(id, { id, text, visitorid: guest.id, sessionid: '', asks, state: 'open', replies: 0 })
  try {
    visitorWrites(desk.office, guest.id, {
      contenttype: 0,
      content: JSON.stringify({ content: text }),
      clientmsgid: id,
    })
  } catch (error) {
    words.delete(id)
    throw error
  }
  return `${guest.id} writes ${id}: ${text}`
}

function come({ desk: { office } }: Company, guest: Guest, wantedoid: number, wantedgid: number): void {
  beginVisit(office, guest.id, { wantedoid, wantedgid })
  guest.isThere = true
  openChat(office, guest.id)
}

const questions = [
  'Where is my order?',
  'Do you deliver to Ghent?',
  'Is the oak table in stock?',
  'How long does delivery take?',
  'I want to return it',
  'I want to talk to a person',
]

const visitorActs: Record<string, Act> = {
  ask: (company, chance, id) => says(company, chance.of(company.guests)!, id, chance.of(questions)!),
  thank: (company, chance, id) => says(company, chance.of(company.guests)!, id, 'Thanks, bye!', false),
  press(company, chance, id) {
    const name = chance.of(['Solved', 'Not solved'])!
    return says(company, chance.of(company.guests)!, id, name, name === 'Not solved')
  },
  writeAgain({ desk, words }, chance) {
    const word = chance.of([...words.values()].slice(-5))
    if (!word) return
    const content = JSON.stringify({ content: word.text })
    visitorWrites(desk.office, word.visitorid, { contenttype: 0, content, clientmsgid: word.id })
    return `${word.visitorid} sends ${word.id} once more`
  },
  openPage(company, chance) {
    const guest = chance.of(company.guests.filter((one) => isWeb(one) && !one.isThere))
    if (!guest) return
    const [oid, gid] = [chance.of([0, 1, 2, 3])!, chance.of([0, 1, 2])!]
    come(company, guest, oid, gid)
    return `${guest.id} opens the page, for agent ${oid} or group ${gid}`
  },
  callPerson({ desk, guests }, chance) {
    const guest = chance.of(guests.filter((one) => isWeb(one) && one.isThere))
    if (guest) askForPerson(desk.office, guest.id)
    return guest && `${guest.id} presses the button for a person`
  },
  rate({ desk, guests }, chance, id) {
    const guest = chance.of(guests)!
    visitorRates(desk.office, guest.id, { score: 1, tags: [], remark: '' }, id)
    return `${guest.id} rates`
  },
  closePage({ desk, guests }, chance) {
    const guest = chance.of(guests.filter(({ isThere }) => isThere))
    if (!guest) return
    guest.isThere = false
    takeLeave(desk.office, guest.id)
    return `${guest.id} closes the page`
  },
  leaveChat(company, chance) {
    const guest = chance.of(company.guests.filter(({ isThere }) => isThere))
    if (!guest) return
    visitorEnds(company.desk.office, guest.id)
    for (const word of company.openWords(({ visitorid }) => visitorid === guest.id)) word.state = 'over'
    return `${guest.id} ends the conversation`
  },
}

/** An agent at work, with all conversations. */
function atWork(company: Company, chance: Chance) {
  const colleague = chance.of(company.present)
  if (!colleague) return undefined
  const { name, window } = colleague
  return { name, window, all: company.guests.flatMap(({ id }) => company.live(id) ?? []) }
}

/** An agent at work with a conversation of their own. */
function serving(company: Company, chance: Chance) {
  const served = company.present.flatMap(({ name, window }) =>
    company.guests.flatMap(({ id }) => {
      const one = company.live(id)
      const isOwn = isTalking(one) && one.currentoperatortype === 0 && one.currentoperatorid === window.id
      return isOwn ? { name, window, one } : []
    }),
  )
  return chance.of(served)
}

const agentActs: Record<string, Act> = {
  async swear(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    await window!.call('hostChat', 'sendText', outgoing(one.visitorid, 'damn', id) as never)
    return `${name} writes to ${one.visitorid} what nobody may`
  },
  async read(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const { visitorid } = one
    const { Messages } = await window!.call('hostChat', 'loadConversation', visitorid)
    const seqid = Messages.at(-1)?.seqid
    if (seqid) await window!.call('hostChat', 'readMessages', { visitorid, seqid } as never)
    return `${name} reads ${visitorid}`
  },
  async answer(company, chance, id) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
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
    const waiting = chance.of(all.filter(({ status }) => status === visitorStatus.wait))
    if (!waiting) return
    await window!.call('hostChat', 'acceptChat', waiting.visitorid)
    return `${name} takes ${waiting.visitorid} out of the queue`
  },
  async takeOver(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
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
  async write(company, chance, id) {
    const { name, window } = atWork(company, chance) ?? {}
    const guest = chance.of(company.guests)!
    if (!window) return
    const open = company.openWords(({ sessionid }) => sessionid === company.live(guest.id)?.sessionid)
    const text = `Hello ${open.map((word) => word.id).join(' ')}`
    await window.call('hostChat', 'sendText', outgoing(guest.id, text, id) as never)
    return `${name} writes to ${guest.id}: ${text}`
  },
  async recall(company, chance) {
    const { name, window, row } = ownMessage(company, chance) ?? {}
    if (!row) return
    await window!.call('hostChat', 'undoMsg', row.visitorid, String(row.id))
    const session = company.live(row.visitorid)
    const later = 'SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = 3 AND id > ?'
    for (const [id] of row.content.matchAll(/c\d+/g)) {
      const word = company.words.get(id)!
      const isThere = session?.sessionid === word.sessionid && isTalking(session)
      if (isThere && !company.desk.office.store.statement(later).get(word.sessionid, row.id))
        word.state = 'open'
    }
    return `${name} recalls what they wrote to ${row.visitorid}`
  },
  async edit(company, chance) {
    const { name, window, row } = ownMessage(company, chance) ?? {}
    if (!row) return
    const { visitorid, id, content } = row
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
    const status = chance.of([1, 1, 1, 1, 2, 3, 4])!
    await window?.call('hostMain', 'changeStatus', status, status === 2 ? 1 : 0)
    return window && `${name} sets status ${status}`
  },
  async block(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const { visitorid } = one
    await window!.call('hostChat', 'addBlacklist', { visitorid, reason: '', blockip: 0 })
    for (const word of company.openWords((open) => open.visitorid === visitorid)) word.state = 'shut'
    return `${name} blocks ${visitorid}`
  },
  async unblock(company, chance) {
    const { name, window, all = [] } = atWork(company, chance) ?? {}
    const blocked = chance.of(all.filter(({ isblack }) => isblack))
    if (!blocked) return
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
  const rows = company.desk.office.store.statement(newest).all(window.id)
  const row = chance.of(rows) as { id: number; visitorid: string; content: string } | undefined
  return row && { name, window, row }
}

interface Left {
  id: number
  sessionid: string
  visitorid: string
  accessway: number
}

function leftMessage(company: Company, chance: Chance, where: string) {
  const { name, window } = atWork(company, chance) ?? {}
  const rows = company.desk.office.store
    .statement(`SELECT * FROM leave_messages WHERE ${where}`)
    .all() as Left[]
  const left = chance.of(rows)
  if (!window || !left) return undefined
  const said = 'SELECT clientmsgid FROM leave_entries WHERE leaveid = ? AND msgtype = 1'
  const ids = new Set(company.desk.office.store.statement(said).pluck().all(left.id) as string[])
  return { name, window, left, open: company.openWords(({ id }) => ids.has(id)) }
}

/** What the customer wrote until the work order was made, or heard of them last. */
const TOLD_TO_ORDER = `SELECT m.clientmsgid FROM messages m JOIN work_orders w ON w.visitorid = m.visitorid
  WHERE w.id = @id AND m.msgtype = 2 AND m.createtime <= max(w.createtime, coalesce((
    SELECT max(createtime) FROM work_order_messages WHERE workorderid = @id AND msgtype = 0 AND senderid = 0
  ), 0))`

const laterActs: Record<string, Act> = {
  async answerLeft(company, chance) {
    const { name, window, left, open = [] } = leftMessage(company, chance, 'status < 2') ?? {}
    if (!left) return
    const { sessionid, visitorid, accessway } = left
    const content = JSON.stringify({ content: `It is back, ${open.map(({ id }) => id).join(' ')}` })
    const reply = { sessionid, visitorid, accessway, islocal: 0, contenttype: 0, content }
    await window!.call('hostLeave', 'leaveFastreplySend', reply as never)
    return `${name} answers what ${visitorid} left: ${open.map(({ id }) => id).join(' ')}`
  },
  async settleLeft(company, chance) {
    const { name, window, left, open = [] } = leftMessage(company, chance, 'status < 2') ?? {}
    if (!left) return
    const { id, sessionid, visitorid } = left
    await window!.call('hostLeave', 'leaveUpdateLeaveMsg', {
      id,
      sessionid,
      status: chance.is(0.5) ? 2 : 3,
    } as never)
    for (const word of open) word.state = 'over'
    return `${name} settles what ${visitorid} left`
  },
  async openLeft(company, chance) {
    const { name, window, left } = leftMessage(company, chance, 'status > 1') ?? {}
    if (!left) return
    const { id, sessionid, visitorid } = left
    await window!.call('hostLeave', 'leaveUpdateLeaveMsg', { id, sessionid, status: 1 } as never)
    return `${name} opens again what ${visitorid} left`
  },
  async order(company, chance) {
    const { name, window, one } = serving(company, chance) ?? {}
    if (!one) return
    const texts = { description: 'broken leg', extra: '[]', attachment: '', ccids: '', followids: '' }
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
    const told = company.desk.office.store.statement(TOLD_TO_ORDER).pluck().all({ id: order.id }) as string[]
    const isMeant = ({ id, sessionid }: Word) =>
      told.includes(id) && sessionid === company.live(order.visitorid)?.sessionid
    const text = `The new leg is on its way ${company
      .openWords(isMeant)
      .map(({ id }) => id)
      .join(' ')}`
    const content = JSON.stringify({ contenttype: 0, content: text })
    const reply = { workorderid: order.id, msgtype: 1, accessway: 0, visitorid: '', reminder: 0, content }
    await window.call('hostWorkOrder', 'addWorkOrderMessage', reply as never)
    return `${name} writes to ${order.visitorid} from work order ${order.id}: ${text}`
  },
  async resolveOrder(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const open = company.desk.office.store
      .statement('SELECT id FROM work_orders WHERE state IN (1, 2)')
      .pluck()
      .all()
    const id = chance.of(open as number[])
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
    // To their own visitors it's as good as an answer.
    const session = company.live(guest.id)
    const isOwn = isTalking(session) && serves(session, { id: window.id, may: () => true })
    const open = isOwn ? company.openWords(({ sessionid }) => sessionid === session.sessionid) : []
    const text = `We open at nine ${open.map(({ id }) => id).join(' ')}`
    const content = JSON.stringify({ contenttype: 0, content: text })
    await window.call('hostChat', 'forwardMsg', { content, vids: [guest.id], note: '' })
    return `${name} forwards a text to ${guest.id}: ${text}`
  },
}

const comings: Record<string, Act> = {
  signOut(company, chance) {
    const colleague = chance.of(company.present)
    if (!colleague) return
    signOut(company, colleague.window)
    company.staff.find(({ name }) => name === colleague.name)!.window = undefined
    return `${colleague.name} signs out`
  },
  async signIn({ desk, staff }, chance) {
    const colleague = chance.of(staff.filter(({ window }) => !window))
    if (!colleague) return
    colleague.window = await desk.open(colleague.name, colleague.password)
    colleague.hasLine = true
    await colleague.window.call('hostMain', 'ready', {})
    return `${colleague.name} signs in`
  },
  loseLine({ staff }, chance) {
    const colleague = chance.of(staff.filter(({ window, hasLine }) => window && hasLine))
    if (!colleague) return
    colleague.hasLine = false
    colleague.window!.loseLine()
    return `${colleague.name} loses the line`
  },
  findLine({ staff }, chance) {
    const colleague = chance.of(staff.filter(({ window, hasLine }) => window && !hasLine))
    if (!colleague) return
    colleague.hasLine = true
    colleague.window!.findLine()
    return `${colleague.name} has a line again`
  },
  async writeInCrash(company, chance, id) {
    const told = says(company, chance.of(company.guests)!, id, chance.of(questions)!)
    return `${told}, and ${await restart(company, chance, true)}`
  },
  restart: (company, chance) => restart(company, chance, false),
  crash: (company, chance) => restart(company, chance, true),
}

/** As the host of the window does it. */
function signOut({ desk: { office } }: Company, { id }: TestAgent): void {
  setStatus(office, id, 0, 0)
  endSignIns(office, id)
}

/** Most windows are back at once. */
async function restart(company: Company, chance: Chance, died: boolean): Promise<string> {
  const { staff } = company
  await company.restart(chance.of([0.1, 1, 30])!, died)
  for (const colleague of staff) {
    if (!colleague.window || !colleague.hasLine) continue
    colleague.hasLine = chance.is(0.8)
    if (colleague.hasLine) colleague.window.findLine()
  }
  const back = staff.filter(({ window, hasLine }) => window && hasLine).map(({ name }) => name)
  return `the service ${died ? 'dies and ' : ''}starts anew; back are ${back.join(', ') || 'nobody'}`
}

const lineToService = {
  id: 1,
  name: 'LINE',
  type: 0,
  conditions: [
    { match_type: 0, option: 2, sub_type: accessway.line, value: JSON.stringify([`shop${accessway.line}`]) },
  ],
  targets: [{ gid: 2, oid: -1 }],
}

const choices = [
  ['allotcustom', { enable: 1, rules: [{ ...lineToService, unmatch: 1 }] }],
  ['allotcustom', { enable: 1, rules: [{ ...lineToService, unmatch: 0 }] }],
  ['allotcustom', { enable: 0, rules: [] }],
  ['allotbasescheme', 1],
  ['allotbasescheme', 2],
  ['chatautoend', { web: 1, webtime: 10, third: 1, thirdtime: 10 }],
  ['chatautoend', { web: 0, webtime: 10, third: 0, thirdtime: 10 }],
  [
    'allotdlytrans',
    {
      enable: 1,
      rules: [
        { id: 1, seconds: 60, gid: 0 },
        { id: 2, seconds: 120, gid: 2 },
      ],
    },
  ],
  ['allotdlytrans', { enable: 0, rules: [] }],
  ['opofflineautoend', 0],
  ['opofflineautoend', 1],
  ['opofflineautoend', 2],
  ['queueset', { tip: { default: 'You are number [number]' }, limit: 20, enable: 1 }],
  ['queueset', { tip: { default: 'You are number [number]' }, limit: 20, enable: 0 }],
  ['vcwautoend', 0],
  ['vcwautoend', 1],
  ['allotrepeat', 0],
  ['allotrepeat', 1],
  ['allotprotect', 0],
  ['allotprotect', 1],
  ['nomsgfilter', 0],
  ['nomsgfilter', 1],
  ['allotselchat', 0],
  ['allotselchat', 1],
  ['tchangeowner', 0],
  ['tchangeowner', 1],
  ['evatauto', 0],
  ['evatauto', 1],
] as const

const officeActs: Record<string, Act> = {
  massSend({ desk, guests }, chance) {
    const isMeant = (guest: Guest) => !isWeb(guest) && !desk.office.chat.live.get(guest.id)?.isblack
    const guest = chance.of(guests.filter(isMeant))
    if (!guest) return
    reachOut(desk.office, guest.id, { contenttype: 0, content: '{"content":"Sale!"}' })
    return `the company writes to ${guest.id}`
  },
  unbind({ desk }, chance) {
    const kind = chance.of([accessway.line, accessway.whatsapp])!
    unbindAccount(desk.office, 0, kind, `shop${kind}`)
    return `account ${kind} is unbound`
  },
  bind({ desk }, chance) {
    const kind = chance.of([accessway.line, accessway.whatsapp])!
    bindAccount(desk.office, 0, { kind, appid: `shop${kind}`, appname: 'Shop' })
    return `account ${kind} is bound`
  },
  async changeRule(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const [rule, value] = chance.of(choices)!
    await window?.call('hostSettings', 'saveSettingWith', settingRecord(rule, value as never) as never)
    return window && `${name} sets ${rule} to ${JSON.stringify(value)}`
  },
  async changeAutomation(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const place = chance.below(company.automations.length)
    const state = chance.below(2)
    await window?.call('hostAutomation', 'post edit/state', {
      id: company.automations[place],
      state,
    } as never)
    return window && `${name} switches automation ${place} ${state ? 'off' : 'on'}`
  },
  async changeRobot(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    if (!window) return
    const [state, mode] = [chance.below(2), chance.below(2)]
    const { robotid } = company
    const hours = [{ week: 1, times: ['09:00-18:00'] }]
    const reception = {
      target: { kind: 0 },
      worktime: chance.is(0.8) ? { type: 0 } : { type: 1, rules: hours },
      reception: { mode, sub: chance.below(2) },
      humanlike: { enabled: chance.below(2), rhythm: chance.below(3), typing: 1 },
    }
    const { store } = company.desk.office
    const fallbackaction = chance.of([0, 1] as const)!
    saveSetting(
      store,
      'dialog_process',
      { ...readSetting(store, 'dialog_process', robotid), fallbackaction },
      robotid,
    )
    const transfer = { enabled: 1, requestmanual: chance.of([0, 1] as const)! } as const
    saveSetting(
      store,
      'skills_config',
      { ...readSetting(store, 'skills_config', robotid), transfer },
      robotid,
    )
    const param = { robotid, paramname: 'reception_basic', paramvalue: JSON.stringify(reception) }
    await window.call('hostRobotFlow', 'post param/set', param as never)
    await window.call('hostRobotFlow', 'post base/enabled', { id: robotid, state } as never)
    return `${name} switches the AI employee ${state ? 'off' : mode ? 'on, before agents' : 'on, instead of agents'}`
  },
  async changeAgent(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const other = chance.of(company.staff)!
    if (!window) return
    const groups = groupsOf(company)
    const groupids = chance.is(0.5) ? groups : [chance.of(groups)!]
    const maxreception = chance.of([0, 1, 2, 2, 99])!
    await window.call('hostOperators', 'oprsUpdateOperator', {
      ...formOf(company, other.name, groupids, maxreception),
      id: idOf(company, other.name),
    } as never)
    return `${name} has ${other.name} serve ${maxreception} in groups ${groupids.join()}`
  },
  async replaceAgent(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const other = chance.of(company.staff.filter((one) => one.name !== 'mia' && one.name !== name))
    if (!window || !other) return
    await window.call('hostOperators', 'oprsDelOperator', { id: idOf(company, other.name) } as never)
    other.window = undefined
    const form = formOf(company, other.name, groupsOf(company).slice(0, 1), 99)
    await window.call('hostOperators', 'oprsAddOperator', { ...form, loginpwd: other.password } as never)
    return `${name} deletes ${other.name}, and adds another of that name`
  },
  async addGroup(company, chance, id) {
    const { name, window } = atWork(company, chance) ?? {}
    await window?.call('hostOperators', 'oprsAddGroup', { name: `group${id}` })
    return window && `${name} adds a group`
  },
  async deleteGroup(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const id = chance.of(groupsOf(company))!
    await window?.call('hostOperators', 'oprsDelGroup', { id } as never)
    return window && `${name} deletes group ${id}`
  },
}

const groupsOf = ({ desk }: Company) =>
  desk.office.store.statement('SELECT id FROM agent_groups ORDER BY id').pluck().all() as number[]

const idOf = ({ desk }: Company, name: string) =>
  desk.office.store
    .statement('SELECT id FROM agents WHERE operatorname = ? AND deleted = 0')
    .pluck()
    .get(name) as number

const formOf = ({ desk }: Company, operatorname: string, groupids: number[], maxreception: number) => ({
  operatorname,
  loginpwd: '',
  maxreception,
  groupids: JSON.stringify(groupids),
  groupid: groupids[0],
  roleid: desk.office.store.statement('SELECT id FROM roles WHERE rolename = ?').pluck().get(operatorname),
})

export const acts = { ...visitorActs, ...agentActs, ...laterActs, ...comings, ...officeActs }

/** How often each happens; all others once. */
export const often: Partial<Record<string, number>> = {
  ask: 24,
  thank: 6,
  press: 4,
  callPerson: 4,
  openPage: 4,
  closePage: 4,
  answer: 20,
  accept: 4,
  takeOver: 4,
  transfer: 6,
  end: 4,
  recall: 3,
  unblock: 3,
  answerLeft: 4,
  settleLeft: 3,
  changeStatus: 3,
  signIn: 6,
  findLine: 8,
  bind: 3,
  changeRule: 3,
  changeAutomation: 4,
  changeRobot: 3,
}
