import { accessway } from '@/contract/enums'
import { defaultWidget } from '../channels/accounts'
import type { Chat } from '../chat/chat'
import type { LiveSession } from '../chat/liveSessions'
import type { RoutingSteps } from '../chat/routing/step'
import type { VisitorTable } from '../chat/schema'
import { visitorLeaves, visitorWrites } from '../chat/visitorActions'
import { newId } from '../chat/visits'
import { learnOfCustomer } from '../customers/learning'
import { Events } from '../events'
import { answer } from '../leaveMessages/answering'
import { keepUnserved } from '../leaveMessages/recording'
import { changeStatus } from '../leaveMessages/settling'
import type { Desk, Office } from '../office'
import { saveSetting } from '../settings/records'
import { sampleAccounts } from './accounts'
import { saidContent } from './saidContent'
import type { StoredFile } from './sampleFiles'
import type { Said } from './scene'

const MINUTE = 60_000
const HOUR = 60

/** What became of it: minutes after it was left, who, and an answer, a note or the next status. */
type Next = [after: number, who: string, did: string | { note: string } | 1 | 2 | 3]

interface LeftSample {
  /** How many minutes ago. */
  ago: number
  visitor: Partial<VisitorTable> & Pick<VisitorTable, 'nickname' | 'accessway'>
  left: Said[]
  /** What the visitor told of themselves. */
  told?: Record<string, string>
  treated?: Next[]
}

const hangzhou = { country: '中国', province: '浙江', city: '杭州', iplocation: '浙江杭州' }
const { web, mp, line, telegram, douyin } = accessway

const asked = (name: string, phone: string, words: string): Said & object => ({
  left: [
    ['姓名', name],
    ['电话', phone],
    ['邮箱', ''],
    ['留言内容', words],
  ],
})

const samples: LeftSample[] = [
  {
    ago: 74 * HOUR,
    visitor: { accessway: line, nickname: 'Emily Tan', country: '新加坡', iplocation: '新加坡', lng: 'en' },
    left: ['Hi, do you ship the oak bench to Singapore?'],
    treated: [
      [9 * HOUR, '林晓', 'Hello Emily! Yes, by sea in about three weeks. Shall I send you a quote?'],
      [9 * HOUR + 2, '林晓', 2],
    ],
  },
  {
    ago: 51 * HOUR,
    visitor: { accessway: web, nickname: '访客 5B0E', ip: '203.0.113.80', lng: 'cn' },
    left: [asked('推广部', '13800006660', '专业代运营，三天上首页，加微信详谈。')],
    treated: [[10 * HOUR, '赵敏', 3]],
  },
  {
    ago: 27 * HOUR,
    visitor: { accessway: web, nickname: '访客 A27C', ip: '203.0.113.31', lng: 'cn', ...hangzhou },
    left: [
      {
        ...asked('何静', '13800007318', '收到的餐桌有一条桌腿裂了，请尽快联系我换一条。'),
        picture: 'damage',
      } as Said,
    ],
    told: { name: '何静', phone: '13800007318' },
    treated: [
      [10 * HOUR, '赵敏', 2],
      [11 * HOUR, '赵敏', 1],
      [11 * HOUR + 1, '赵敏', { note: '已电话联系，新桌腿明天发出，到货后再回访。' }],
    ],
  },
  {
    ago: 14 * HOUR,
    visitor: { accessway: telegram, nickname: 'Omar', lng: 'en' },
    left: ['Is the blue sofa still available?', 'And can I see the fabric up close?'],
  },
  {
    ago: 12 * HOUR,
    visitor: { accessway: mp, nickname: '小满', lng: 'cn', ...hangzhou },
    left: ['你好，昨天到的包裹外箱破了', { picture: 'parcel' }, '里面的台灯能换一个吗？'],
  },
  {
    ago: 11 * HOUR,
    visitor: { accessway: douyin, nickname: '木木家的猫', lng: 'cn' },
    left: [
      {
        lead: [
          ['姓名', '林木'],
          ['电话', '13800002046'],
        ],
      },
    ],
  },
  {
    ago: 10 * HOUR,
    visitor: { accessway: web, nickname: '访客 C91D', ip: '203.0.113.46', lng: 'cn', ...hangzhou },
    left: [asked('徐先生', '13800005527', '想订一张 1.8 米的岩板餐桌，配六把椅子，周末能送到余杭吗？')],
    told: { name: '徐先生', phone: '13800005527' },
  },
]

/** What visitors wrote when the shop was closed, and how far the agents have come with it. */
export function addLeaveMessages(office: Office, files: Map<string, StoredFile>): void {
  const now = office.clock.now().getTime()
  const groupOf = 'SELECT id, groupid FROM agents WHERE operatorname = ?'
  const agentNamed = (name: string) =>
    office.store.statement(groupOf).get(name) as { id: number; groupid: number }
  saveSetting(
    office.store,
    'lmallot',
    ['admin', '林晓', '赵敏'].map(agentNamed).map(({ id: oid, groupid: gid }) => ({ oid, gid })),
  )

  const routing: RoutingSteps[] = [{ rules: () => ({ to: 'leaveMessage' }) }]
  const chat = Object.create(office.chat, { routing: { value: routing } }) as Chat
  const at = (time: number): Office => ({
    ...office,
    chat,
    events: new Events(office.store, office.log),
    clock: { ...office.clock, now: () => new Date(time) },
  })
  for (const sample of samples) {
    const begin = now - sample.ago * MINUTE
    const { visitorid, sessionid } = leave(at(begin), sample, files)
    for (const [after, who, did] of sample.treated ?? []) {
      const agent = { id: agentNamed(who).id, sid: '', may: () => true }
      treat({ ...at(begin + after * MINUTE), agent }, sessionid, did)
    }
    // By now they stand in no list any more.
    chat.live.drop(chat.live.get(visitorid)!)
  }
}

function leave(
  office: Office,
  { visitor, left, told = {} }: LeftSample,
  files: Map<string, StoredFile>,
): LiveSession {
  const { store, chat, clock } = office
  const visitorid = newId()
  const { appid, appname } =
    Object.values(sampleAccounts).find((account) => account.accessway === visitor.accessway) ??
    defaultWidget(store)!
  const row = { visitorid, firstvisittime: clock.now().getTime(), appid, appname, ...visitor }
  store.run(store.query.insertInto('visitors').values(row as VisitorTable))
  learnOfCustomer(office, visitorid, told)
  for (const said of left) {
    const content = saidContent(office, files, visitor.accessway, said)
    const message = visitorWrites(office, visitorid, { ...content, clientmsgid: newId() })
    keepUnserved(office, { visitorid, sessionid: chat.live.get(visitorid)!.sessionid, message })
  }
  visitorLeaves(office, visitorid)
  return chat.live.get(visitorid)!
}

function treat(desk: Desk, sessionid: string, did: Next[2]): void {
  if (typeof did === 'number') return void changeStatus(desk, sessionid, did)
  const [content, islocal] = typeof did === 'string' ? ([did, 0] as const) : ([did.note, 1] as const)
  const reply = { sessionid, visitorid: '', accessway: accessway.web, islocal, contenttype: 0 as const }
  answer(desk, { ...reply, content: JSON.stringify({ content }) })
}
