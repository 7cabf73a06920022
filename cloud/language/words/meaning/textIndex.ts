import { findable } from '@/contract/text/accents'
import { plainLanguageIn } from '../../languages/detect'
import { remembered } from '../remembered'
import { sameText } from '../tokens'
import {
  isLearnt,
  likeness,
  meaningAfter,
  meaningOf,
  soughtBy,
  tonesOf,
  weightOf,
  weights,
  WANTS,
  type Meaning,
  type Want,
} from './learnt'
import { signsIn } from './signs'

export interface Found<Entry> {
  entry: Entry
  /** From 0 to 1, which is the very question. By the usual settings it is offered from 0.4 on, and answers from 0.6 on. */
  score: number
  /** How much likelier it is meant than nothing that is known, as a logarithm. */
  sureness: number
}

/** What was said before in the same talk. */
interface Before<Entry> {
  /** The customer's last message. */
  said?: string
  /** The entry that it was about. */
  about?: Entry
  /** What is left of the text without the goods that it names: these alone lead to no entry. */
  rest?: string
}

interface Near<Entry> extends Found<Entry> {
  prepared: Prepared
}

interface Fits<Entry> {
  found: Found<Entry>[]
  wants: number[]
  /** That none of all this is meant. */
  none: number
}

interface Heard<Entry> {
  found: Found<Entry>[]
  /** What is surely wanted that no entry tells. */
  want?: Want
  /** How surely each of what else can be meant is, by the same measure as entries. */
  beside: number[]
}

interface Sources<Entry> {
  /** Any of these asks for the entry. */
  asked: (entry: Entry) => readonly string[]
  /** What it answers. */
  told?: (entry: Entry) => string
  /** Whether it is like others but for some words, as a row of a table is: these decide. */
  isRow?: (entry: Entry) => boolean
}

/** What is known of an entry's texts; it stays as long as they do. */
interface Prepared {
  /** Its questions, as far as marks and the like make no difference. */
  same: ReadonlySet<string>
  isChinese: boolean
  /** Those in which it is known. None of a row, whose names can be of any. */
  languages: ReadonlySet<LatinLanguage>
  asked: readonly Meaning[]
  told: readonly Meaning[]
  signs: ReadonlySet<string>
  isRow: boolean
  /** How much it has of what is sought just now in signs that aren't learnt; a row in any. */
  share: number
}

/** So sure it must be to be offered, and to answer. */
const OFFERED = -1.25
const ANSWERED = 1.5

function scoreOf(sureness: number, [offered, answered] = [OFFERED, ANSWERED]): number {
  if (sureness === Infinity) return 1
  const steepness = (2 * Math.log(0.6 / 0.4)) / (answered - offered)
  return Math.min(0.99, 1 / (1 + Math.exp(-steepness * (sureness - (answered + offered) / 2))))
}

/** The same within a talk, where all that can be meant is weighed against each other. */
const logOdds = (likely: number) => Math.log(likely / (1 - likely))
const IN_TALK: [number, number] = [logOdds(0.04), logOdds(0.84)]

/** So likely a want must be. */
const SURE = 1 / 3

/** How much surer an entry is that speaks of all that is said; how much of it is usual, and in those that can't be meant. */
const OF_SPOKEN = 2
const USUAL = 0.65
const OF_OTHERS = 0.35

/** What is less sure than another by so much isn't meant beside it. */
const APART = 2.5

/** Whether one thing is so much surer than another that this isn't meant. */
export const isFarSurer = (sureness: number, other: number): boolean => sureness - APART > other

/** Which of what was found can be meant, as well as the first. */
export const meantBy = <Entry>(found: readonly Found<Entry>[]): Found<Entry>[] =>
  found.filter(({ sureness }) => !isFarSurer(found[0]!.sureness, sureness))

/** How near a sentence comes to one that stands for an intent: to break into a question for it, it must be surely alike. */
export const nearness = { alike: 0.6, surelyAlike: 0.7, same: 1 } as const

