import { groupsOf, unitsOf, type Unit } from './units'
import { END, isHan, sameText, tokensOf } from './tokens'
import { meantAt, meantWithin } from './topics'

/** What stands in the answer alone counts less than what was asked. */
const IN_ANSWER = 0.75
/** Fewer letters than this are there by chance. */
const LEAST_LETTERS = 0.2
/** What no entry speaks of still tells that none of them is meant, and more so if it is of a field that none of them is of. */
const ABSENT = 0.65
const FOREIGN = 3
/** How telling is what none of them speaks of, though they are of its field. */
const MISSING = 1
/** A field that at most this share of the texts speaks of is none of theirs. */
const FEW = 0.3

/** Who knows an answer in the visitor's language gives that one. */
const IN_ANOTHER_LANGUAGE = 0.8

const isChinese = (text: string) => /\p{Script=Han}/u.test(text)

/** From these shares on a text may be meant, and is: by the usual settings it is offered from 0.4 on, and answers from 0.6 on. */
const MAYBE = 0.26

function scoreOf(share: number, lift: number): number {
  const surely = 0.6 ** (1 / lift)
  if (share >= surely) return Math.min(0.99, share ** lift)
  if (share >= MAYBE) return 0.4 + (0.2 * (share - MAYBE)) / (surely - MAYBE)
  return (0.4 * share) / MAYBE
}

/** An entry that is offered answers by itself if all others come less near than this. */
const BEHIND = 0.75

/** Raises the first to what answers by the usual settings, if it stands out. */
function raise(found: { score: number }[]): void {
  const [best, next] = found
  if (best && best.score >= 0.5 && (next?.score ?? 0) <= BEHIND * best.score)
    best.score = Math.max(best.score, 0.6)
}

export interface Found<Entry> {
  entry: Entry
  /** From 0 to 1, which is the very question. */
  score: number
}

interface Sources<Entry> {
  /** Any of these finds the entry. */
  wordings: (entry: Entry) => readonly string[]
  /** What it answers: it finds the entry too, if not as well. */
  answer?: (entry: Entry) => string
  /** How much it counts against a wording that it says more than was asked; passages say much. */
  beyond?: number
  /** How much of it counts what is only near to what was asked: little where nobody is asked back. */
  near?: number
  /** The higher, the more of what was asked has to be there. */
  lift?: number
  /** Whether it counts for nothing that something of another field is spoken of. */
  ofAnyField?: boolean
  /** Whether one that is merely near may answer where no other is. */
  outstanding?: boolean
}

/** A letter, word or meaning, with the texts that have it. */
interface Part {
  name: string
  texts: number[]
  /** How many of them are answers. */
  answers: number
  /** How telling it is in what is asked: what every second text has says little. */
  rarity: number
  /** How telling in an answer, measured by that: most of them name a price, but few are asked for it. */
  inAnswers: number
}

interface Text<Entry> {
  entry: Entry
  /** Among all texts, for those that are alike. */
  place: number
  same: string
  isChinese: boolean
  parts: Part[]
  /** What it says, each by the part that tells most of it. */
  says: { part: Part; weight: number }[]
  weight: number
  /** The number of the answer's text; of an answer its own. */
  answer: number
}

/** How telling it is that some of so many texts have a part: 1 if it is none, 0 if there are none. */
const rarityAmong = (all: number, some: number): number =>
  all ? (Math.log(1 + all / (some + 1)) / Math.log(1 + all)) ** 0.85 : 0

/** The part by which a unit is counted. */
const leadOf = ({ means, letters }: Unit): string =>
  means[0]?.name ??
  [...letters.keys()].reduce((lead, part) =>
    part.length > lead.length && !part.startsWith('~') ? part : lead,
  )

/** Everything by which a text can be found. */
function partsOf(text: string, isAnswer: boolean): Set<string> {
  const tokens = tokensOf(text)
  const parts = new Set<string>()
  for (const [at, token] of tokens.entries()) {
    if (token === END) continue
    if (!isAnswer || !isHan(token)) parts.add(token)
    const next = tokens[at + 1]
    if (!isHan(token)) {
      if (!isAnswer && token.length >= 4) for (const group of groupsOf(token)) parts.add(group)
    } else if (next && isHan(next)) parts.add(token + next)
  }
  for (let at = 0; at < tokens.length;) {
    const known = meantAt(tokens, at)
    const within = known ? meantWithin(tokens, at, known.length) : []
    for (const { name, near, field } of [...(known?.means ?? []), ...within]) {
      parts.add(name)
      if (field) parts.add(`@${field}`)
      for (const circle of near.keys()) parts.add(circle)
    }
    at += known?.length ?? 1
  }
  return parts
}

