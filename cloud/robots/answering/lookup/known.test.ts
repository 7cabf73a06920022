/*
 * Puts questions to answer on a started shop and checks which knowledge the reply comes from:
 * entries with a question, rows of a table, passages of a document or lines of a price list. The
 * helpers write bases straight into the store; a test then names them in the dialog_prepare
 * setting, which has to happen before it asks. Expected replies stand beside their questions in
 * one object, compared as a whole. Most questions start with a new memory, but the tests about
 * talks hand one on.
 */
import { expect, it } from 'vitest'
import { cutText } from '../../knowledge/cutting'
import { saveSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { startShop } from '@/cloud/testing/startShop'
import { answer } from '../answer'
import { newMemory } from '../memory'

/**
 * Content of type '0' is said as it stands, while '1' is read as markup and '2' is sent as a
 * picture.
 */
const text = (content: string) => ({ contenttype: '0', content })

/**
 * Spread into documents and tables alike, which share these columns. The literal type of the
 * status is kept, since spreading would otherwise widen it to number.
 */
const file = { displayname: 'prices', length: 1, status: 1 as const, uploadtime: '', learntime: '' }

/**
 * Kind 1 takes documents and kind 2 tables. The id of the new base is what the setting and the
 * rows below refer to.
 */
const addBase = (store: Store, btype: 1 | 2) => {
  const base = { name: 'more', btype, updateby: 0, updatetime: '' }
  return store.run(store.query.insertInto('knowledge_bases').values(base)).id
}

/** A base with a document that was cut into these passages. */
function addDocument(store: Store, passages: readonly string[]): number {
  const rbid = addBase(store, 1)
  const document = { ...file, rbid, hash: '', chunksettings: '{}', content: Buffer.from('-') }
  const { id } = store.run(store.query.insertInto('knowledge_documents').values(document))
  const add = store.statement('INSERT INTO document_chunks (rdocid, seq, content) VALUES (?, ?, ?)')
  // The place in the list becomes seq, so that passages keep the order in which they were given.
  for (const [seq, passage] of passages.entries()) add.run(id, seq, passage)
  // The base is returned and not the document, because a robot's setting lists bases.
  return rbid
}

it('answers from the row or document that names what is asked for, not from a question like it', async () => {
  const answers = { '云朵沙发多少钱？': text('5999 元'), 'How much is a single room?': text('70 euros') }
  const { desk, store, robotid } = await startShop({ answers })
  const tables = addBase(store, 2)
  // The cells follow the order of the headers below. The 价 in 价格 marks the second as the cost,
  // which leaves the first as the name: 餐桌 at 1800 元.
  const rows = [
    ['餐桌', '1800 元'],
    ['布艺沙发', '2600 元'],
    ['Double room', '110 euros'],
  ]
  const rtid = store.run(
    store.query.insertInto('knowledge_tables').values({ ...file, rbid: tables, headers: '["名称","价格"]' }),
  ).id
  const addRow = store.statement('INSERT INTO table_rows (rtid, rowdata) VALUES (?, ?)')
  for (const row of rows) addRow.run(rtid, JSON.stringify(row))
  // What stands before the first line break counts as the heading. The last two passages both tell
  // of delivery, so that a place name has to decide: 温州 leads to 80 元, 岱山 to 120 元.
  const documents = addDocument(store, [
    '安装\n衣柜安装 200 元。',
    '送货范围\n我们在浙江省内全境送货。宁波、温州、金华三天内送达，省内一律 80 元。',
    '偏远海岛\n舟山的嵊泗、岱山等海岛需要加收轮渡费 120 元，五到七天送达。',
  ])
  // All three bases are asked at once, so that a sofa in a question and a sofa in a row compete.
  // Ids are strings here and become numbers when they are read.
  const kbs = [
    { id: '1', btype: '0' },
    { id: String(documents), btype: '1' },
    { id: String(tables), btype: '2' },
  ]
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid: 0 }, robotid)

  const told = (asked: string) => {
    const message = { text: asked, contenttype: 0 }
    const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
    const [reply] = answer(store, robotid, message, newMemory(), nobody).replies
    // Takes the first amount with a space before its unit. A reply without one, or no reply at
    // all, gives undefined.
    return /\d+ (?:元|euros)/.exec(JSON.stringify(reply?.content))?.[0]
  }
  // The cheapest sofa is the one at 2600 元: the dining table costs less at 1800 元 but is no sofa.
  // No row names a bed, so no amount may be told for it.
  const asked = {
    餐桌多少钱: '1800 元',
    布艺沙发多少钱: '2600 元',
    最便宜的沙发多少钱: '2600 元',
    最便宜的床多少钱: undefined,
    衣柜安装多少钱: '200 元',
    '岱山送货要加多少钱？': '120 元',
    温州送货多少钱: '80 元',
    云朵沙发什么价: '5999 元',
    'How much is a double room?': '110 euros',
    'price of a single room': '70 euros',
  }
  expect(Object.fromEntries(Object.keys(asked).map((text) => [text, told(text)]))).toEqual(asked)
})

