import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

/**
 * What happened, for the reports: one row for each event, written in the same change and never altered; only answers that are
 * recalled go. Beside these columns each has the time in milliseconds and the agent, 0 for the service itself.
 */
export interface FactTables {
  /** The types are 1 for AI employees. */
  chat_transfers: { sessionid: string; fromid: number; fromtype: number; toid: number; totype: number }
  /**
   * How long a visitor waited for an answer, in milliseconds: `span` since whoever gave it could, `wait` in all, whoever had the
   * conversation. `agenttype` 1 is an AI employee; it and the agents each have a first answer.
   */
  response_times: { sessionid: string; agenttype: number; span: number; wait: number; isfirst: Flag }
  chat_endings: { sessionid: string; endtype: number; chatendtype: number }
  score_invitations: { sessionid: string }
  /** `tags`: a JSON list of texts. */
  scores: { sessionid: string; visitorid: string; score: number; tags: string; remark: string }
  customer_tag_uses: { visitorid: string; tagid: number }
  new_customers: { visitorid: string }
  /** `field`: the contact that became known first; empty for a form that the visitor filled in. */
  new_leads: { visitorid: string; sessionid: string; field: string }
  /** For the login log. `status` is the agent's at the time, `iplocation` the place of the address. */
  sign_ins: { status: number; ip: string; iplocation: string; devicetype: number }
  /** For the operation records; `recordOperation` writes them. `iplocation` holds address and place. */
  operation_records: { actiontype: number; iplocation: string; devicetype: number; content: string }
  /** The span is the time since the order was made, in milliseconds; `isfirst` of the answers that are no notes. */
  work_order_replies: { workorderid: number; span: number; isnote: Flag; isfirst: Flag }
  work_order_resolutions: { workorderid: number; span: number }
  work_order_escalations: { workorderid: number }
  /** The span is the time since the message was left or opened again, in milliseconds; `status` 2 processed, 3 needs no action. */
  leave_settlements: { leaveid: number; status: 2 | 3; span: number }
  page_visits: {
    visitorid: string
    sessionid: string
    pageurl: string
    pagetitle: string
    pagerefer: string
    searchkey: string
  }
}

/** The tables as reports read them. */
export type FactRows = {
  [Name in keyof FactTables]: FactTables[Name] & { id: number; time: number; agentid: number }
}

