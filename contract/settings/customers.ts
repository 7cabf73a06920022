import * as z from 'zod/mini'
import { asText, choice, flag, list, maybe, number, record, text, idNumber } from './forms'
import { setting, withRight } from './setting'

const field = (seq: number, key: string, name: string) => ({
  field: key,
  name,
  desc: '',
  type: 0 as const,
  display: 1 as const,
  kind: 0 as const,
  seq,
  fdata: '',
})

/** The keys of the fields that a company adds itself. */
export const ownFields = Array.from({ length: 8 }, (_, index) => `field${index + 1}`)

interface Keyed {
  field: string
  type: number
}

/** Each field stands there once, the name always, and the company's own under keys that customers have room for. */
const areKeyed = (fields: readonly Keyed[]) =>
  new Set(fields.map(({ field }) => field)).size === fields.length &&
  fields.some(({ field }) => field === 'name') &&
  fields.every(({ field, type }) => ownFields.includes(field) === (type === 1))

/** The choices of a field; none where the text holds something else. */
export function choicesIn(fdata = ''): string[] {
  try {
    const choices: unknown = JSON.parse(fdata || '[]')
    return Array.isArray(choices) ? choices.map(String) : []
  } catch {
    return []
  }
}

/** What a customer's value holds besides the choices, as after one was worded anew; unsplit, since choices may hold commas. */
export function leftOf(choices: readonly string[], value: string): string {
  const longestFirst = choices.toSorted((one, other) => other.length - one.length)
  return longestFirst.reduce((rest, choice) => rest.replace(`,${choice},`, ','), `,${value},`).slice(1, -1)
}

/** What the company knows of its customers, and who gets new ones. */
export const customers = withRight('k53', {
  customerfields: setting(
    list(
      record({
        field: text(64, 1),
        name: text(1_000),
        desc: maybe(text(10_000)),
        /** 0 from the beginning, 1 the company's own. */
        type: flag,
        display: flag,
        /** 0 text, 1 number, 2 time, 3 one of several choices, 4 some of them. */
        kind: choice(0, 1, 2, 3, 4),
        seq: number,
        /** The choices as JSON text. */
        fdata: maybe(text(100_000)),
      }),
    ).check(z.refine(areKeyed)),
    [
      field(1, 'name', '姓名'),
      field(2, 'phone', '电话'),
      field(3, 'email', '邮箱'),
      field(4, 'qq', 'QQ'),
      field(5, 'weixin', '微信'),
      field(6, 'address', '地址'),
      field(7, 'remark', '备注'),
    ],
    { open: true },
  ),
  /** Contact data in visitors' messages makes them leads. */
  customerccenable: setting(flag, 0),
  /** A lead goes to whoever serves the visitor, or did last. */
  customerallotprotect: setting(flag, 0),
  /** The other leads go to the agents of `customerallotops`: 0 by turns, 1 at random. */
  customerallottype: setting(flag, 0),
  customerallotops: setting(list(record({ oid: asText(idNumber) })), []),
})
