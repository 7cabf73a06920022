/*
 * Runs searches over small lists of entries and checks which entry ranks first, which others can
 * be meant beside it, and how high it scores. Search returns ranked candidates even where nothing
 * fits well, so the tests narrow them with `meantBy`, which drops what is more than 2.5 less sure
 * than the first, or by a score: 0.4 to be offered, 0.6 to answer. The results rest on the learnt
 * weights that the index loads, so learning anew can change them.
 */
import { expect, it } from 'vitest'
import { passageMeant } from '@/cloud/robots/answering/lookup/knowledge'
import { questions } from './questions'
import { meantBy, TextIndex } from './textIndex'

const index = new TextIndex(Object.keys(questions), { asked: (question) => [question] })

it('finds the very question whatever its case, width and marks', () => {
  // A score of 1 comes only from a text that equals a question once marks and the like are gone;
  // any computed score stops at 0.99.
  for (const question of Object.keys(questions))
    expect(index.search(` ${question.toUpperCase().replace('？', '?')} `)[0]).toMatchObject({
      entry: question,
      score: 1,
    })
  // Nothing is left of mere marks, so the search ends before it ranks anything.
  expect(index.search('？！')).toEqual([])
})

it('finds what visitors ask for in their own words', () => {
  const asked = Object.entries(questions).flatMap(([entry, wordings]) =>
    wordings.map((text) => ({ entry, text })),
  )
  const isFound = (text: string, entry: string) =>
    index.search(text, 2).some((found) => found.entry === entry)
  // Comparing the misses with an empty list makes a failure show every wording that isn't found,
  // not just the first.
  expect(asked.filter(({ entry, text }) => !isFound(text, entry))).toEqual([])
})

it('finds what is written in simplified characters by traditional ones, and the other way round', () => {
  const both = new TextIndex(['怎麼退貨？', '可以开发票吗？'], { asked: (question) => [question] })
  expect(both.search('怎么退货')[0]).toMatchObject({ entry: '怎麼退貨？', score: 1 })
  expect(both.search('想要發票')[0]?.entry).toBe('可以开发票吗？')
})

it('prefers what is known in the language of who asks, where that says it too', () => {
  const shop = new TextIndex(
    [
      'Bàn ăn 6 ghế giá bao nhiêu?',
      'How much is the 6-seat dining table?',
      'Ghế lười giá bao nhiêu?',
      'Showroom ở đâu?',
    ],
    { asked: (question) => [question] },
  )
  const meant = (text: string) => meantBy(shop.search(text)).map(({ entry }) => entry)
  expect(meant('price of the dining table for 6?')).toEqual(['How much is the 6-seat dining table?'])
  expect(meant('bàn ăn 6 ghế bao nhiêu tiền')[0]).toBe('Bàn ăn 6 ghế giá bao nhiêu?')
  // An entry in the other language gives way only to one in the visitor's own that is at most 1.5
  // less sure. The dining table must stay further behind than that.
  expect(meant('where is your showroom?')).toEqual(['Showroom ở đâu?'])
})

it('finds an entry by its answer, but not by mere politeness', () => {
  const hotel = new TextIndex(
    [
      { asked: '酒店有哪些设施？', answer: '无线网络（WiFi）、停车场和健身房。' },
      { asked: '你好，几点退房？', answer: '中午。' },
    ],
    {
      asked: ({ asked }) => [asked],
      told: ({ answer }) => answer,
    },
  )
  expect(hotel.search('有WiFi吗')[0]?.entry.asked).toBe('酒店有哪些设施？')
  // The second entry holds "你好" itself, yet sharing a greeting mustn't lift it to where it would
  // be offered.
  for (const text of ['你好', '在吗', 'thanks', '2']) expect(hotel.search(text)[0]!.score).toBeLessThan(0.4)
})

it('finds what is asked for in quite other words, but nothing that no entry speaks of', () => {
  const gym = new TextIndex(
    ['会员卡可以暂停吗？', '未成年人可以来吗？', '几点开门？', 'How much is a day pass?'],
    { asked: (question) => [question] },
  )
  const offered = (text: string) => gym.search(text).find(({ score }) => score >= 0.4)?.entry
  expect(offered('我怀孕了，这几个月来不了')).toBe('会员卡可以暂停吗？')
  expect(offered('我儿子15岁')).toBe('未成年人可以来吗？')
  expect(offered('just for today, whats it cost')).toBe('How much is a day pass?')
  // The search still returns entries here; only the limit of 0.4 keeps them from being offered.
  expect(offered('昨天谁赢了比赛')).toBeUndefined()
  // Nothing is known of a text that consists of such signs.
  const bakery = new TextIndex(
    ['Do you sell printers?', 'Do you give discounts for large numbers?', '拼大型马赛克'],
    {
      asked: (question) => [question],
    },
  )
  for (const text of ['囧囧', 'zzxq', '13800138000', '4711'])
    expect(bakery.search(text)[0]!.score, text).toBeLessThan(0.4)
})

