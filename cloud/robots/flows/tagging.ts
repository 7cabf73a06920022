import type { Office } from '../../office'

/** Sets the tags of a node one by one: one that is gone since keeps no other away. */
export function tagEach(office: Office, ids: readonly number[], tag: (id: number) => void): void {
  for (const id of ids) {
    const error = office.store.attempt(() => tag(id))
    if (error) office.log.error(`tag ${id} of a flow`, error)
  }
}
