/*
 * Fills a service's store with 200,000 invented conversations, spread evenly over a span of days
 * that ends now, and keeps the result in a cache folder for later runs. Both exported makers go
 * through makeOnce, which returns the saved sign-in if there is one and otherwise founds a
 * company, adds its settings and directory, and lets fill write the conversations. Indexing,
 * history and statistics follow, because they work on the finished rows. The seeded dice settle
 * the invented values, while the times depend on the clock at the moment of making.
 */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import { permissionCodes } from '@/contract/permissions'
import { indexMessages } from '@/cloud/conversations/chat/messages/messageSearch'
import { countSaid, countSource } from '@/cloud/conversations/figures/counting'
import { catchUp } from '@/cloud/insights/history/enter'
import { foundCompany } from '@/cloud/sample/company'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { addSettings } from '@/cloud/sample/settings'
import { openService, type Service } from '@/cloud/service'
import type { Store } from '@/cloud/ground/store/store'
import { addHandled } from './handled'

/**
 * Folders already made keep their old data when this or anything else about the rows changes,
 * until the number in folderOf changes too.
 */
const CONVERSATIONS = 200_000
const MESSAGES_EACH = 10
const DAY = 86_400_000

const cache = process.env.XDG_CACHE_HOME ?? join(homedir(), '.cache')
/** Another number when the data has to be made anew. */
const folderOf = (name: string) => join(cache, 'quorvanta-workbench', `${name}-3`)
export const folder = folderOf('busy-year')
export const seasonFolder = folderOf('busy-season')

/**
 * Goes into sign-in.json and back, so a field added here is missing from folders made earlier.
 */
interface SignIn {
  accountid: number
  name: string
  password: string
}

/** The same numbers each time, so that runs can be compared. */
function dice(seed: number) {
  // A linear congruential generator modulo 2^32: Math.imul keeps the low 32 bits and >>> 0 makes
  // them unsigned, so the quotient stays below 1 and the result runs from 0 to sides - 1. Seed 7
  // gives the state 1,025,555,898, about 0.239 of the range, so a first roll(8) is 1.
  let state = seed
  return (sides: number) => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0
    return Math.floor((state / 2 ** 32) * sides)
  }
}

const asked = `你好 在吗 这款沙发有现货吗 床垫怎么选软硬 订单三天了还没发货 能开发票吗 可以退款吗 周六能送到吗
  有没有优惠 桌腿有点晃 颜色和图片一样吗 怎么安装 尺寸是多少 送货上门吗 质保几年 想换个颜色 快递到哪了
  Do you ship abroad? How long does it take? Is it available in grey?`
const answered = `您好很高兴为您服务 有现货今天下单明天发出 我帮您查一下物流 已经为您申请退款 请留一下电话 师傅会提前联系您
  安装是免费的 质保三年 这款可以定制尺寸 给您申请了优惠券 稍等我看一下 好的已经备注 还有什么可以帮您 Yes, about two weeks by sea`
/**
 * Splits at line breaks with their indent, and at a single space only after a Chinese character.
 * English sentences therefore keep their spaces, and the three questions in a row stay one entry.
 */
const lines = (text: string) => text.split(/\s{2,}|(?<=[\u4e00-\u9fff]) /).map((line) => line.trim())

/**
 * An entry's repetition is its weight: web comes up in three of eight picks. Visitors from
 * elsewhere get no IP address.
 */
const channels = [
  [accessway.web, ''],
  [accessway.web, ''],
  [accessway.web, ''],
  [accessway.mp, 'mp-1'],
  [accessway.wxkefu, 'kf-1'],
  [accessway.douyin, 'dy-1'],
  [accessway.whatsapp, 'wa-1'],
  [accessway.line, 'line-1'],
] as const
const places = [
  '广东省 深圳市',
  '浙江省 杭州市',
  '上海 上海市',
  '四川省 成都市',
  '北京 北京市',
  '湖北省 武汉市',
]
const referrers = [
  '',
  '',
  'https://www.baidu.com/s?wd=%E6%B2%99%E5%8F%91',
  'https://blog.example/living-room',
]

/** A busy year of a company, made once and kept outside of the repository. Gives a sign-in. */
export const busyYear = (): Promise<SignIn> => makeOnce(folder, 365)

/** The same in sixty days, with what else the agents had to handle. */
export const busySeason = (): Promise<SignIn> => makeOnce(seasonFolder, 60, addHandled)

async function makeOnce(
  place: string,
  days: number,
  more?: (store: Store, begin: number, span: number) => void,
): Promise<SignIn> {
  // Written last, after the service has closed, so its presence means that the data is complete. A
  // run that broke off leaves none, and the next one clears the folder and starts again.
  const done = join(place, 'sign-in.json')
  if (existsSync(done)) return JSON.parse(readFileSync(done, 'utf8')) as SignIn
  console.log(`Making ${CONVERSATIONS} conversations of ${days} days in ${place}; this happens once …`)
  rmSync(place, { recursive: true, force: true })
  mkdirSync(place, { recursive: true })
  const service = openService({ folder: place, address: 'http://127.0.0.1:1/' })
  const names = Array.from({ length: 20 }, (_, index) => `agent${index + 1}`)
  const [signIn] = await foundCompany(service.office, {
    accountid: 100001,
    name: 'busy',
    groups: ['one', 'two'],
    roles: [{ rolename: 'all', isadmin: 1, permissions: permissionCodes.join(',') }],
    staff: names.map((name, index) => ({ name, role: 0, groups: [index % 2] })),
  })
  addSettings(service.office, wordsIn('cn'), false)
  addDirectory(service.office, wordsIn('cn'), true)
  fill(service, days * DAY)
  const { store } = service.office
  store.write(() => more?.(store, Date.now() - days * DAY, days * DAY))
  // Otherwise the service would be busy with it while it is measured.
  while (indexMessages(store));
  // Works in portions until a call reports nothing more to do. ANALYZE comes after it, so that the
  // query planner's statistics describe the full tables.
  while (catchUp(service.office, 2_000));
  store.statement('ANALYZE').run()
  service.close()
  writeFileSync(done, JSON.stringify(signIn))
  return signIn!
}

