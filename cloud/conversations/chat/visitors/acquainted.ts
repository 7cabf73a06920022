import type { Store } from '@/cloud/ground/store/store'

// Agents who know a visitor; they may have left the company since.

const OWNER = 'SELECT owneroid FROM customers WHERE visitorid = ? AND owneroid > 0'
const LAST_AGENT = `SELECT lastchatoid FROM sessions
  WHERE visitorid = ? AND lastchatotype = 0 AND lastchatoid > 0 ORDER BY createtime DESC LIMIT 1`

/** The agent whom the customer belongs to. */
export const ownerOf = (store: Store, visitorid: string): number | undefined =>
  store.statement(OWNER).pluck().get(visitorid) as number | undefined

/** The agent who served the visitor last. */
export const lastAgentOf = (store: Store, visitorid: string): number | undefined =>
  store.statement(LAST_AGENT).pluck().get(visitorid) as number | undefined
