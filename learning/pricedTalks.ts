/*
 * Makes examples of customers who want a price from a list and of others who don't.
 * `pricedTalksOf` draws a price list for a company, mixes its goods into the entries, and then has
 * customers say things whose label is known beforehand. Each of these goes through `say`, which
 * runs it through the lookup of goods and entries and records the outcome with the label. The
 * goods, entries and index must be finished before the first call of `say`.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { withBareLetters } from '@/contract/text/accents'
import { tellingOf, type Telling } from '../cloud/robots/answering/lookup/askedPrice'
import { besides, goodsIn, goodsMeant, type Talked } from '../cloud/robots/answering/lookup/goods'
import { soughtByPrice } from '../cloud/robots/answering/lookup/byPrice'
import { price } from '../cloud/language/words/asking'
import { isLearnt, weightOf } from '../cloud/language/words/meaning/learnt'
import { TextIndex } from '../cloud/language/words/meaning/textIndex'
import { tokensOf } from '../cloud/language/words/tokens'
import { shuffled, someOf } from './chance'
import type { Company, Entry } from './companies'
import type { Talk } from './talks'

/** What somebody says to a company that has a price list beside its entries. */
export interface Said extends Telling {
  /** How well all fits together that can be meant but the list, as a logarithm. */
  others: number
  wantsPrice: boolean
}

/** What is sold and how it is asked for, by the headings of a file. */
type Goods = Record<string, string[]>

/**
 * Splits at lines that start with `# ` and keeps the lines below each heading. Whatever stands
 * before the first heading is dropped, and so are blank lines.
 */