it('answers from the lines of a price list that fit, and from none where it can’t tell', async () => {
  const { desk, store, robotid } = await startShop({ answers: {} })
  // Under each list stand questions with the amounts expected, in the order of the lines; an empty
  // string means that none is told. 瑜伽垫 is just a heading, yet brings both mats below it. 这种 names
  // nothing, so all five lines come.
  const lists = {
    '瑜伽垫\n软木垫：358元\nTPE垫：128元\n\n其他\n瑜伽砖：25元\n收纳柜：980元\n搬上楼：50元': {
      软木垫多少钱: '358',
      你们有瑜伽垫吗: '358 128',
      瑜伽砖呢: '25',
      这种多少钱: '358 128 25 980 50',
      邮费多少: '',
      安装费多少: '',
      最便宜的是什么: '25',
    },
    'Flooring\n\nOak £54\nWalnut £72\nAluminium trim £8\nFitting £16': {
      'how much is oak?': '54',
      'and with fitting?': '16',
      'price list please': '54 72 8 16',
      'how much is a carpet': '',
    },
    'Thay lốp trước: 350.000đ\nThay lốp sau: 420.000đ\nRửa xe: 40.000đ': {
      'thay lốp bao nhiêu tiền': '350.000 420.000',
      'rua xe bao nhieu': '40.000',
      'cái này bao nhiêu': '350.000 420.000 40.000',
    },
  }
  for (const [list, asked] of Object.entries(lists)) {
    const rbid = String(addDocument(store, cutText([list], { mode: 0 })))
    // This replaces the setting of the round before, so earlier lists stay in the store but aren't
    // searched.
    saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: rbid, btype: '1' }], fid: 0 }, robotid)
    const told = (text: string) => {
      const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
      const [reply] = answer(store, robotid, { text, contenttype: 0 }, newMemory(), nobody).replies
      // In JSON a line break is a backslash and an n, which the pattern looks for literally: "Oak
      // £54\nWalnut £72" gives 54 before the break and 72 before the closing quote.
      return (JSON.stringify(reply?.content).match(/\d[\d.]*(?=元|đ|\\n|")/g) ?? []).join(' ')
    }
    expect(Object.fromEntries(Object.keys(asked).map((text) => [text, told(text)]))).toEqual(asked)
  }
})

it('tells in a talk the price of what it is about, and none to who asks something else of it', async () => {
  const answers = {
    'How do I return something?': text('We collect it.'),
    'What does delivery cost?': text('20 pounds.'),
    'Do I have to pay a deposit?': text('A third.'),
    'Which colours are there?': text('Clear and grey.'),
    'Is the garden bench heavy?': text('20 kg.'),
  }
  const { desk, store, robotid } = await startShop({ answers })
  const list = 'Pine table: £120\nOak table: £240\nPine chair: £45\nOak chair: £80\nGarden bench: £99'
  const rbid = String(addDocument(store, cutText([list], { mode: 0 })))
  const kbs = [
    { id: '1', btype: '0' },
    { id: rbid, btype: '1' },
  ]
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid: 0 }, robotid)
  // The order matters, as these are turns of one talk. "how much" gets the bench from the turn
  // before. "the pine one" fits a table and a chair, and the tables just talked of decide for the
  // table.
  const told = {
    'do you sell benches?': 'Garden bench: £99',
    'how much': 'Garden bench: £99',
    'is the garden bench heavy': '20 kg.',
    'what colours does it come in': 'Clear and grey.',
    'how much is delivery to Leeds': '20 pounds.',
    'how much is a table': 'Pine table: £120\nOak table: £240',
    'the pine one': 'Pine table: £120',
    'how much for all four': 'Pine table: £120',
    'can i bring it back': 'We collect it.',
    'which chair is the cheapest': 'Pine chair: £45',
    'how much dearer is the oak chair': 'Pine chair: £45\nOak chair: £80',
  }
  let memory = newMemory()
  const said = Object.keys(told).map((asked) => {
    const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
    const turn = answer(store, robotid, { text: asked, contenttype: 0 }, memory, nobody)
    // Without handing this on, "how much" would have no bench to refer to.
    memory = turn.memory
    return [asked, (turn.replies[0]!.content as { content: string }).content]
  })
  expect(Object.fromEntries(said)).toEqual(told)
})

