/*
 * Checks how documents become text and then pieces. The cases with delimiters, lengths or cleaning
 * go through `cut`, which parses their settings before `cutText` sees them, while those of mode 0
 * call `cutText` directly. `asTyped`, `unwrapped` and `documentText` are tried by themselves, on
 * short texts that each bring out one rule.
 */
import { describe, expect, it } from 'vitest'
import { chunkSettings } from '@/contract/knowledge'
import { cutText } from './cutting'
import { asTyped } from './asTyped'
import { documentText, unwrapped } from './documentText'

/**
 * Settings must be parsed here because `cutText` compares with numbers: an unparsed '1' would fail
 * `segmentmethod !== 1` and cut at line breaks instead.
 */
const cut = (text: string | string[], settings: object) =>
  cutText([text].flat(), chunkSettings.parse({ mode: 1, ...settings }))
const marks = (delimiter: string[], more: object = {}) => ({
  segmentmethod: '1',
  delimitertype: '0',
  delimiter: JSON.stringify(delimiter),
  segmentmerge: 1,
  maxsegmentlength: '600',
  overlappercent: '0',
  ...more,
})

describe('a document', () => {
  it('is cut where its settings say', () => {
    const text = '第一句。“第二句！”第3.5句.\n第四句'
    expect(cut(text, { segmentmethod: '0' })).toEqual(['第一句。“第二句！”第3.5句.', '第四句'])
    // The point in 3.5 ends nothing because a digit follows it, and the closing quotation mark
    // stays with the sentence it closes.
    expect(cut(text, marks(['。', '！', '.']))).toEqual(['第一句。', '“第二句！”', '第3.5句.', '第四句'])
    // Delimiters of type 1 are dropped from the pieces, and a single # is not the ## that was
    // asked for.
    expect(cut('a##b#c', marks(['##'], { delimitertype: '1' }))).toEqual(['a', 'b#c'])
  })

  it('has passages up to their greatest length that overlap, with nothing lost', () => {
    const sentences = Array.from({ length: 40 }, (_, place) => `这是第${place}句话，说的是沙发的保养方法。`)
    // An overlap of 20 percent of 200 is 40 characters. Sentences have 18 or 19, so a piece begins
    // with the last two of the piece before.
    const merged = marks(['。'], { segmentmerge: 0, maxsegmentlength: '200', overlappercent: 20 })
    const pieces = cut(sentences.join(''), merged)
    expect(pieces.length).toBeGreaterThan(4)
    for (const [place, piece] of pieces.entries()) {
      expect(piece.length).toBeLessThanOrEqual(200)
      if (place) expect(pieces[place - 1]).toContain(piece.slice(0, piece.indexOf('。') + 1))
    }
    for (const sentence of sentences) expect(pieces.some((piece) => piece.includes(sentence))).toBe(true)
    // A text without an end to cut at.
    const endless = cut('长'.repeat(1_000), merged)
    // The text is first split into parts of 200 - 40 = 160, so that 40 characters of overlap still
    // fit before a part: 40 + 160 = 200.
    expect(Math.max(...endless.map(({ length }) => length))).toBe(200)
  })

  it('loses contents, heads and page numbers, and runs of blanks, only when asked', () => {
    const pages = [
      '护理手册\n目录 ........ 3\n清洁\t\t沙发\n第1条 每天擦拭\n- 1 -',
      '护理手册\n第2条 每天擦拭\n\n每周  一次\n- 2 -',
      '护理手册\n第9条 每天擦拭\n2026\n- 3 -',
    ]
    const cleaned = { segmentmethod: 0, removewhitespace: 1, removeheadersfooters: 1 }
    expect(cut(pages, cleaned)).toEqual([
      '清洁 沙发',
      '第1条 每天擦拭',
      '第2条 每天擦拭',
      '每周 一次',
      '第9条 每天擦拭',
      '2026',
    ])
    // Nothing is cleaned here: the pages have 5, 4 and 4 lines with text, and the blank line gives
    // no piece.
    expect(cut(pages, { segmentmethod: 0 })).toHaveLength(13)
    // Clauses that begin pages are alike, but their numbers don't count the pages.
    const clauses = ['1. 擦拭\na', '5. 擦拭\nb', '8. 擦拭\nc']
    expect(cut(clauses, cleaned)).toHaveLength(6)
  })

  it('is cut by itself into paragraphs, each below its headings', () => {
    const handbook = `住客手册
第一章 入住
1.1 时间
下午 14:00 以后办理入住。
早到可以寄存行李。

1.2 证件
请出示以下任一证件：
1. 身份证
2. 护照

第二章 设施
泳池 9:00 至 21:00 开放，
住客免费。
WiFi 密码在房卡背面。`
    expect(cutText([handbook], { mode: 0 })).toEqual([
      '入住 · 时间\n下午 14:00 以后办理入住。',
      '入住 · 时间\n早到可以寄存行李。',
      '入住 · 证件\n请出示以下任一证件：\n1. 身份证\n2. 护照',
      '设施\n泳池 9:00 至 21:00 开放，\n住客免费。',
      '设施\nWiFi 密码在房卡背面。',
    ])
  })

  it('has each line of a price list apart, below its headings', () => {
    const list = `Anna's Salon
Price list 2026

Hair
Cut & blow dry ........ 38
Colour  £65  (patch test needed)
Ask for Sam if your hair is long.
Wedding: ask us
Children 12
Students 20

染烫
1、烫发：198元；
2、染发——260元

We are closed on Mondays. A taxi costs £8 and
the bus stops outside.`
    // A line without a price stays with the priced line above it, while a price inside running
    // text, as in the last paragraph, splits nothing.
    expect(cutText([list], { mode: 0 })).toEqual([
      'Price list 2026 · Hair\nCut & blow dry ........ 38',
      'Price list 2026 · Hair\nColour\t£65\t(patch test needed)\nAsk for Sam if your hair is long.',
      'Price list 2026 · Hair\nWedding: ask us',
      'Price list 2026 · Hair\nChildren\t12',
      'Price list 2026 · Hair\nStudents\t20',
      '染烫\n1、烫发：198元；',
      '染烫\n2、染发——260元',
      'We are closed on Mondays. A taxi costs £8 and\nthe bus stops outside.',
    ])
  })

  it('has its letters as they are typed', () => {
    // The input holds radicals and a ligature that only look like the usual characters; an editor
    // that normalizes them would leave nothing to test.
    expect(asTyped('⻋站、⻰井和三⻆形，ﬁne')).toBe('车站、龙井和三角形，fine')
    expect(asTyped('⼾⼝、⾭⾊和⿈⾊')).toBe('户口、青色和黄色')
  })

  it('has whole sentences where the paper of a page broke its lines', () => {
    expect(unwrapped('标题\n质量问题由我们承\n担运费。\n第二条\n')).toBe(
      '标题\n质量问题由我们承担运费。\n第二条\n',
    )
    expect(unwrapped('We pay for the\nway back.')).toBe('We pay for the way back.')
    expect(unwrapped('请自备泳衣和泳帽；\n儿童须有人陪同。')).toBe('请自备泳衣和泳帽；儿童须有人陪同。')
    const list = '1. 身份证原件；\n2. 银行卡原件'
    expect(unwrapped(list)).toBe(list)
    const short = 'Monday to Friday 9 to 5\nSunday closed'
    // A room of 90 makes a line full from 0.85 * 30 = 25.5 on, and the first has a width of 23.
    // Without the room the limit would be 0.85 * 23, and the lines would be joined.
    expect(unwrapped(short, 90)).toBe(short)
  })
})

it('reads texts in whatever code Windows has stored them', async () => {
  // `swap16` changes a buffer in place, so the big-endian case below swaps a copy.
  const wide = Buffer.from('\ufeff试骑', 'utf16le')
  const gbk = Buffer.from([0xca, 0xd4, 0xc6, 0xef])
  for (const bytes of [Buffer.from('试骑'), wide, Buffer.from(wide).swap16(), gbk])
    expect(await documentText(bytes)).toEqual({ pages: ['试骑'], pictures: 0, isDrawn: false })
})
