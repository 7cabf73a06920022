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

/** Texts that can be searched: each entry is found by any of its wordings. */
export class TextIndex<Entry> {
  private readonly wordings: { entry: Entry; same: string; weight: number }[] = []
  private readonly having = new Map<string, { wording: number; weight: number }[]>()

  constructor(
    entries: readonly Entry[],
    wordingsOf: (entry: Entry) => readonly string[],
    /** How much it counts against a wording that it says more than was asked; passages say much. */
    private readonly beyond = 0.35,
  ) {
    const all = entries.flatMap((entry) =>
      wordingsOf(entry)
        .filter((text) => text.trim())
        .map((text) => ({ entry, same: sameText(text), parts: partsOf(text) })),
    )
    for (const [wording, { parts }] of all.entries())
      for (const [part, weight] of parts) {
        const holders = this.having.get(part)
        if (holders) holders.push({ wording, weight })
        else this.having.set(part, [{ wording, weight }])
      }
    this.count = all.length
    for (const { entry, same, parts } of all) this.wordings.push({ entry, same, weight: this.weigh(parts) })
  }

  private readonly count: number

  /** How telling a part is: one that every second text has says little, and so does one that no text has. */
  private rarity(part: string): number {
    const holders = this.having.get(part)?.length
    return holders ? Math.log(1 + (this.count + 1) / (holders + 0.5)) : 1
  }

  private weigh(parts: ReadonlyMap<string, number>): number {
    let sum = 0
    for (const [part, weight] of parts) sum += weight * this.rarity(part)
    return sum
  }

  /** The entries most like a text, the nearest first. */
  search(text: string, most = 5): Found<Entry>[] {
    const asked = partsOf(text)
    const same = sameText(text)
    if (!same) return []
    const shared = new Float64Array(this.count)
    const touched: number[] = []
    for (const [part, weight] of asked) {
      const holders = this.having.get(part)
      if (!holders) continue
      const rarity = this.rarity(part)
      for (const holder of holders) {
        if (!shared[holder.wording]) touched.push(holder.wording)
        shared[holder.wording]! += Math.min(weight, holder.weight) * rarity
      }
    }
    const total = this.weigh(asked)
    const best = new Map<Entry, number>()
    for (const place of touched) {
      const wording = this.wordings[place]!
      const common = shared[place]!
      const whole = (1 - this.beyond) * total + this.beyond * wording.weight
      const score = wording.same === same ? 1 : lifted(common / whole)
      if (score > (best.get(wording.entry) ?? 0)) best.set(wording.entry, score)
    }
    return [...best]
      .toSorted((a, b) => b[1] - a[1])
      .slice(0, most)
      .map(([entry, score]) => ({ entry, score }))
  }
}
