/*
 * Plays conversations through small invented flows and compares what comes back: replies, acts,
 * the wait for a silence, and where the conversation goes next. A flow is a list of nodes that
 * point to each other by id, and `followFlow` takes that list, a memory, the words of the visitor
 * and the surroundings. The turn it returns carries the memory for the next one, so a conversation
 * holds together just as long as the caller hands that on, and keeps the old memory where no turn
 * comes back. Silences go through `goOnAfterSilence` with the id of the node to go on at. Patterns
 * are also tried by themselves with `matchPattern`.
 */
import { expect, it } from 'vitest'
import type { Told } from '@/cloud/crm/customers/contacts'
import { followFlow } from '@/cloud/testing/followFlow'
import { goOnAfterSilence } from './flow'
import type { FlowNode } from './flowNodes'
import { newFlowMemory, type FlowMemory, type FlowTurn, type Surroundings } from './flowTurn'
import { matchPattern } from './pattern'

/**
 * Fixed surroundings, so that nothing here hangs on the real clock or on stored data. 2 March 2026
 * is a Monday, and ten o’clock lies within `morning`, so the node `time` leads to `hello`; at an
 * hour outside that span its default branch, null, would apply and the greeting would be missing.
 */
const around: Surroundings = {
  now: new Date('2026-03-02T10:00:00'),
  visitor: { landingPage: ['https://shop.test/sofa', 'Sofas'] },
  fields: { name: 'Ann' },
  // The 7 has to equal the id in the `secondary-intent` nodes below. Any text with "return" in
  // small letters has this intent, even in the middle of an answer.
  intentsIn: (text) => (text.includes('return') ? [7] : []),
  entityIn: (_, text) => /wedding|office/.exec(text)?.[0],
  // Accepts each value as it is, so a question that stores its answer in a field refuses nothing
  // on account of that field.
  heldIn: (_, text) => text,
  variableNamed: () => undefined,
}
const text = (content: string) => ({ contenttype: 0, content })
/**
 * Holds because "sofa" is in the landing page of `around`, so `where` leads to `ask`. Without that
 * match the default branch leads to `ring`, a node whose target is itself.
 */
const page = { match_type: 1, option: 0, value: 'sofa' }
const morning = [{ week: 1, times: ['09:00 ~ 12:00'] }]

/** Greets by the time, asks for a phone number, and gives it to the agent 5; "return" asks why wherever one is. */
const nodes: FlowNode[] = [
  { id: 'start', type: 'start', data: {}, target: 'time' },
  {
    id: 'time',
    type: 'time',
    data: { list: [{ timespans: morning, target: 'hello' }], defaultbranch: null },
    target: null,
  },
  {
    id: 'hello',
    type: 'message',
    data: {
      messages: [text('Morning, #{qvt-field,name}!')],
      feedbacktype: 1,
      feedbacks: [{ name: 'Call me', target: 'where' }],
    },
    target: null,
  },
  {
    id: 'where',
    type: 'condition',
    data: { branches: [{ type: 0, rules: [page], target: 'ask' }], defaultbranch: 'ring' },
    target: null,
  },
  {
    id: 'ask',
    type: 'askphone',
    data: {
      messagecontent: 'Which number?',
      replytype: 1,
      backaskdata: [{ content: 'With digits, please.' }],
    },
    target: 'agent',
  },
  { id: 'agent', type: 'tomanual', data: { operators: '5' }, target: null },
  { id: 'wants', type: 'secondary-intent', data: { list: [{ id: 7, target: 'why' }] }, target: null },
  { id: 'why', type: 'message', data: { messages: [text('Why?')] }, target: 'why-tag' },
  { id: 'why-tag', type: 'dialogue-label', data: { tags: [{ id: 3 }] }, target: null },
  { id: 'ring', type: 'assign', data: {}, target: 'ring' },
]

/**
 * Keeps the memory between calls, so that a test reads like a conversation. Where the flow has
 * nothing to say to a message, the call gives undefined and the memory stays as it was, so the
 * visitor still stands where they stood.
 */
function talk(memory: FlowMemory = newFlowMemory()) {
  let now = memory
  return (said: string) => {
    const turn = followFlow(nodes, now, said, around)
    if (turn) now = turn.memory
    return (
      turn && { said: turn.replies.map(({ content }) => (content as { content: string }).content), ...turn }
    )
  }
}

