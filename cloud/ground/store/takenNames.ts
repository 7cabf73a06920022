import { ServiceError } from '@/contract/serviceError'
import type { Store } from './store'

/** Refuses the name of another record; pages take `limit_error` for it. `kind` where each kind has names of its own. */
export function refuseTaken(
  store: Store,
  table: 'campaigns' | 'conversion_goals',
  { id = 0, name, kind }: { id?: number; name: string; kind?: number },
): void {
  const ofKind = kind === undefined ? '' : 'AND kind = @kind'
  const taken = store.statement(`SELECT 1 FROM ${table} WHERE name = @name AND id <> @id ${ofKind}`)
  if (taken.get({ name, id, ...(kind !== undefined && { kind }) })) throw new ServiceError('limit_error')
}
