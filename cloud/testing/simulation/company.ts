import { vi } from 'vitest'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import { triggerType } from '@/contract/flows/automations'
import type { MessageContents } from '@/contract/message'
import { permissionCodes } from '@/contract/permissions'
import { TIME_TO_RETURN } from '@/cloud/company/agents/outage'
import { forVisitor } from '@/cloud/conversations/chat/messages/forVisitor'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { MOMENT } from '@/cloud/conversations/desk/serving'
import type { MessageRow } from '@/cloud/conversations/chat/schema'
import { toMessage } from '@/cloud/conversations/chat/messages/toMessage'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '../automate'
import { startDesk, type TestAgent } from '../startDesk'
import { addVisitor, forbid } from '../visitors'

/** What a visitor wrote, and what became of it. */
export interface Word {
  id: string
  text: string
  visitorid: string
  sessionid: string
  /** When it was stored. */
  time: number
  /** Somebody has to see to it; thanks need nothing. */
  asks: boolean
  /** `told`: an AI employee has answered. `over`: an agent has, or nobody shall any more. `shut`: an agent blocked them. */
  state: 'open' | 'told' | 'over' | 'shut'
  /** How often something has answered it by itself, since somebody else has the conversation, and whether anything ever has. */
  replies: number
  hasReply: boolean
}

export interface Colleague {
  name: string
  password: string
  /** While signed in. */
  window?: TestAgent
  hasLine: boolean
}

export interface Guest {
  id: string
  channel: number
  /** Has the website open. */
  isThere: boolean
}

/** What the company has go out by itself. */
export const said = {
  hello: 'Hi, I am Sunny.',
  known: 'Three days.',
  address: 'At which address?',
  noted: 'We will come.',
  sale: 'Sale!',
  rule: 'By the rule.',
  automation: 'By the automation.',
  silent: 'Are you still there?',
  late: 'Sorry to keep you waiting.',
  ended: 'Was that all?',
  away: 'Back in an hour.',
  received: 'Thank you for your message.',
} as const

const HOUR = 60

/** Ann sees her own conversations alone. */
const newcomer = permissionCodes.filter((code) => !['k3', 'k4', 'k5', 'k6', 'k13', 'k22'].includes(code))

/** A company in which chance does everything, and which remembers what it owes its visitors. */
export class Company {
  readonly words = new Map<string, Word>()
  /** Conversations that somebody was given since an agent spoke there: they owe a word, whatever was said before. */
  readonly passedOn = new Set<string>()
  readonly wrongs: string[] = []
  private heard = 0
  private isStarted = false
  /** Since when an AI employee has each of its visitors. */
  readonly servedSince = new Map<string, number>()
  /** Enough time has passed since anybody did something for the service to do its part. */
  isCalm = false

  private constructor(
    readonly desk: Awaited<ReturnType<typeof startDesk>>,
    readonly staff: Colleague[],
    readonly guests: readonly Guest[],
    readonly automations: readonly number[],
    readonly robotid: number,
    readonly errors: string[],
  ) {}

