/*
 * Replays messages that visitors left while nobody served them, together with what agents did
 * about them later. Each sample runs through the same functions as live traffic, but on a copy of
 * the office whose clock stands in the past and whose routing sends everyone to the message form.
 * A visitor is created, writes, and leaves; then the answers, notes and status changes follow on
 * the same session. Finally the visitor is dropped from the live sessions, which the copy shares
 * with the real chat.
 */
import { accessway } from '@/contract/enums'
import { defaultWidget } from '@/cloud/channels/accounts/accounts'
import type { Chat } from '@/cloud/conversations/chat/chat'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { RoutingSteps } from '@/cloud/conversations/chat/routing/step'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { visitorLeaves, visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { newId } from '@/cloud/conversations/chat/visitors/visits'
import { learnOfCustomer } from '@/cloud/crm/customers/learning'
import { Events } from '../events'
import { answer } from '@/cloud/crm/leaveMessages/answering'
import { keepUnserved } from '@/cloud/crm/leaveMessages/recording'
import { changeStatus } from '@/cloud/crm/leaveMessages/settling'
import type { Desk, Office } from '../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { accountsIn } from './accounts'
import { ourTown } from './places'
import { saidContent } from './saidContent'
import type { StoredFile } from './sampleFiles'
import type { Said } from './scene'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const MINUTE = 60_000
/**
 * Counted in minutes, not milliseconds like MINUTE above: `ago` and the times in `treated` are in
 * minutes and are multiplied by MINUTE once, in addLeaveMessages.
 */
const HOUR = 60

/** What became of it: minutes after it was left, who, and an answer, a note or the next status. */
type Next = [after: number, who: string, did: string | { note: string } | 1 | 2 | 3]

interface LeftSample {
  /** How many minutes ago. */
  ago: number
  /**
   * These fields are spread over the generated row in `leave`, so whatever is set here wins. The
   * accessway also picks the account the visitor came through.
   */
  visitor: Partial<VisitorTable> & Pick<VisitorTable, 'nickname' | 'accessway'>
  left: Said[]
  /** What the visitor told of themselves. */
  told?: Record<string, string>
  /**
   * In order of time, as the steps are replayed in the order given. Left out where nobody has
   * dealt with the message yet.
   */
  treated?: Next[]
}

const { web, mp, line, telegram, douyin } = accessway

/**
 * A filled-in message form as label and value pairs. The email is left blank, as a visitor might
 * do.
 */
const asked = (t: Words, name: string, phone: string, words: string): Said & object => ({
  left: [
    [t('姓名', 'Name'), name],
    [t('电话', 'Phone'), phone],
    [t('邮箱', 'Email'), ''],
    [t('留言内容', 'Message'), words],
  ],
})

const samples = (t: Words): LeftSample[] => [
  {
    ago: 74 * HOUR,
    visitor: {
      accessway: line,
      nickname: 'Emily Tan',
      country: t('新加坡', 'Singapore'),
      iplocation: t('新加坡', 'Singapore'),
      lng: 'en',
    },
    left: ['Hi, do you ship the oak bench to Singapore?'],
    treated: [
      [9 * HOUR, t.lin, 'Hello Emily! Yes, by sea in about three weeks. Shall I send you a quote?'],
      [9 * HOUR + 2, t.lin, 2],
    ],
  },
  {
    ago: 51 * HOUR,
    visitor: {
      accessway: web,
      nickname: t('访客 5B0E', 'Visitor 5B0E'),
      ip: '203.0.113.80',
      lng: t('cn', 'en'),
    },
    left: [
      asked(
        t,
        t('推广部', 'Marketing dept.'),
        t('13800006660', '503-555-0166'),
        t(
          '专业代运营，三天上首页，加微信详谈。',
          'Page one of every search in three days, guaranteed! Write to us for prices.',
        ),
      ),
    ],
    treated: [[10 * HOUR, t.zhao, 3]],
  },
  {
    ago: 27 * HOUR,
    visitor: {
      accessway: web,
      nickname: t('访客 A27C', 'Visitor A27C'),
      ip: '203.0.113.31',
      lng: t('cn', 'en'),
      ...ourTown(t),
    },
    left: [
      {
        ...asked(
          t,
          t('何静', 'Helen Price'),
          t('13800007318', '503-555-0173'),
          t(
            '收到的餐桌有一条桌腿裂了，请尽快联系我换一条。',
            'One leg of my new table is cracked. Please call me soon about a new one.',
          ),
        ),
        picture: 'damage',
      } as Said,
    ],
    told: { name: t('何静', 'Helen Price'), phone: t('13800007318', '503-555-0173') },
    treated: [
      [10 * HOUR, t.zhao, 2],
      [11 * HOUR, t.zhao, 1],
      [
        11 * HOUR + 1,
        t.zhao,
        {
          note: t(
            '已电话联系，新桌腿明天发出，到货后再回访。',
            'Called her. The new leg ships tomorrow; ask again once it has arrived.',
          ),
        },
      ],
    ],
  },
  {
    ago: 14 * HOUR,
    visitor: { accessway: telegram, nickname: 'Omar', lng: 'en' },
    left: ['Is the blue sofa still available?', 'And can I see the fabric up close?'],
  },
  {
    ago: 12 * HOUR,
    visitor: { accessway: mp, nickname: t('小满', 'Molly'), lng: t('cn', 'en'), ...ourTown(t) },
    left: [
      t('你好，昨天到的包裹外箱破了', 'Hi, the parcel that came yesterday was torn'),
      { picture: 'parcel' },
      t('里面的台灯能换一个吗？', 'Could you replace the lamp inside?'),
    ],
  },
  {
    ago: 11 * HOUR,
    visitor: { accessway: douyin, nickname: t('木木家的猫', 'The Woods’ Cat'), lng: t('cn', 'en') },
    left: [
      {
        lead: [
          [t('姓名', 'Name'), t('林木', 'Ethan Woods')],
          [t('电话', 'Phone'), t('13800002046', '503-555-0120')],
        ],
      },
    ],
  },
  {
    ago: 10 * HOUR,
    visitor: {
      accessway: web,
      nickname: t('访客 C91D', 'Visitor C91D'),
      ip: '203.0.113.46',
      lng: t('cn', 'en'),
      ...ourTown(t),
    },
    left: [
      asked(
        t,
        t('徐先生', 'Simon Clarke'),
        t('13800005527', '503-555-0155'),
        t(
          '想订一张 1.8 米的岩板餐桌，配六把椅子，周末能送到余杭吗？',
          'I would like a 6 ft stone table with six chairs. Can you deliver to Beaverton on the weekend?',
        ),
      ),
    ],
    told: { name: t('徐先生', 'Simon Clarke'), phone: t('13800005527', '503-555-0155') },
  },
]

/** What visitors wrote when the shop was closed, and how far the agents have come with it. */
export function addLeaveMessages(office: Office, t: Words, files: Map<string, StoredFile>): void {
  // Read once, so that the samples keep their distances to each other however long the replay
  // takes.
  const now = office.clock.now().getTime()
  const groupOf = 'SELECT id, groupid FROM agents WHERE operatorname = ?'
  // The name must belong to an agent: the cast hides an undefined row, and reading its id would
  // throw.
  const agentNamed = (name: string) =>
    office.store.statement(groupOf).get(name) as { id: number; groupid: number }
  // Stores agent and group pairs under 'lmallot' before the first message is replayed, so the
  // setting is in place when messages are recorded.
  saveSetting(
    office.store,
    'lmallot',
    ['admin', t.lin, t.zhao].map(agentNamed).map(({ id: oid, groupid: gid }) => ({ oid, gid })),
  )

  // A single step whose rule sends whoever writes to 'leaveMessage', whatever the real routing
  // would have chosen at that moment.
  const routing: RoutingSteps[] = [{ rules: () => ({ to: 'leaveMessage' }) }]
  // A chat that inherits everything from the real one and shadows its `routing` alone. The real
  // chat keeps its own routing, while `live` is the same object for both, which is why the
  // sessions made here have to be dropped again.
  const chat = Object.create(office.chat, { routing: { value: routing } }) as Chat
  // A copy of the office set to a given moment. It gets its own Events, so what is replayed does
  // not go through those of the running office.
  const at = (time: number): Office => ({
    ...office,
    chat,
    events: new Events(office.store, office.log),
    clock: { ...office.clock, now: () => new Date(time) },
  })
  for (const sample of samples(t)) {
    // Emily's message is 74 * 60 = 4440 minutes old. Her answer comes 9 * 60 = 540 minutes later,
    // so it is dated 3900 minutes, or 65 hours, before now. A step's time must stay below `ago`,
    // or it would lie in the future.
    const begin = now - sample.ago * MINUTE
    const { visitorid, sessionid } = leave(at(begin), t, sample, files)
    for (const [after, who, did] of sample.treated ?? []) {
      // Stands in for a signed-in agent: the id is real, the session id is empty, and `may` grants
      // whatever is asked, so the replay does not depend on the agent's role.
      const agent = { id: agentNamed(who).id, sid: '', may: () => true }
      treat({ ...at(begin + after * MINUTE), agent }, sessionid, did)
    }
    // By now they stand in no list any more.
    chat.live.drop(chat.live.get(visitorid)!)
  }
}

/**
 * Lets one visitor come, write and go at the time of the given office, and returns the session for
 * the agents' steps. The caller still needs that session in `live` afterwards, so it is not
 * dropped here.
 */
function leave(
  office: Office,
  t: Words,
  { visitor, left, told = {} }: LeftSample,
  files: Map<string, StoredFile>,
): LiveSession {
  const { store, chat, clock } = office
  const visitorid = newId()
  // The first sample account with the visitor's accessway; the default widget steps in when there
  // is none.
  const { appid, appname } =
    Object.values(accountsIn(t)).find((account) => account.accessway === visitor.accessway) ??
    defaultWidget(store)!
  const row = { visitorid, firstvisittime: clock.now().getTime(), appid, appname, ...visitor }
  store.run(store.query.insertInto('visitors').values(row as VisitorTable))
  // Done before the first message, so the customer is known when it arrives. Without `told` the
  // details are an empty object.
  learnOfCustomer(office, visitorid, told)
  for (const said of left) {
    const content = saidContent(office, files, visitor.accessway, said)
    // Writing comes first: the session id below is looked up in `live` only after that, and the
    // lookup expects a session to be there. The stored message is then handed on to be kept as
    // unserved.
    const message = visitorWrites(office, visitorid, { ...content, clientmsgid: newId() })
    keepUnserved(office, { visitorid, sessionid: chat.live.get(visitorid)!.sessionid, message })
  }
  visitorLeaves(office, visitorid)
  return chat.live.get(visitorid)!
}

/**
 * The type of `did` decides: a number changes the status, a string is an answer to the visitor,
 * and an object is a note. Answer and note take the same path and differ in `islocal`, 0 for the
 * answer and 1 for the note.
 */
function treat(desk: Desk, sessionid: string, did: Next[2]): void {
  if (typeof did === 'number') return void changeStatus(desk, sessionid, did)
  const [content, islocal] = typeof did === 'string' ? ([did, 0] as const) : ([did.note, 1] as const)
  const reply = { sessionid, visitorid: '', accessway: accessway.web, islocal, contenttype: 0 as const }
  answer(desk, { ...reply, content: JSON.stringify({ content }) })
}