/** Who knows an answer in the visitor's language gives that one, unless another fits far better. */
const IN_ANOTHER_LANGUAGE = 3

/** So much less sure an answer in the visitor's own language is given all the same. */
const NEARLY_AS_SURE = 1.5

/** Rows say the same but for some words, which count that much more than elsewhere. */
const OF_ROWS = 2

/** Three letters of a word say less than the word. */
const OF_LETTERS = 0.2

const isChinese = (text: string) => /\p{Script=Han}/u.test(text)

type LatinLanguage = 'en' | 'vi'

/** English and Vietnamese share their letters: nothing where the texts don't tell. */
function latinLanguagesIn(texts: readonly string[]): Set<LatinLanguage> {
  const languages = texts.map(plainLanguageIn)
  return new Set(languages.filter((language) => language === 'en' || language === 'vi'))
}

/** Entries that can be searched by what they mean: each is found by any of its questions, and by its answer. */
export class TextIndex<Entry> {
  private entries: { entry: Entry; prepared: Prepared }[] = []
  private prepared = new Map<string, Prepared>()
  /** In how many entries a sign stands. */
  private readonly counts = new Map<string, number>()
  /** The entries that have a sign which isn't learnt: names, numbers of goods, words of other languages. Rows have all. */
  private readonly holders = new Map<string, Set<Prepared>>()

  constructor(
    entries: readonly Entry[],
    private readonly sources: Sources<Entry>,
  ) {
    this.fill(entries)
  }

  /** Takes the place of what stood in it. Entries that stay as they were cost next to nothing. */
  fill(entries: readonly Entry[]): void {
    const before = this.prepared
    this.prepared = new Map()
    this.entries = entries.map((entry) => {
      const asked = this.sources.asked(entry).filter((text) => text.trim())
      const told = this.sources.told?.(entry) ?? ''
      const key = [...asked, told].join('\0')
      const prepared =
        this.prepared.get(key) ?? before.get(key) ?? this.add(asked, told, this.sources.isRow?.(entry))
      this.prepared.set(key, prepared)
      return { entry, prepared }
    })
    for (const [key, prepared] of before) if (!this.prepared.has(key)) this.drop(prepared)
  }

  private add(asked: readonly string[], told: string, isRow = false): Prepared {
    const wordings = asked.flatMap(findable)
    const askedBy = wordings.map(signsIn)
    const languages = latinLanguagesIn(isRow ? [] : asked)
    const toldBy = piecesOf(told).flatMap(findable).map(signsIn)
    const prepared: Prepared = {
      same: new Set(wordings.map(sameText)),
      isChinese: isChinese(asked[0] ?? told),
      languages: languages.size || isRow ? languages : latinLanguagesIn([told]),
      asked: askedBy.map(meaningOf),
      told: toldBy.map(meaningOf),
      signs: new Set([...askedBy, ...toldBy].flat()),
      isRow,
      share: 0,
    }
    for (const sign of prepared.signs) {
      this.counts.set(sign, (this.counts.get(sign) ?? 0) + 1)
      if (!isRow && isLearnt(sign)) continue
      const holders = this.holders.get(sign)
      if (holders) holders.add(prepared)
      else this.holders.set(sign, new Set([prepared]))
    }
    return prepared
  }

  private drop(prepared: Prepared): void {
    for (const sign of prepared.signs) {
      const count = this.counts.get(sign)! - 1
      if (count) this.counts.set(sign, count)
      else this.counts.delete(sign)
      const holders = this.holders.get(sign)
      holders?.delete(prepared)
      if (!holders?.size) this.holders.delete(sign)
    }
  }