it('takes a visitor along its lines, asks again, and keeps what it was told', () => {
  const say = talk()
  expect(say('hi')!.said).toEqual(['Morning, Ann!'])
  expect(say('call me!')!.said).toEqual(['Which number?'])
  expect(say('home')!.said).toEqual(['With digits, please.'])
  // Dashes and spaces are gone from the stored number, and the agent, the string "5" in the node,
  // comes out as the number 5.
  expect(say('it is 138-0000 1111')).toMatchObject({
    acts: [{ do: 'setField', field: 'phone', value: '13800001111' }],
    next: { to: 'agents', agents: [5] },
  })
})

// These are first messages, sent before the menu was shown. "order for my brother and me" still
// names Order, since `wishIn` cuts off all from " for my" on. "the first one" counts for nothing
// yet, as there is no list to count in, and "Hours" leads nowhere, so both get the greeting.
it.each([
  ['I’d like to order', 'Your name?'],
  ['order for my brother and me', 'Your name?'],
  ['Prices', 'From 9.'],
  ['Hours', 'What can I do?'],
  ['the first one', 'What can I do?'],
])('begins where the button leads that is named first: %j', (said, answer) => {
  // `menu` is declared further down, which works because it is read when the test runs, not while
  // the file loads.
  const { replies, silence } = followFlow(menu, newFlowMemory(), said, around)!
  expect(replies[0]!.content).toEqual({ content: answer })
  // A silence is waited for just where the visitor is left standing at the menu, the one node of
  // this flow with `silentprobe`.
  expect(silence !== undefined).toBe(answer === 'What can I do?')
})

it('shows what it was told as it was typed', () => {
  // Just the opening bracket becomes an entity, which is enough for a page to show the name letter
  // by letter instead of starting a tag.
  const turn = followFlow(nodes, newFlowMemory(), 'hi', { ...around, fields: { name: '<b>Ann' } })
  expect(turn!.replies[0]!.content).toEqual({ content: 'Morning, &lt;b>Ann!' })
})

it('follows what is meant wherever the visitor stands, and leaves the rest to the knowledge', () => {
  const say = talk()
  say('hi')
  expect(say('I want to return it')).toMatchObject({ said: ['Why?'], acts: [{ do: 'tagSession', ids: [3] }] })
  // `why` has no buttons and `why-tag` leads nowhere, so nothing is open any more and the message
  // is left for others to answer.
  expect(say('because')).toBeUndefined()
})

it('ends rings and patterns that would run for ever', () => {
  // Copies the nodes instead of changing them, as other tests share the list. The new default
  // branch leads to `ring`, which points to itself and says nothing, so the flow has to stop by
  // itself and gives no turn.
  const ring = nodes.map((node) => (node.id === 'time' ? { ...node, data: { defaultbranch: 'ring' } } : node))
  expect(followFlow(ring, newFlowMemory(), 'hi', around)).toBeUndefined()
  // Forty letters can be split into groups in 2^39 ways, and the "!" at the end makes every one of
  // them fail at `$`. An engine that tries them one by one would not come back in any useful time.
  const endless = `${'a'.repeat(40)}!`
  expect(matchPattern('(a+)+$', endless)).toBeUndefined()
  expect(matchPattern('(a+)+$', 'baa')).toBe('aa')
  // Nobody waits for one a second time.
  expect(matchPattern('(?=a)(a+)+$', endless)).toBeUndefined()
  // By the rules of the language this pattern finds "aa" in "baa", so undefined does not come from
  // a missing match here. Keep the line after the one above, whose text is what makes the pattern
  // costly.
  expect(matchPattern('(?=a)(a+)+$', 'baa')).toBeUndefined()
})

