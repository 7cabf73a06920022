import { agentOf, type By } from '@/cloud/conversations/chat/acts/by'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { recordFact } from '@/cloud/company/facts'
import type { FactTables } from '@/cloud/company/facts/schema'
import type { Office } from '../../office'

type Lead = Omit<FactTables['new_leads'], 'sessionid'>

const KNOWN = `SELECT 1 FROM new_leads l JOIN customers c USING (visitorid)
  WHERE l.visitorid = ? AND l.time >= c.createtime`

/** A customer is a lead from the first way on that the company has to reach them; once deleted, they can become one anew. */
export function recordLead(office: Office, by: By, lead: Lead, isTyped = false): void {
  const { store, events } = office
  if (store.statement(KNOWN).get(lead.visitorid)) return
  const { sessionid } = store
    .statement('SELECT sessionid FROM visitors WHERE visitorid = ?')
    .get(lead.visitorid) as Pick<VisitorTable, 'sessionid'>
  recordFact(office, 'new_leads', agentOf(by), { ...lead, sessionid })
  events.tell('leadGiven', { by, ...lead, isTyped })
}