  /** Tells entries how much they have of a text in signs that aren't learnt, by how rare these are here. */
  private shareOut(signs: readonly string[]): Set<Prepared> {
    const sharing = new Set<Prepared>()
    let [all, allOfRow] = [0, 0]
    for (const sign of new Set(signs)) {
      const rarity = Math.log((this.prepared.size + 1) / ((this.counts.get(sign) ?? 0) + 0.5))
      const value = sign.startsWith('~') ? OF_LETTERS * rarity : rarity
      // No row has "how much is", which says nothing against any.
      const isBetween = sign.includes('_') && !this.counts.has(sign)
      const ofRow = isBetween ? 0 : value * Math.min(1, weightOf(sign)) ** 2
      all += value
      allOfRow += ofRow
      for (const prepared of this.holders.get(sign) ?? []) {
        prepared.share += prepared.isRow ? ofRow : value
        sharing.add(prepared)
      }
    }
    for (const prepared of sharing) prepared.share /= prepared.isRow ? allOfRow : all
    return sharing
  }

  /** How well all fits that can be meant within a talk, as it is weighed against each other. */
  fits(text: string, most: number, { said = '', about, rest = text }: Before<Entry>): Fits<Entry> {
    const signs = signsIn(text)
    const sought = soughtBy(meaningAfter(signs, signsIn(said)))
    const { same, none, ...tones } = tonesOf(signs, sought)
    const likelier = (entry: Entry) => (entry === about ? same : 0)
    const found = this.speaking(this.near(text, most, sought, likelier), text)
    // Nobody needs nothing more who hasn't said anything.
    const wants = WANTS.map((want) => (want === 'nothing' && !said ? 0 : Math.exp(tones[want])))
    if (rest === text) return { found, wants, none: Math.exp(none) }
    const soughtByRest = soughtBy(meaningAfter(signsIn(rest), signsIn(said)))
    const asked = this.speaking(this.near(rest, most, soughtByRest, likelier), rest)
    const least = asked.at(-1)?.sureness ?? -Infinity
    const byRest = found.map((one) => {
      if (one.sureness === Infinity) return one
      const sureness = asked.find(({ entry }) => entry === one.entry)?.sureness ?? least
      return { ...one, sureness: Math.min(one.sureness, sureness) }
    })
    return {
      found: byRest.toSorted((one, other) => other.sureness - one.sureness),
      wants,
      none: Math.exp(none),
    }
  }

  /** What somebody means within a talk: entries, or one of the wants that no company writes down. */
  hear(text: string, most: number, before: Before<Entry>, beside: readonly number[] = []): Heard<Entry> {
    // Numbers and three letters of a word don't tell what somebody wants.
    if (!signsIn(text).some((sign) => /^\p{L}/u.test(sign) && isLearnt(sign)))
      return { found: this.search(text, most), beside: beside.map((sureness) => scoreOf(sureness)) }
    const { found, wants, none } = this.fits(text, most, before)
    const others = beside.map(Math.exp)
    const fits = [...found.map(({ sureness }) => Math.exp(sureness)), ...others]
    const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, none)
    const want = WANTS.find((_, at) => wants[at]! > SURE * sum([...wants, ...fits]))
    // Who needs a person, or only tells something, still hears what is known of it.
    const all = sum(want === 'person' || want === 'hearing' ? fits : [...wants, ...fits])
    const scoreIn = (fit: number) => (fit === Infinity ? 1 : scoreOf(Math.log(fit / (all - fit)), IN_TALK))
    return {
      found: found.map((one, at) => ({ ...one, score: scoreIn(fits[at]!) })),
      want,
      beside: others.map(scoreIn),
    }
  }

  /** The same, but those that can be meant are the surer the more they speak of what is said, word by word. */
  private speaking(near: readonly Near<Entry>[], text: string): Found<Entry>[] {
    const said = wordsIn(signsIn(text))
    const most = near[0]?.sureness ?? 0
    return near
      .map(({ entry, prepared, sureness }) => {
        const spoken = isFarSurer(most, sureness) ? OF_OTHERS : spokenOf(said, prepared)
        const surer = sureness + OF_SPOKEN * (spoken - USUAL)
        return { entry, sureness: surer, score: scoreOf(surer) }
      })
      .toSorted((one, other) => other.sureness - one.sureness)
  }

  /** The entries that most probably are meant, the surest first. */
  search(text: string, most = 5): Found<Entry>[] {
    return this.near(text, most).map(({ entry, score, sureness }) => ({ entry, score, sureness }))
  }

  private near(
    text: string,
    most: number,
    sought = soughtBy(meaningOf(signsIn(text))),
    likelier: (entry: Entry) => number = () => 0,
  ): readonly Near<Entry>[] {
    const same = sameText(text)
    if (!same) return []
    const signs = signsIn(text)
    const sharing = this.shareOut(signs)
    const inChinese = isChinese(same)
    const isOwn = ({ prepared }: { prepared: Prepared }) => prepared.isChinese === inChinese
    const toOthers = this.entries.some(isOwn) ? IN_ANOTHER_LANGUAGE : 0
    const best: Near<Entry>[] = []
    for (const { entry, prepared } of this.entries) {
      const sureness = prepared.same.has(same)
        ? Infinity
        : surenessOf(prepared, sought) + likelier(entry) - (isOwn({ prepared }) ? 0 : toOthers)
      if (best.length === most && sureness <= best.at(-1)!.sureness) continue
      const at = best.findIndex((other) => sureness > other.sureness)
      best.splice(at < 0 ? best.length : at, 0, { entry, prepared, sureness, score: scoreOf(sureness) })
      if (best.length > most) best.pop()
    }
    for (const prepared of sharing) prepared.share = 0
    const inOneLanguage = best.filter(({ prepared }) => prepared.isChinese === best[0]!.prepared.isChinese)
    return inOwnLanguage(inOneLanguage, text)
  }
}

