/*
 * Translates one search condition into SQL with its bound values, for use on a row of `customers`.
 * `conditionOf` chooses the way by field: days become ranges of ids, tags and owners become lists
 * of ids, and texts are sought in the `customer_search` index. Negative operators build the
 * positive condition first and turn it round. A value or operator that doesn't fit the field
 * throws `param_error`.
 */
import { customerOperator as operator, type CheckedCondition } from '@/contract/customer'
import { soughtNumbers } from '@/contract/customerValues'
import { ServiceError } from '@/contract/serviceError'
import { soughtName } from '@/contract/unnamed'
import { writersFrom } from '@/cloud/conversations/chat/visitors/ownNumber'
import { idsIn } from '@/cloud/ground/idsIn'
import { beginOfDay } from '@/cloud/ground/clock'
import { among, anyOf, not, where, type Condition } from '@/cloud/ground/store/conditions'
import type { Store } from '@/cloud/ground/store/store'
import { idAt } from '@/cloud/ground/store/timeIds'
import type { CustomerText } from './schema'
import { customersWith } from './words'

/**
 * One of the tags is enough to be found. Turned round by `not`, this leaves those who have none of
 * them.
 */
function tagged(ids: readonly number[]): Condition {
  const { sql, values } = among('tagid', ids)
  return where(`id IN (SELECT id FROM customer_tagged WHERE ${sql})`, ...values)
}

/** Whoever has the words in a text. */
function holding(store: Store, text: CustomerText, words: string): Condition {
  // Without a match expression the condition is `0`, which holds for no row, and for all rows once
  // it is negated.
  const match = customersWith(store, text, words)
  return match
    ? where('id IN (SELECT rowid FROM customer_search WHERE customer_search MATCH ?)', match)
    : where('0')
}

/** What a text may hold where somebody asks for this. */
function formsOf(text: CustomerText, value: string): string[] {
  if (text === 'phone') return soughtNumbers(value)
  return [(text === 'name' ? soughtName(value) : value).trim()]
}

/** The number from which somebody writes on WhatsApp reaches them like the one in their record. */
const writingFrom = (store: Store, number: string, isWhole: boolean): Condition =>
  where('visitorid IN (SELECT value FROM json_each(?))', JSON.stringify(writersFrom(store, number, isWhole)))

function inText(store: Store, text: CustomerText, type: number, value: string): Condition {
  // Both tests for emptiness return before the value is checked, because they need none.
  switch (type) {
    case operator.isnull:
      return where(`(${text} = '') = 1`)
    case operator.notnull:
      return where(`(${text} = '') = 0`)
  }
  if (!value.trim()) throw new ServiceError('param_error')
  // The spread counts code points, as SQLite's `length` does, where `words.length` would count an
  // emoji as two. For the phone 13800138000 the length is 11, so `equal` also accepts up to 15
  // characters with a plus, such as +8613800138000 with 14.
  const found = formsOf(text, value).map((words) => ({
    ...holding(store, text, words),
    words,
    length: [...words].length,
  }))
  // Who holds the words and nothing beside them, save the country before a number that is whole at home.
  const equal = found.map(({ sql, values, words, length }) =>
    text === 'phone' && length > 8
      ? where(
          `${sql} AND (phone = ? OR phone LIKE '+%' || ? AND length(phone) <= ?)`,
          ...values,
          words,
          words,
          length + '+123'.length,
        )
      : where(`${sql} AND length(${text}) = ?`, ...values, length),
  )
  const holders = (isWhole: boolean) =>
    anyOf(...(isWhole ? equal : found), ...(text === 'phone' ? [writingFrom(store, value, isWhole)] : []))
  switch (type) {
    case operator.equal:
      return holders(true)
    case operator.notequal:
      // The whole union is negated, so a customer who writes from this number is left out even if
      // their record lacks it.
      return not(holders(true))
    case operator.include:
      return holders(false)
    case operator.noinclude:
      return not(holders(false))
    default:
      throw new ServiceError('param_error')
  }
}

/** Days are whole ones, the last of a range included. */
function made(type: number, value: string): Condition {
  // Without a `~` there is no `last`, which is refused for a range alone.
  const [first, last] = value.split('~').map(Number) as [number, number?]
  if (!Number.isSafeInteger(first) || (type === operator.range && !Number.isSafeInteger(last)))
    throw new ServiceError('param_error')
  switch (type) {
    case operator.morethan:
      // After a day means from the start of the next one, so the day itself is left out.
      return where('id >= ?', idAt(beginOfDay(first, 1)))
    case operator.lessthan:
      return where('id < ?', idAt(beginOfDay(first)))
    case operator.range:
      // The upper bound is the start of the day after `last`. A range from a day to itself thus
      // covers that whole day.
      return where('id >= ? AND id < ?', idAt(beginOfDay(first)), idAt(beginOfDay(last!, 1)))
    default:
      throw new ServiceError('param_error')
  }
}

function ofIds(ids: Condition, type: number): Condition {
  if (type === operator.include) return ids
  if (type === operator.noinclude) return not(ids)
  throw new ServiceError('param_error')
}

const idsAsked = (value: string) => {
  const ids = idsIn(value)
  // `every` is true for an empty list, hence the separate check of the length.
  if (!ids.length || !ids.every(Number.isSafeInteger)) throw new ServiceError('param_error')
  return ids
}

/** On a row of `customers`. */
export function conditionOf(store: Store, { name, type, value }: CheckedCondition): Condition {
  switch (name) {
    case 'createtime':
      return made(type, value)
    case 'tagids':
      return ofIds(tagged(idsAsked(value)), type)
    case 'owneroid':
    case 'accessway':
      return ofIds(among(name, idsAsked(value)), type)
    default:
      return inText(store, name, type, value)
  }
}
