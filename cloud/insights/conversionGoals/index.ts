/*
 * Lets agents manage the pages that visitors should reach after a conversation, and reports how
 * many did. `countHits` writes the hits when a page is opened; the operations here change the
 * goals and read the counts. Adding and renaming check the name in the same transaction as the
 * write, and the operations that change goals also call `tellChanged` for the list.
 */
import { accessway } from '@/contract/enums'
import { MOST_GOALS, type DayRange, type Goal, type GoalCount } from '@/contract/conversionGoals'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { countChats } from '@/cloud/conversations/figures/chats'
import { daysIn } from '@/cloud/conversations/figures/periods'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import type { Desk } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { refuseTaken } from '@/cloud/ground/store/takenNames'
import { countHits } from './hits'
import { goalMigrations } from './schema'

const LIST = 'conversionGoals'

/**
 * Takes the shape of `GoalCount`, with zeros for what is not known per goal. A hit at exactly
 * `end` is left out, and a goal without hits in the range has no row.
 */
const HITS = `SELECT goalid AS cvtid, 0 AS visitorcount, 0 AS sessioncount, count(*) AS hits FROM goal_hits
  WHERE time >= ? AND time < ? GROUP BY goalid`

/** Everybody who could have reached a goal, in a row of their own, and what each goal has. */
function statistics(store: Store, days: DayRange): GoalCount[] {
  const { begin, end } = daysIn(days)
  const { visitors, chats } = countChats(store, ['visitors', 'chats'], {
    begin,
    end,
    channels: [accessway.web],
  })
  const hits = store.statement(HITS).all(begin, end) as GoalCount[]
  // No goal has the id 0, as SQLite begins its generated ids at 1, so 0 can mark the row of
  // totals.
  return [{ cvtid: 0, visitorcount: visitors, sessioncount: chats, hits: 0 }, ...hits]
}

function change(desk: Desk, id: number, goal: Partial<Omit<Goal, 'id'>>): void {
  const { store } = desk
  const update = store.query.updateTable('conversion_goals').set(goal).where('id', '=', id)
  // No changed row means that no goal has this id. SQLite also counts a row that is set to the
  // values it had, so saving without a difference passes.
  if (!store.run(update).changes) throw new ServiceError('data_error')
  tellChanged(desk, LIST)
}

/** Pages that visitors shall reach after a conversation, and how many do. */
export const conversionGoals: Area = {
  migrations: goalMigrations,
  records: { pageOpened: countHits },
  answers: [
    answers('hostInteraction', {
      'post cvtarget/list': ({ store }, range) => ({
        list: store.all(store.query.selectFrom('conversion_goals').selectAll().orderBy('id', 'desc')),
        statistics: statistics(store, range),
      }),

      'post cvtarget/statistics/search': ({ store }, range) => ({ statistics: statistics(store, range) }),

      'post cvtarget/add': (desk, goal) => {
        const { store } = desk
        // One transaction holds both checks and the insert, so no other writer can add a goal
        // between them.
        return store.write(() => {
          refuseTaken(store, 'conversion_goals', { name: goal.name })
          const goals = store.all(store.query.selectFrom('conversion_goals').select('id'))
          // The page takes `limit_error` for a name that is taken.
          if (goals.length >= MOST_GOALS) throw new ServiceError('data_error')
          tellChanged(desk, LIST)
          // `state` repeats the column's default instead of reading the row back; the two must
          // change together.
          return {
            ...goal,
            id: store.run(store.query.insertInto('conversion_goals').values(goal)).id,
            state: 1,
          }
        })
      },

      'post cvtarget/update'(desk, { id, ...goal }) {
        const { store } = desk
        store.write(() => {
          refuseTaken(store, 'conversion_goals', { id, name: goal.name })
          change(desk, id, goal)
        })
      },

      'post cvtarget/enable': (desk, { id, state }) => change(desk, id, { state }),

      'post cvtarget/delete'(desk, { id }) {
        // The hits go with their goal by the foreign key's cascade. An unknown id deletes nothing
        // and raises no error.
        desk.store.run(desk.store.query.deleteFrom('conversion_goals').where('id', '=', id))
        tellChanged(desk, LIST)
      },
    }),
  ],
}