/** A menu that asks for a name, then a number; after a silence it asks whether anybody is there, and comes round. */
const menu: FlowNode[] = [
  { id: 'start', type: 'start', data: {}, target: 'menu' },
  {
    id: 'menu',
    type: 'message',
    data: {
      messages: [text('What can I do?')],
      feedbacktype: 1,
      feedbacks: [
        { name: 'Order', target: 'name' },
        { name: 'Prices', target: 'prices' },
        { name: 'Hours', target: null },
      ],
      silentprobe: 1,
      silenttarget: 'there',
    },
    target: null,
  },
  { id: 'there', type: 'message', data: { messages: [text('Still there?')] }, target: 'menu' },
  { id: 'prices', type: 'message', data: { messages: [text('From 9.')] }, target: 'more' },
  { id: 'more', type: 'message', data: { messages: [text('More on our site.')] }, target: 'prices' },
  { id: 'name', type: 'askname', data: { messagecontent: 'Your name?' }, target: 'phone' },
  {
    id: 'phone',
    type: 'askphone',
    data: {
      messagecontent: 'Your number?',
      replytype: 1,
      backaskdata: [{ content: 'With digits!', delay: 2 }],
    },
    target: 'thanks',
  },
  { id: 'thanks', type: 'message', data: { messages: [text('Thanks!')] }, target: null },
  { id: 'wants', type: 'secondary-intent', data: { list: [{ id: 7, target: 'phone' }] }, target: null },
]

// A row is a title and then turns: what is said, followed by all the replies to it, with an empty
// string for a silence. `phone` has one text for asking again, so "home" gets "With digits!" and a
// second miss goes on to "Thanks!" without a number. When "return it" leads to the question anew
// in between, the count starts afresh, and "home" gets "With digits!" once more.
it.each<[string, ...(readonly [string, ...string[]])[]]>([
  [
    'ends a ring where it comes round, and still hears the other buttons',
    ['Prices', 'From 9.', 'More on our site.'],
    ['order', 'Your name?'],
  ],
  [
    'hears a button that leads nowhere, and leaves it to the knowledge',
    ['Hours'],
    ['Prices', 'From 9.', 'More on our site.'],
  ],
  [
    'goes on by an intent before it takes a text for a name',
    ['Order', 'Your name?'],
    ['I want to return it', 'Your number?'],
    ['13800001111', 'Thanks!'],
  ],
  [
    'takes a number that comes with the name for the answer to the next question',
    ['Order', 'Your name?'],
    ['我叫王芳，电话13800138000', 'Thanks!'],
  ],
  [
    'asks for the name again when an address comes instead, and still for the phone number',
    ['Order', 'Your name?'],
    ['QQ 12345678', 'Your name?'],
    ['my email is ann@shop.test', 'Your name?'],
    ['Ann', 'Your number?'],
  ],
  [
    'asks again for a mobile number that lacks digits',
    ['Order', 'Your name?'],
    ['Ann', 'Your number?'],
    ['1381234', 'With digits!'],
    ['0571 8765432', 'Thanks!'],
  ],
  [
    'asks for each question as often as it was told to',
    ['Order', 'Your name?'],
    ['Ann', 'Your number?'],
    ['home', 'With digits!'],
    ['return it', 'Your number?'],
    ['home', 'With digits!'],
    ['no', 'Thanks!'],
  ],
  [
    'asks again who only repeats their wish, and takes it for no answer the next time',
    ['Order', 'Your name?'],
    ['Ann', 'Your number?'],
    ['return it', 'Your number?'],
    ['return it', 'With digits!'],
    ['return it', 'Thanks!'],
  ],
  [
    'asks once more after a silence, and waits on without repeating itself',
    ['', 'Still there?'],
    [''],
    ['Order', 'Your name?'],
  ],
  [
    'takes an answer that comes only after a silence',
    ['Order', 'Your name?'],
    ['', 'Still there?', 'What can I do?'],
    ['Ann', 'Your number?'],
  ],
])('%s', (_, ...turns) => {
  let memory = followFlow(menu, newFlowMemory(), 'hi', around)!.memory
  for (const [said, ...answers] of turns) {
    // The target is fixed, as `there` is the `silenttarget` of the menu. While the menu is open
    // this says just "Still there?", because the way comes round to where it began; while the name
    // is open it says the menu as well, and "Ann" is taken for the name all the same.
    const turn = said
      ? followFlow(menu, memory, said, around)
      : goOnAfterSilence(menu, memory, 'there', around)
    // A turn without replies gives an empty list and passes for a row such as "Hours", but no turn
    // at all gives undefined and fails. So the flow has to take up every message in these rows,
    // even where it says nothing.
    expect(turn?.replies.map(({ content }) => (content as { content: string }).content)).toEqual(answers)
    memory = turn!.memory
  }
})

