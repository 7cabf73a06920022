/*
 * Reads the counted figures, drops their tables and triggers, lets the migrations build them again
 * and reads once more. Both readings use the same two queries, so a test can compare them
 * directly.
 */
import { figureMigrations } from '@/cloud/conversations/figures/schema'
import type { Store } from '@/cloud/ground/store/store'

/**
 * Row ids may differ after a recount, so they are blanked by later columns of the same name, and
 * the joins give what they pointed to.
 */
const CHATS = `SELECT c.*, v.visitorid, a.appid, w.city, l.address AS landing, r.address AS referrer,
    h.address AS chatpage,
    NULL AS id, NULL AS person, NULL AS account, NULL AS place, v.customersince
  FROM counted_chats c JOIN counted_people v ON v.id = c.person JOIN counted_accounts a ON a.id = c.account
  JOIN counted_places w ON w.id = c.place LEFT JOIN counted_pages l ON l.id = c.landing
  LEFT JOIN counted_pages r ON r.id = c.referrer LEFT JOIN counted_pages h ON h.id = c.chatpage ORDER BY sessionid`
const PARTS = `SELECT p.*, c.sessionid, NULL AS chat FROM counted_parts p JOIN counted_chats c ON c.id = p.chat
  ORDER BY sessionid, p.agenttype, p.agentid`

const counted = (store: Store) => [store.statement(CHATS).all(), store.statement(PARTS).all()]

/** What was counted as it happened, and what is found in all that is stored, as if nothing had been counted before. */
export function countAnew(store: Store): { kept: unknown[][]; anew: unknown[][] } {
  const kept = counted(store)
  store.write(() => {
    // `all` gathers the names before the first DROP, so nothing is dropped while the schema is
    // still being read.
    for (const type of ['trigger', 'table'])
      for (const name of store
        .statement("SELECT name FROM sqlite_master WHERE type = ? AND name LIKE 'counted%'")
        .pluck()
        .all(type))
        store.statement(`DROP ${type} ${name}`).run()
    // While these names are recorded the migrations count as done, and `migrate` wouldn't build
    // the tables again.
    store.statement("DELETE FROM migrations WHERE name LIKE 'figures-%'").run()
  })
  store.migrate(figureMigrations)
  return { kept, anew: counted(store) }
}
