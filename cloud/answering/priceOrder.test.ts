/*
 * Checks `byPrice` on small price tables in Chinese, English and Vietnamese, with questions as
 * keys and the expected first cells as values.
 */
import { expect, it } from 'vitest'
import { byPrice } from './priceOrder'

const rowsOf = ([name, price, note]: [string, string, string], rows: [string, string, string][]) =>
  rows.map((cells, id) => {
    // `byPrice` splits rows of `btype` 2 at the first ": " of each line, so the cells must be
    // joined this way.
    const text = [name, price, note].map((title, at) => `${title}: ${cells[at]}`).join('\n')
    return { id, btype: 2 as const, title: 'prices', text }
  })

const chinese = rowsOf(
  ['商品', '价格', '说明'],
  [
    ['三人沙发', '3680元', '可以拆洗的'],
    ['双人沙发', '2480元', '有灰色'],
    ['定制衣柜', '1.2万', '多少个门都可以'],
    ['书桌', '890元', '送货快'],
    ['样品', '面议', '是哪个都行'],
  ],
)
const english = rowsOf(
  ['Product', 'Price', 'Note'],
  [
    ['Three-seat sofa', '$899', 'for the family'],
    ['Two-seat sofa', '$649', 'you can wash it'],
    ['Oak dining table', '$1,499', 'is made of oak'],
    ['Desk', '$229', 'white'],
  ],
)

const vietnamese = rowsOf(
  ['Sản phẩm', 'Giá', 'Màu'],
  [
    ['Áo khoác da', '1.250.000đ', 'đen, nâu'],
    ['Áo phông', '190.000đ', 'trắng'],
    ['Áo len cổ lọ', '890.000đ', 'be'],
    ['Áo khoác dạ', '2.100.000đ', 'xám'],
  ],
)

it('finds the row with the lowest or highest price among those that are named', () => {
  // The dot stops at the line's end, so this takes the first cell only, the product's name.
  const names = (asked: string, rows: typeof chinese) =>
    byPrice(asked, rows).map(({ text }) => /: (.*)/.exec(text)![1])
  // "1.2万" counts as 12,000: dearest of all, and above the limit of "1万元", 10,000. "面议" has no
  // digits, so that row never takes part.
  const inChinese = {
    最便宜的是什么: ['书桌'],
    '请问你们家最便宜的是哪一款呀？': ['书桌'],
    最便宜的沙发多少钱: ['双人沙发'],
    哪个最贵: ['定制衣柜'],
    最便宜的床: [],
    最便宜的运费是多少: [],
    沙发多少钱: [],
    有没有3000元以内的沙发: ['双人沙发'],
    不超过1万元的: ['三人沙发', '双人沙发', '书桌'],
    '3天以内能送到吗': [],
  }
  // "30 days" has no currency and sets no limit; no row names "shipping", so nothing is cheapest.
  const inEnglish = {
    'What is your cheapest product?': ['Desk'],
    'what is the cheapest sofa you have': ['Two-seat sofa'],
    'I am looking for the cheapest table': ['Oak dining table'],
    'Which one is the most expensive?': ['Oak dining table'],
    'What is the cheapest shipping?': [],
    'Anything cheaper than $700?': ['Two-seat sofa', 'Desk'],
    'which sofas cost less than 700 dollars': ['Two-seat sofa'],
    'Is delivery free under $50?': [],
    'Can I return it in less than 30 days?': [],
  }
  // A question without accents is compared with rows stripped of theirs: "khoac" then fits both
  // jackets, and 1,250,000 is the lower price.
  const inVietnamese = {
    'áo nào rẻ nhất': ['Áo phông'],
    'cái nào đắt nhất vậy shop': ['Áo khoác dạ'],
    'ao khoac nao re nhat': ['Áo khoác da'],
    'quần nào rẻ nhất': [],
    'áo dưới 900.000đ': ['Áo phông', 'Áo len cổ lọ'],
  }
  const told = (cases: object, rows: typeof chinese) =>
    Object.fromEntries(Object.keys(cases).map((asked) => [asked, names(asked, rows)]))
  expect(told(inChinese, chinese)).toEqual(inChinese)
  expect(told(inEnglish, english)).toEqual(inEnglish)
  expect(told(inVietnamese, vietnamese)).toEqual(inVietnamese)
  // The dot in "0.125" must stay a decimal point: read as one of thousands it would make 125, and
  // the flyer at 1.10 would win.
  const printed = [
    ['Badge', '$0.125', 'round'],
    ['Flyer', '$1.10', 'folded'],
  ] as [string, string, string][]
  expect(names('What is the cheapest?', rowsOf(['Product', 'Price', 'Note'], printed))).toEqual(['Badge'])
})
