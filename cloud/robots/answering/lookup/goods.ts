import { findable } from '@/contract/text/accents'
import type { Passage } from '../../knowledge/entries'
import { pricedIn, tellsMoney } from '../../knowledge/priceLines'
import { price } from '@/cloud/language/words/asking'
import { likeness, meaningOf, soughtBy, weightOf, weights } from '@/cloud/language/words/meaning/learnt'
import { signsIn } from '@/cloud/language/words/meaning/signs'
import { END, tokensOf } from '@/cloud/language/words/tokens'
import { pattern } from '@/cloud/language/words/wording'

/** Something of which a row of a table tells, or a line of a price list. */
export interface Good {
  /** By which a talk remembers it. */
  key: string
  row: Passage
  /** The list in which it stands, by its title and its heading. */
  list: string
  /** What it is called, with what else tells it from others. */
  name: string
  price?: string
  /** What else is told of it, by the titles of the columns. */
  columns: readonly (readonly [title: string, told: string])[]
  /** All but its price, and the headings above it. */
  told: string
  /** The signs of what it is called, and of all else. */
  own: ReadonlySet<string>
  around: ReadonlySet<string>
}

const priceTitle = pattern('价|费|price|cost|fee|charge|giá|phí')

/** What stands in its first columns tells a row from others, unless it is long. */
const OF_NAME = 2
const LONGEST_NAME = 30

type Parts = Pick<Good, 'list' | 'name' | 'price' | 'columns'> & { first: string; around: string }

function partsOf({ btype, title: list, text }: Passage): Parts {
  const lines = text.split('\n')
  if (btype === 2) {
    const cells = lines.map((line) => {
      const at = line.indexOf(': ')
      return [line.slice(0, at), line.slice(at + 2)] as const
    })
    const cost =
      cells.find(([title, told]) => priceTitle.test(title) && /\d/.test(told)) ??
      cells.find(([, told]) => tellsMoney(told))
    const columns = cells.filter((cell) => cell !== cost)
    const name = columns.slice(0, OF_NAME).filter(([, told], at) => !at || told.length <= LONGEST_NAME)
    const toldIn = (some: typeof cells) => some.map(([, told]) => told).join(' ')
    const [[, first = ''] = []] = columns
    return { list, name: toldIn(name), price: cost?.[1], columns, first, around: toldIn(columns) }
  }
  const at = lines.findIndex((line) => pricedIn(line))
  const { thing = '', price: cost } = (at >= 0 && pricedIn(lines[at]!)) || {}
  const heading = lines.slice(0, at).join('\n')
  const others = lines.filter((_, place) => place !== at).join('\n')
  // "Price list" stands above all goods and names none; the last heading tells what kind of thing they are.
  const kind = heading.split(' · ').at(-1)!.split(price).join(' ')
  const around = others.split(price).join(' ')
  return {
    list: `${list}\n${heading}`,
    name: thing,
    price: cost,
    columns: [],
    first: `${thing}\n${kind}`,
    around,
  }
}

const setOf = (text: string) => new Set(findable(text).flatMap(signsIn))

function goodOf(row: Passage): Good {
  const { first, around, ...parts } = partsOf(row)
  const told = `${parts.name}\n${around}`
  return { ...parts, key: `${row.btype}/${row.id}`, row, told, own: setOf(first), around: setOf(around) }
}

const sourceOf = ({ btype, id, title, text }: Passage) => [btype, id, title, text].join('\0')

/** Of rows that stay as they were, `before` has the goods already. */
export function goodsIn(rows: readonly Passage[], before: readonly Good[] = []): Good[] {
  const known = new Map(before.map((good) => [sourceOf(good.row), good]))
  return rows.map((row) => known.get(sourceOf(row)) ?? goodOf(row))
}

/** Which goods a customer means, and by what. */
export interface Meant {
  goods: readonly Good[]
  by: 'name' | 'talk' | 'none'
  /** How much of what is said names them, and how much of their names is said. */
  share: number
  whole: number
}

/** So many of the goods that are meant alike tell what is meant. */
export const MOST_READ = 3

const OF_LETTERS = 0.2
const OF_HEADINGS = 0.5
const OF_NUMBERS = 0.5
const OF_DIGITS = 0.1

function valueOf(sign: string): number {
  if (/^\d+$/.test(sign)) return sign.length > 1 ? OF_NUMBERS : OF_DIGITS
  return Math.min(1, weightOf(sign)) ** 2 * (sign.startsWith('~') ? OF_LETTERS : 1)
}