// An empty list means that nothing may be stored. Two values mean that the phone number in the
// same message was kept too, as in "张三 13812345678". "Megan Price" has to stay a name although the
// menu has a button called Prices.
it.each([
  ['Ann', ['Ann']],
  ['June', ['June']],
  ['周六', []],
  ['我叫王小明。', ['王小明']],
  ["Hi, I'm Ann", ['Ann']],
  ['thank you', []],
  ['多久发货', []],
  ['转人工', []],
  ['免贵姓赵', ['赵']],
  ['我姓李，李慧', ['李慧']],
  ['张三 13812345678', ['张三', '13812345678']],
  ['Tom Baker, please', ['Tom Baker']],
  ['不告诉你', []],
  ['不要了', []],
  ['我要租钢琴', []],
  ['我想问下价格', []],
  ['我电话是 1380532', []],
  ['just looking', []],
  ['跳过', []],
  ['Tôi là Hải', ['Hải']],
  ['Megan Price', ['Megan Price']],
  ['Noël Dupont 415-555-0100', ['Noël Dupont', '+14155550100']],
])('asked for a name, keeps of %j %j', (said, names) => {
  const { memory } = followFlow(menu, newFlowMemory(), 'hi', around)!
  const asked = followFlow(menu, memory, 'order', around)!
  const { acts } = followFlow(menu, asked.memory, said, around)!
  // Any act other than storing a field turns into false here and fails the comparison, so the
  // lists cover all that the turn does.
  expect(acts.map((act) => act.do === 'setField' && act.value)).toEqual(names)
})

/**
 * Takes the place of the node `name` and keeps its id, so that the button Order still leads to it.
 * It has no check, so any text can answer it, which makes it the hard case for telling buttons and
 * corrections from answers.
 */
const what = { id: 'name', type: 'custom-questions', data: { messagecontent: 'What?' }, target: 'thanks' }

it('hears a button that is named in a wish, or pressed while any answer would do', () => {
  const asking = menu.map((node) => (node.id === 'name' ? (what as FlowNode) : node))
  let { memory } = followFlow(asking, newFlowMemory(), 'hi', around)!
  for (const [said, answer] of [
    ['I’d like to order', 'What?'],
    ['Prices', 'From 9.'],
    ['order please', undefined],
    ['Order', 'What?'],
    ['A sofa', 'Thanks!'],
  ] as const) {
    // Once "Prices" has run to its end, "order please" gets no turn, while the bare name "Order"
    // still presses the button. A wish around the name is heard where the menu is open, the exact
    // name later on as well.
    const turn = followFlow(asking, memory, said, around)
    expect((turn?.replies[0]?.content as { content: string } | undefined)?.content).toBe(answer)
    memory = turn?.memory ?? memory
  }
})

// The chair replaces the sofa, and the open question is put again. After "1381234" has missed,
// "oops, 13800001111" belongs to the number that was asked for and not to the chair, so the flow
// goes on to "Thanks!".
it('takes a correction for another answer to the last question, unless one was missed since', () => {
  const asking = menu.map((node) => (node.id === 'name' ? ({ ...what, target: 'phone' } as FlowNode) : node))
  let { memory } = followFlow(asking, newFlowMemory(), 'hi', around)!
  for (const [said, answer] of [
    ['Order', 'What?'],
    ['A sofa', 'Your number?'],
    ['Sorry, I meant a chair', 'Your number?'],
    ['1381234', 'With digits!'],
    ['oops, 13800001111', 'Thanks!'],
  ] as const) {
    const turn = followFlow(asking, memory, said, around)!
    expect((turn.replies[0]!.content as { content: string }).content, said).toBe(answer)
    memory = turn.memory
  }
})

/**
 * Stores the answer under the id of the question, which is the name that the closing `noted`
 * messages print. Pass undefined as the type to keep the default while giving `more`, which is
 * spread last and so can replace the other settings.
 */
const asks = (id: string, messagecontent: string, target: string, type = 'custom-questions', more = {}) =>
  ({ id, type, target, data: { messagecontent, storagetype: 1, storagefield: id, ...more } }) as FlowNode
/**
 * Has no buttons, so the flow doesn’t wait here: it says the text and goes on in the same turn, as
 * "我们自带工具。" and "怎么称呼您？" come together in `cleaning`. Without a target it ends the way.
 */
