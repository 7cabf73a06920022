/*
 * Plays whole conversations against a test shop and checks which of several possible replies comes
 * first: stored answers, flow questions, intents, lists of similar questions or a handover. The
 * table runs on a piano shop built anew for each case, with a flow whose nodes hand the visitor on
 * by id; the last test uses the shop's default knowledge. Messages go in one at a time, and
 * background jobs have to settle before the replies are read. Every turn builds on the ones before
 * it, so the order of messages is part of each case.
 */
import { expect, it } from 'vitest'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'

const text = (content: string) => ({ contenttype: '0', content })
/**
 * Some keys compete on purpose. 保养要多少钱 fits both maintenance prices and gets a list of the two,
 * while 租钢琴押金是多少 contains the intent word 租钢琴, so the setting decides whether the deposit is told
 * or the flow starts.
 */
const answers = {
  大保养多少钱: text('八百元。'),
  小保养多少钱: text('四百元。'),
  你们店在哪里: text('滨江路88号。'),
  调音价格: text('三百元。'),
  租钢琴押金是多少: text('两千元。'),
  钢琴可以送货上门吗: text('可以。'),
  不想要了可以退吗: text('可以退。'),
  周末送货吗: text('周六送。'),
}
const node = (id: string, type: string, target: string | null, data: object = {}) => ({
  id,
  type,
  target,
  data,
})

/**
 * What a case changes about the shop. Left out, a wish for a person isn't granted at once, the
 * flow doesn't answer together with the knowledge, and the start node leads nowhere, so that only
 * intents lead into the flow.
 */
interface Company {
  /** 智能转人工 */
  transfer?: 0 | 1
  /** 知识库与流程共同回复 */
  mode?: 0 | 1
  /** Where its flow begins. */
  start?: string | null
}

