import { agentOf, type By } from '../chat/acts/by'
import { recordFact } from '../facts'
import type { FactTables } from '../facts/schema'
import type { Office } from '../office'

/** A visitor is a lead from the first way on that the company has to reach them. */
export function recordLead(office: Office, by: By, lead: FactTables['new_leads']): void {
  const { store, events } = office
  if (store.statement('SELECT 1 FROM new_leads WHERE visitorid = ?').get(lead.visitorid)) return
  recordFact(office, 'new_leads', agentOf(by), lead)
  events.tell('leadGiven', { by, ...lead })
}