function fill({ office: { store } }: Service, span: number): void {
  // One sequence feeds everything below, so an added, removed or moved roll changes all values
  // after it.
  const roll = dice(7)
  const [questions, replies] = [lines(asked), lines(answered)]
  const pick = <T>(list: readonly T[]) => list[roll(list.length)]!
  const agents = (store.statement('SELECT id FROM agents').all() as { id: number }[]).map(({ id }) => id)
  // Keys become column names and values are bound in the same order, so each key must be a column
  // of the table.
  const add = (table: string, row: object) =>
    store
      .statement(
        `INSERT INTO ${table} (${Object.keys(row).join(', ')}) VALUES (${Object.keys(row).fill('?').join(', ')})`,
      )
      .run(...Object.values(row))
  const begin = Date.now() - span
  const visitors: string[] = []

  function addVisitor(at: number): string {
    // The count before the push, in hexadecimal, makes the id unique: the visitor after 255 others
    // gets one ending in ff.
    const visitorid = visitors.length.toString(16).padStart(32, '0')
    const [channel, appid] = pick(channels)
    const [province, city] = pick(places).split(' ')
    add('visitors', {
      visitorid,
      accessway: channel,
      appid,
      appname: appid,
      nickname: `访客${visitors.length}`,
      country: '中国',
      province,
      city,
      ip: channel === accessway.web ? `203.0.${roll(200)}.${roll(250)}` : '',
      tagids: roll(3) ? '' : String(1 + roll(8)),
      firstvisittime: at,
    })
    visitors.push(visitorid)
    return visitorid
  }

  function addConversation(number: number): void {
    // Over a year the starts lie 157.68 seconds apart, so up to a minute of chance keeps them in
    // order. Over sixty days it is 25.92 seconds, and neighbours can swap places.
    const at = begin + Math.floor((span / CONVERSATIONS) * number) + roll(60_000)
    // Two in five conversations belong to a visitor who was there before. The first has nobody to
    // pick from and always adds one.
    const visitorid = visitors.length && roll(5) < 2 ? pick(visitors) : addVisitor(at)
    const sessionid = String(number).padStart(32, '0')
    const agent = pick(agents)
    // From 2 to 18, on average MESSAGES_EACH. At least two means that each conversation has a
    // reply, which firstreplytime relies on.
    const count = 2 + roll(2 * MESSAGES_EACH - 3)
    const step = 20_000 + roll(40_000)
    const end = at + (count + 1) * step
    const pagerefer = pick(referrers)
    const pageurl = `https://shop.example/item/${roll(300)}`
    add('sessions', {
      sessionid,
      visitorid,
      status: visitorStatus.leave,
      createtime: at,
      requesttime: at,
      accepttime: at,
      firstreplytime: at + step,
      lastmsgtime: end - step,
      leavetime: end,
      vcount: Math.ceil(count / 2),
      ocount: Math.floor(count / 2),
      lastchatoid: agent,
      chatoperatorids: String(agent),
      stagids: roll(4) ? '' : String(1 + roll(6)),
      pageurl,
      pagetitle: `商品 ${roll(300)}`,
      pagerefer,
      searchkey: '',
      summary: roll(5) ? '' : pick(questions),
    })
    countSource(store, { sessionid, accessway: accessway.web, pagerefer, pageurl, scene: 0 })
    add('session_agents', { agentid: agent, agenttype: 0, sessionid })
    // Visitor and agent take turns, the visitor first, which matches vcount and ocount: five
    // messages are three and two.
    for (let index = 0; index < count; index++) {
      const isVisitor = index % 2 === 0
      add('messages', {
        visitorid,
        sessionid,
        clientmsgid: `${number}-${index}`,
        msgtype: isVisitor ? msgType.visitormsg : msgType.operatormsg,
        contenttype: 0,
        content: JSON.stringify({ content: isVisitor ? pick(questions) : pick(replies) }),
        createtime: at + index * step,
        sender: isVisitor ? 0 : agent,
        receiver: isVisitor ? agent : 0,
        nickname: '',
        avatar: '',
        translate: '',
      })
      // Only replies are counted and timed. Each comes one step after the question before it,
      // hence the same span and wait.
      if (isVisitor) continue
      countSaid(store, sessionid, 0, agent)
      const isfirst = index === 1 ? 1 : 0
      add('response_times', {
        time: at + index * step,
        agentid: agent,
        sessionid,
        agenttype: 0,
        span: step,
        wait: step,
        isfirst,
      })
    }
    if (!roll(8)) add('new_leads', { time: end, agentid: agent, sessionid, visitorid, field: 'phone' })
    // As in the running service, this enters the conversation into the history.
    store.statement('UPDATE sessions SET endtime = ? WHERE sessionid = ?').run(end, sessionid)
    if (!roll(4)) {
      const rating = { time: end, agentid: agent, sessionid, visitorid, score: roll(5) ? 1 : 0, tags: '[]' }
      add('scores', { ...rating, remark: '' })
    }
  }

  // Writes in batches of a thousand. CONVERSATIONS has to be a multiple of that, as the inner loop
  // always runs a full batch.
  for (let from = 0; from < CONVERSATIONS; from += 1_000) {
    store.write(() => {
      for (let number = from; number < from + 1_000; number++) addConversation(number)
    })
  }
}
