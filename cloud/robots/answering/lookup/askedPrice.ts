/*
 * Measures how likely a question is to ask for the price of goods. `tellingOf` turns the question
 * and the talk before it into numbers, signs and a meaning; `priceSureness` weighs these with
 * learnt values and adds them up.
 */
import {
  isLearnt,
  likeness,
  meaningAfter,
  meaningOf,
  soughtBy,
  weightOf,
  type Meaning,
} from '@/cloud/language/words/meaning/learnt'
import { prices } from '@/cloud/language/words/meaning/prices'
import { signsIn } from '@/cloud/language/words/meaning/signs'
import { END } from '@/cloud/language/words/tokens'
import { besides, MOST_READ, type Meant, type Talked } from './goods'

/** What tells whether somebody wants the price of the goods that they mean. */
export interface Telling {
  /** How they are meant, and how much else is said. */
  parts: readonly number[]
  /** What is said beside their names. */
  signs: readonly string[]
  /**
   * Taken from `signs` alone, unlike the meaning of the whole question that is compared with the
   * sample questions.
   */
  sought: Meaning
}

const askedFor = (name: string) => [`${name} 多少钱？`, `How much is the ${name}?`, `${name} giá bao nhiêu?`]

const OF_NUMBERS = 0.3

/**
 * Learnt words count by their weight, at most 1. Unknown ones count in full, unless they hold a
 * digit.
 */
function heaviness(word: string): number {
  if (isLearnt(word)) return Math.min(1, weightOf(word))
  return /\d/.test(word) ? OF_NUMBERS : 1
}

export function tellingOf(asked: string, meant: Meant, { said = '', goods: talked = [] }: Talked): Telling {
  const { by, share, whole, goods } = meant
  const rest = besides(asked, meant)
  const signs = signsIn(rest.join(' '))
  const sought = soughtBy(meaningAfter(signsIn(asked), signsIn(said)))
  const names = by === 'none' ? [''] : goods.slice(0, MOST_READ).map(({ name }) => name)
  const like = Math.max(
    ...names.flatMap(askedFor).map((question) => likeness(sought, meaningOf(signsIn(question)))),
  )
  const weights = rest.filter((token) => token !== END).map(heaviness)
  const [isNamed, isTalked, isAny] = (['name', 'talk', 'none'] as const).map((one) => Number(one === by))
  // 1 if goods are named and none of them was talked about before: after talk of A, naming B gives
  // 1, naming A and B gives 0.
  const isLeaving = Number(isNamed && talked.length > 0 && !goods.some(({ key }) => talked.includes(key)))
  // The order of `parts` is fixed, as `priceSureness` pairs them with learnt values by position.
  // Weights 0.3 and 1 end it with 1, about 1.04 and 0; no words left give 0, 0 and 1.
  return {
    parts: [
      1,
      isTalked!,
      isAny!,
      isAny! * Number(said !== ''),
      ...[isNamed, isTalked, isAny].map((one) => one! * like),
      share,
      whole,
      isLeaving,
      isLeaving * share,
      isLeaving * whole,
      isTalked! * Number(goods.length > 1),
      isNamed! * Number(!isLeaving && goods.length < talked.length),
      Math.max(0, ...weights),
      Math.hypot(...weights),
      Number(!weights.length),
    ],
    signs,
    sought: soughtBy(meaningOf(signs)),
  }
}

/** How surely a price of the list is wanted, by the same measure as entries are. */
export function priceSureness({ parts, signs, sought }: Telling): number {
  // Signs without a learnt value add nothing. The sum of the others is divided by the root of
  // their count, so four values of 0.5 give 1 and not 2; the floor of 1 avoids dividing zero by
  // zero.
  const learnt = prices()
  const told = signs.flatMap((sign) => learnt.ofSign(sign) ?? [])
  return (
    parts.reduce((sum, part, at) => sum + part * learnt.parts[at]!, 0) +
    likeness(learnt.sought, sought) +
    told.reduce((sum, one) => sum + one, 0) / Math.sqrt(Math.max(1, told.length))
  )
}