const goodsOf = (language: string): Goods =>
  Object.fromEntries(
    readFileSync(join(import.meta.dirname, `goods/${language}.txt`), 'utf8')
      .split(/^# /m)
      .slice(1)
      .map((part) => part.trim().split(/\r?\n/))
      .map(([heading, ...lines]) => [heading!, lines.filter(Boolean)]),
  )

const languages = {
  chinese: goodsOf('chinese'),
  english: goodsOf('english'),
  vietnamese: goodsOf('vietnamese'),
}

function languageOf({ name, entries }: Company): keyof typeof languages {
  if (name.startsWith('vietnam')) return 'vietnamese'
  // Judges by the first entry's answer, so a company needs at least one entry unless its name has
  // settled the language.
  return /\p{Script=Han}/u.test(entries[0]!.answer) ? 'chinese' : 'english'
}

const isPriced = ({ questions }: Entry) => questions.some((question) => price.test(question))

const amount = /[£$€]\s?\d|\d\s?(?:元|块|đ|€)/

/** A word that weighs more names something. */
const NAMING = 0.6

/** Whether somebody who asks for a price says of what. */
const namesThing = (asked: string) =>
  tokensOf(asked.split(price).join(' ')).some((word) => !isLearnt(word) || weightOf(word) > NAMING)

/** Gives a company a price list by chance, and tells what its customers say: for some of it they want a price. */
export function pricedTalksOf(company: Company, talks: readonly Talk[], chance: () => number): Said[] {
  const said: Said[] = []
  const one = <T>(list: readonly T[]) => list[Math.floor(chance() * list.length)]!
  const times = (count: number, act: () => void) => Array.from({ length: count }).forEach(act)
  const language = languageOf(company)
  const wordings = languages[language]
  const wording = (kind: string) => one(wordings[kind]!)
  // Drawn once for the company, so that `worded` treats all its texts alike.
  const isBare = language === 'vietnamese' && chance() < 0.25
  const worded = (text: string, thing = '') => {
    const [short = ''] = thing.split(/[ ,]/)
    const isShort = chance() < 0.3 && short.length > 1 && language !== 'vietnamese'
    const whole = text.replace('{}', isShort ? short : thing)
    return isBare ? withBareLetters(whole) : whole
  }

  const things = shuffled(wordings.things!, chance)
  // Four to nine things are sold, if there are enough: a draw of 0.5 gives 4 + 3 = 7. The rest of
  // the shuffled list serves below as what the company doesn't sell.
  const sold = things.slice(0, 4 + Math.floor(chance() * 6))
  const offers = sold.flatMap((thing) =>
    (chance() < 0.4 ? shuffled(wordings.forms!, chance).slice(0, 2) : ['']).map((form) => ({ thing, form })),
  )
  const names = offers.map(({ thing, form }) => `${thing} ${form}`.trim())
  // Where a thing comes in several forms it can stand above them.
  const isHeading = chance() < 0.4
  const textOf = ({ thing, form }: (typeof offers)[number], at: number) =>
    isHeading && form ? `${thing}\n${form}\t£${10 + at}` : `${names[at]}\t£${10 + at}`
  const goods = goodsIn(
    offers.map((offer, id) => ({ id, btype: 1, title: 'prices', text: textOf(offer, id) })),
  )
  // Matches goods to offers by position, which holds only as long as `goodsIn` gives one good for
  // each offer, in the same order.
  const keysOf = (thing: string) => goods.flatMap(({ key }, at) => (offers[at]!.thing === thing ? [key] : []))

  // Companies write of what they sell in their entries, too, and some have none about prices.
  const isWithout = chance() < 0.5
  const entries = company.entries
    .filter((entry) => !isWithout || !isPriced(entry))
    .map((entry): Entry => {
      // About four in ten of the entries that aren't about prices get to name something sold, so a
      // name alone doesn't tell that a price is wanted.
      if (isPriced(entry) || chance() > 0.4) return entry
      const thing = one(sold)
      const isAsked = chance() < 0.6
      const question = isAsked ? `${thing} ${entry.questions[0]}` : entry.questions[0]
      const answer = !isAsked || chance() < 0.5 ? `${entry.answer} ${thing}.` : entry.answer
      return { ...entry, questions: [question, entry.questions[1]], answer }
    })
  // What one of them costs doesn't tell which is the cheapest.
  const single = chance() < 0.4 ? one(sold) : undefined
  if (single) {
    const question = worded(one(wordings['price of a thing']!.slice(0, 5)), `${wording('forms')} ${single}`)
    // Added at the end, so that the entries before it keep their positions, by which the talks
    // below look them up.
    entries.push({
      questions: [question, question],
      answer: `£${Math.floor(chance() * 900)}`,
      asked: [question],
    })
  }
  const index = new TextIndex<Entry>(entries, {
    asked: ({ questions }) => [questions[0]],
    told: ({ answer }) => answer,
  })

  const say = (wantsPrice: boolean, asked: string, talked: Talked = {}, about?: Entry) => {
    const before = chance() < 0.2 ? `${wording('before')} ` : ''
    const behind = chance() < 0.2 ? ` ${wording('behind')}` : ''
    const text = `${before}${asked}${behind}`
    // A text is left out unless it has a learnt word that starts with a letter, so fewer examples
    // can come out than the counts below suggest.
    if (!tokensOf(text).some((word) => /^\p{L}/u.test(word) && isLearnt(word))) return
    const meant = goodsMeant(goods, text, talked)
    const rest = meant.by === 'name' ? besides(text, meant).join(' ') : undefined
    const { found, wants, none } = index.fits(text, 10, { said: talked.said, about, rest })
    // The cap at 25 keeps the exponential from overflowing.
    const fits = [...wants, ...found.map(({ sureness }) => Math.exp(Math.min(sureness, 25)))]
    // Starts from `none`, so without any fits the result is the logarithm of that alone. With a
    // `none` of 1 and fits of 2 and 5 it is log 8, about 2.08.
    const others = Math.log(fits.reduce((sum, fit) => sum + fit, none))
    said.push({ ...tellingOf(text, meant, talked), others, wantsPrice })
  }
  // Leaving out the entries about prices can empty the list, hence the way back to all of the
  // company's.
  const anyAsked = () => one(one(entries.length ? entries : company.entries).asked)
  const talkOf = (thing: string, part = 0.6): Talked => ({
    goods: keysOf(thing),
    said: chance() < part ? worded(wording('price of a thing'), thing) : anyAsked(),
  })
  const anyTalk = () => (chance() < 0.4 ? {} : talkOf(one(sold)))

  const ranking = wordings['price of a thing']!.filter(soughtByPrice)
  times(6, () => {
    const thing = one(chance() < 0.7 ? names : sold)
    const asked = wording('price of a thing')
    // An entry already tells the price of `single`, so asking for just that is no example of
    // wanting the list. Asking which is the cheapest still is.
    if (!single || !thing.startsWith(single) || soughtByPrice(asked))
      say(true, worded(asked, thing), anyTalk())
  })
  if (single) say(true, worded(one(ranking), single), anyTalk())
  times(4, () => say(true, worded(wording('price in a talk about it')), talkOf(one(sold), 0.7)))
  times(3, () => {
    const talked = chance() < 0.3 ? { said: wording('before') } : {}
    say(true, worded(wording(chance() < 0.6 ? 'any price' : 'price in a talk about it')), talked)
  })
  // Another form than the one just told is among those only where several were.
  times(2, () => {
    const talked = talkOf(one(sold), 1)
    // A single key means that the thing is sold in one form only, so there is no other to ask for
    // and the label is false.
    say(talked.goods!.length > 1, worded(wording('another form')), talked)
  })
  // A form alone names one of what was talked about, and nothing else.
  const formed = offers.filter(({ form }) => form)
  if (formed.length) {
    const { thing, form } = one(formed)
    say(true, worded(wording('a form'), form), talkOf(thing, 1))
    // The same form, said after a thing that isn't sold in it, names no offer, so it must not
    // count as wanting a price.
    const without = sold.filter(
      (thing) => !offers.some((offer) => offer.thing === thing && offer.form === form),
    )
    if (without.length) say(false, worded(wording('a form'), form), talkOf(one(without), 1))
  }

  const others = entries.filter((entry) => !isPriced(entry))
  times(others.length ? 14 : 0, () => {
    const asked = one(one(others).asked)
    const named = worded('{}', one(names))
    // `asked` stands twice, so about half stay plain and the others name an offer before or
    // behind. The label is false for all, as an entry is what they ask for.
    say(false, one([asked, asked, `${named} ${asked}`, `${asked} ${named}`]), anyTalk())
  })
  // Taken from the company and not from `entries`, so these are asked even where the entries about
  // prices were left out.
  const priced = company.entries.filter(isPriced)
  times(priced.length ? 6 : 0, () => {
    const asked = one(one(priced).asked)
    if (namesThing(asked)) say(false, asked, anyTalk())
  })
  times(4, () => {
    const asked = chance() < 0.3 ? one(ranking) : wording('price of a thing')
    const text = worded(asked, one(things.slice(sold.length)))
    // Something that isn't sold can still be taken for a good by its name, and then false would be
    // a doubtful label.
    if (goodsMeant(goods, text).by !== 'name') say(false, text, anyTalk())
  })
  // "How much is that?" asks for the price that an entry tells of what it was about.
  const telling = others.filter(({ answer }) => amount.test(answer))
  times(telling.length ? 2 : 0, () => {
    const entry = one(telling)
    say(false, worded(wording('price in a talk about it')), { said: one(entry.asked) }, entry)
  })
  for (const asked of someOf(company.unanswered, 3, chance)) {
    if (price.test(asked)) continue
    say(false, asked, anyTalk())
    say(false, `${worded('{}', one(names))} ${asked}`, anyTalk())
  }
  say(false, worded(wording('no price'), one(names)), {
    said: anyAsked(),
    goods: chance() < 0.5 ? keysOf(one(sold)) : [],
  })
  for (const talk of someOf(talks, 3, chance))
    for (const [at, { text, entry }] of talk.entries()) {
      const asked = company.entries[entry]
      if (price.test(text) || (asked && isPriced(asked))) continue
      const told = talk.slice(0, at).findLast((before) => before.entry >= 0)?.entry
      const talked = { goods: chance() < 0.6 ? keysOf(one(sold)) : [], said: talk[at - 1]?.text }
      // A talk counts positions in the company's own entries, which fit `entries` only if none
      // were left out.
      say(false, text, talked, isWithout || told === undefined ? undefined : entries[told])
    }
  return said
}
