/*
 * Holds TextIndex.search to what it must find and must leave out, with the question table and with
 * small sets of entries made for one rule each. The first two tests share one index over the
 * table's questions; the later ones build their own, since how telling a word is depends on which
 * entries stand beside it. Bounds of 0.4 and 0.6 are the scores from which an entry is offered and
 * answers by the usual settings.
 */
import { expect, it } from 'vitest'
import { TextIndex } from './likeness'
import { questions } from './questions'
import { circles, topicsOf } from './topics'
import { sayings } from './topics/sayings'

/**
 * The wordings listed under each question stay out of the index, so that the second test can ask
 * with texts it has never seen.
 */
const index = new TextIndex(Object.keys(questions), { wordings: (question) => [question] })

it('finds the very question whatever its case, width and marks', () => {
  // Exactly 1 comes from equal `sameText`; likeness by parts ends at 0.99.
  for (const question of Object.keys(questions))
    expect(index.search(` ${question.toUpperCase().replace('？', '?')} `)[0]).toEqual({
      entry: question,
      score: 1,
    })
  expect(index.search('？！')).toEqual([])
})

it('finds what visitors ask for in their own words', () => {
  const asked = Object.entries(questions).flatMap(([entry, wordings]) =>
    wordings.map((text) => ({ entry, text })),
  )
  const missed = asked.filter(({ entry, text }) => index.search(text)[0]?.entry !== entry)
  // Set SHOW to see each miss with its two nearest entries before changing a weight or a table.
  if (process.env.SHOW)
    console.log(
      asked.length,
      missed.map(({ entry, text }) => [entry, text, index.search(text, 2)]),
    )
  expect(missed.length).toBeLessThanOrEqual(1)
})

it('finds what is written in simplified characters by traditional ones, and the other way round', () => {
  const both = new TextIndex(['怎麼退貨？', '可以开发票吗？'], { wordings: (question) => [question] })
  expect(both.search('怎么退货')[0]).toEqual({ entry: '怎麼退貨？', score: 1 })
  expect(both.search('想要發票')[0]?.entry).toBe('可以开发票吗？')
})

it('finds an entry by its answer, but not by mere politeness', () => {
  const hotel = new TextIndex(
    [
      { asked: '酒店有哪些设施？', answer: '无线网络（WiFi）、停车场和健身房。' },
      { asked: '你好，几点退房？', answer: '中午。' },
    ],
    {
      wordings: ({ asked }) => [asked],
      answer: ({ answer }) => answer,
    },
  )
  expect(hotel.search('有WiFi吗')[0]?.entry.asked).toBe('酒店有哪些设施？')
  // 你好 opens the second question, yet a greeting must not bring up check-out times.
  expect(hotel.search('你好')).toEqual([])
})

it('finds what is asked for by what hangs together with it, but nothing of a field that no entry is of', () => {
  const gym = new TextIndex(
    ['会员卡可以暂停吗？', '未成年人可以来吗？', '几点开门？', 'How much is a day pass?'],
    { wordings: (question) => [question] },
  )
  // Results come nearest first, so this is the best entry that would be offered.
  const offered = (text: string) => gym.search(text).find(({ score }) => score >= 0.4)?.entry
  expect(offered('我怀孕了怎么办')).toBe('会员卡可以暂停吗？')
  expect(offered('我儿子15岁')).toBe('未成年人可以来吗？')
  // 几点 stands in the third entry too; a unit of a foreign field counts threefold in the total,
  // which pulls such a score down.
  expect(offered('披萨几点有')).toBeUndefined()
})

it('knows each word by which the tables tell what hangs together, and what people are after', () => {
  const named = [...circles.flat(), ...sayings.flatMap(({ leads }) => leads)]
  expect(named.filter((words) => !topicsOf(words).length)).toEqual([])
})

it('lets what is rare decide where all entries are about one thing', () => {
  const asked = [
    '配眼镜多少钱？',
    '眼镜坏了可以修吗？',
    '有隐形眼镜吗？',
    '太阳眼镜可以带度数吗？',
    '眼镜怎么清洗？',
  ]
  // A part that all five texts have gets a rarity of about 0.40, one that a single text has about
  // 0.74.
  const optician = new TextIndex(asked, { wordings: (question) => [question] })
  const [best, next] = optician.search('隐形的有没有')
  expect(best!.entry).toBe('有隐形眼镜吗？')
  expect(next!.score).toBeLessThan(0.75 * best!.score)
})

it('answers with an entry that is merely near only if it stands out', () => {
  const scores = (outstanding: boolean, ...asked: string[]) =>
    new TextIndex(asked, { wordings: (question) => [question], outstanding })
      .search('mein Akku hält wenig')
      .map(({ score }) => score)
  const long = 'Wie lange hält der Akku?'
  expect(scores(false, long, 'Gibt es Ersatzteile?')[0]).toBeLessThan(0.6)
  // Exactly 0.6 shows that the score was raised, which takes at least 0.5 to begin with.
  expect(scores(true, long, 'Gibt es Ersatzteile?')[0]).toBe(0.6)
  // The rival has both hält and Akku, so the first doesn't stand out.
  expect(scores(true, long, 'Wie lange hält ein Akku im Winter?')[0]).toBeLessThan(0.6)
})

it('tells intents apart that are near to each other', () => {
  const intents = { 退货: '我要退货', 换货: '我要换货', 取消: '取消订单', repair: 'I need a repair' }
  // With a lift of 0.8 a share of about 0.53 already scores 0.6, since 0.6 ** 1.25 is 0.53.
  const index = new TextIndex(Object.entries(intents), {
    wordings: ([, sentence]) => [sentence],
    beyond: 0.7,
    near: 0.6,
    lift: 0.8,
    ofAnyField: true,
  })
  // Gives each intent that reaches 0.6, so a single name below also proves that its neighbours
  // stay under it.
  const wanted = (text: string) =>
    index.search(text).flatMap(({ entry: [name], score }) => (score >= 0.6 ? name : []))
  expect(wanted('退货流程')).toEqual(['退货'])
  expect(wanted('订单帮我取消')).toEqual(['取消'])
  expect(wanted('昨天买的鞋子想退货')).toEqual(['退货'])
  expect(wanted('my phone needs a repair')).toEqual(['repair'])
  expect(wanted('几点关门')).toEqual([])
})
