import type { Good } from './goods'
import { anyOf, anyWord, pattern } from '@/cloud/language/words/wording'

const lowest = pattern(anyOf`
  最(?:便宜|实惠|划算)|价[格钱]?最低|最低价
  ${anyWord`cheapest|least expensive|lowest[- ]price[ds]?|r[ẻe] nh[ấa]t`}
`)
const highest = pattern(anyOf`
  最贵|价[格钱]?最高|最高价
  ${anyWord`most expensive|dearest|priciest|m[ắa]c nh[ấa]t`}|[đd][ắa]t nh[ấa]t
`)

const cheaper = anyOf`便宜|${anyWord`cheaper|less expensive`}|(?<!\p{L})r[ẻe] h[ơo]n`
const dearer = anyOf`贵|${anyWord`dearer|more expensive|pricier`}|(?<!\p{L})(?:[đd][ắa]t|m[ắa]c) h[ơo]n`
const below = pattern(anyOf`
  ${cheaper}|低于|少于|不到|不超过|最多|[以之][内下]
  ${anyWord`under|below|(?:less|lower|no more) than|up to|at most|max(?:imum)?|d[ưu][ớo]i|t[ốo]i [đd]a`}
`)
const above = pattern(anyOf`
  ${dearer}|高于|多于|超过|至少|以上
  ${anyWord`over|above|(?:more|higher) than|at least|tr[êe]n|[íi]t nh[ấa]t`}
`)
/** Who says this means the amount itself as well. */
const including = pattern(anyOf`
  不超过|最多|至少|[以之][内下上]
  ${anyWord`no more than|up to|at (?:most|least)|max(?:imum)?|t[ốo]i [đd]a|[íi]t nh[ấa]t`}
`)

const number = String.raw`\d[\d.,]*(?<![.,])`
/** An amount, but not the 20 of "20公里以内". */
const money = pattern(anyOf`
  [£$€¥]\s?${number}(?:\s?k(?!\p{L}))?
  ${number}\s?(?:[£$€¥元块万đ]|(?:k|tr|ng[àa]n|ngh[ìi]n|tri[ệe]u|quid|pounds?|dollars?|euros?)(?!\p{L}))
  ${number}(?=[以之][内下上])
`)

/** "1.250.000đ", but not "0.125". */
const DOTS_OF_THOUSANDS = /(?<=\d)(?<!\b0)\.(?=\d{3}(?:\.\d{3})*(?!\d))/g
const THOUSANDS = /^(?:k|ng)/i

function amountIn(price = ''): number | undefined {
  const [, amount, unit = ''] =
    /(\d[\d,]*(?:\.\d+)?)\s*([万萬]|(?:k|tr|ng[àa]n|ngh[ìi]n|tri[ệe]u)(?!\p{L}))?/iu.exec(
      price.replace(DOTS_OF_THOUSANDS, ''),
    ) ?? []
  const times = !unit ? 1 : THOUSANDS.test(unit) ? 1_000 : /^t/i.test(unit) ? 1_000_000 : 10_000
  return amount ? Number(amount.replaceAll(',', '')) * times : undefined
}

const extremes = (goods: readonly Good[], order: 1 | -1): Good[] => {
  const costs = goods.map(({ price }) => order * (amountIn(price) ?? order * Infinity))
  const first = Math.min(...costs)
  return goods.filter((_, at) => costs[at] === first)
}

/** Finds those of some goods that somebody seeks by what they cost. */
type Seek = (goods: readonly Good[]) => readonly Good[]

/** What less or more is asked for than an amount of money. */
export function boundIn(asked: string): Seek | undefined {
  const bound = amountIn(money.exec(asked)?.[0])
  const isBelow = below.test(asked)
  if (bound === undefined || isBelow === above.test(asked)) return undefined
  const isIncluded = including.test(asked)
  return (goods) =>
    goods.filter(({ price }) => {
      const cost = amountIn(price)
      return cost === bound ? isIncluded : cost !== undefined && cost < bound === isBelow
    })
}

/** What is asked for that costs least or most, or less or more than an amount: no row tells it by itself. */
export function soughtByPrice(asked: string): Seek | undefined {
  if (lowest.test(asked)) return (goods) => extremes(goods, 1)
  if (highest.test(asked)) return (goods) => extremes(goods, -1)
  return boundIn(asked)
}

const compared = pattern(anyOf`
  ${cheaper}|${dearer}|差(?:多少|价)
  ${anyWord`difference|ch[êe]nh`}
`)

/** Whether somebody wants to know what one costs beside another. */
export const comparesPrices = (asked: string): boolean => compared.test(asked)
