/*
 * Keeps the tag groups and tags that customers can be given, and answers the requests of agents'
 * windows to read or change them. Each request that changes something runs inside one store write,
 * which also notes the change and sends all windows the lists as they are by then. Deleting a tag
 * removes its own row at once, while a job takes its id from the visitors who carry it, one after
 * the other.
 */
import type { CustomerTagSet } from '@/contract/customerTags'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { longJob } from '@/cloud/ground/jobs/job'
import type { Desk, Office } from '../../office'
import { announceCustomer } from './records'

/** How far apart places lie, so that most moves change one row alone. */
const SPACE = 100_000

/**
 * Table names can't be bound as parameters and go into the SQL text as they are, so this type
 * holds them to two fixed names.
 */
type Table = 'customer_tag_groups' | 'customer_tags'

/**
 * Rows with the same seq fall back on their id, so that their order stays the same from one
 * reading to the next.
 */
export function readTags({ store }: Pick<Office, 'store'>): CustomerTagSet {
  const { query } = store
  return {
    taggroups: store.all(query.selectFrom('customer_tag_groups').selectAll().orderBy('seq').orderBy('id')),
    tags: store.all(query.selectFrom('customer_tags').selectAll().orderBy('seq').orderBy('id')),
  }
}

/** The same for the shared configuration of every window. */
export function sharedCustomerTags(office: Pick<Office, 'store'>) {
  const { taggroups, tags } = readTags(office)
  return { CustomerTagGroupList: taggroups, CustomerTagList: tags }
}

/** Makes a change that every window knows of at once. */
function change<Result>(desk: Desk, make: () => Result): Result {
  return desk.store.write(() => {
    // The change has to come first, since the lists sent to the windows are read from the store
    // after it. If it throws, nothing is noted or sent.
    const result = make()
    desk.changes.note(desk, 'customerTags')
    desk.hub.toEveryone('JSMain.updateJSConfig', sharedCustomerTags(desk))
    return result
  })
}

/** What another agent has deleted meanwhile can't be changed. */
function demandFound({ changes }: { changes: number }): void {
  // SQLite counts a matched row as changed even when its values stay the same, so saving a tag
  // under its old name passes.
  if (!changes) throw new ServiceError('data_error')
}

function lastPlace({ store }: Office, table: Table): number {
  const { seq } = store.statement(`SELECT max(seq) AS seq FROM ${table}`).get() as { seq: number | null }
  // The maximum of an empty table is null, so the first row gets 100000 and the next 200000. Tags
  // are counted over all groups together, not within their own.
  return (seq ?? 0) + SPACE
}

const TAGGED = `SELECT v.visitorid, v.tagids FROM customer_tagged t JOIN customers c ON c.id = t.id
  JOIN visitors v ON v.visitorid = c.visitorid WHERE t.tagid = ? LIMIT 1`

/** Takes a deleted tag from all who had it. */
export const takeTagAway = longJob<number>({
  name: 'customers.takeTagAway',
  *work(office, tagid) {
    for (;;) {
      // No place is kept between rounds: the query finds whoever still has the tag. The loop
      // therefore relies on the change of tagids below taking the visitor out of its result.
      const tagged = office.store.statement(TAGGED).get(tagid) as
        { visitorid: string; tagids: string } | undefined
      if (!tagged) return
      const { visitorid, tagids } = tagged
      // Whole ids are compared, not pieces of text: taking 1 from '1,12' leaves '12'.
      const others = tagids.split(',').filter((id) => id !== String(tagid))
      changeVisitor(office, visitorid, { tagids: others.join(',') })
      announceCustomer(office, visitorid)
      // Hands control back after each visitor, so that a tag with many customers needn't be
      // cleared in one go.
      yield
    }
  },
})

export const tagOperations = answers('hostSettingCustomer', {
  crmReady: readTags,
  crmGetTagAndGroup: readTags,

  crmAddTagGroup: (desk, { name }) =>
    change(desk, () => {
      const { store } = desk
      const group = { name: name.trim(), seq: lastPlace(desk, 'customer_tag_groups') }
      return { id: store.run(store.query.insertInto('customer_tag_groups').values(group)).id }
    }),
  crmUpdateTagGroup: (desk, { id, name }) =>
    change(desk, () =>
      demandFound(
        desk.store.statement('UPDATE customer_tag_groups SET name = ? WHERE id = ?').run(name.trim(), id),
      ),
    ),
  crmDelTagGroup: (desk, { id }) =>
    change(desk, () => {
      const { store } = desk
      // A group must be empty before it goes, or its tags would be left with a pid that leads
      // nowhere.
      if (store.statement('SELECT 1 FROM customer_tags WHERE pid = ?').get(id))
        throw new ServiceError('data_error')
      demandFound(store.statement('DELETE FROM customer_tag_groups WHERE id = ?').run(id))
    }),

  crmAddTag: (desk, { name, pid, color: op }) =>
    change(desk, () => {
      const { store } = desk
      if (!store.statement('SELECT 1 FROM customer_tag_groups WHERE id = ?').get(pid))
        throw new ServiceError('data_error')
      // The colour from the request is kept in the column op.
      const tag = { name: name.trim(), op, pid, seq: lastPlace(desk, 'customer_tags') }
      return { id: store.run(store.query.insertInto('customer_tags').values(tag)).id }
    }),
  crmUpdateTag: (desk, { id, name, color }) =>
    change(desk, () =>
      demandFound(
        desk.store
          .statement('UPDATE customer_tags SET name = ?, op = ? WHERE id = ?')
          .run(name.trim(), color, id),
      ),
    ),
  crmDelTag: (desk, { id }) =>
    change(desk, () => {
      // Throws for a tag that is gone already, before a second job is added for it.
      demandFound(desk.store.statement('DELETE FROM customer_tags WHERE id = ?').run(id))
      desk.jobs.add(takeTagAway, id)
      desk.events.tell('tagsDeleted', {})
    }),

  crmBatchUpdateSort: (desk, { list }) =>
    change(desk, () => {
      for (const table of ['customer_tag_groups', 'customer_tags'] satisfies Table[]) {
        const update = desk.store.statement(`UPDATE ${table} SET seq = ? WHERE id = ?`)
        for (const { id, seq } of list) update.run(seq, id)
      }
      // Read after the updates, so the window that moved something gets the new order as its
      // answer.
      return readTags(desk)
    }),
})
