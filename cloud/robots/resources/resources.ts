/*
 * Stores intents, entities and variables in one table, told apart by kind, with the name in a
 * column and the other fields as JSON text. resourcesOf builds the operations for one kind; its
 * writes run through changing, which tells the others afterwards. Changes that flows may depend on
 * are passed on to followIntents and followVariable within the same write.
 */
import { MOST_RESOURCES, type Entity, type Intent, type Variable } from '@/contract/robotResources'
import { ServiceError } from '@/contract/serviceError'
import { followIntents, followVariable } from '../flows/lost'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'

/**
 * The keys are also the values in the kind column, so renaming one would orphan the rows stored
 * under it.
 */
interface Resources {
  intent: Intent
  entity: Entity
  variable: Variable
}

/** A change that the others who have the list open see. */
export const changing = (desk: Desk, change: () => void): void =>
  desk.store.write(() => {
    // The news comes last: a change that throws is not announced.
    change()
    tellChanged(desk, 'robotResources')
  })

/** What the company keeps of a kind for its flows. */
export function resourcesOf<Kind extends keyof Resources>(kind: Kind) {
  type Resource = Resources[Kind]

  const all = ({ store }: Pick<Office, 'store'>): Resource[] =>
    store
      .all(store.query.selectFrom('robot_resources').selectAll().where('kind', '=', kind).orderBy('id'))
      .map(({ id, name, fields }) => ({ id, name, ...JSON.parse(fields) }) as Resource)

  /** As it is stored, with a name that no other of its kind has. */
  const rowOf = (desk: Desk, { name, ...fields }: Omit<Resource, 'id'>, own = 0) => {
    // Ids start at 1, so the default own of 0 exempts no row when adding. An update passes its own
    // id, so that keeping the name is no clash.
    if (all(desk).some((other) => other.name === name && other.id !== own))
      throw new ServiceError('data_error')
    return { name, fields: JSON.stringify(fields) }
  }

  return {
    all,

    has: ({ store }: Pick<Office, 'store'>, id: number): boolean =>
      !!store.statement('SELECT 1 FROM robot_resources WHERE kind = ? AND id = ?').get(kind, id),

    add: (desk: Desk, resource: Omit<Resource, 'id'>) =>
      changing(desk, () => {
        if (all(desk).length >= MOST_RESOURCES) throw new ServiceError('limit_error')
        const row = { kind, ...rowOf(desk, resource) }
        desk.store.run(desk.store.query.insertInto('robot_resources').values(row))
      }),

    update: (desk: Desk, { id, ...resource }: Resource) =>
      changing(desk, () => {
        const row = rowOf(desk, resource, id)
        // Read before the UPDATE, since the old name and fields are gone after it.
        const former = all(desk).find((one) => one.id === id)
        const { query } = desk.store
        const { changes } = desk.store.run(
          query.updateTable('robot_resources').set(row).where('kind', '=', kind).where('id', '=', id),
        )
        // No row changed means that the id is unknown or belongs to another kind.
        if (!changes) throw new ServiceError('param_error')
        if (kind === 'intent') followIntents(desk.store, former)
        // A variable is followed just when its name changes; an edit of its remark alone skips
        // this.
        if (kind === 'variable' && former && former.name !== row.name) followVariable(desk.store, former)
      }),

    remove: (desk: Desk, { id }: { id: number }) =>
      changing(desk, () => {
        desk.store.statement('DELETE FROM robot_resources WHERE kind = ? AND id = ?').run(kind, id)
        if (kind === 'intent') followIntents(desk.store)
      }),
  }
}
