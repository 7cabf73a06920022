/*
 * Keeps the list of knowledge bases: finds, adds, renames and deletes them, and checks that a base
 * exists before others rely on it. Changes to the bases themselves are told to the lists of
 * knowledge and of robots, while changes to what they hold go through `changing`, which also
 * raises their revision. How many robots use a base is counted afresh from their references, and
 * this count decides whether it may be deleted.
 */
import { BASE_IN_USE, type KnowledgeBase } from '@/contract/knowledge'
import type { NamedBase } from '@/contract/robots'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import { answers } from '../../area'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { renewHotQuestions } from './hotQuestions'

type Reading = Pick<Office, 'store'>

/** As AI employees choose among them. */
export const namedBases = ({ store }: Reading): NamedBase[] =>
  store.all(store.query.selectFrom('knowledge_bases').select(['id', 'name', 'btype']).orderBy('id'))

/** Refuses what belongs into no base, or into one of another kind. */
export function demandBase({ store }: Reading, id: number, btype: NamedBase['btype']): void {
  // Id and kind are asked for together, so a missing base and one of another kind end in the same
  // error.
  const found = store.statement('SELECT 1 FROM knowledge_bases WHERE id = ? AND btype = ?').get(id, btype)
  if (!found) throw new ServiceError('data_error')
}

/** Who changed it, and when. */
const by = ({ agent, clock }: Desk) => ({ updateby: agent.id, updatetime: timeText(clock.now()) })

/** Changes what bases hold: their lists, and whoever answers from them, follow. */
export function changing(desk: Desk, ids: readonly number[], change: () => void): void {
  const { store } = desk
  store.write(() => {
    // Goes first: if it throws, no base is touched and nobody is told.
    change()
    const { updateby, updatetime } = by(desk)
    const touch = store.statement(
      'UPDATE knowledge_bases SET updateby = ?, updatetime = ?, revision = revision + 1 WHERE id = ?',
    )
    // An id without a row changes nothing here, and one that is given twice raises its revision by
    // two.
    for (const id of ids) touch.run(updateby, updatetime, id)
    tellChanged(desk, 'knowledge')
  })
}

/** The bases themselves are others now; AI employees show them too. */
function changingBases(desk: Desk, change: () => void): void {
  desk.store.write(() => {
    change()
    tellChanged(desk, 'knowledge')
    tellChanged(desk, 'robots')
  })
}

/**
 * Commas around both sides keep ids whole: with the references "1,12", base 12 is found in
 * ",1,12,", but base 2 is not. Queries that use this must call the table `base`.
 */
const USES = `(SELECT count(*) FROM robots WHERE ',' || baserefs || ',' LIKE '%,' || base.id || ',%')`

function usesOf({ store }: Reading, id: number): number {
  const found = store.statement(`SELECT ${USES} AS uses FROM knowledge_bases base WHERE id = ?`).get(id)
  // A base that nobody uses still gives a row with 0, so no row means that there is no such base.
  if (!found) throw new ServiceError('data_error')
  return (found as { uses: number }).uses
}

export const baseOperations = answers('hostRobot', {
  getRobotBaseList: ({ store }, { btype, name }) => ({
    list: store
      .statement(
        `SELECT id, name, btype, updateby, updatetime, ${USES} AS quote FROM knowledge_bases base
         WHERE (? = -1 OR btype = ?) AND instr(lower(name), lower(?)) > 0
         ORDER BY updatetime DESC, id DESC`,
      )
      .all(btype, btype, name) as KnowledgeBase[],
  }),

  addRobotBaseList: (desk, { name, btype }) =>
    changingBases(desk, () => {
      const row = { name, btype, ...by(desk) }
      desk.store.run(desk.store.query.insertInto('knowledge_bases').values(row))
    }),

  updateBaseByName: (desk, { id, name }) =>
    changingBases(desk, () => {
      // Called only for its error: the update below would pass over an unknown id in silence.
      usesOf(desk, id)
      const { query } = desk.store
      desk.store.run(
        query
          .updateTable('knowledge_bases')
          .set({ name, ...by(desk) })
          .where('id', '=', id),
      )
    }),

  deleterobotBase: (desk, { id }) =>
    changingBases(desk, () => {
      // Must come before the delete, or robots could keep references to a base that is gone.
      if (usesOf(desk, id)) throw new ServiceError(BASE_IN_USE)
      desk.store.statement('DELETE FROM knowledge_bases WHERE id = ?').run(id)
      renewHotQuestions(desk.store)
    }),
})
