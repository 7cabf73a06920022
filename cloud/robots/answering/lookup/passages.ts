import { isRow, type Passage } from '../../knowledge/entries'
import { LONGEST_ANSWER } from '@/contract/knowledge'
import { besides, columnSureness, goodsMeant, type Good, type Meant, type Talked } from './goods'
import { priceSureness, tellingOf } from './askedPrice'
import { passageMeant, together } from './knowledge'
import type { Found, TextIndex } from '@/cloud/language/words/meaning/textIndex'
import { namedFirst } from './namedThings'
import { comparesPrices, soughtByPrice } from './byPrice'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'

/** Rows are short, and several can be meant. */
const MOST_ROWS = 10

/** The passages that come nearest to a question: rows, and so many others. */
export function passagesNear(passages: TextIndex<Passage>, asked: string, most: number): Found<Passage>[] {
  const found = passages.search(asked, most + MOST_ROWS)
  const others = found.filter(({ entry }) => !isRow(entry)).slice(0, most)
  return found.filter((one) => isRow(one.entry) || others.includes(one))
}

/** What rows of tables and price lists tell to a question. */
interface OfRows {
  rows: readonly Passage[]
  /** The goods that are meant. */
  goods: readonly Good[]
  /** How surely that is asked, by the same measure as entries. */
  sureness: number
  /** What is said beside the names of these goods, where they are named, and how much of all that is their names. */
  rest?: string
  share: number
  /** Neither the message nor the talk tells of what. */
  isAny: boolean
}

/** The goods that are meant; beside what is compared with them stand those of which was talked. */
function comparedIn(all: readonly Good[], asked: string, talked: Talked): Meant {
  const meant = goodsMeant(all, asked, talked)
  if (meant.by !== 'name' || !comparesPrices(asked)) return meant
  const before = all.filter((good) => talked.goods?.includes(good.key) && !meant.goods.includes(good))
  return { ...meant, goods: [...before, ...meant.goods] }
}

/** Among which the cheapest is sought: all that are named, or what stands beside the one that was talked about. */
function amongWhich(asked: string, { goods, by }: Meant, all: readonly Good[]): readonly Good[] {
  if (by === 'name') return goodsMeant(all, asked).goods
  return by === 'talk' && goods.length === 1 ? all.filter(({ list }) => list === goods[0]!.list) : goods
}

export function rowsFor(all: readonly Good[], asked: string, talked: Talked): OfRows | undefined {
  const meant = comparedIn(all, asked, talked)
  const priced = { ...meant, goods: meant.goods.filter(({ price }) => price) }
  const ofPrice = priced.goods.length ? priceSureness(tellingOf(asked, priced, talked)) : -Infinity
  const ofColumns = columnSureness(asked, meant)
  const sureness = Math.max(ofPrice, ofColumns)
  if (sureness === -Infinity) return undefined
  const { goods } = ofPrice === sureness ? priced : meant
  const seek = ofPrice === sureness ? soughtByPrice(asked) : undefined
  const found = (seek ? seek(amongWhich(asked, priced, all)) : goods).map(({ row }) => row)
  const isLong = together(found).length > LONGEST_ANSWER
  // Of many that are named some are told; of all the first ones say nothing.
  if (isLong && meant.by !== 'name') return undefined
  const rows = isLong ? found.slice(0, MOST_ROWS) : found
  const rest = meant.by === 'name' ? besides(asked, meant).join(' ') : undefined
  return { rows, goods, sureness, rest, share: meant.share, isAny: meant.by === 'none' }
}

interface Told {
  /** The one that is meant. */
  meant?: Passage
  sureness: number
  /** All that come near, for a model that words the answer. */
  near: readonly Passage[]
}

/** What the pieces of documents tell to a question. */
export function passagesFor(
  passages: TextIndex<Passage>,
  asked: string,
  { recall, score }: { recall: number; score: number },
): Told {
  const searched = smallTalkIn(asked) ? [] : passagesNear(passages, asked, recall)
  const fitting = namedFirst(
    searched.filter((one) => !isRow(one.entry) && one.score >= score),
    asked,
  )
  const meant = passageMeant(fitting, asked)
  return { meant, sureness: fitting[0]?.sureness ?? -Infinity, near: searched.map(({ entry }) => entry) }
}
