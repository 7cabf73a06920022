import { bareName, liesInAny } from '../places/regions'

/** What is compared as a text. A page has two: its address and its title. */
type TextSubject =
  | 'landingPage'
  | 'chatPage'
  | 'sourcePage'
  | 'currentPage'
  | 'language'
  | 'secondsBrowsed'
  | 'pagesSeen'
  | 'behaviour'

/** What is known of a visitor and how they came; what is missing counts as empty. */
export type Circumstances = Partial<Record<TextSubject, readonly string[]>> & {
  /** The channel and the account of it. */
  account?: { kind: number; appid: string }
  /** Country, province and city. */
  place?: readonly string[]
  /** The pages of the visit in their order. */
  pages?: readonly (readonly string[])[]
  /** What the company's site tells of the visitor. */
  variables?: Readonly<Record<string, string>>
}

type Denial = 'differs' | 'lacks' | 'filled'
export type Comparison =
  'equals' | 'contains' | 'empty' | 'above' | 'below' | 'atLeast' | 'atMost' | 'between' | Denial

/** With several values one that fits is enough, and a denial holds when none does. */
export interface Compared {
  is: Comparison
  values: readonly string[]
}

export type Condition =
  | ({ of: TextSubject | 'anyPage' } & Compared)
  | ({ of: 'variable'; name: string } & Compared)
  | { of: 'account'; kind: number; appids: readonly string[] }
  /** A place is a name alone or the way to it: ["中国", "广东", "深圳"]. */
  | { of: 'place'; is: 'equals' | 'differs'; places: readonly (readonly string[])[] }
  /** Pages that were opened one right after the other. */
  | { of: 'pagesInOrder'; steps: readonly Compared[] }

export interface Conditions {
  need: 'all' | 'any'
  list: readonly Condition[]
}

export const never: Condition = { of: 'account', kind: 0, appids: [] }

/** Translates a stored row. One that can't be read holds for nobody, or a damaged rule would catch everybody. */
export const reading =
  <Row>(translate: (row: Row) => Condition) =>
  (row: Row): Condition => {
    try {
      return translate(row)
    } catch {
      return never
    }
  }

/** Whether the conditions hold for a visitor. None at all hold for everybody. */
export function meets({ need, list }: Conditions, visitor: Circumstances): boolean {
  if (!list.length) return true
  const holds = (condition: Condition) => isMet(condition, visitor)
  return need === 'all' ? list.every(holds) : list.some(holds)
}

function isMet(condition: Condition, visitor: Circumstances): boolean {
  switch (condition.of) {
    case 'account': {
      const { kind, appid = '' } = visitor.account ?? {}
      return kind === condition.kind && condition.appids.includes(appid)
    }
    case 'place': {
      const { place = [] } = visitor
      const isHere = condition.places.some(([region = '', ...parts]) =>
        parts.length
          ? [region, ...parts].every((name, level) => bareName(name) === bareName(place[level] ?? ''))
          : liesInAny(place, [region]),
      )
      return isHere === (condition.is === 'equals')
    }
    case 'pagesInOrder': {
      const { pages = [] } = visitor
      return pages.some((_, first) =>
        condition.steps.every((step, index) => {
          const page = pages[first + index]
          return page !== undefined && fits(page, step)
        }),
      )
    }
    case 'variable':
      return fits([visitor.variables?.[condition.name] ?? ''], condition)
    case 'anyPage':
      return fits((visitor.pages ?? []).flat(), condition)
    default:
      return fits(visitor[condition.of] ?? [], condition)
  }
}

const denied: Record<Denial, Comparison> = { differs: 'equals', lacks: 'contains', filled: 'empty' }
const isDenial = (comparison: Comparison): comparison is Denial => Object.hasOwn(denied, comparison)

/** Whether a text compares as wanted. Nothing but a denial and "is empty" holds for an empty one. */
export function fits(texts: readonly string[], { is, values }: Compared): boolean {
  if (isDenial(is)) return !fits(texts, { is: denied[is], values })
  if (is === 'empty') return texts.every((text) => !text)
  return texts.some((text) => text && values.some((value) => value && compare(is, plain(text), plain(value))))
}

/** Addresses are typed in any form: with capitals, a "/" at the end, or the signs behind "%E6". */
function plain(text: string): string {
  const bare = text.trim().toLowerCase().replace(/\/$/, '')
  try {
    return decodeURI(bare)
  } catch {
    return bare
  }
}

function compare(is: Exclude<Comparison, Denial | 'empty'>, text: string, value: string): boolean {
  if (is === 'equals') return text === value
  if (is === 'contains') return text.includes(value)
  const number = Number(text)
  const [limit = NaN, end = NaN] = numbersIn(value)
  switch (is) {
    case 'above':
      return number > limit
    case 'below':
      return number < limit
    case 'atLeast':
      return number >= limit
    case 'atMost':
      return number <= limit
    case 'between':
      return number >= Math.min(limit, end) && number <= Math.max(limit, end)
  }
}

/** Both ends of a range stand in one text: "10 - 20". */
const numbersIn = (text: string) => (text.match(/(?<!\d)-?\d+(\.\d+)?/g) ?? []).map(Number)
