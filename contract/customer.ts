import { z } from 'zod'
import { id, jsonText, numeric, programLanguage, text, visitorid } from './schemas'

/** A customer's record: beside these keys one value for each customer field. */
export interface Customer {
  visitorid: string
  sessionid: string
  /** Ids of customer tags, joined by commas. */
  tagids: string
  [field: string]: unknown
}

/** A customer as the customer screen lists them, with what is known of the visitor. */
export interface ListedCustomer extends Customer {
  id: number
  /** The channel. */
  accessway: number
  appname: string
  /** The visitor's id on the outside platform. */
  openid: string
  /** The number from which they write, where agents may read it. */
  ownnumber?: string
  pagerefer: string
  searchkey: string
  name: string
  nickname: string
  avatar: string
  /** The agent whom the customer belongs to; 0 in the public pool. */
  owneroid: number
  createtime: number
}

const operators = { equal: 1, notequal: 2, include: 3, noinclude: 4, isnull: 5, notnull: 6 } as const
/** How a customer field is compared in a search. */
export const customerOperator = { ...operators, morethan: 7, lessthan: 8, range: 9 } as const

/** One condition of a search. What the list shows of it travels along for saved filters. */
export const customerCondition = z.object({
  name: z.enum(['name', 'phone', 'accessway', 'tagids', 'owneroid', 'createtime', 'remark', 'address']),
  type: numeric.pipe(z.literal(Object.values(customerOperator))),
  /** Words; ids joined by commas; of days the milliseconds of 00:00 UTC, two of them joined by "~". */
  value: text(5_000).or(z.number().transform(String)),
  showvalue: text(10_000).optional(),
  selectchoice: numeric.optional(),
})
export type CustomerCondition = z.input<typeof customerCondition>
export type CheckedCondition = z.output<typeof customerCondition>

/** "" and 2: all that the agent may see; "0": the public pool; "1": the agent's own. */
const scope = z.union([z.enum(['', '0', '1']), z.literal(2).transform(() => '' as const)])

/** What the customer list asks for; without conditions it sends an empty text. */
export const customerQuery = z.object({
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(200)),
  scope,
  search: z.union([z.array(customerCondition).max(8), z.literal('').transform(() => [])]),
})
export type CustomerQuery = z.input<typeof customerQuery>
export type CustomerScope = z.output<typeof scope>

export interface CustomerListPage {
  /** How many there are in each scope. */
  all: number
  public: number
  owner: number
  customers: ListedCustomer[]
  /** How many match the search. */
  count: number
  size: number
  page: number
  /** Only in the first answer: the customer fields as JSON text. */
  fields?: string
}

const texts = {
  /** Names of the channels by their codes. */
  source: z.record(z.string(), text(200)),
  /** Titles of the columns by their fields, in their order. */
  head: z.record(z.string(), text(1_000)),
}

/** All that a query finds, written into a workbook in the agent's language. */
export const customerSheet = customerQuery.extend({ ...texts, lng: programLanguage.default('cn') })
export type CustomerSheet = z.output<typeof customerSheet>
/** The same from a page, which sends texts as JSON text. */
export const customerExport = customerQuery.extend({
  source: jsonText(texts.source),
  head: jsonText(texts.head),
  sexs: jsonText(z.array(text(200))),
})

/** Customers by their records' ids, as JSON text. */
export const customerIds = jsonText(z.array(numeric).min(1).max(1_000))

const whose = z.object({ visitorid, sessionid: text(64) })
/**
 * `customerid` is the record that the page shows: one that was deleted meanwhile isn't made anew. `before` is what the field held
 * when somebody began to change it: what a colleague has written there since isn't replaced.
 */
const record = whose.extend({ customerid: text(20).optional(), before: text(2_000).optional() })
const changedFields = record.extend({
  fields: z.record(z.string().regex(/^[a-z]\w{0,49}$/i), text(2_000)),
})

/** One changed field; the visitor screens send it beside the ids instead of under `fields`. */
export const customerChange = changedFields.or(
  record
    .catchall(text(2_000))
    .transform(({ visitorid, sessionid, customerid, before, ...fields }) => ({
      visitorid,
      sessionid,
      ...(customerid && { customerid }),
      ...(before !== undefined && { before }),
      fields,
    }))
    .pipe(changedFields),
)
export type CustomerChange = z.output<typeof customerChange>
/** With `outdated_error`: what the field holds by now. */
export type NewerField = { now: string }

export const customerTag = whose.partial({ sessionid: true }).extend({ tagid: id })
export type CustomerTag = z.infer<typeof customerTag>