it('lets what is rare decide where all entries are about one thing', () => {
  const asked = [
    '配眼镜多少钱？',
    '眼镜坏了可以修吗？',
    '有隐形眼镜吗？',
    '太阳眼镜可以带度数吗？',
    '眼镜怎么清洗？',
  ]
  const optician = new TextIndex(asked, { asked: (question) => [question] })
  // Rarity is counted within the index: a sign in all five entries weighs ln(6/5.5), about 0.09,
  // and one in a single entry ln(6/1.5), about 1.39.
  expect(meantBy(optician.search('隐形的有没有')).map(({ entry }) => entry)).toEqual(['有隐形眼镜吗？'])
})

it('tells the rows of a table apart for who writes without accents', () => {
  const rows = ['Sofa Mây 3 chỗ: 15.900.000đ', 'Sofa Gió 2 chỗ: 9.900.000đ', 'Giường Trăng: 11.200.000đ']
  const prices = new TextIndex(rows, { asked: () => [], told: (row) => row, isRow: () => true })
  const meant = (text: string) => meantBy(prices.search(text)).map(({ entry }) => entry)
  expect(meant('sofa may gia sao')).toEqual([rows[0]])
  expect(meant('sofa gio bao nhieu')).toEqual([rows[1]])
  // Rows carry no language, so an English question doesn't rule out a Vietnamese one.
  expect(meant('how much is the Giuong Trang bed')).toEqual([rows[2]])
})

it('tells the rows of a table apart by the words in which they differ', () => {
  const rows = ['上海', '杭州', '南京', '苏州'].map(
    (city) => `城市: ${city}\n地址: 人民路\n营业时间: 10:00-22:00`,
  )
  const shops = new TextIndex(rows, { asked: () => [], told: (row) => row, isRow: () => true })
  // Characters 4 and 5 of a row are the city, after "城市: ".
  const meant = (text: string) => meantBy(shops.search(text)).map(({ entry }) => entry.slice(4, 6))
  expect(meant('上海店在哪')).toEqual(['上海'])
  expect(meant('苏州的几点关门')).toEqual(['苏州'])
  // No city is named, so no row may get more than 2.5 ahead of the others.
  expect(meant('你们的店在哪')).toHaveLength(4)
})

it('tells the parts of a document under one heading apart in the same way', () => {
  const warranty = [
    'Frames are covered for life, gears and brakes for one year.',
    'The battery of an e-bike is covered for eighteen months.',
  ]
  const parts = warranty.map((told, id) => ({
    id,
    btype: 1 as const,
    title: 'Handbook',
    text: `Warranty\n${told}`,
  }))
  // Score and sureness are equal, so that only the words of the passages can decide.
  const found = parts.map((entry) => ({ entry, score: 0.9, sureness: 9 }))
  expect(passageMeant(found, 'battery warranty')?.id).toBe(1)
  // Reversed, so that the passage expected stands second here too and can't win by its place.
  expect(passageMeant(found.toReversed(), 'are gears covered?')?.id).toBe(0)
})

it('finds names and words of languages that it never learnt by the letters', () => {
  const index = new TextIndex(
    ['Wie lange hält der Akku?', 'Gibt es Ersatzteile?', 'ZX-400怎么充电？', 'ZX-900怎么充电？'],
    { asked: (question) => [question] },
  )
  expect(index.search('mein Akku hält wenig')[0]).toMatchObject({ entry: 'Wie lange hält der Akku?' })
  // The two models differ in their number alone, which has to decide even without the hyphen and
  // in small letters.
  expect(index.search('zx900充电')[0]?.entry).toBe('ZX-900怎么充电？')
})

it('gives who knows an answer in two languages the one in the visitor’s', () => {
  const index = new TextIndex(['How can I pay?', '怎么付款？'], { asked: (question) => [question] })
  // Neither entry mentions cards. What is in the other script loses 3 of its sureness as long as
  // some entry shares the visitor's.
  expect(index.search('visa card ok?')[0]?.entry).toBe('How can I pay?')
  expect(index.search('能刷卡吗')[0]?.entry).toBe('怎么付款？')
})

it('tells intents apart that are near to each other', () => {
  const intents = { 退货: '我要退货', 换货: '我要换货', 取消: '取消订单', repair: 'I need a repair' }
  const index = new TextIndex(Object.entries(intents), {
    asked: ([, sentence]) => [sentence],
  })
  // Gives the names of intents, though only their sentences are searched. The limit of 0.6 is what
  // leaves the list empty for a text that fits none.
  const wanted = (text: string) =>
    meantBy(index.search(text)).flatMap(({ entry: [name], score }) => (score >= 0.6 ? name : []))
  expect(wanted('退货流程')).toEqual(['退货'])
  expect(wanted('订单帮我取消')).toEqual(['取消'])
  expect(wanted('昨天买的鞋子想退货')).toEqual(['退货'])
  expect(wanted('my phone needs a repair')).toEqual(['repair'])
  expect(wanted('几点关门')).toEqual([])
})
