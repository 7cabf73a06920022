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

/** Whether somebody asks for what costs least or most. */
export const asksPriceOrder = (asked: string): boolean => lowest.test(asked) || highest.test(asked)

/** "1.250.000đ", but not "0.125". */
const DOTS_OF_THOUSANDS = /(?<=\d)(?<!\b0)\.(?=\d{3}(?:\.\d{3})*(?!\d))/g

function amountIn(price = ''): number | undefined {
  const [, amount, tenThousands] =
    /(\d[\d,]*(?:\.\d+)?)\s*([万萬])?/.exec(price.replace(DOTS_OF_THOUSANDS, '')) ?? []
  return amount ? Number(amount.replaceAll(',', '')) * (tenThousands ? 10_000 : 1) : undefined
}

/** Those that cost least or most, as is asked: none tells it by itself. */
export function rankedBy(asked: string, goods: readonly Good[]): Good[] {
  const order = lowest.test(asked) ? 1 : -1
  const costs = goods.map(({ price }) => order * (amountIn(price) ?? order * Infinity))
  const first = Math.min(...costs)
  return goods.filter((_, at) => costs[at] === first)
}