it('offers what it knows of another thing than the one that is asked for, and doesn’t say it', async () => {
  const answers = {
    'What time is breakfast?': text('From 7 to 10.'),
    'How long does delivery take?': text('Three days.'),
    '龙井多少钱？': text('680 元一斤'),
    '精油按摩多少钱？': text('60 分钟 480 元'),
    '怎么退货？': text('七天内'),
    '可以看监控吗？': text('手机可以看。'),
  }
  const { desk, store, robotid } = await startShop({ answers })
  const visitor = { now: desk.office.clock.now(), visitor: {}, fields: {} }
  const said = (asked: string) => {
    const { replies } = answer(store, robotid, { text: asked, contenttype: 0 }, newMemory(), visitor)
    // An offer has a list and gives its first question, an answer gives its content. So an
    // expected value that is itself a question means that it was offered, not answered.
    const { content, list } = replies[0]!.content as { content: string; list?: { text: string }[] }
    return list ? list[0]!.text : content
  }
  // Breakfast for dinner is another thing and may just be offered, whereas shipping for delivery
  // is the same in other words and gets the answer.
  const told = {
    'What time is dinner?': 'What time is breakfast?',
    能看监控吗: '手机可以看。',
    'What time is breakfast please': 'From 7 to 10.',
    'How long does shipping take?': 'Three days.',
    普洱多少钱: '龙井多少钱？',
    请问龙井多少钱: '680 元一斤',
    面部护理多少钱: '龙井多少钱？',
    普洱什么价格: '龙井多少钱？',
    精油按摩怎么收费: '60 分钟 480 元',
    怎么换货: '怎么退货？',
  }
  expect(Object.fromEntries(Object.keys(told).map((asked) => [asked, said(asked)]))).toEqual(told)
})

it('tells questions apart that differ in a word, also for who writes without accents', async () => {
  const answers = {
    'Đổi size như thế nào?': text('Đổi size miễn phí trong 7 ngày.'),
    'Đổi màu như thế nào?': text('Đổi màu thì trả phí ship.'),
    'Phí ship bao nhiêu?': text('30.000đ.'),
  }
  const { desk, store, robotid } = await startShop({ answers })
  const told = (asked: string) => {
    const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
    const [reply] = answer(store, robotid, { text: asked, contenttype: 0 }, newMemory(), nobody).replies
    return JSON.stringify(reply?.content)
  }
  const colour = [
    'Đổi màu như thế nào',
    'doi mau nhu the nao',
    'doi mau the nao vay shop',
    'cho em doi mau khac',
  ]
  // "Đổi màu thì" stands in the answer but not in its question, so merely offering that question
  // would fail. The second argument names the message that went wrong.
  for (const asked of colour) expect(told(asked), asked).toContain('Đổi màu thì')
  for (const asked of ['doi size dc k ạ', 'doi size']) expect(told(asked), asked).toContain('miễn phí')
})

it('offers what may be meant at first, and later in a talk only what fits', async () => {
  const answers = {
    'How long does an alteration take?': text('Five days.'),
    'What if it doesn’t fit afterwards?': text('Bring it back.'),
    'What are your opening hours?': text('From 9 to 6.'),
    'Do you repair leather?': text('Only zips.'),
    'Where are you?': text('At the market.'),
  }
  const { desk, store, robotid } = await startShop({ answers })
  const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
  // The default is made anew at each call, so a call without a memory is the start of a talk.
  const says = (asked: string, memory = newMemory()) =>
    answer(store, robotid, { text: asked, contenttype: 0 }, memory, nobody)
  const { memory } = says('when are you open')
  // Gives whether something is offered at first and then later in a talk. The later call gets the
  // same memory each time, so these questions don't influence one another.
  const isOffered = (asked: string) =>
    [says(asked), says(asked, memory)].map(({ memory }) => !!memory.offered)
  // Once something was said, a choice must score halfway between the limits for offering and for
  // answering: with limits of 0.4 and 0.8, that is 0.6 instead of 0.4.
  expect(isOffered('could you post it back to me')).toEqual([true, false])
  expect(isOffered('is maria working today')).toEqual([true, false])
  expect(isOffered('when could i pick it up')).toEqual([true, true])
  // A question isn't just agreed to.
  const [reply] = says('is maria working today', memory).replies
  expect(reply?.content).not.toMatchObject({ content: expect.stringMatching(/^All right/) as string })
})