const says = (id: string, content: string, target: string | null = null) =>
  ({ id, type: 'message', target, data: { messages: [text(content)] } }) as FlowNode
const start = (target: string): FlowNode => ({ id: 'start', type: 'start', data: {}, target })

/**
 * Mixes free answers with a name and a number, so that a correction has several places to go. "李磊"
 * shares the sign 李 with the earlier "李雷", which is what `fitOf` looks for in a name, and "90平"
 * carries the digits that `size` asks for. The last message prints all five answers, so a wrong
 * place shows at once.
 */
const cleaning = [
  start('floor'),
  asks('floor', '几楼？', 'what'),
  asks('what', '洗什么？', 'day'),
  asks('day', '哪天？', 'tools'),
  says('tools', '我们自带工具。', 'name'),
  asks('name', '怎么称呼您？', 'size', 'askname'),
  asks('size', '多少平？', 'noted', undefined, { checktype: 2, checkrule: String.raw`\d+` }),
  says(
    'noted',
    '#{qvt-variable,floor} #{qvt-variable,what} #{qvt-variable,day} #{qvt-field,name} #{qvt-variable,size}',
  ),
]
/**
 * `till` waits for a silence but names no `silenttarget`, so a silence leads on to `pet`, its
 * plain target. "Sunday" then still goes to `till`, and the question about the pet is put again.
 */
const hotel = [
  start('from'),
  asks('from', 'When do you arrive?', 'till'),
  asks('till', 'When do you leave?', 'pet', undefined, { silentprobe: 1 }),
  asks('pet', 'Do you have a pet?', 'reach'),
  asks('reach', 'How can we reach you?', 'phone'),
  asks('phone', 'Your number?', 'noted', 'askphone'),
  says('noted', '#{qvt-variable,from}, #{qvt-variable,till}, #{qvt-variable,pet}, #{qvt-field,phone}'),
]

/**
 * The pattern wants digits, yet "two trees, 7 Fern Hill" has to give 2: number words are counted
 * before the pattern is tried. "7 Fern Hill" alone is an address and gets the text for asking
 * again. The closing message has its own "by", which may not double the one in "By the end of
 * May".
 */
const felling = [
  start('trees'),
  asks('trees', 'How many trees?', 'end', undefined, {
    checktype: 2,
    checkrule: String.raw`\d+`,
    replytype: 1,
    backaskdata: [{ content: 'How many, please?' }],
  }),
  asks('end', 'Until when?', 'noted'),
  says('noted', '#{qvt-variable,trees} trees, by #{qvt-variable,end}'),
]

/**
 * All three buttons lead to `days`, and "预约" is part of two names, so it chooses neither. A phone
 * number would also match `\d+`, but must not be taken for the days: "两个星期" gives 14 and "a week"
 * gives 7, each beside the number sent earlier.
 */
const boarding: FlowNode[] = [
  start('menu'),
  {
    id: 'menu',
    type: 'message',
    data: {
      messages: [text('需要什么？')],
      feedbacktype: 1,
      feedbacks: ['预约寄养', '预约洗护', '其他问题'].map((name) => ({ name, target: 'days' })),
    },
    target: null,
  },
  asks('days', '几天？', 'phone', undefined, { checktype: 2, checkrule: String.raw`\d+` }),
  asks('phone', '您的手机号？', 'noted', 'askphone'),
  says('noted', '#{qvt-variable,days} #{qvt-field,phone}'),
]

/**
 * The questions want different things of a sentence: "is thursday ok?" leaves "thursday", "two
 * weeks" gives 14 days, and "28 kids and 3 teachers" adds up to 31 people. "3 days" would fit both
 * counts by its digits, and has to change the days while the 31 stays.
 */
const suits = [
  start('use'),
  asks('use', 'For which occasion?', 'day', undefined, { checktype: 1, entityid: 1 }),
  asks('day', 'When shall we come?', 'days', undefined),
  asks('days', 'For how many days?', 'guests', undefined, { checktype: 2, checkrule: String.raw`\d+` }),
  asks('guests', 'How many people?', 'noted', undefined, { checktype: 2, checkrule: String.raw`\d+` }),
  says('noted', '#{qvt-variable,use}, #{qvt-variable,day}, #{qvt-variable,days}, #{qvt-variable,guests}'),
]

