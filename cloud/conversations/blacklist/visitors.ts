import type { BlockedVisitor, BlockPage } from '@/contract/protection'
import type { Desk } from '../../office'

const BLOCKED = `SELECT b.id, b.visitorid, COALESCE(NULLIF(v.remark, ''), v.nickname) AS name, v.accessway, b.reason,
  b.createtime, b.updateby FROM blocked_visitors b JOIN visitors v ON v.visitorid = b.visitorid
  ORDER BY b.id DESC LIMIT ? OFFSET ?`

/** The visitors whom agents have blocked, the newest first. */
export function blockedVisitors(
  { store }: Desk,
  { page, size }: { page: number; size: number },
): BlockPage<BlockedVisitor> {
  const { count } = store.statement('SELECT count(*) AS count FROM blocked_visitors').get() as {
    count: number
  }
  const list = store.statement(BLOCKED).all(size, (page - 1) * size) as BlockedVisitor[]
  return { list, count, page, size }
}

/** Whom these blocks concern. Those that another agent has lifted meanwhile are gone. */
export const visitorsOf = ({ store }: Desk, ids: readonly number[]): string[] =>
  store
    .all(store.query.selectFrom('blocked_visitors').select('visitorid').where('id', 'in', ids))
    .map(({ visitorid }) => visitorid)
