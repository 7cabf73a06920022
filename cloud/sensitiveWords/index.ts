/*
 * Lets agents with the right list, add, change and delete the rules by which filter.ts masks
 * words. What a page sends passes a zod schema first, which unpacks word and accessway from JSON
 * text. For the table rowOf packs them again, and readFilter parses them from there.
 */
import { z } from 'zod'
import { id, jsonText, numeric } from '@/contract/schemas'
import { ServiceError } from '@/contract/serviceError'
import type { Area } from '../area'
import type { Desk } from '../office'
import { request, type RequestHandler } from '../serviceRequests'
import { sensitiveWordMigrations } from './schema'

const MOST_RULES = 200
/** The settings of the conversation group. */
const RIGHT = 'k52'

const kind = numeric.pipe(z.literal([0, 1]))
const common = {
  kind,
  accessway: jsonText(
    z
      .array(z.string().regex(/^\d{1,3}$/))
      .min(1)
      .max(50),
  ),
}
/**
 * Blanks and signs such as dots, stars and brackets are refused: "a.b" fails, "笨蛋" passes.
 */
const ownWord = z.string().regex(/^[^\s$^*()+?{}.[\]|]{1,30}$/)
/**
 * The ruletype decides what word holds: 0 stands for words as typed, 1 for names of patterns. Each
 * name allowed here needs its entry in privateData, which readFilter looks up without a check.
 */
const rule = z.union([
  z.object({
    ...common,
    ruletype: numeric.pipe(z.literal(0)),
    word: jsonText(z.array(ownWord).min(1).max(10)),
  }),
  z.object({
    ...common,
    ruletype: numeric.pipe(z.literal(1)),
    word: jsonText(
      z
        .array(z.enum(['phone', 'email']))
        .min(1)
        .max(2),
    ),
  }),
])
type Rule = z.output<typeof rule>

/**
 * An edit sets updatetime anew as well, so a changed rule moves to the top of getlist.
 */
const rowOf = ({ clock }: Desk, { word, accessway, ...row }: Rule) => ({
  ...row,
  word: JSON.stringify(word),
  accessway: JSON.stringify(accessway),
  updatetime: clock.now().getTime(),
})

/** The paths of the route "Sensitive". */
export const sensitiveRequests: Record<string, RequestHandler> = {
  getlist: request(
    z.object({ kind }),
    ({ store }, wanted) => {
      const rules = store.query.selectFrom('sensitive_rules').selectAll().where('kind', '=', wanted.kind)
      return { sensitives: store.all(rules.orderBy('updatetime', 'desc').orderBy('id', 'desc')) }
    },
    RIGHT,
  ),
  add: request(
    rule,
    (desk, added) => {
      const { store } = desk
      const { count } = store.statement('SELECT count(*) AS count FROM sensitive_rules').get() as {
        count: number
      }
      // The count covers both kinds together: with 199 rules one more fits, with 200 it is
      // refused.
      if (count >= MOST_RULES) throw new ServiceError('maxonline_error')
      store.run(store.query.insertInto('sensitive_rules').values(rowOf(desk, added)))
      return null
    },
    RIGHT,
  ),
  edit: request(
    z.object({ id }).and(rule),
    (desk, { id: changed, ...given }) => {
      const { store } = desk
      const update = store.query.updateTable('sensitive_rules').set(rowOf(desk, given))
      // No changed row means that the id doesn't exist, perhaps because a colleague deleted the
      // rule meanwhile.
      if (!store.run(update.where('id', '=', Number(changed))).changes) throw new ServiceError('data_error')
      return null
    },
    RIGHT,
  ),
  delete: request(
    z.array(id).min(1).max(MOST_RULES),
    ({ store }, ids) => {
      // Ids that are gone already are passed over without an error, unlike in edit.
      store.run(store.query.deleteFrom('sensitive_rules').where('id', 'in', ids.map(Number)))
      return null
    },
    RIGHT,
  ),
}

export const sensitiveWords: Area = { migrations: sensitiveWordMigrations }