/** Texts that can be searched: each entry is found by any of its wordings, and by its answer. */
export class TextIndex<Entry> {
  private readonly parts = new Map<string, Part>()
  /** By their numbers; those that went leave theirs to others. */
  private readonly texts: (Text<Entry> | undefined)[] = []
  private readonly free: number[] = []
  private numbers = new Map<string, number[]>()
  /** What each text has in common with what is searched: with one unit of it, and with all. */
  private credit = new Float32Array()
  private common = new Float32Array()

  constructor(
    entries: readonly Entry[],
    private readonly sources: Sources<Entry>,
  ) {
    this.fill(entries)
  }

  /** Takes the place of what stood in it. What was there before under the same words costs next to nothing. */
  fill(entries: readonly Entry[]): void {
    const before = this.numbers
    this.numbers = new Map()
    let place = 0
    const keep = (entry: Entry, text: string, isAnswer: boolean): number => {
      const key = `${isAnswer ? 'a' : 'q'}${text}`
      const number = before.get(key)?.pop() ?? this.add(entry, text, isAnswer)
      Object.assign(this.texts[number]!, { entry, place: place++, answer: -1 })
      const alike = this.numbers.get(key)
      if (alike) alike.push(number)
      else this.numbers.set(key, [number])
      return number
    }
    const { wordings, answer } = this.sources
    for (const entry of entries) {
      const told = answer?.(entry) ?? ''
      const asked = wordings(entry).filter((text) => text.trim())
      const answerNumber = told.trim() && asked.length ? keep(entry, told, true) : -1
      if (answerNumber >= 0) this.texts[answerNumber]!.answer = answerNumber
      for (const text of asked) this.texts[keep(entry, text, false)]!.answer = answerNumber
    }
    this.drop([...before.values()].flat())
    this.weigh()
    this.credit = new Float32Array(this.texts.length)
    this.common = new Float32Array(this.texts.length)
  }

  private part(name: string): Part {
    const there = this.parts.get(name)
    if (there) return there
    const part = { name, texts: [], answers: 0, rarity: 1, inAnswers: 1 }
    this.parts.set(name, part)
    return part
  }

  private add(entry: Entry, text: string, isAnswer: boolean): number {
    const number = this.free.pop() ?? this.texts.length
    const units = isAnswer ? [] : unitsOf(text)
    const names = partsOf(text, isAnswer)
    for (const { letters } of units)
      for (const name of letters.keys()) if (name.startsWith('=')) names.add(name)
    const parts = Array.from(names, (name) => this.part(name))
    for (const part of parts) {
      part.texts.push(number)
      if (isAnswer) part.answers++
    }
    const says = units.map((unit) => ({ part: this.part(leadOf(unit)), weight: unit.weight }))
    const same = sameText(text)
    this.texts[number] = {
      entry,
      place: 0,
      same,
      isChinese: isChinese(same),
      parts,
      says,
      weight: 0,
      answer: -1,
    }
    return number
  }

  private drop(numbers: readonly number[]): void {
    const gone = new Set(numbers)
    const held = new Set<Part>()
    for (const number of numbers) {
      const { parts, answer } = this.texts[number]!
      for (const part of parts) {
        held.add(part)
        if (answer === number) part.answers--
      }
    }
    for (const part of held) {
      part.texts = part.texts.filter((number) => !gone.has(number))
      if (!part.texts.length) this.parts.delete(part.name)
    }
    for (const number of numbers) {
      this.texts[number] = undefined
      this.free.push(number)
    }
  }

  private weigh(): void {
    let asked = 0
    let answers = 0
    for (const [number, text] of this.texts.entries()) {
      if (text?.answer === number) answers++
      else if (text) asked++
    }
    for (const part of this.parts.values()) {
      const ofAnswers = rarityAmong(answers, part.answers)
      const isAsked = part.texts.length > part.answers
      part.rarity = isAsked ? rarityAmong(asked, part.texts.length - part.answers) : ofAnswers
      part.inAnswers = part.rarity ? ofAnswers / part.rarity : 1
    }
    for (const text of this.texts)
      if (text) text.weight = text.says.reduce((sum, { part, weight }) => sum + weight * part.rarity, 0)
    for (const text of this.texts) {
      const answer = text && this.texts[text.answer]
      if (answer && answer !== text)
        answer.weight = answer.weight ? Math.min(answer.weight, text.weight) : text.weight
    }
  }

