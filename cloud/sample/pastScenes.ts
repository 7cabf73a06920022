import { isWebChannel } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import type { Visit } from '../chat/visits'
import { sampleAccounts } from './accounts'
import { chinese, english, ofRobot, withCards, type Dialogue } from './dialogues'
import type { Line, Scene, Talk } from './scene'

const HOUR = 60
const DAY = 24 * HOUR
const shop = 'https://qingchuan.example'

const agents = ['林晓', '赵敏', '周扬', 'admin']
const surnames = '赵钱孙李周吴郑王冯陈褚卫蒋沈韩杨朱秦尤许'
const given = ['女士', '先生', '老师', '丽', '伟', '静', '小敏', '志强', '佳佳', '建国']
const foreigners = [
  'Anna K.',
  'Tom Becker',
  'Wang Wei',
  'Maria Silva',
  'James Lee',
  'Nina Petrova',
  'Takeshi',
]

const places = [
  ['广东', '深圳'],
  ['浙江', '杭州'],
  ['上海', '上海'],
  ['四川', '成都'],
  ['江苏', '南京'],
  ['湖北', '武汉'],
  ['福建', '厦门'],
  ['北京', '北京'],
] as const

const clients = [
  ['Windows 10', 'Chrome 131', 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/131.0'],
  ['macOS 15', 'Safari 18', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1 Safari/605.1'],
  [
    'iOS 18',
    'Safari 18',
    'Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) Mobile/15E148 Safari/604.1',
  ],
  ['Android 14', 'Edge 131', 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Mobile Edg/131.0'],
] as const

const referrers = [
  ['', ''],
  ['https://www.baidu.com/s?wd=%E6%B2%99%E5%8F%91%E5%93%81%E7%89%8C', '沙发品牌'],
  ['https://www.google.com/search?q=oak+table', 'oak table'],
  ['https://www.bing.com/search?q=%E5%BA%8A%E5%9E%AB', '床垫'],
  ['https://www.sogou.com/web?query=%E9%A4%90%E6%A1%8C', '餐桌'],
  ['https://www.so.com/s?q=%E8%90%BD%E5%9C%B0%E7%81%AF', '落地灯'],
  ['https://m.sm.cn/s?q=%E4%B9%A6%E6%9E%B6', '书架'],
  ['https://so.toutiao.com/search?keyword=%E8%8C%B6%E5%87%A0', '茶几'],
  ['https://blog.example/living-room', ''],
] as const

const pages = [
  ['sofa', '沙发 - 晴川家居'],
  ['table', '实木餐桌 - 晴川家居'],
  ['mattress', '床垫 - 晴川家居'],
  ['lamp', '灯具 - 晴川家居'],
  ['sale', '本周活动 - 晴川家居'],
] as const

const pick = <T>(list: readonly T[], number: number): T => list[number % list.length]!

function visitOf(number: number): Visit {
  const [pagerefer, searchkey] = pick(referrers, number)
  const [landing, landingTitle] = pick(pages, number)
  const [chat, chatTitle] = pick(pages, number * 3 + 1)
  return {
    pagerefer,
    searchkey,
    pageurl: `${shop}/${landing}`,
    pagetitle: landingTitle,
    chatpage: `${shop}/${chat}`,
    chatpagetitle: chatTitle,
    scene: number % 27 === 1 ? 1 : 0,
  }
}

function talkOf(number: number, ago: number, dialogue: Dialogue, by: string, isWeb: boolean): Talk {
  const wait = number % 3
  const who = { v: 'visitor', a: by, n: pick(agents, number + 1) }
  const lines = dialogue.lines.map(([speaker, said], index): Line => {
    const spoken = speaker === 'n' ? { note: String(said) } : said
    return [index ? wait + index : 0, who[speaker], spoken]
  })
  const { tags, summary, rating } = dialogue
  const ends = number % 4 ? 'visitor' : 'agent'
  return {
    ago,
    by,
    ...(by !== 'robot' && number % 7 === 5 && { from: number % 3 ? pick(agents, number + 2) : 'robot' }),
    lines,
    tags,
    summary,
    ends,
    ...(rating && { rating }),
    ...(isWeb && { visit: visitOf(number) }),
  }
}

function webVisitor(number: number): Scene['visitor'] {
  const [province, city] = pick(places, number)
  const [os, browser, useragent] = pick(clients, number)
  const town = province === city ? city : province + city
  return {
    accessway: accessway.web,
    nickname: `${pick([...surnames], number * 7)}${pick(given, number)}`,
    ip: `203.0.113.${1 + (number % 250)}`,
    country: '中国',
    province,
    city,
    iplocation: town,
    os,
    browser,
    useragent,
    lng: 'cn',
  }
}

const { whatsapp, messenger, line, telegram, ...inChina } = sampleAccounts
const abroad = [whatsapp, messenger, line, telegram]
const domestic = Object.values(inChina)

function scene(
  number: number,
  visitor: Scene['visitor'],
  agos: number[],
  dialogues: readonly Dialogue[],
): Scene {
  const isWeb = isWebChannel(visitor.accessway)
  const by = dialogues === ofRobot ? 'robot' : pick(agents, number)
  const talks = agos.map((ago, index) =>
    talkOf(number + index, ago, pick(dialogues, number + index), by, isWeb),
  )
  const tags = number % 3 ? [] : [pick(['有意向', 'VIP', '复购', '企业', '待回访'], number / 3)]
  const customer = number % 5 ? undefined : { phone: `1380000${String(1000 + number)}` }
  return { visitor, tags, customer, talks, looks: isWeb && number % 4 === 0 ? agos[0]! + DAY : undefined }
}

/** When the visitor of that number came: spread over sixty days, more in the last ones, at working hours. */
const agoOf = (number: number) => Math.round((number / 13) ** 2 * 6.1 * HOUR) + 5 * HOUR + (number % 7) * 11

/** Two months of past conversations on every channel, the same ones for each new company. */
export function pastScenes(): Scene[] {
  const scenes: Scene[] = []
  for (let number = 0; number < 90; number++) {
    const ago = agoOf(number * 1.75)
    // Some come back the same day, and once more.
    const agos = number % 9 === 0 ? [ago + 3 * HOUR, ago + HOUR, ago] : [ago]
    const dialogues = number % 6 === 5 ? ofRobot : chinese
    const visitor = webVisitor(number)
    if (number % 23 === 7) visitor.accessway = accessway.bdbcp
    scenes.push(scene(number, visitor, agos, dialogues))
  }
  for (let number = 0; number < 65; number++) {
    const name = `${pick([...surnames], number * 3 + 5)}${pick(given, number + 4)}`
    const visitor = { ...pick(domestic, number), nickname: name, lng: 'cn' }
    const agos =
      number % 8 === 3 ? [agoOf(number * 2.4) + 2 * DAY, agoOf(number * 2.4)] : [agoOf(number * 2.4)]
    scenes.push(scene(number + 100, visitor, agos, chinese))
  }
  for (let number = 0; number < 28; number++) {
    const visitor = {
      ...pick(abroad, number),
      nickname: pick(foreigners, number),
      lng: 'en',
      country: '德国',
    }
    scenes.push(scene(number + 200, visitor, [agoOf(number * 5.4)], english))
  }
  // Just within and just beyond the time in which their platforms take an answer.
  const edges = [
    [inChina.douyin, 23],
    [inChina.douyin, 25],
    [whatsapp, 23],
    [whatsapp, 25],
    [inChina.mp, 47],
    [inChina.mp, 49],
    [inChina.wxkefu, 47],
    [inChina.wxkefu, 49],
  ] as const
  edges.forEach(([from, hours], number) => {
    const visitor = { ...from, nickname: `${pick([...surnames], number)}${hours}小时`, lng: 'cn' }
    scenes.push(scene(number + 300, visitor, [hours * HOUR + 20], [chinese[8]!]))
  })
  Object.entries(withCards).forEach(([channel, dialogue], number) => {
    const visitor = {
      ...inChina[channel as keyof typeof withCards],
      nickname: pick(given, number),
      lng: 'cn',
    }
    scenes.push(scene(number + 400, visitor, [(number + 2) * DAY], [dialogue]))
  })
  return scenes
}