/** What weighs less names nothing. */
const LEAST_NAMED = 0.15
/** Goods that are named nearly as well are meant alike. */
const NEARLY = 0.9
/** Others are meant beside them that are named by so much of it. */
const BESIDE = 0.7

/** What was said before in the talk, and the goods that it was about. */
export interface Talked {
  said?: string
  goods?: readonly string[]
}

/** A talk that is about more is about none of them. */
const MOST_TALKED = 30

/** By which a talk remembers some goods. */
export const keysOf = (goods: readonly Good[]): string[] | undefined =>
  goods.length && goods.length <= MOST_TALKED ? goods.map(({ key }) => key) : undefined

/** What is named by other words than the goods that are named best: "oak and birch". */
function namedBeside(
  goods: readonly Good[],
  best: readonly Good[],
  signs: readonly (readonly [string, number])[],
  most: number,
): Good[] {
  const others = signs.filter(([sign]) => !best.some(({ own, around }) => own.has(sign) || around.has(sign)))
  const named = goods.map(({ own }) =>
    others.reduce((sum, [sign, value]) => (own.has(sign) ? sum + value : sum), 0),
  )
  const least = Math.max(BESIDE * most, NEARLY * Math.max(...named))
  return goods.filter((_, at) => named[at]! >= least)
}

/** The goods that a text names best; otherwise those of which was talked, or any. */
export function goodsMeant(
  goods: readonly Good[],
  asked: string,
  { said = '', goods: talked = [] }: Talked = {},
): Meant {
  const signs = [...new Set(signsIn(asked))].map((sign) => [sign, valueOf(sign)] as const)
  const all = signs.reduce((sum, [, value]) => sum + value, 0)
  const inTalk = goods.filter(({ key }) => talked.includes(key))
  // What led to these before leads nowhere else now.
  const before = new Set(inTalk.length ? signsIn(said) : [])
  const named = goods.map((good) => {
    const isTalked = inTalk.includes(good)
    return signs.reduce((sum, [sign, value]) => {
      if (!isTalked && before.has(sign)) return sum
      return sum + (good.own.has(sign) ? value : good.around.has(sign) ? OF_HEADINGS * value : 0)
    }, 0)
  })
  const most = named.reduce((one, other) => Math.max(one, other), 0)
  if (most < LEAST_NAMED)
    return inTalk.length
      ? { goods: inTalk, by: 'talk', share: 0, whole: 0 }
      : { goods, by: 'none', share: 0, whole: 0 }
  const best = goods.filter((_, at) => named[at]! >= NEARLY * most)
  // Of several that were told one is named by less.
  const both = inTalk.length > 1 ? best.filter((good) => inTalk.includes(good)) : []
  const meant = both.length ? both : [...best, ...namedBeside(goods, best, signs, most)]
  const wholes = meant
    .slice(0, MOST_READ)
    .map(({ own }) => most / [...own].reduce((sum, sign) => sum + valueOf(sign), 0))
  return { goods: meant, by: 'name', share: most / all, whole: Math.min(1, Math.max(...wholes)) }
}

/** A text without what names some goods: what is left tells what is asked of them. */
export function besides(asked: string, { goods, by }: Meant): string[] {
  const tokens = tokensOf(asked)
  if (by !== 'name') return tokens
  const named = new Set(goods.slice(0, MOST_READ).flatMap(({ told }) => findable(told).flatMap(tokensOf)))
  return tokens.map((token) => (named.has(token) ? END : token))
}

/** Who names something of which a row tells asks for that more likely than for what nothing tells. */
const FOR_NAMED = 3

/** How surely something else than a price is asked that rows tell, by the titles of their columns. */
export function columnSureness(asked: string, meant: Meant): number {
  if (meant.by === 'none') return -Infinity
  const sought = soughtBy(meaningOf(signsIn(besides(asked, meant).join(' '))))
  const { question, answer, none } = weights().both
  const fits = meant.goods
    .slice(0, MOST_READ)
    .flatMap(({ columns }) =>
      columns
        .slice(1)
        .map(
          ([title, told]) =>
            question * likeness(sought, meaningOf(signsIn(title))) +
            answer * likeness(sought, meaningOf(signsIn(told))) -
            none,
        ),
    )
  return Math.max(-Infinity, ...fits) + (meant.by === 'name' ? FOR_NAMED : 0)
}