// The flows have to be declared above this table, since it reads them while the file loads. These
// conversations begin with an empty memory, so the first words already meet the first question. A
// row without answers expects no replies.
it.each<[string, FlowNode[], ...(readonly [string, ...string[]])[]]>([
  [
    'gives a correction to the answer that it resembles, and says again only what told that',
    cleaning,
    ['你好', '几楼？'],
    ['十二层', '洗什么？'],
    ['冰箱和洗衣机', '哪天？'],
    ['写错了，十一层', '哪天？'],
    ['周四，不对，周五', '我们自带工具。', '怎么称呼您？'],
    ['不对是周六', '怎么称呼您？'],
    ['周日', '怎么称呼您？'],
    ['能换成周六吗', '怎么称呼您？'],
    ['李雷', '多少平？'],
    ['三室一厅，100平', '十一层 冰箱和洗衣机 周六 李雷 100'],
    ['不好意思，应该是李磊', '十一层 冰箱和洗衣机 周六 李磊 100'],
    ['周六不行，换成周日', '十一层 冰箱和洗衣机 周日 李磊 100'],
    ['写错了，90平', '十一层 冰箱和洗衣机 周日 李磊 90'],
  ],
  [
    'keeps a number that comes at a menu or with the first words, and asks for it once on each way',
    boarding,
    ['你好', '需要什么？'],
    ['13912345678'],
    ['洗护', '几天？'],
    ['两个星期', '14 13912345678'],
    ['预约寄养', '几天？'],
    ['13900001111', '几天？'],
    ['a week', '7 13900001111'],
  ],
  [
    'shows the buttons once more to whoever names a part of several, and only once',
    boarding,
    ['你好', '需要什么？'],
    ['预约', '需要什么？'],
    ['预约'],
    ['我想寄养', '几天？'],
  ],
  [
    'takes what answers the open question for no correction, and a number for an answer only where one is asked for',
    hotel,
    ['hi', 'When do you arrive?'],
    ['Friday', 'When do you leave?'],
    ['oh, Sunday', 'Do you have a pet?'],
    ['sorry, we arrive on Saturday', 'Do you have a pet?'],
    ['07700 900123', 'Do you have a pet?'],
    ['no, just us', 'How can we reach you?'],
    ['07700 900123', 'we arrive on Saturday, oh, Sunday, no, just us, 07700900123'],
    ['07700 900124', 'we arrive on Saturday, oh, Sunday, no, just us, 07700900124'],
    ['no wait, I asked about breakfast'],
  ],
  [
    'asks once more for what was wrong, and adds to an answer what is wanted too',
    cleaning,
    ['你好', '几楼？'],
    ['三楼', '洗什么？'],
    ['油烟机', '哪天？'],
    ['楼层写错了', '几楼？'],
    ['四楼', '哪天？'],
    ['周六', '我们自带工具。', '怎么称呼您？'],
    ['李雷', '多少平？'],
    ['90', '四楼 油烟机 周六 李雷 90'],
    ['再洗个冰箱', '四楼 油烟机，洗个冰箱 周六 李雷 90'],
    ['想改一下日期', '哪天？'],
    ['周日', '四楼 油烟机，洗个冰箱 周日 李雷 90'],
    ['想换个水龙头'],
  ],
  [
    'asks for no choice that was told before, and keeps of an answer what was asked for',
    suits,
    ['I need a suit for a wedding', 'When shall we come?'],
    ['is thursday ok?', 'For how many days?'],
    ['two weeks', 'How many people?'],
    ['28 kids and 3 teachers', 'wedding, thursday, 14, 31'],
    ['actually make it 3 days', 'wedding, thursday, 3, 31'],
  ],
  [
    'asks anew for the last answer when that was wrong, unless a question can be denied',
    hotel,
    ['hi', 'When do you arrive?'],
    ['Friday', 'When do you leave?'],
    ['That’s wrong', 'When do you arrive?'],
    ['Saturday', 'When do you leave?'],
    ['Sunday', 'Do you have a pet?'],
    ['wrong', 'How can we reach you?'],
  ],
  [
    'takes no address for a number, and says no preposition twice',
    felling,
    ['hi', 'How many trees?'],
    ['7 Fern Hill', 'How many, please?'],
    ['two trees, 7 Fern Hill', 'Until when?'],
    ['By the end of May', '2 trees, by the end of May'],
  ],
  [
    'gives what comes after a silence to the question that asked for it',
    hotel,
    ['hi', 'When do you arrive?'],
    ['Friday', 'When do you leave?'],
    ['', 'Do you have a pet?'],
    ['Sunday', 'Do you have a pet?'],
    ['no', 'How can we reach you?'],
    ['my sister', 'Your number?'],
    ['07700 900123', 'Friday, Sunday, no, 07700900123'],
  ],
])('%s', (_, nodes, ...turns) => {
  let memory = newFlowMemory()
  let silence: FlowTurn['silence']
  for (const [said, ...answers] of turns) {
    // A silence goes on at the node that the turn before has named, so an empty string may stand
    // only after a turn that waits for one.
    const turn = said
      ? followFlow(nodes, memory, said, around)
      : goOnAfterSilence(nodes, memory, silence!.target, around)
    // Unlike the table for `menu`, this counts no turn and a turn without replies as the same.
    // What was said is passed along to show which line of a conversation failed.
    expect(
      (turn?.replies ?? []).map(({ content }) => (content as { content: string }).content),
      said,
    ).toEqual(answers)
    memory = turn?.memory ?? memory
    // Set anew after every turn, also to undefined, so that no wait from an earlier question is
    // left over.
    silence = turn?.silence
  }
})