  static async open(): Promise<Company> {
    const errors: string[] = []
    const names = ['mia', 'leo', 'ann']
    const desk = await startDesk({
      agents: { mia: { isadmin: 1 }, leo: { groups: [1] }, ann: { groups: [0, 1], rights: newcomer } },
      groups: ['sales', 'service'],
      log: {
        error: (message, error) => errors.push(`${message}: ${String((error as Error)?.stack ?? error)}`),
      },
    })
    const { office } = desk
    const { store } = office
    const mia = desk.as('mia')
    const channels = {
      omar: 'web',
      ben: 'web',
      cleo: 'web',
      dora: 'line',
      emil: 'line',
      finn: 'whatsapp',
      gina: 'mp',
    } as const
    const guests = Object.entries(channels).map(([id, name]) => ({
      id,
      channel: accessway[name],
      isThere: false,
    }))
    for (const kind of [accessway.line, accessway.whatsapp, accessway.mp])
      bindAccount(office, mia.id, { kind, appid: `shop${kind}`, appname: 'Shop' })
    for (const { id, channel } of guests)
      addVisitor(desk, id, {
        accessway: channel,
        ...(channel !== accessway.web && { appid: `shop${channel}` }),
      })
    for (const name of names) await desk.as(name).call('hostMain', 'ready', {})
    store.statement('UPDATE agents SET maxreception = 2').run()
    saveSetting(store, 'cmundo', { enable: 1, timespan: 30 })
    saveSetting(store, 'oleavereply', { meeting: said.away, dining: said.away, rest: '', other: '' }, mia.id)
    await mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
      appid: `shop${accessway.mp}`,
      kind: 3,
      content: JSON.stringify({ contenttype: 0, cont: said.received }),
      weektime: '1,2,3,4,5',
      replytime: JSON.stringify([{ starttime: '08:00', endtime: '20:00' }]),
    } as never)
    const rule = {
      appid: `shop${accessway.line}`,
      title: 'Return',
      keywords: 'return',
      match: 1,
      replytype: 0,
      state: 0,
    }
    const content = JSON.stringify([{ contenttype: 0, content: said.rule }])
    await mia.call('hostLine', 'post addauto', { ...rule, id: 0, content } as never)
    store.run(store.query.insertInto('work_order_templates').values({ name: 't', fields: '[]', seq: 0 }))
    forbid(desk, 'damn')
    const robotid = await addRobot(desk)
    const automations = await addAutomations(desk)
    const staff = names.map((name) => ({
      name,
      password: desk.passwordOf(name),
      window: desk.as(name),
      hasLine: true,
    }))
    return new Company(desk, staff, guests, automations, robotid, errors)
  }

  live(visitorid: string): LiveSession | undefined {
    return this.desk.office.chat.live.get(visitorid)
  }

  /** Agents who are at their windows. */
  get present(): (Colleague & { window: TestAgent })[] {
    return this.staff.filter((one): one is Colleague & { window: TestAgent } => !!one.window && one.hasLine)
  }

  openWords(fits: (word: Word) => boolean): Word[] {
    return [...this.words.values()].filter((word) => word.state === 'open' && fits(word))
  }

  /** Lets time pass; the service does all that it has to, as often as it matters. */
  async pass(minutes: number): Promise<void> {
    const { desk } = this
    for (let passed = 0; passed < minutes;) {
      const step = Math.min(minutes - passed, passed < HOUR ? 0.5 : passed < 12 * HOUR ? 10 : 12 * HOUR)
      passed += step
      await desk.pass(step)
      if (!this.isStarted && desk.clock.passed >= TIME_TO_RETURN) {
        // Whoever hasn't come back by now counts as gone.
        vi.advanceTimersByTime(TIME_TO_RETURN)
        this.isStarted = true
      }
      await this.hear()
    }
    // What ends in the last moment makes room for others, of whom one may end at once, too.
    for (let more = minutes ? 2 : 0; more; more--) await desk.pass(0)
    this.isCalm = minutes >= 1
  }

  /** The service starts anew after some minutes, or dies before. */
  async restart(minutes: number, died: boolean): Promise<void> {
    const { desk } = this
    // It notes every minute that it is alive.
    if (!died) vi.advanceTimersByTime(60_000)
    await desk.restart({ died })
    desk.clock.time = new Date(desk.clock.time.getTime() + minutes * 60_000)
    this.isStarted = false
  }

  /** Reads what was said and done since. */
  async hear(): Promise<void> {
    const { office } = this.desk
    await office.jobs.settle()
    const now = office.clock.now().getTime()
    for (const { visitorid, currentoperatortype } of office.chat.live.all())
      if (currentoperatortype !== 1) this.servedSince.delete(visitorid)
      else if (!this.servedSince.has(visitorid)) {
        this.servedSince.set(visitorid, now)
        // It leaves it at what has answered by itself.
        for (const word of this.openWords((one) => one.visitorid === visitorid && one.hasReply))
          word.state = 'told'
      }
    const rows = office.store.statement('SELECT * FROM messages WHERE id > ? ORDER BY id').all(this.heard)
    for (const row of rows as MessageRow[]) {
      this.heard = row.id
      this.take(row)
    }
  }

  private take(row: MessageRow): void {
    const { sessionid, visitorid, msgtype, content } = row
    const here = (word: Word) => word.sessionid === sessionid
    const { content: text = '' } = JSON.parse(content) as Partial<MessageContents['txt']>
    switch (msgtype) {
      case msgType.visitormsg: {
        const word = this.words.get(row.clientmsgid)
        if (word) Object.assign(word, { sessionid, time: row.createtime })
        break
      }
      case msgType.operatormsg:
        if (!forVisitor(toMessage(row))) break
        // What colleagues say about something else answers nobody.
        if (row.about === null) this.passedOn.delete(sessionid)
        for (const [id] of text.matchAll(/c\d+/g)) this.words.get(id)!.state = 'over'
        break
      case msgType.robotmsg:
        if (text === said.hello) {
          // Some conversations begin as the page opens.
          const isUnasked = !readSetting(this.desk.office.store, 'nomsgfilter')
          if (!isUnasked && this.hasTakenLeave(visitorid))
            this.wrongs.push(`${visitorid} says goodbye, and reads "${text}"`)
          break
        }
        // Beside an answer an open question is asked again.
        if (text !== said.address) this.countReply(sessionid)
        // Who is blocked reads it once they are let in again.
        for (const word of this.words.values())
          if (here(word) && (word.state === 'open' || word.state === 'shut')) word.state = 'told'
        break
      case msgType.robottooperator: {
        // What it said as it gave up was no answer.
        const reason = [...this.words.values()].findLast((word) => here(word) && word.state !== 'over')
        if (reason) reason.state = 'open'
        this.passedOn.add(sessionid)
        break
      }
      case msgType.operatortransferchat:
      case msgType.chatautoback:
        if (!(JSON.parse(content) as { answered?: number }).answered) this.passedOn.add(sessionid)
        // Whoever goes on may answer once more.
        for (const word of this.words.values()) if (here(word)) word.replies = 0
        break
      case msgType.undomsg:
        // They owe a word again, as before they wrote it.
        this.passedOn.add(sessionid)
        break
      case msgType.operatorclosechat:
        // Nobody has read yet what came at that moment.
        for (const word of this.openWords(here))
          if (!word.asks || row.createtime - word.time >= MOMENT) word.state = 'over'
        break
      case msgType.autoreply:
      case msgType.keywordmsg: {
        const session = this.live(visitorid)
        const isAsked = this.openWords((word) => here(word) && word.asks).length > 0
        if (text === said.away && this.hasTakenLeave(visitorid))
          this.wrongs.push(`${visitorid} says goodbye, and reads "${text}"`)
        if (text === said.silent && isAsked) this.wrongs.push(`${visitorid} waits, and reads "${text}"`)
        if (text === said.late && !this.openWords(here).length && !this.passedOn.has(sessionid))
          this.wrongs.push(`${visitorid} has an answer, and reads "${text}"`)
        if (session?.isblack) this.wrongs.push(`${visitorid} is blocked, and reads "${text}"`)
        if (text === said.rule || text === said.automation) {
          this.countReply(sessionid, 'last')
          // An agent still owes their own word.
          if (session?.currentoperatortype === 1) for (const word of this.openWords(here)) word.state = 'told'
        }
      }
    }
  }

  /** Whether the visitor has said thanks for all. Who begins with thanks can want something. */
  hasTakenLeave(visitorid: string): boolean {
    const own = [...this.words.values()].filter((word) => word.visitorid === visitorid)
    const others = own.filter(({ text }) => !/^(Thanks|Solved)/.test(text))
    const hasAsked = others.some(({ asks }) => asks)
    return hasAsked && own.at(-1) !== others.at(-1) && !others.some(({ state }) => state === 'open')
  }

  /** An AI employee takes one after the other; what the company has drawn answers at once. */
  private countReply(sessionid: string, which: 'next' | 'last' = 'next'): void {
    const here = [...this.words.values()].filter((one) => one.sessionid === sessionid)
    const next = which === 'next' ? here.find(({ replies }) => !replies) : undefined
    const word = next ?? here.at(-1)
    if (word) word.hasReply = true
    if (word && ++word.replies > 1)
      this.wrongs.push(`${word.id} of ${word.visitorid} has ${word.replies} answers`)
  }
}

