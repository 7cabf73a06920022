import { withBareLetters } from '@/contract/text/accents'
import { LONGEST_ANSWER } from '@/contract/knowledge'
import type { Passage } from '../knowledge/entries'
import { pricedIn } from '../knowledge/priceLines'
import { together } from './knowledge'
import { weightOf } from '../words/meaning/learnt'
import { wordsIn } from './namedThings'
import { price } from '../words/asking'
import { anyOf, anyWord, pattern } from '../words/wording'

const lowest = pattern(anyOf`
  最(?:便宜|实惠|划算)|价[格钱]?最低|最低价
  ${anyWord`cheapest|least expensive|lowest[- ]price[ds]?|r[ẻe] nh[ấa]t`}
`)
const highest = pattern(anyOf`
  最贵|价[格钱]?最高|最高价
  ${anyWord`most expensive|dearest|priciest|m[ắa]c nh[ấa]t`}|[đd][ắa]t nh[ấa]t
`)

const currency = anyOf`
  元|块|đ|vn[dđ]
  ${anyWord`dollars?|bucks|pounds?|quid|euros?|usd|gbp|eur`}
`
/** "Under £7", "2000元以内". What is no price, as in "within 7 days", has other words beside the number. */
const limit = pattern(anyOf`
  ${anyWord`under|below|less than|cheaper than|up to|no more than|at most`} ?(?:[$£€¥] ?\d[\d,.]*|\d[\d,.]* ?${currency})
  (?:不超过|低于|少于|不到) ?\d[\d,.]* ?万? ?${currency}
  [$£€¥]?(?<![\d,.])\d[\d,.]* ?万? ?${currency}?钱?(?:以下|以内|之内)
  d[ưu][ớo]i ?\d[\d,.]* ?${currency}
`)

/** Whether somebody asks for what costs least or most. */
export const asksPriceOrder = (asked: string): boolean => lowest.test(asked) || highest.test(asked)

const priceTitle = pattern('价|price|cost|giá')

/** A word that weighs less, such as "哪个" or "the", names no goods. */
const LEAST_NAMED = 0.4

/** "The cheapest product" is any of them. Stems, as `tokensOf` gives them. */
const anything =
  /^(?:[推荐介绍产品商货东西店家卖买款种类呀呢哦]|product|item|model|option|thing|good|recommend|sel|buy|offer|stor|shop)$/

/** "Áo nào", "cái nào": which of them. */
const vietnameseAnything =
  /^(?:nao|cai|chiec|con|san|pham|hang|mau|mon|loai|shop|ben|minh|em|anh|chi|vay|the|a|la)$/

/** Said by who points at something and doesn't name it, or of nothing. */
const pointing =
  /^(?:[这你您请问好]|thi|that|thes|thos|one|other|me|hi|hello|hey|nay|kia|cho|xin|hoi|xem|gui|oi)$/

/** What weighs less names nothing, whatever is sold. */
const LEAST_TELLING = 0.25

const isAnything = (word: string) => anything.test(word) || vietnameseAnything.test(withBareLetters(word))

const cellsOf = ({ btype, text }: Passage) =>
  text.split('\n').flatMap((line): [title: string, told: string][] => {
    const at = line.indexOf(': ')
    if (btype === 2) return [[line.slice(0, at), line.slice(at + 2)]]
    const priced = pricedIn(line)
    const named: [string, string] = ['', priced?.thing ?? line]
    return priced ? [named, ['price', priced.price]] : [named]
  })

/** "1.250.000đ", but not "0.125". */
const DOTS_OF_THOUSANDS = /(?<=\d)(?<!\b0)\.(?=\d{3}(?:\.\d{3})*(?!\d))/g

function amountIn(told: string): number | undefined {
  const [, amount, tenThousands] =
    /(\d[\d,]*(?:\.\d+)?)\s*([万萬])?/.exec(told.replace(DOTS_OF_THOUSANDS, '')) ?? []
  return amount ? Number(amount.replaceAll(',', '')) * (tenThousands ? 10_000 : 1) : undefined
}

const priceOf = (row: Passage): number | undefined =>
  amountIn(cellsOf(row).find(([title]) => priceTitle.test(title))?.[1] ?? '')

/** Whether somebody asks for a price and doesn't say of what: "How much is this one?" */
export const asksAnyPrice = (asked: string): boolean =>
  price.test(asked) &&
  [...wordsIn(asked.split(price).join(' '))].every(
    (word) => isAnything(word) || pointing.test(withBareLetters(word)) || weightOf(word) < LEAST_TELLING,
  )

/** All rows with a price, unless they are more than an answer can tell. */
export function allPrices(rows: readonly Passage[]): readonly Passage[] {
  const priced = rows.filter((row) => priceOf(row) !== undefined)
  return together(priced).length <= LONGEST_ANSWER ? priced : []
}

/**
 * The rows with the lowest or highest price, or with one up to a limit, where somebody asks for these: no single row says
 * it of itself. Of "the cheapest sofa" those that name a sofa. Nothing where another thing is asked for, or no row is named so.
 */
export function byPrice(asked: string, all: readonly Passage[]): Passage[] {
  const isRanking = asksPriceOrder(asked)
  const most = amountIn(limit.exec(asked)?.[0] ?? '') ?? Infinity
  if (!isRanking && most === Infinity) return []
  const order = lowest.test(asked) ? 1 : -1
  const isBare = withBareLetters(asked) === asked
  const said = (text: string) => wordsIn(isBare ? withBareLetters(text) : text)
  const rows = all.flatMap((row) => {
    const amount = priceOf(row)
    if (amount === undefined || amount > most) return []
    const cells = cellsOf(row)
    const titles = said(cells.map(([title]) => title).join('\n'))
    const words = said(cells.map(([, told]) => told).join('\n'))
    return [{ row, amount: amount * order, name: said(cells[0]![1]), titles, words }]
  })
  const isUnnamed = (word: string) => isAnything(word) || rows.some(({ titles }) => titles.has(word))
  // A usual word names something where goods are called so.
  const rest = [lowest, highest, limit].reduce((text, one) => text.replace(one, ' '), asked)
  const named = [...wordsIn(isRanking ? rest : rest.split(price).join(' '))].filter(
    (word) => !isUnnamed(word) && (weightOf(word) >= LEAST_NAMED || rows.some(({ name }) => name.has(word))),
  )
  const meant = rows.filter(({ words }) => named.every((word) => words.has(word)))
  if (!isRanking) return meant.map(({ row }) => row)
  const first = Math.min(...meant.map(({ amount }) => amount))
  return meant.flatMap(({ row, amount }) => (amount === first ? row : []))
}