/** A piano shop whose flow takes a name, a number and a day, for who rents one or wants theirs tuned. */
async function startPianos({ transfer = 0, mode = 0, start = null }: Company) {
  const shop = await startShop({ answers })
  const { desk, store, robotid, said, chat } = shop
  const { call } = desk.as('mia')
  const intent = (name: string, words: string[], questions: string[]) =>
    call('hostRobot', 'post intent/add', {
      name,
      words: JSON.stringify(words),
      questions: JSON.stringify(questions),
    } as never)
  // The order of these four calls matters: the list in the node "wants" refers to the intents as 1
  // to 4. Swapping two would send who wants a tuning to the question for a name.
  await intent('rent', ['租钢琴'], [])
  await intent('tune', ['约调音'], ['调音的价格', '想给钢琴调音'])
  await intent('call', ['手机号'], [])
  await intent('service', ['预约保养'], ['我要约保养'])
  // A target names the node that follows, and null ends the path. The phone node has a single text
  // for asking again: 我没有手机号 gets 请输入11位手机号。, and the next refusal, 不想留, moves on to 哪天？.
  const nodes = [
    node('start', 'start', start),
    node('name', 'askname', 'phone', { messagecontent: '怎么称呼您？' }),
    node('phone', 'askphone', 'day', {
      messagecontent: '您的手机号？',
      replytype: 1,
      backaskdata: [{ content: '请输入11位手机号。' }],
    }),
    node('day', 'custom-questions', 'thanks', {
      messagecontent: '哪天？',
      storagefield: 'remark',
      // The entity was deleted.
      checktype: 1,
      entityid: 9,
    }),
    node('thanks', 'message', null, { messages: [{ contenttype: 0, content: '谢谢#{qvt-field,name}！' }] }),
    node('count', 'custom-questions', 'thanks', { messagecontent: '几台？' }),
    node('menu', 'message', null, {
      messages: [{ contenttype: 0, content: '您好！' }],
      feedbacktype: 1,
      feedbacks: [
        { name: '租琴', target: 'count' },
        { name: '调音', target: 'day' },
      ],
    }),
    node('wants', 'secondary-intent', null, {
      list: [
        { id: 1, target: 'name' },
        { id: 2, target: 'day' },
        { id: 3, target: 'phone' },
        { id: 4, target: 'name' },
      ],
    }),
  ]
  const flow = { name: 'Pianos', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await call('hostRobotFlow', 'post flow/add', flow)
  // The other prepared settings are spread in first, so that only the flow changes.
  saveSetting(store, 'dialog_prepare', { ...readSetting(store, 'dialog_prepare', robotid), fid }, robotid)
  // Both texts differ from every answer and flow question, so an expected reply shows which way a
  // miss was handled.
  const process = {
    ...readSetting(store, 'dialog_process', robotid),
    mode,
    msgs: ['？'],
    fallbackguide: '请描述。',
  }
  saveSetting(store, 'dialog_process', process, robotid)
  saveSetting(store, 'skills_config', { transfer: { enabled: transfer }, cluepush: {}, autoask: {} }, robotid)
  addVisitor(desk, 'ann', { lng: 'cn' })
  return {
    ...shop,
    async answersTo(asked: string) {
      // Counted before writing, so that the slice below holds only the replies to this message.
      const before = said('ann').length
      write(desk, 'ann', asked)
      await desk.office.jobs.settle()
      const isServed = chat.live.get('ann')!.currentoperatortype === 0
      // A list of questions turns into one string joined by commas, as in 大保养多少钱,小保养多少钱. A list of
      // one therefore reads like plain text. The arrow is no message; it marks that the
      // conversation has left the robot.
      return [...said('ann').slice(before).map(String), ...(isServed ? ['→ person'] : [])]
    },
  }
}

// Each case has a title, its settings and the talk, as messages with their expected replies.
// Object keys keep their order unless they are whole numbers, which would move to the front: "1."
// stays in place where "1" would not. A key can't occur twice either, so a repeated message needs
// a small difference, such as 租琴 and 租琴。.
it.each<[string, Company, Record<string, string[]>]>([
  [
    'answers what it knows before its flow begins, and again while a question is open, which it repeats once',
    { start: 'name' },
    {
      你们店在哪里: ['滨江路88号。', '怎么称呼您？'],
      '我姓李，李慧': ['您的手机号？'],
      '可以送货上门吗？': ['可以。', '您的手机号？'],
      店在哪里: ['滨江路88号。'],
      不方便: ['请输入11位手机号。'],
      '138 1234 5678': ['哪天？'],
      周末送货吗: ['周六送。', '哪天？'],
      周六: ['谢谢李慧！'],
    },
  ],
  [
    'goes by an intent that is named before any answer, and by one that is merely alike unless it knows the very question',
    {},
    {
      调音价格: ['三百元。'],
      租钢琴押金是多少: ['怎么称呼您？'],
      我要租钢琴: ['怎么称呼您？'],
      张三: ['您的手机号？'],
      我要租钢琴呀: ['您的手机号？'],
      想约调音: ['哪天？'],
    },
  ],
  [
    'lets an intent that is merely alike give way to a list of prices for who asks for one',
    { start: null },
    { 保养要多少钱: ['大保养多少钱,小保养多少钱'], 想做个保养: ['怎么称呼您？'] },
  ],
  [
    'answers from its knowledge above its flow where both shall answer',
    { mode: 1 },
    { 租钢琴押金是多少: ['两千元。', '怎么称呼您？'], 李慧: ['您的手机号？'] },
  ],
  [
    'counts a wish for a person that it isn’t told to grant as a miss',
    { start: 'phone' },
    { 你好: ['您的手机号？'], 我要人工: ['请描述。'], 找客服: ['请描述。', '→ person'] },
  ],
  [
    'hands over who leaves a number to its flow once that asks nothing more',
    { transfer: 1 },
    {
      我要租钢琴: ['怎么称呼您？'],
      '张三 13812345678': ['哪天？'],
      周六: ['谢谢张三！', '→ person'],
    },
  ],
  ['hands over who leaves a number to nobody', { transfer: 1 }, { 我的电话是13812345678: ['→ person'] }],
  [
    'takes no question for a name, and no refusal for a question',
    { start: 'name' },
    {
      你好: ['怎么称呼您？'],
      店在哪: ['滨江路88号。', '怎么称呼您？'],
      不想说: ['您的手机号？'],
      我没有手机号: ['请输入11位手机号。'],
      不想留: ['哪天？'],
      我不想说: ['谢谢ann！'],
    },
  ],
  [
    'offers what a first question may mean, takes corrections, asks for no number twice, and takes no question for an answer',
    { start: 'name' },
    {
      你们送货吗: ['周末送货吗', '怎么称呼您？'],
      我的号码是13812345678: ['怎么称呼您？'],
      张三: ['哪天？'],
      '打错了，是张山': ['哪天？'],
      周末送不送货: ['周六送。', '哪天？'],
      周五: ['谢谢张山！'],
    },
  ],
  [
    'chooses by a number from the list above a menu, then from the menu',
    { start: 'menu' },
    { 你们送货吗: ['周末送货吗', '您好！'], '1.': ['周六送。'], 第一个: ['几台？'] },
  ],
  [
    'gives a number to the question below a list that asks for one',
    { start: 'count' },
    { 你们送货吗: ['周末送货吗', '几台？'], '1.': ['谢谢ann！'] },
  ],
  [
    'takes no question for an answer that nobody knows, and says so above its own',
    { start: 'day' },
    {
      你好: ['哪天？'],
      你们老板凶不凶: ['？', '哪天？'],
      几号都行: ['谢谢ann！'],
    },
  ],
  [
    'answers who tells and asks something at once, and goes on',
    { start: 'menu' },
    {
      你好: ['您好！'],
      租琴: ['几台？'],
      '两台，可以送货上门吗？': ['可以。', '谢谢ann！'],
      '租琴。': ['几台？'],
      '三台，送货上门，可以吗': ['可以。', '谢谢ann！'],
      调音: ['哪天？'],
      谢谢: ['不客气，还有问题随时告诉我。', '哪天？'],
    },
  ],
  [
    'tells who it is, and takes the question for no answer',
    { start: 'day' },
    {
      你好: ['哪天？'],
      '你是机器人吗？': ['我是AI助手Sunny，很高兴为您服务。', '哪天？'],
      你叫什么名字: ['我是AI助手Sunny，很高兴为您服务。'],
      明天: ['谢谢ann！'],
    },
  ],
])('%s', async (_, company, talk) => {
  const { answersTo } = await startPianos(company)
  // Compares all replies to a message, so one too many fails as well. The message is passed along
  // to name the failing turn.
  for (const [asked, answers] of Object.entries(talk)) expect(await answersTo(asked), asked).toEqual(answers)
})

it('counts lists that nobody chooses from as misses, and takes a yes for the only question of one', async () => {
  const { desk, store, robotid, said, chat } = await startShop()
  const asks = async (asked: string) => {
    write(desk, 'ann', asked)
    await desk.office.jobs.settle()
    // Only the last reply counts here: an array where a list was offered, a string where an answer
    // was given.
    return said('ann').at(-1)
  }
  addVisitor(desk, 'ann')
  const returns = ['How do I return an item?', 'How do I return a gift?']
  expect(await asks('returning something')).toEqual(returns)
  expect(await asks('can i give it back')).toEqual(returns)
  const prepared = readSetting(store, 'dialog_prepare', robotid)
  // Raised only after both lists were offered. "the second" still picks the gift question from the
  // last one, and the delivery question is then offered as a list of one, which "yes" accepts.
  saveSetting(store, 'dialog_prepare', { ...prepared, kbset: { faqscore: 0.99 } }, robotid)
  expect(await asks('the second')).toBe('With the card.')
  expect(await asks('delivery how long')).toEqual(['How long does delivery take?'])
  expect(await asks('yes')).toBe('Three days.')
  // Three questions in a row without a choice between them; after the third a person has the
  // conversation.
  for (const asked of ['returning something', 'can i give it back', 'bring it back']) await asks(asked)
  expect(chat.live.get('ann')!.currentoperatortype).toBe(0)
})
