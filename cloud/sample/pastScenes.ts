/*
 * Generates past conversations by counting, without chance. `pastScenes` loops over groups of
 * channels and hands `scene` a visitor, a number, the ages of the talks and a set of dialogues.
 * `scene` has `talkOf` time the lines of each talk and add the page visit on web channels.
 * Remainders of the number choose names, agents, tags and exceptions, so changing a count or an
 * offset reshuffles what follows from it. Ages are minutes back from now.
 */
import { isWebChannel } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import type { Visit } from '@/cloud/conversations/chat/visitors/visits'
import { accountsIn } from './accounts'
import { ofRobot, usual, withCards, withForeigners, type Dialogue } from './dialogues'
import type { Line, Scene, Talk } from './scene'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * The unit here is the minute, so a day is 1440.
 */
const HOUR = 60
const DAY = 24 * HOUR

/**
 * Wraps around at the end of the list. The number must be whole and not negative, and the list not
 * empty; otherwise the result is undefined despite the `!`.
 */
const pick = <T>(list: readonly T[], number: number): T => list[number % list.length]!

const agents = (t: Words) => [t.lin, t.zhao, t.zhou, 'admin']
const foreigners = [
  'Anna K.',
  'Tom Becker',
  'Wang Wei',
  'Maria Silva',
  'James Lee',
  'Nina Petrova',
  'Takeshi',
]

const surnames = '赵钱孙李周吴郑丁冯陈褚卫蒋沈韩杨朱秦尤许'
const given = ['女士', '先生', '老师', '丽', '伟', '静', '小敏', '志强', '佳佳', '建国']
const lastNames =
  'Allen Baker Carter Diaz Evans Foster Gray Hughes Ingram Jordan Kelly Lewis Mason Nash Owens Parker Quinn Ross Stone Turner'
const firstNames = 'Amy Ben Carla David Ella Frank Gina Henry Isabel Jack'

/**
 * Keeps full names apart, with 20 family names and 10 given ones. Numbers 0, 10 and 20 share a
 * given name but land on family names 0, 10 and 1 (70 and 141, modulo 20). The pattern repeats at
 * 200, where number 200 equals number 10. Changing the length of either list breaks this.
 */
const familyOf = (number: number) => number * 7 + Math.floor(number / 20)

/** Two hundred people, each with a name of their own. */
const nameOf = (t: Words, number: number): string =>
  t(
    `${pick([...surnames], familyOf(number))}${pick(given, number)}`,
    `${pick(firstNames.split(' '), number)} ${pick(lastNames.split(' '), familyOf(number))}`,
  )

/** Province, city, and both in short. */
const places = (t: Words) =>
  t(
    [
      ['广东', '深圳', '广东深圳'],
      ['浙江', '杭州', '浙江杭州'],
      ['上海', '上海', '上海'],
      ['四川', '成都', '四川成都'],
      ['江苏', '南京', '江苏南京'],
      ['湖北', '武汉', '湖北武汉'],
      ['福建', '厦门', '福建厦门'],
      ['北京', '北京', '北京'],
    ],
    [
      ['Washington', 'Seattle', 'Seattle, WA'],
      ['Oregon', 'Portland', 'Portland, OR'],
      ['California', 'Oakland', 'Oakland, CA'],
      ['Texas', 'Austin', 'Austin, TX'],
      ['Colorado', 'Denver', 'Denver, CO'],
      ['Illinois', 'Chicago', 'Chicago, IL'],
      ['Oregon', 'Eugene', 'Eugene, OR'],
      ['New York', 'Buffalo', 'Buffalo, NY'],
    ],
  )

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

const google = 'https://www.google.com/search?q='

/** The page that led to the shop, and what was searched there. */
const referrers = (t: Words) =>
  t(
    [
      ['', ''],
      ['https://www.baidu.com/s?wd=%E6%B2%99%E5%8F%91%E5%93%81%E7%89%8C', '沙发品牌'],
      [`${google}oak+table`, 'oak table'],
      ['https://www.bing.com/search?q=%E5%BA%8A%E5%9E%AB', '床垫'],
      ['https://www.sogou.com/web?query=%E9%A4%90%E6%A1%8C', '餐桌'],
      ['https://www.so.com/s?q=%E8%90%BD%E5%9C%B0%E7%81%AF', '落地灯'],
      ['https://m.sm.cn/s?q=%E4%B9%A6%E6%9E%B6', '书架'],
      ['https://so.toutiao.com/search?keyword=%E8%8C%B6%E5%87%A0', '茶几'],
      ['https://blog.example/living-room', ''],
    ],
    [
      ['', ''],
      [`${google}best+sofa+brands`, 'best sofa brands'],
      [`${google}oak+table`, 'oak table'],
      ['https://www.bing.com/search?q=mattress', 'mattress'],
      [`${google}dining+table`, 'dining table'],
      ['https://www.bing.com/search?q=floor+lamp', 'floor lamp'],
      [`${google}bookshelf`, 'bookshelf'],
      ['https://www.baidu.com/s?wd=coffee+table', 'coffee table'],
      ['https://blog.example/living-room', ''],
    ],
  )