  /** Whether it is of a field of which the texts hardly speak, and nothing that they know. */
  private isForeign({ means }: Unit): boolean {
    const few = FEW * this.texts.length
    return (
      means.some(({ field }) => field) &&
      means.every(
        ({ name, field }) =>
          !this.parts.has(name) && (!field || (this.parts.get(`@${field}`)?.texts.length ?? 0) <= few),
      )
    )
  }

  /**
   * How telling a unit is: as the rarest of all by which it is known here. Every entry of an optician is about glasses, so what
   * is asked about them says more.
   */
  private rarityOf(unit: Unit): number {
    const { means } = unit
    const rarity = Math.max(0, ...means.map(({ name }) => this.parts.get(name)?.rarity ?? 0))
    if (rarity) return rarity
    if (means.some(({ field }) => field)) return MISSING
    return this.parts.get(leadOf(unit))?.rarity ?? ABSENT
  }

  /** The entries most like a text, the nearest first. */
  search(text: string, most = 5): Found<Entry>[] {
    const same = sameText(text)
    if (!same) return []
    const { beyond = 0.2, lift = 1, ofAnyField, outstanding } = this.sources
    const touched: number[] = []
    let total = 0
    let isAnyForeign = false
    for (const unit of unitsOf(text)) {
      const isForeign = !ofAnyField && this.isForeign(unit)
      isAnyForeign ||= isForeign
      const rarity = isForeign ? FOREIGN : this.rarityOf(unit)
      total += unit.weight * rarity
      this.count(isForeign ? { ...unit, means: [] } : unit, rarity, touched)
    }
    const language = isChinese(same)
    const best: (Found<Entry> & { place: number })[] = []
    for (const number of touched) {
      const { entry, place, same: own, isChinese, weight, answer } = this.texts[number]!
      const common = this.common[number]! + (answer >= 0 && answer !== number ? this.common[answer]! : 0)
      const alike = scoreOf(common / ((1 - beyond) * total + beyond * weight), lift)
      const score = own === same ? 1 : isChinese === language ? alike : IN_ANOTHER_LANGUAGE * alike
      const isBefore = (other: (typeof best)[number]) =>
        score > other.score || (score === other.score && place < other.place)
      // Of thousands only a few come so far.
      if (best.length === most && !isBefore(best.at(-1)!)) continue
      const there = best.findIndex((other) => other.entry === entry)
      if (there >= 0 && !isBefore(best[there]!)) continue
      if (there >= 0) best.splice(there, 1)
      const at = best.findIndex(isBefore)
      best.splice(at < 0 ? best.length : at, 0, { entry, score, place })
      if (best.length > most) best.pop()
    }
    for (const number of touched) this.common[number] = 0
    if (outstanding && !isAnyForeign) raise(best)
    return best.map(({ entry, score }) => ({ entry, score }))
  }

  /** Adds to each text what it has of one unit; a wording only what its answer hasn't given yet. */
  private count({ means, letters, weight }: Unit, rarity: number, touched: number[]): void {
    const { credit, common, texts } = this
    const found: number[] = []
    for (const [name, share] of letters)
      for (const number of this.parts.get(name)?.texts ?? []) {
        if (!credit[number]) found.push(number)
        credit[number]! += share
      }
    const { near: ofNear = 1 } = this.sources
    const give = (name: string, share: number, inAnswers: number) => {
      for (const number of this.parts.get(name)?.texts ?? []) {
        if (!credit[number]) found.push(number)
        const own = texts[number]!.answer === number ? share * inAnswers : share
        credit[number] = Math.max(credit[number]!, own)
      }
    }
    for (const { name, near } of means) {
      const part = this.parts.get(name)
      const telling = part ? part.rarity / rarity : 1
      give(name, telling, part?.inAnswers ?? 1)
      for (const [circle, share] of near) give(circle, telling * ofNear * share, 1)
    }
    const given = (number: number) => {
      const share = number < 0 ? 0 : credit[number]!
      return share < LEAST_LETTERS ? 0 : Math.min(1, share)
    }
    for (const number of found) {
      const { answer } = texts[number]!
      const inAnswer = IN_ANSWER * given(answer)
      const more = answer === number ? inAnswer : Math.max(0, given(number) - inAnswer)
      if (!more) continue
      if (!common[number]) touched.push(number)
      common[number]! += weight * rarity * more
    }
    for (const number of found) credit[number] = 0
  }
}