interface Word {
  word: string
  weight: number
  meaning: Meaning
}

const MOST_WORDS = 5_000
const wordOf = remembered(
  (word): Word => ({ word, weight: Math.min(1, weightOf(word)) ** 2, meaning: meaningOf(signsIn(word)) }),
  MOST_WORDS,
)

const wordsIn = (signs: Iterable<string>): Word[] =>
  [...new Set(signs)].filter((sign) => !sign.includes('_') && !sign.startsWith('~')).map(wordOf)

/** How much of what is said an entry speaks of, up to 1. */
function spokenOf(said: readonly Word[], { signs }: Prepared): number {
  const words = wordsIn(signs)
  let [all, spoken] = [0, 0]
  for (const { word, weight, meaning } of said) {
    all += weight
    const alike = () => words.reduce((most, one) => Math.max(most, likeness(meaning, one.meaning)), 0)
    spoken += weight * (signs.has(word) ? 1 : alike())
  }
  return all && spoken / all
}

/** Without what is said in the other language, where it is known in the visitor's own as well. */
function inOwnLanguage<One extends { prepared: Prepared; sureness: number }>(
  found: readonly One[],
  text: string,
): readonly One[] {
  const [language] = latinLanguagesIn([text])
  const own = language && found.find(({ prepared }) => prepared.languages.has(language))
  if (!own || found[0]!.sureness - own.sureness > NEARLY_AS_SURE) return found
  return found.filter(({ prepared: { languages } }) => !languages.size || languages.has(language))
}

function surenessOf({ asked, told, share, isRow }: Prepared, sought: Meaning): number {
  const { both, question, answer } = weights()
  const by = !told.length ? question : !asked.length ? answer : both
  const rare = isRow ? OF_ROWS * by.rare : by.rare
  return by.question * nearest(sought, asked) + by.answer * nearest(sought, told) + rare * share - by.none
}

function nearest(sought: Meaning, meanings: readonly Meaning[]): number {
  let most = -1
  for (const meaning of meanings) most = Math.max(most, likeness(sought, meaning))
  return meanings.length ? most : 0
}

const LONGEST_PIECE = 150

/** A longer text says several things, so that it is read in pieces of some sentences. */
function piecesOf(text: string): string[] {
  const pieces: string[] = []
  let piece = ''
  for (const sentence of text.match(/[^。！？!?\n]+[。！？!?\n]*/g) ?? []) {
    if (piece && piece.length + sentence.length > LONGEST_PIECE) {
      pieces.push(piece)
      piece = ''
    }
    piece += sentence
  }
  return piece ? [...pieces, piece] : pieces
}