const pages = (t: Words) => [
  ['sofa', t('沙发', 'Sofas')],
  ['table', t('实木餐桌', 'Dining tables')],
  ['mattress', t('床垫', 'Mattresses')],
  ['lamp', t('灯具', 'Lamps')],
  ['sale', t('本周活动', 'Offers of the week')],
]

/**
 * Landing page and chat page come from the same list by different steps: number 0 lands on the
 * sofas and chats on the tables, while number 2 stays on the mattresses for both.
 */
function visitOf(t: Words, number: number): Visit {
  const [pagerefer, searchkey] = pick(referrers(t), number)
  const [landing, landingTitle] = pick(pages(t), number)
  const [chat, chatTitle] = pick(pages(t), number * 3 + 1)
  return {
    pagerefer,
    searchkey,
    pageurl: `${t.site}/${landing}`,
    pagetitle: `${landingTitle} - ${t.company}`,
    chatpage: `${t.site}/${chat}`,
    chatpagetitle: `${chatTitle} - ${t.company}`,
    scene: number % 27 === 1 ? 1 : 0,
  }
}

function talkOf(t: Words, number: number, ago: number, dialogue: Dialogue, by: string, isWeb: boolean): Talk {
  // Most answers come within half a minute, and one in seven takes its time.
  const wait = number % 7 === 3 ? 2 : 0.2 + (number % 4) * 0.1
  // Runs through the lines as a total, so they must be mapped in order. With a wait of 0.2, the
  // speakers v, a, v, v get the minutes 0, 0.2, 1.2 and 1.4.
  let minute = 0
  const who = { v: 'visitor', a: by, n: pick(agents(t), number + 1) }
  const lines = dialogue.lines.map(([speaker, said], index): Line => {
    const spoken = speaker === 'n' ? { note: String(said) } : said
    // Visitors think before they answer, and write on without a pause.
    if (index) minute += speaker === 'v' && dialogue.lines[index - 1]![0] !== 'v' ? 1 : wait
    return [minute, who[speaker], spoken]
  })
  const { tags, summary, rating } = dialogue
  // Numbers divisible by 4 are ended by the agent. The robot's talks have odd numbers, so they are
  // always ended by the visitor.
  const ends = number % 4 ? 'visitor' : 'agent'
  // Spreading false or undefined adds nothing, so `from`, `rating` and `visit` are absent where
  // they don't apply. Number 12 was handed over by the robot; number 19 came from the second agent
  // to the fourth.
  return {
    ago,
    by,
    ...(by !== 'robot' && number % 7 === 5 && { from: number % 3 ? pick(agents(t), number + 2) : 'robot' }),
    lines,
    tags,
    summary,
    ends,
    ...(rating && { rating }),
    ...(isWeb && { visit: visitOf(t, number) }),
  }
}

/**
 * Puts the visitor's own details into form values such as `{phone}`. Only a value that is the
 * placeholder as a whole is replaced, and plain text passes unchanged. The result is a new
 * dialogue, because the original is shared between visitors.
 */
function filledIn({ lines, ...dialogue }: Dialogue, own: Record<string, string>): Dialogue {
  return {
    ...dialogue,
    lines: lines.map(([who, said]) => {
      if (typeof said === 'string' || !('form' in said)) return [who, said]
      return [who, { form: said.form.map(([title, value]) => [title, own[value] ?? value]) }]
    }),
  }
}

function webVisitor(t: Words, number: number): Scene['visitor'] {
  const [province, city, iplocation] = pick(places(t), number)
  const [os, browser, useragent] = pick(clients, number)
  return {
    accessway: accessway.web,
    nickname: nameOf(t, number),
    ip: `203.0.113.${1 + (number % 250)}`,
    country: t('中国', 'United States'),
    province,
    city,
    iplocation,
    os,
    browser,
    useragent,
    lng: t('cn', 'en'),
  }
}

