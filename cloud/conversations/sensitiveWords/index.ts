/*
 * Answers an agent's requests to list, add, edit and delete the rules on sensitive words, and
 * offers them with the table's migrations as an area. Every write goes the same way: first the
 * row, then the filters kept for the store are dropped, and last the change of the list is told.
 * The limit on the number of rules counts when one is added, not when one is edited.
 */
import type { SensitiveRule } from '@/contract/sensitiveWords'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { forgetRules } from './filter'
import { sensitiveWordMigrations } from './schema'

const MOST_RULES = 5_000

/**
 * The lists become JSON text, which the filter parses again. An edit sets the time anew too, so
 * the edited rule moves to the top of the list.
 */
const rowOf = ({ clock }: Desk, { word, accessway, ...row }: SensitiveRule) => ({
  ...row,
  word: JSON.stringify(word),
  accessway: JSON.stringify(accessway),
  updatetime: clock.now().getTime(),
})

/**
 * Must follow the write: a filter is read from the table once and then kept, so without this the
 * old rules would go on masking.
 */
function changed(desk: Desk): void {
  forgetRules(desk.store)
  tellChanged(desk, 'sensitiveWords')
}

const requests = answers('hostChat', {
  'post_withauth Sensitive:getlist'({ store }, { kind }) {
    const rules = store.query.selectFrom('sensitive_rules').selectAll().where('kind', '=', kind)
    return { sensitives: store.all(rules.orderBy('updatetime', 'desc').orderBy('id', 'desc')) }
  },

  'post_withauth Sensitive:add'(desk, added) {
    const { store } = desk
    const { count } = store.statement('SELECT count(*) AS count FROM sensitive_rules').get() as {
      count: number
    }
    // Visitors' and agents' rules count together.
    if (count >= MOST_RULES) throw new ServiceError('maxonline_error')
    store.run(store.query.insertInto('sensitive_rules').values(rowOf(desk, added)))
    changed(desk)
  },

  'post_withauth Sensitive:edit'(desk, { id, ...given }) {
    const { store } = desk
    const update = store.query.updateTable('sensitive_rules').set(rowOf(desk, given))
    if (!store.run(update.where('id', '=', Number(id))).changes) throw new ServiceError('data_error')
    changed(desk)
  },

  'post_withauth Sensitive:delete'(desk, ids) {
    const { store } = desk
    store.run(store.query.deleteFrom('sensitive_rules').where('id', 'in', ids.map(Number)))
    changed(desk)
  },
})

export const sensitiveWords: Area = { migrations: sensitiveWordMigrations, answers: [requests] }