// Names go before places: "3" means "3室" and not the third button, and "1" means nothing among
// rooms, while "第一个" still counts and gives "2室". Where the names have no digits, "2" is the
// second button, and "3" of two buttons is none.
it.each([
  [['Order', 'Prices'], '2', 'Prices'],
  [['Order', 'Prices'], 'the first one', 'Order'],
  [['Order', 'Prices'], '3', undefined],
  [['Beginner', 'Advanced'], 'begginer', 'Beginner'],
  [['Wheel throwing', 'Glazing'], 'weel throwing', 'Wheel throwing'],
  [['2室', '3室', '4室'], '3', '3室'],
  [['2室', '3室', '4室'], '三室', '3室'],
  [['2室', '3室', '4室'], '第一个', '2室'],
  [['2室', '3室', '4室'], '1', undefined],
])('of the buttons %j presses by %j %j', (names, said, pressed) => {
  // Each button leads to a message with its own name, so the reply tells which one was pressed.
  const open: FlowNode[] = [
    {
      id: 'menu',
      type: 'message',
      data: { feedbacktype: 1, feedbacks: names.map((name) => ({ name, target: name })) },
      target: null,
    },
    ...names.map((name) => ({
      id: name,
      type: 'message' as const,
      data: { messages: [text(name)] },
      target: null,
    })),
  ]
  // Puts the visitor at the open menu directly, so the flow needs no `start` node and no greeting
  // first.
  const turn = followFlow(open, { ...newFlowMemory(), at: 'menu' }, said, around)
  expect((turn?.replies[0]?.content as { content: string } | undefined)?.content).toBe(pressed)
})

// What is left after the polite words has to be the name itself. `wishIn` makes "租钢琴" of "那就租钢琴吧"
// and of "我想给孩子租钢琴", but leaves "取消租钢琴" whole, so that calling off a rental doesn’t begin one.
it.each([
  ['我要租钢琴', '几天？'],
  ['那就租钢琴吧', '几天？'],
  ['I’d like to rent a piano, please', '几天？'],
  ['我想给孩子租钢琴', '几天？'],
  ['yes', '好。'],
  ['取消租钢琴', undefined],
  ['租钢琴的押金退我', undefined],
  ['租钢琴被骗了', undefined],
  ['rent a piano? no way', undefined],
])('presses a button by %j only where that says so', (said, answer) => {
  const message = (id: string, content: string, data = {}): FlowNode => ({
    id,
    type: 'message',
    data: { messages: [text(content)], ...data },
    target: null,
  })
  // The two piano buttons share a target, so one answer covers both languages. "yes" has no button
  // of that name and gets to "是" by its meaning.
  const feedbacks = [
    { name: '租钢琴', target: 'days' },
    { name: 'Rent a piano', target: 'days' },
    { name: '是', target: 'well' },
  ]
  const pianos: FlowNode[] = [
    { id: 'start', type: 'start', data: {}, target: 'menu' },
    message('menu', '您好', { feedbacktype: 1, feedbacks }),
    message('days', '几天？'),
    message('well', '好。'),
  ]
  const { memory } = followFlow(pianos, newFlowMemory(), 'hi', around)!
  const turn = followFlow(pianos, memory, said, around)
  expect((turn?.replies[0]?.content as { content: string } | undefined)?.content).toBe(answer)
})