export const factMigrations: Migration[] = [
  {
    name: 'facts-1',
    sql: `
      CREATE TABLE chat_transfers (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, sessionid TEXT NOT NULL,
        fromid INTEGER NOT NULL, toid INTEGER NOT NULL
      );
      CREATE INDEX chat_transfers_by_time ON chat_transfers (time, agentid);
      CREATE TABLE response_times (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, sessionid TEXT NOT NULL,
        agenttype INTEGER NOT NULL, span INTEGER NOT NULL, isfirst INTEGER NOT NULL
      );
      CREATE INDEX response_times_by_time ON response_times (time, agentid);
      CREATE TABLE chat_endings (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, sessionid TEXT NOT NULL,
        endtype INTEGER NOT NULL, chatendtype INTEGER NOT NULL
      );
      CREATE INDEX chat_endings_by_time ON chat_endings (time, agentid);
      CREATE TABLE score_invitations (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, sessionid TEXT NOT NULL
      );
      CREATE INDEX score_invitations_by_time ON score_invitations (time, agentid);
      CREATE TABLE scores (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, sessionid TEXT NOT NULL,
        visitorid TEXT NOT NULL, score INTEGER NOT NULL, tags TEXT NOT NULL, remark TEXT NOT NULL
      );
      CREATE INDEX scores_by_time ON scores (time, agentid);
      CREATE INDEX scores_by_session ON scores (sessionid);
      CREATE TABLE customer_tag_uses (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, visitorid TEXT NOT NULL,
        tagid INTEGER NOT NULL
      );
      CREATE INDEX customer_tag_uses_by_time ON customer_tag_uses (time, agentid);
      CREATE TABLE new_customers (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, visitorid TEXT NOT NULL
      );
      CREATE INDEX new_customers_by_time ON new_customers (time, agentid);
      CREATE TABLE new_leads (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, visitorid TEXT NOT NULL,
        field TEXT NOT NULL
      );
      CREATE INDEX new_leads_by_time ON new_leads (time, agentid);
      CREATE TABLE page_visits (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, visitorid TEXT NOT NULL,
        sessionid TEXT NOT NULL, pageurl TEXT NOT NULL, pagetitle TEXT NOT NULL, pagerefer TEXT NOT NULL,
        searchkey TEXT NOT NULL
      );
      CREATE INDEX page_visits_by_time ON page_visits (time, agentid);
    `,
  },
  { name: 'facts-2', sql: 'CREATE INDEX new_leads_by_visitor ON new_leads (visitorid)' },
  {
    name: 'facts-3',
    sql: `
      ALTER TABLE chat_transfers ADD COLUMN fromtype INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE chat_transfers ADD COLUMN totype INTEGER NOT NULL DEFAULT 0;
    `,
  },
  {
    name: 'facts-4',
    sql: `
      ALTER TABLE new_leads ADD COLUMN sessionid TEXT NOT NULL DEFAULT '';
      CREATE TABLE sign_ins (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, status INTEGER NOT NULL,
        ip TEXT NOT NULL, iplocation TEXT NOT NULL, devicetype INTEGER NOT NULL
      );
      CREATE INDEX sign_ins_by_time ON sign_ins (time, agentid);
      CREATE INDEX sign_ins_by_agent ON sign_ins (agentid, id);
      INSERT INTO sign_ins (time, agentid, status, ip, iplocation, devicetype)
        SELECT CAST(strftime('%s', since, 'utc') AS INTEGER) * 1000, agentid, 1, '', '', 0 FROM signins ORDER BY since;
      CREATE TABLE operation_records (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, actiontype INTEGER NOT NULL,
        iplocation TEXT NOT NULL, devicetype INTEGER NOT NULL, content TEXT NOT NULL
      );
      CREATE INDEX operation_records_by_time ON operation_records (time, agentid);
    `,
  },
  {
    name: 'facts-workorders',
    sql: `
      CREATE TABLE work_order_replies (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, workorderid INTEGER NOT NULL,
        span INTEGER NOT NULL, isnote INTEGER NOT NULL, isfirst INTEGER NOT NULL
      );
      CREATE INDEX work_order_replies_by_time ON work_order_replies (time, agentid);
      CREATE TABLE work_order_resolutions (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, workorderid INTEGER NOT NULL,
        span INTEGER NOT NULL
      );
      CREATE INDEX work_order_resolutions_by_time ON work_order_resolutions (time, agentid);
      CREATE TABLE work_order_escalations (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, workorderid INTEGER NOT NULL
      );
      CREATE INDEX work_order_escalations_by_time ON work_order_escalations (time, agentid);
      CREATE INDEX work_order_replies_by_order ON work_order_replies (workorderid);
    `,
  },
  { name: 'facts-pages', sql: 'CREATE INDEX page_visits_by_session ON page_visits (sessionid, id)' },
  {
    // Not known of earlier answers.
    name: 'facts-waits',
    sql: 'ALTER TABLE response_times ADD COLUMN wait INTEGER',
  },
  {
    name: 'facts-settlements',
    sql: `
      CREATE TABLE leave_settlements (
        id INTEGER PRIMARY KEY, time INTEGER NOT NULL, agentid INTEGER NOT NULL, leaveid INTEGER NOT NULL,
        status INTEGER NOT NULL, span INTEGER NOT NULL
      );
      CREATE INDEX leave_settlements_by_time ON leave_settlements (time, agentid);
      CREATE INDEX leave_settlements_by_message ON leave_settlements (leaveid, id);
      CREATE INDEX work_order_resolutions_by_order ON work_order_resolutions (workorderid, id);
    `,
  },
  {
    name: 'facts-invitations',
    sql: 'CREATE INDEX score_invitations_by_session ON score_invitations (sessionid)',
  },
]
