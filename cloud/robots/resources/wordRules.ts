/*
 * Keeps the rules for words that robots catch: the rule itself in one table, and the robots chosen
 * for it in another. Writes go through the changing of the resources, so they are announced under
 * the same list name. Adding and full updates save the rule first and then its robots, since the
 * choice needs the id of an existing rule.
 */
import type { z } from 'zod'
import { MOST_RESOURCES, type WordRule, type wordRuleForm } from '@/contract/robotResources'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'
import { changing } from './resources'

type Form = z.output<typeof wordRuleForm>

export function listWordRules({ store }: Pick<Office, 'store'>): WordRule[] {
  // Read once for all rules and matched in memory below; the order makes each robotids ascend.
  const robots = store.all(store.query.selectFrom('robots_of_word_rules').selectAll().orderBy('robotid'))
  const rules = store.all(store.query.selectFrom('robot_word_rules').selectAll().orderBy('id', 'desc'))
  return rules.map(({ words, ...rule }) => ({
    ...rule,
    words: JSON.parse(words) as string[],
    robotids: robots.filter(({ ruleid }) => ruleid === rule.id).map(({ robotid }) => robotid),
  }))
}

/**
 * The Set drops repeated words and keeps the first of each in place: a, b, a becomes a, b.
 */
const rowOf = ({ words, scope, state }: Form) => ({
  words: JSON.stringify([...new Set(words)]),
  scope,
  state,
})

/** An AI employee that is gone meanwhile is left out. */
function chooseRobots({ store }: Desk, ruleid: number, { scope, robotids }: Form): void {
  // The old choice is cleared first, so the new one replaces it. With scope 0 nothing is put back,
  // even if robotids were sent.
  store.statement('DELETE FROM robots_of_word_rules WHERE ruleid = ?').run(ruleid)
  // Selecting from robots yields no row for an id that is gone, and OR IGNORE skips an id sent
  // twice.
  const choose = store.statement(
    'INSERT OR IGNORE INTO robots_of_word_rules SELECT ?, id FROM robots WHERE id = ?',
  )
  for (const robotid of scope ? robotids : []) choose.run(ruleid, robotid)
}

export const addWordRule = (desk: Desk, form: Form): void =>
  changing(desk, () => {
    const { store } = desk
    if (listWordRules(desk).length >= MOST_RESOURCES) throw new ServiceError('limit_error')
    const { id } = store.run(store.query.insertInto('robot_word_rules').values(rowOf(form)))
    chooseRobots(desk, id, form)
  })

export const updateWordRule = (
  desk: Desk,
  { id, ...form }: { id: number } & (Form | Pick<Form, 'state'>),
): void =>
  changing(desk, () => {
    const { store } = desk
    // A form without words is a mere switch: just state is written, and words, scope and chosen
    // robots stay.
    const isWhole = 'words' in form
    const row = isWhole ? rowOf(form) : { state: form.state }
    const { changes } = store.run(store.query.updateTable('robot_word_rules').set(row).where('id', '=', id))
    // SQLite counts matched rows, so setting the state a rule already has is no error; an unknown
    // id is.
    if (!changes) throw new ServiceError('param_error')
    if (isWhole) chooseRobots(desk, id, form)
  })

export const removeWordRule = (desk: Desk, { id }: { id: number }): void =>
  changing(desk, () => {
    desk.store.statement('DELETE FROM robot_word_rules WHERE id = ?').run(id)
  })