it('follows the plain output where a branch isn’t joined', () => {
  // With a null `silenttarget` and a plain target, both a silence and the button Hours, whose own
  // target is null, have to go to `thanks`. In `menu` itself the plain target is null too, and
  // Hours gets no reply.
  const joined = menu.map((node) =>
    node.id === 'menu' ? { ...node, target: 'thanks', data: { ...node.data, silenttarget: null } } : node,
  )
  const begun = followFlow(joined, newFlowMemory(), 'hi', around)!
  // The node gives no time, so these 60 seconds are the default.
  expect(begun.silence).toEqual({ seconds: 60, target: 'thanks' })
  expect(followFlow(joined, begun.memory, 'Hours', around)!.replies).toHaveLength(1)
})

it.each([
  [String.raw`\d{4}`, 'order 1234', '1234'],
  [String.raw`^[\u4e00-\u9fa5]{2,4}$`, '王小明', '王小明'],
  [String.raw`号[:：]\s*\w+`, '订单号：\u3000A55', '号：\u3000A55'],
  [String.raw`[^\s]+`, '\u3000你好', '你好'],
  [String.raw`(\d)\1`, '1233', '33'],
  [String.raw`\A\-1`, 'A-1', 'A-1'],
  ['[', '[', undefined],
])('finds with the pattern %s in %j what a page would', (pattern, text, found) => {
  expect(matchPattern(pattern, text)).toBe(found)
})

it('asks nothing that was told when the way began or filled in before, unless it comes back to that', () => {
  const returning: FlowNode[] = [
    start('hello'),
    says('hello', 'Hello'),
    { id: 'wants', type: 'secondary-intent', data: { list: [{ id: 7, target: 'order' }] }, target: null },
    asks('order', 'Which order?', 'use'),
    asks('use', 'For which occasion?', 'phone', undefined, { checktype: 1, entityid: 1 }),
    asks('phone', 'Your number?', 'noted', 'askphone'),
    {
      id: 'noted',
      type: 'message',
      data: {
        messages: [text('#{qvt-variable,order}, #{qvt-variable,use}, #{qvt-field,phone}')],
        feedbacktype: 1,
        feedbacks: [{ name: 'Another number', target: 'phone' }],
      },
      target: null,
    },
  ]
  const filled = { phone: '13800138000' }
  // Phone counts as filled in before the conversation, both for printing and for skipping its
  // question. The first message brings the intent and the wedding together, so after "QC7" neither
  // the occasion nor the number is asked for.
  const visitor = { ...around, fields: filled, filledIn: (field: string) => (filled as Told)[field] }
  let memory = newFlowMemory()
  const heard = ['I return my wedding suit', 'QC7', 'Another number'].map((said) => {
    const turn = followFlow(returning, memory, said, visitor)!
    memory = turn.memory
    return (turn.replies[0]!.content as { content: string }).content
  })
  // The button leads back to `phone` on purpose, so the question is put although a number is
  // there.
  expect(heard).toEqual(['Which order?', 'QC7, wedding, 13800138000', 'Your number?'])
})

it('asks once more who only says hello, and keeps what it has asked', () => {
  const flow = [
    start('name'),
    asks('name', '怎么称呼您？', 'phone', 'askname'),
    asks('phone', '您的手机号？', 'noted', 'askphone'),
    says('noted', '#{qvt-field,name} #{qvt-field,phone}'),
  ]
  let memory = newFlowMemory()
  const heard = ['想了解橱柜', '请问', '我姓欧阳', '在吗', '13912345678'].map((said) => {
    const turn = followFlow(flow, memory, said, around)!
    memory = turn.memory
    return turn.replies.map(({ content }) => (content as { content: string }).content).join()
  })
  // Neither question has a text for asking again, so the question itself is repeated after "请问"
  // and "在吗". "欧阳" has to survive the second greeting and come out whole, as a family name of two
  // signs.
  expect(heard).toEqual(['怎么称呼您？', '怎么称呼您？', '您的手机号？', '您的手机号？', '欧阳 13912345678'])
})
