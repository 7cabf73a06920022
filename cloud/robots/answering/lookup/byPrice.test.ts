/*
 * Runs questions about the cheapest, the dearest and price limits through `answer` against small
 * price tables in Chinese, English and Vietnamese. `tell` stores a table, makes its base the one
 * that the robot reads, and compares the rows named in the replies with those expected.
 */
import { expect, it } from 'vitest'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { answer } from '../answer'
import { newMemory } from '../memory'

type Row = [name: string, price: string, note: string]

/**
 * 1.2万 is 12000, so 定制衣柜 is the dearest although its written number is the smallest. 面议 gives no
 * number, and 样品 is expected in no answer, even though its note shares 哪个 with a question.
 */
const chinese: Row[] = [
  ['商品', '价格', '说明'],
  ['三人沙发', '3680元', '可以拆洗的'],
  ['双人沙发', '2480元', '有灰色'],
  ['定制衣柜', '1.2万', '多少个门都可以'],
  ['书桌', '890元', '送货快'],
  ['样品', '面议', '是哪个都行'],
]
const english: Row[] = [
  ['Product', 'Price', 'Note'],
  ['Three-seat sofa', '$899', 'for the family'],
  ['Two-seat sofa', '$649', 'you can wash it'],
  ['Oak dining table', '$1,499', 'is made of oak'],
  ['Desk', '$229', 'white'],
]
/**
 * Dots group thousands here. Áo khoác da and Áo khoác dạ differ by one tone mark, so a question
 * typed without marks fits both, and the price decides.
 */
const vietnamese: Row[] = [
  ['Sản phẩm', 'Giá', 'Màu'],
  ['Áo khoác da', '1.250.000đ', 'đen, nâu'],
  ['Áo phông', '190.000đ', 'trắng'],
  ['Áo len cổ lọ', '890.000đ', 'be'],
  ['Áo khoác dạ', '2.100.000đ', 'xám'],
]
/**
 * Here the dot marks decimals, even with three digits after it: read as 125, $0.125 would make
 * Flyer the cheapest.
 */
const printed: Row[] = [
  ['Product', 'Price', 'Note'],
  ['Badge', '$0.125', 'round'],
  ['Flyer', '$1.10', 'folded'],
]

it('tells the rows that are sought by their price among those that are named, and none of another thing', async () => {
  const { desk, store, robotid } = await startShop({ answers: {} })
  const tell = ([headers, ...rows]: Row[], cases: Record<string, string>) => {
    const base = { name: 'prices', btype: 2 as const, updateby: 0, updatetime: '' }
    const rbid = store.run(store.query.insertInto('knowledge_bases').values(base)).id
    const times = { uploadtime: '', learntime: '' }
    const table = { rbid, displayname: 'prices', length: 1, status: 1 as const, ...times }
    const { id } = store.run(
      store.query.insertInto('knowledge_tables').values({ ...table, headers: JSON.stringify(headers) }),
    )
    const add = store.statement('INSERT INTO table_rows (rtid, rowdata) VALUES (?, ?)')
    for (const row of rows) add.run(id, JSON.stringify(row))
    const kbs = [{ id: String(rbid), btype: '2' }]
    saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid: 0 }, robotid)
    const told = Object.keys(cases).map((text) => {
      // A new memory for each question keeps it from being understood by the one before.
      const nobody = { now: desk.office.clock.now(), visitor: {}, fields: {} }
      const [reply] = answer(store, robotid, { text, contenttype: 0 }, newMemory(), nobody).replies
      const { content = '' } = (reply?.content ?? {}) as { content?: string }
      // The colon and the line break make sure that a name stands as a whole value. Names are
      // joined in the order of the table, not of the reply, and no match gives an empty string.
      return [text, rows.flatMap(([name]) => (content.includes(`: ${name}\n`) ? [name] : [])).join()]
    })
    expect(Object.fromEntries(told)).toEqual(cases)
  }
  tell(chinese, {
    最便宜的是什么: '书桌',
    '请问你们家最便宜的是哪一款呀？': '书桌',
    最便宜的沙发多少钱: '双人沙发',
    哪个最贵: '定制衣柜',
    有没有1000块以下的: '书桌',
    '2480元以内的沙发': '双人沙发',
    低于890元的有吗: '',
    最便宜的床: '',
    最便宜的运费是多少: '',
  })
  // "Under" and "cheaper than" leave out the limit itself, "up to" includes it: the sofa at $899
  // appears for the last alone.
  tell(english, {
    'What is your cheapest product?': 'Desk',
    'what is the cheapest sofa you have': 'Two-seat sofa',
    'I am looking for the cheapest table': 'Oak dining table',
    'Which one is the most expensive?': 'Oak dining table',
    'sofas under $899': 'Two-seat sofa',
    'sofas up to $899': 'Three-seat sofa,Two-seat sofa',
    'anything cheaper than $250?': 'Desk',
    'anything cheaper than $229?': '',
    'under 300 dollars please': 'Desk',
    'What is the cheapest shipping?': '',
  })
  // 900k stands for 900.000, so the shirts at 190.000 and 890.000 fit and both coats drop out.
  tell(vietnamese, {
    'áo nào rẻ nhất': 'Áo phông',
    'cái nào đắt nhất vậy shop': 'Áo khoác dạ',
    'ao khoac nao re nhat': 'Áo khoác da',
    'có áo nào dưới 900k không': 'Áo phông,Áo len cổ lọ',
    'quần nào rẻ nhất': '',
  })
  tell(printed, { 'What is the cheapest?': 'Badge' })
})
