import { withBareLetters } from '@/contract/text/accents'
import { isRow, type Passage } from '../knowledge/entries'
import { passageMeant, type Known } from './knowledge'
import { weightOf } from '../words/meaning/learnt'
import { isFarSurer, meantBy, type Found, type TextIndex } from '../words/meaning/textIndex'
import { LEAST_NAMED, namedFirst, wordsIn } from './namedThings'
import { allPrices, asksAnyPrice, asksPriceOrder, byPrice } from './priceOrder'
import { inDigits } from '../words/digits'
import { haveInCommon } from '../words/resembling'
import { smallTalkIn } from '../words/smallTalk'

/** Rows are short, and several can be meant. */
const MOST_ROWS = 10

/** The passages that come nearest to a question: rows, and so many others. */
export function passagesNear(passages: TextIndex<Passage>, asked: string, most: number): Found<Passage>[] {
  const found = passages.search(asked, most + MOST_ROWS)
  const others = found.filter(({ entry }) => !isRow(entry)).slice(0, most)
  return found.filter((one) => isRow(one.entry) || others.includes(one))
}

/** A word that weighs more tells a thing by itself, as few single Chinese characters do. */
const SURELY_NAMED = 0.5

/** Whether a row can be meant. A question that names none is near to any, so that such a one must be far surer than all others. */
function isRowFor(asked: string, one: Found<Passage>, found: readonly Found<Passage>[]): boolean {
  const here = wordsIn(one.entry.text)
  const isNamed = [...wordsIn(asked)].some((word) => weightOf(word) >= SURELY_NAMED && here.has(word))
  if (isNamed || haveInCommon(asked, one.entry.text)) return true
  const others = found.filter((other) => other !== one && isRow(other.entry))
  return isFarSurer(one.sureness, Math.max(0, ...others.map(({ sureness }) => sureness)))
}

/** The rows of what was found that fit as well as one of them, since they name all of what is asked for that it names. */
function rowsAlike(asked: string, row: Passage, found: readonly Found<Passage>[]): Passage[] {
  const isBare = withBareLetters(asked) === asked
  const said = (text: string) => wordsIn(inDigits(isBare ? withBareLetters(text) : text))
  const here = said(row.text)
  const named = [...said(asked)].filter(
    (word) => here.has(word) && (weightOf(word) >= LEAST_NAMED || /\d/.test(word)),
  )
  const beside = found.filter(({ entry }) => isRow(entry) && entry.title === row.title)
  const alike = named.length
    ? beside.filter(({ entry }) => named.every((word) => said(entry.text).has(word)))
    : meantBy(beside)
  return alike.map(({ entry }) => entry).toSorted((one, other) => one.id - other.id)
}

interface Told {
  /** The one that is meant, and those that fit as well. */
  meant: readonly Passage[]
  /** They were chosen by their prices. */
  isByPrice: boolean
  /** All that come near, for a model that words the answer. */
  near: readonly Passage[]
}

/** What documents and tables tell to a question. */
export function passagesFor(
  { passages, rows }: Pick<Known, 'passages' | 'rows'>,
  asked: string,
  { recall, score }: { recall: number; score: number },
): Told {
  const isAnyPrice = asksAnyPrice(asked)
  const byPrices = isAnyPrice ? allPrices(rows) : byPrice(asked, rows)
  const searched = smallTalkIn(asked) ? [] : passagesNear(passages, asked, recall)
  // No row tells by itself how its price is to others, or that it is meant where none is named.
  const canBeRow = !isAnyPrice && !asksPriceOrder(asked)
  const isFitting = (one: Found<Passage>) =>
    one.score >= score && (!isRow(one.entry) || (canBeRow && isRowFor(asked, one, searched)))
  const fitting = namedFirst(searched.filter(isFitting), asked)
  const first = passageMeant(fitting, asked)
  const alike = !first ? [] : isRow(first) ? rowsAlike(asked, first, searched) : [first]
  const meant = byPrices.length ? byPrices : alike
  const near = [...new Set([...meant, ...fitting.map(({ entry }) => entry)])]
  return { meant, isByPrice: byPrices.length > 0 && !canBeRow, near }
}
