/**
 * How alike two short texts are, from 0 to 1, for questions in Chinese, English and other languages. Parts that few texts
 * have count more, so a question is still found when words are left out, swapped or mistyped.
 */

/** Words that say little about what a question is about. */
const quiet = new Set(
  (
    'a an the is are was be do does did i me my we our you your it its this that there to of in on at for with and or ' +
    'can could would will shall may please how what which who where when why if any some have has had get got am so ' +
    '吗 呢 吧 啊 呀 哦 的 了 么 请 问 请问 你 您 你们 您们 我 我们 想 一下 是 有 在 和 与 或 就 也 都 要 会 能 可以 怎么 怎样 如何 什么 哪 哪些 多 个 这 那'
  ).split(' '),
)

/** Longer ones first, so that 请问 goes before 问. */
const quietChinese = new RegExp(
  [...quiet]
    .filter((word) => /\p{Script=Han}/u.test(word))
    .toSorted((a, b) => b.length - a.length)
    .join('|'),
  'gu',
)

const stemOf = (word: string) => {
  for (const end of ['ments', 'ment', 'ing', 'ies', 'ed', 'es', 's', 'ly'])
    if (word.length > end.length + 2 && word.endsWith(end))
      return word.slice(0, -end.length).replace(/([bdgmnprt])\1$/, '$1')
  return word
}

/** What a question asks for, said in different words. */
const asks: [name: string, words: RegExp][] = [
  ['#time', /多久|多长时间|几天|几年|什么时候|何时|期限|how long|when|how many days/u],
  ['#price', /多少钱|价格|费用|收费|收钱|免费|运费|贵|how much|price|cost|free/u],
  ['#place', /哪里|在哪|哪儿|地址|位置|where|address/u],
]

const plain = (text: string) => text.normalize('NFKC').toLowerCase()

/** A text without what makes no difference: case, width, spaces and marks. */
export const sameText = (text: string): string => plain(text).replace(/[^\p{L}\p{N}]+/gu, '')

/** The parts by which texts are compared, each with its weight within its text. */
export function partsOf(text: string): Map<string, number> {
  const parts = new Map<string, number>()
  const add = (part: string, weight: number) => parts.set(part, Math.max(parts.get(part) ?? 0, weight))
  let rest = plain(text)
  for (const [name, words] of asks) {
    if (words.test(rest)) add(name, 1)
    rest = rest.replace(words, ' ')
  }
  for (const [run] of rest.matchAll(/\p{Script=Han}+|[\p{L}\p{N}]+/gu)) {
    if (/^\p{Script=Han}/u.test(run)) {
      const told = run.replace(quietChinese, ' ')
      const words = told.trim() ? told.split(' ') : [run]
      for (const word of words) {
        for (const letter of word) add(letter, 0.5)
        for (let at = 0; at + 1 < word.length; at++) add(word.slice(at, at + 2), 1)
      }
      continue
    }
    const letters = run.match(/[^\p{Script=Han}]+/u)?.[0] ?? run
    const isQuiet = quiet.has(letters)
    const stem = stemOf(letters)
    add(stem, isQuiet ? 0.15 : 1.5)
    if (isQuiet || stem.length < 4) continue
    // Most of these survive a slip of the finger.
    const framed = `^${stem}$`
    for (let at = 0; at + 3 <= framed.length; at++) add(`~${framed.slice(at, at + 3)}`, 0.4)
  }
  return parts
}

export interface Found<Entry> {
  entry: Entry
  /** 1 for the very question. */
  score: number
}

/** Most people leave out half of the words; this brings what they mean above what is merely near. */
const lifted = (share: number) => Math.min(0.99, share ** 0.6)

/** A text by which an entry is found. */
interface Wording<Entry> {
  entry: Entry
  place: number
  same: string
  parts: { part: Part<Entry>; weight: number }[]
  weight: number
  /** What it has in common with the text that was searched last, and in which search that was. */
  common: number
  search: number
}

interface Part<Entry> {
  name: string
  holders: { wording: Wording<Entry>; weight: number }[]
  /** How telling it is: a part that every second text has says little. */
  rarity: number
}

/** What no text has says little, too. */
const RARITY_OF_UNKNOWN = 1

/** Texts that can be searched: each entry is found by any of its wordings. */
export class TextIndex<Entry> {
  private readonly parts = new Map<string, Part<Entry>>()
  private wordings = new Map<string, Wording<Entry>[]>()
  private searches = 0

  constructor(
    entries: readonly Entry[],
    private readonly wordingsOf: (entry: Entry) => readonly string[],
    /** How much it counts against a wording that it says more than was asked; passages say much. */
    private readonly beyond = 0.35,
  ) {
    this.fill(entries)
  }

  /** Takes the place of what stood in it. What was there before under the same words costs next to nothing. */
  fill(entries: readonly Entry[]): void {
    const before = this.wordings
    this.wordings = new Map()
    let place = 0
    for (const entry of entries)
      for (const text of this.wordingsOf(entry)) {
        if (!text.trim()) continue
        const wording = before.get(text)?.pop() ?? this.add(entry, text)
        Object.assign(wording, { entry, place: place++ })
        const alike = this.wordings.get(text)
        if (alike) alike.push(wording)
        else this.wordings.set(text, [wording])
      }
    this.drop([...before.values()].flat())
    for (const part of this.parts.values())
      part.rarity = Math.log(1 + (place + 1) / (part.holders.length + 0.5))
    for (const wording of [...this.wordings.values()].flat())
      wording.weight = wording.parts.reduce((sum, { part, weight }) => sum + weight * part.rarity, 0)
  }

  private add(entry: Entry, text: string): Wording<Entry> {
    const same = sameText(text)
    const wording: Wording<Entry> = { entry, place: 0, same, parts: [], weight: 0, common: 0, search: 0 }
    for (const [name, weight] of partsOf(text)) {
      let part = this.parts.get(name)
      if (!part) this.parts.set(name, (part = { name, holders: [], rarity: 0 }))
      part.holders.push({ wording, weight })
      wording.parts.push({ part, weight })
    }
    return wording
  }

  private drop(wordings: readonly Wording<Entry>[]): void {
    const gone = new Set(wordings)
    const held = new Set(wordings.flatMap(({ parts }) => parts.map(({ part }) => part)))
    for (const part of held) {
      part.holders = part.holders.filter(({ wording }) => !gone.has(wording))
      if (!part.holders.length) this.parts.delete(part.name)
    }
  }

  /** The entries most like a text, the nearest first. */
  search(text: string, most = 5): Found<Entry>[] {
    const same = sameText(text)
    if (!same) return []
    const search = ++this.searches
    const touched: Wording<Entry>[] = []
    let total = 0
    for (const [name, asked] of partsOf(text)) {
      const { holders = [], rarity = RARITY_OF_UNKNOWN } = this.parts.get(name) ?? {}
      total += asked * rarity
      for (const { wording, weight } of holders) {
        if (wording.search !== search) {
          Object.assign(wording, { search, common: 0 })
          touched.push(wording)
        }
        wording.common += Math.min(asked, weight) * rarity
      }
    }
    const best = new Map<Entry, { score: number; place: number }>()
    for (const { entry, place, same: own, common, weight } of touched) {
      const whole = (1 - this.beyond) * total + this.beyond * weight
      const score = own === same ? 1 : lifted(common / whole)
      const there = best.get(entry)
      if (!there || score > there.score) best.set(entry, { score, place })
    }
    return [...best]
      .toSorted(([, a], [, b]) => b.score - a.score || a.place - b.place)
      .slice(0, most)
      .map(([entry, { score }]) => ({ entry, score }))
  }
}