export const isTalking = (session: LiveSession | undefined): session is LiveSession =>
  session?.status === visitorStatus.chat

type Desk = Awaited<ReturnType<typeof startDesk>>

/** An AI employee who knows one thing, and asks one; switched off at first. */
async function addRobot(desk: Desk): Promise<number> {
  const { store } = desk.office
  const { query } = store
  const robotid = store.run(query.insertInto('robots').values({ name: 'Sunny', state: 1 })).id
  const now = { updateby: 0, updatetime: '' }
  const rbid = store.run(query.insertInto('knowledge_bases').values({ name: 'Shop', btype: 0, ...now })).id
  const answer = JSON.stringify([{ contenttype: '0', content: said.known }])
  const learnt = { rbid, status: 1 as const, learntime: '', createtime: '', updatetime: '' }
  store.run(
    query
      .insertInto('faqs')
      .values({ question: 'How long does delivery take?', similars: '[]', answer, ...learnt }),
  )
  const asking = { messagecontent: said.address, storagetype: 0, storagefield: 'address' }
  const nodes = [
    { id: 'start', type: 'start', data: {}, target: null },
    { id: 'repair', type: 'secondary-regular', data: { list: [{ expression: 'repair', target: 'ask' }] } },
    { id: 'ask', type: 'custom-questions', data: asking, target: 'noted' },
    {
      id: 'noted',
      type: 'message',
      data: { messages: [{ contenttype: 0, content: said.noted }] },
      target: null,
    },
  ]
  const flow = { name: 'Repairs', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  const kbs = [{ id: String(rbid), btype: '0' }]
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid }, robotid)
  const hello = { prologue: said.hello, showhot: 0, hottype: 0, hottip: '' } as const
  saveSetting(store, 'dialog_start', { ...hello, hotlist: [] }, robotid)
  return robotid
}

