import type { Selectable } from 'kysely'
import { FLOW_REFUSED } from '@/contract/flows/records'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import type { Desk, Office } from '../../office'
import { missingFields, withIntents, withoutFields, withVariables } from './lost'
import type { FlowOwner, FlowTable } from './schema'

export type Flow = Selectable<FlowTable>
type Drawn = Pick<Flow, 'flow_info' | 'flow_data'>

/** Somebody may have had it open since before a field or an intent was deleted, or a variable renamed. */
const upToDate = (store: Office['store'], flow: Drawn): Drawn =>
  withVariables(store, withIntents(store, withoutFields(flow, missingFields(store))))

const hasNodes = (flow_data: string) => /^\s*\[\s*\{/.test(flow_data)

/** The flows of an owner; each change takes place in a transaction of the caller. */
export function flowsOf(owner: FlowOwner) {
  const one = ({ store }: Pick<Office, 'store'>, id: number): Flow => {
    const { query } = store
    const flow = store.first(
      query.selectFrom('flows').selectAll().where('owner', '=', owner).where('id', '=', id),
    )
    if (!flow) throw new ServiceError('data_error')
    return flow
  }

  /** Two flows of one name can't be told apart. */
  const freeName = ({ store }: Desk, name: string, own = 0): string => {
    const wanted = name.trim()
    if (!wanted) throw new ServiceError('param_error')
    const taken = store
      .statement('SELECT 1 FROM flows WHERE owner = ? AND name = ? AND id <> ?')
      .get(owner, wanted, own)
    if (taken) throw new ServiceError(FLOW_REFUSED)
    return wanted
  }

  const change = (desk: Desk, id: number, values: Partial<Flow>) => {
    one(desk, id)
    const { store, agent, clock } = desk
    const changed = { ...values, updateby: agent.id, updatetime: timeText(clock.now()) }
    store.run(store.query.updateTable('flows').set(changed).where('id', '=', id))
  }

  const add = (desk: Desk, flow: Drawn & Pick<Flow, 'name'> & Partial<Pick<Flow, 'state'>>): number => {
    const { store, agent, clock } = desk
    const row = {
      ...flow,
      ...upToDate(store, flow),
      owner,
      name: freeName(desk, flow.name),
      updateby: agent.id,
      updatetime: timeText(clock.now()),
    }
    return store.run(store.query.insertInto('flows').values(row)).id
  }

  return {
    one,
    add,
    change,

    /** Without their drawings; what was changed last stands first. */
    all({ store }: Pick<Office, 'store'>): Omit<Flow, 'flow_info' | 'owner' | 'version'>[] {
      const columns = ['id', 'name', 'state', 'flow_data', 'updateby', 'updatetime'] as const
      return store.all(
        store.query
          .selectFrom('flows')
          .select(columns)
          .where('owner', '=', owner)
          .orderBy('updatetime', 'desc')
          .orderBy('id', 'desc'),
      )
    },

    /** Those that are switched on. */
    inUse: ({ store }: Pick<Office, 'store'>): Pick<Flow, 'id' | 'version'>[] =>
      store
        .statement('SELECT id, version FROM flows WHERE owner = ? AND state = 0 ORDER BY id')
        .all(owner) as Pick<Flow, 'id' | 'version'>[],

    rename: (desk: Desk, id: number, name: string) => change(desk, id, { name: freeName(desk, name, id) }),

    /** A drawing that came empty is a mistake somewhere, never what somebody drew. */
    redraw(desk: Desk, id: number, { flow_info, flow_data }: Drawn): void {
      if (!hasNodes(flow_data) && hasNodes(one(desk, id).flow_data)) throw new ServiceError('param_error')
      change(desk, id, upToDate(desk.store, { flow_info, flow_data }))
    },

    remove(desk: Desk, id: number): void {
      one(desk, id)
      desk.store.statement('DELETE FROM flows WHERE id = ?').run(id)
    },
  }
}