function scene(
  t: Words,
  number: number,
  visitor: Scene['visitor'],
  agos: number[],
  dialogues: readonly Dialogue[],
  by = pick(agents(t), number),
): Scene {
  const isWeb = isWebChannel(visitor.accessway)
  // The number keeps phones distinct: 105 gives area code 504 and the ending 0105 in English. This
  // is why the loops in `pastScenes` shift their numbers by hundreds.
  const phone = t(
    `1380000${1000 + number}`,
    `${503 + Math.floor(number / 100)}-555-01${String(number % 100).padStart(2, '0')}`,
  )
  const own = { '{name}': visitor.nickname, '{phone}': phone }
  // A returning visitor keeps the same agent, but each talk has its own number and so moves on to
  // the next dialogue.
  const talks = agos.map((ago, index) =>
    talkOf(t, number + index, ago, filledIn(pick(dialogues, number + index), own), by, isWeb),
  )
  // One in three gets a tag. Dividing by 3 is whole here, as `pick` requires: number 6 takes index
  // 2, `t.repeat`.
  const tags = number % 3 ? [] : [pick([t.interested, 'VIP', t.repeat, t.business, t.callBack], number / 3)]
  // `looks` lies a day before the first entry of `agos`, so that list must start with the oldest
  // talk.
  return {
    visitor,
    tags,
    customer: number % 5 ? undefined : { phone },
    talks,
    looks: isWeb && number % 4 === 0 ? agos[0]! + DAY : undefined,
  }
}

/** When the visitor of that number came: spread over sixty days, more in the last ones, at working hours. */
const agoOf = (number: number) => Math.round((number / 13) ** 2 * 6.1 * HOUR) + 5 * HOUR + (number % 7) * 11

/** Two months of past conversations on every channel, the same ones for each new company. */
export function pastScenes(t: Words): Scene[] {
  // Takes the four channels with foreign visitors out; `atHome` keeps the remaining accounts.
  const { whatsapp, messenger, line, telegram, ...atHome } = accountsIn(t)
  const [everyday, answered, lng] = [usual(t), ofRobot(t), t('cn', 'en')]
  const scenes: Scene[] = []
  for (let number = 0; number < 90; number++) {
    // The factor stretches this loop over about the same period as the others: the largest inputs
    // are 155.75 here, then 153.6 and 145.8.
    const ago = agoOf(number * 1.75)
    // Some come back the same day, and once more.
    const agos = number % 9 === 0 ? [ago + 3 * HOUR, ago + HOUR, ago] : [ago]
    const visitor = webVisitor(t, number)
    // `webVisitor` returns a new object each time, so this changes only the one visitor.
    if (number % 23 === 7) visitor.accessway = accessway.bdbcp
    scenes.push(
      number % 6 === 5
        ? scene(t, number, visitor, agos, answered, 'robot')
        : scene(t, number, visitor, agos, everyday),
    )
  }
  for (let number = 0; number < 65; number++) {
    // Names go on from 90, after those of the web visitors. The nickname follows the spread so
    // that it replaces one from the account.
    const visitor = { ...pick(Object.values(atHome), number), nickname: nameOf(t, number + 90), lng }
    const ago = agoOf(number * 2.4)
    scenes.push(scene(t, number + 100, visitor, number % 8 === 3 ? [ago + 2 * DAY, ago] : [ago], everyday))
  }
  for (let number = 0; number < 28; number++) {
    // With 4 channels and 7 names, 28 rounds pair each name with each channel exactly once.
    const visitor = {
      ...pick([whatsapp, messenger, line, telegram], number),
      nickname: pick(foreigners, number),
      lng: 'en',
      country: t('德国', 'Germany'),
    }
    scenes.push(scene(t, number + 200, visitor, [agoOf(number * 5.4)], withForeigners(t)))
  }
  // Just within and just beyond the time in which their platforms take an answer.
  const edges = [
    [atHome.douyin, 23],
    [atHome.douyin, 25],
    [whatsapp, 23],
    [whatsapp, 25],
    [atHome.mp, 47],
    [atHome.mp, 49],
    [atHome.wxkefu, 47],
    [atHome.wxkefu, 49],
  ] as const
  // The extra 20 minutes keep each pair clear of the limit: 23:20 and 25:20 hours around a day,
  // 47:20 and 49:20 around two. All use the ninth everyday dialogue, so that list needs at least
  // nine.
  edges.forEach(([from, hours], number) => {
    const visitor = { ...from, nickname: nameOf(t, number + 160), lng }
    scenes.push(scene(t, number + 300, visitor, [hours * HOUR + 20], [everyday[8]!]))
  })
  // The keys of `withCards` have to be accounts in `atHome`. The first talk is 2 days old, and
  // each further one a day older.
  Object.entries(withCards(t)).forEach(([channel, dialogue], number) => {
    const account = atHome[channel as keyof ReturnType<typeof withCards>]
    const visitor = { ...account, nickname: nameOf(t, number + 170), lng }
    scenes.push(scene(t, number + 400, visitor, [(number + 2) * DAY], [dialogue]))
  })
  return scenes
}