/** Automations of every kind that concerns who waits for whom; switched off at first. */
async function addAutomations(desk: Desk): Promise<number[]> {
  const { agentSilent, visitorSilent, message, endedByAgent, endedByService } = triggerType
  const everybody = desk.agents.map(({ id }) => id).join(',')
  const says = (text: string, target: string | null = null) =>
    ['say', 'message', target, saying(text)] as const
  const drawn = [
    [[{ type: agentSilent, timeout: 60, target: 'say' }], [says(said.late)]],
    [[{ type: visitorSilent, timeout: 120, limit: 0, target: 'say' }], [says(said.silent)]],
    [
      [{ type: visitorSilent, timeout: 180, limit: 1, target: 'say' }],
      [
        says(said.silent, 'wait'),
        ['wait', 'delaywaiting', 'end', { delay: '0:3:0' }],
        ['end', 'enddialogue', null],
      ],
    ],
    [
      [{ type: agentSilent, timeout: 150, target: 'assign' }],
      [['assign', 'assignagent', null, { operators: everybody, rule: 0, other: 1, apply: '1,2' }]],
    ],
    [
      [{ type: agentSilent, timeout: 60, target: 'wait' }],
      [
        ['wait', 'delaywaiting', 'assign', { delay: '0:2:0' }],
        ['assign', 'assignagent', null, { operators: everybody, rule: 0, other: 1, apply: '1,2' }],
      ],
    ],
    [
      [{ type: agentSilent, timeout: 90, target: 'wait' }],
      [
        ['wait', 'delaywaiting', 'end', { delay: '0:3:0' }],
        ['end', 'enddialogue', null],
      ],
    ],
    [
      [{ type: message, limit: 1, rule: 1, values: [{ option: 0, value: 'return' }], target: 'say' }],
      [says(said.automation)],
    ],
    [
      [endedByAgent, endedByService].map((type) => ({ type, target: 'ask' })),
      [['ask', 'message', null, saying(said.ended, { Solved: null, 'Not solved': null })]],
    ],
  ] as const
  const ids: number[] = []
  for (const [triggers, nodes] of drawn) {
    const { id } = await automate(desk, triggers as never, nodes as never)
    await desk.as('mia').call('hostAutomation', 'post edit/state', { id, state: 1 } as never)
    ids.push(id)
  }
  return ids
}
