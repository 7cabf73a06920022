/*
 * Types the rows of the work order tables for Kysely and holds the SQL that brings those tables to
 * this shape. The first migration expects `work_orders` to exist already with its lists and its
 * `work_orders_by_state` index; the later ones build on columns and tables that the first one
 * adds. Writers change the comma-separated lists in `work_orders`, and triggers copy them into
 * `work_order_agents`, so that an agent's orders can be found by index. An interface here and its
 * SQL have to be changed together, as nothing in the code compares them.
 */
import type { Generated } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { UnsentReason, WorkOrderMessage, WorkOrderState } from '@/contract/workOrders'
import type { Migration } from '@/cloud/ground/store/store'

/**
 * Columns marked `Generated` have a default or are numbered by the database, so an insert may
 * leave them out; all others have to be given.
 */
export interface WorkOrderTable {
  id: Generated<number>
  orderno: string
  tmplateid: number
  description: string
  state: WorkOrderState
  priority: number
  creator: number
  assignedoid: number
  /**
   * Not an alternative to `assignedoid`: an order assigned to agent 7, whose first group is 3,
   * holds 7 and 3. The group alone has it only while `assignedoid` is 0, which is what the index
   * `work_orders_by_group` covers.
   */
  assignedgid: number
  handleroid: Generated<number>
  handlergid: Generated<number>
  /**
   * Ids joined by commas without brackets, such as '4,9'. The triggers read '[4,9]' as JSON, so
   * text that doesn't parse makes the whole write fail; an empty string gives '[]' and no rows.
   */
  ccids: string
  followids: string
  visitorid: string
  accessway: number
  attachment: string
  extra: string
  /** 1 while an escalation waits for an answer, and when the last one was made. */
  reminder: Generated<Flag>
  /**
   * Stays as it is when `reminder` goes back to 0, because the limit on escalations is counted
   * from it.
   */
  remindertime: Generated<number>
  createtime: number
  updatetime: Generated<number>
  expiretime: number
}

export interface WorkOrderMessageTable {
  id: Generated<number>
  workorderid: number
  msgtype: WorkOrderMessage['msgtype']
  content: string
  /**
   * 0 for what the customer writes, together with `msgtype` 0; the search for the customer's last
   * message relies on both.
   */
  senderid: number
  createtime: number
  /** Why the customer didn't get an answer; empty for all else. */
  unsent: UnsentReason | ''
  /** The message of the conversation by which an answer reached the customer; 0 for all else. */
  messageid: Generated<number>
}

/** Those who get copies of a work order or follow it: a row for each of its `ccids` and `followids`, kept by triggers. */
export interface WorkOrderAgentTable {
  agentid: number
  part: 'ccids' | 'followids'
  workorderid: number
}

/** Customers who were last written to from a work order: what they write next answers it. */
export interface WorkOrderTalkTable {
  /**
   * The primary key, so a customer answers one work order at a time: a later answer from another
   * order replaces the row.
   */
  visitorid: string
  workorderid: number
}

export interface OrderTables {
  work_order_talks: WorkOrderTalkTable
  work_orders: WorkOrderTable
  work_order_messages: WorkOrderMessageTable
  work_order_agents: WorkOrderAgentTable
}

/**
 * The order of statements in the first one matters. Lists that aren't valid JSON are emptied
 * before the rest are set to themselves, which changes nothing in them but fires the triggers and
 * so fills `work_order_agents` for old rows. `DISTINCT` keeps a list such as '4,4' from breaking
 * the primary key.
 */
export const orderMigrations: Migration[] = [
  {
    name: 'orders-1',
    sql: `
      ALTER TABLE work_orders ADD COLUMN handleroid INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_orders ADD COLUMN handlergid INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_orders ADD COLUMN reminder INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_orders ADD COLUMN remindertime INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_orders ADD COLUMN updatetime INTEGER NOT NULL DEFAULT 0;
      DROP INDEX work_orders_by_state;
      CREATE UNIQUE INDEX work_orders_by_number ON work_orders (orderno);
      CREATE INDEX work_orders_by_state ON work_orders (state);
      CREATE INDEX work_orders_by_priority ON work_orders (priority);
      CREATE INDEX work_orders_by_tmplateid ON work_orders (tmplateid);
      CREATE INDEX work_orders_by_creator ON work_orders (creator);
      CREATE INDEX work_orders_by_createtime ON work_orders (createtime);
      CREATE INDEX work_orders_by_updatetime ON work_orders (updatetime);
      CREATE INDEX work_orders_by_expiretime ON work_orders (expiretime);
      CREATE INDEX work_orders_by_agent ON work_orders (assignedoid, state);
      CREATE INDEX work_orders_by_group ON work_orders (assignedgid, state) WHERE assignedoid = 0;
      CREATE INDEX work_orders_by_handler ON work_orders (handleroid) WHERE handleroid > 0;

      CREATE TABLE work_order_agents (
        agentid INTEGER NOT NULL, part TEXT NOT NULL, workorderid INTEGER NOT NULL,
        PRIMARY KEY (agentid, part, workorderid)
      ) WITHOUT ROWID;
      CREATE INDEX work_order_agents_by_order ON work_order_agents (workorderid);
      CREATE TRIGGER work_order_added AFTER INSERT ON work_orders BEGIN
        INSERT INTO work_order_agents
          SELECT DISTINCT value, 'ccids', NEW.id FROM json_each('[' || NEW.ccids || ']');
        INSERT INTO work_order_agents
          SELECT DISTINCT value, 'followids', NEW.id
          FROM json_each('[' || NEW.followids || ']');
      END;
      CREATE TRIGGER work_order_ccids AFTER UPDATE OF ccids ON work_orders BEGIN
        DELETE FROM work_order_agents WHERE workorderid = NEW.id AND part = 'ccids';
        INSERT INTO work_order_agents
          SELECT DISTINCT value, 'ccids', NEW.id FROM json_each('[' || NEW.ccids || ']');
      END;
      CREATE TRIGGER work_order_followids AFTER UPDATE OF followids ON work_orders BEGIN
        DELETE FROM work_order_agents WHERE workorderid = NEW.id AND part = 'followids';
        INSERT INTO work_order_agents
          SELECT DISTINCT value, 'followids', NEW.id
          FROM json_each('[' || NEW.followids || ']');
      END;
      UPDATE work_orders SET ccids = '' WHERE NOT json_valid('[' || ccids || ']');
      UPDATE work_orders SET ccids = ccids WHERE ccids <> '';
      UPDATE work_orders SET followids = '' WHERE NOT json_valid('[' || followids || ']');
      UPDATE work_orders SET followids = followids WHERE followids <> '';
      CREATE TABLE work_order_messages (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        workorderid INTEGER NOT NULL,
        msgtype INTEGER NOT NULL,
        content TEXT NOT NULL,
        senderid INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        unsent TEXT NOT NULL
      );
      CREATE TABLE work_order_talks (visitorid TEXT PRIMARY KEY, workorderid INTEGER NOT NULL) WITHOUT ROWID;
      CREATE INDEX work_order_messages_by_order ON work_order_messages (workorderid, id);
    `,
  },
  {
    name: 'orders-2',
    sql: 'UPDATE work_orders SET reminder = 0 WHERE state = 3 AND reminder = 1',
  },
  {
    name: 'orders-3',
    sql: `
      ALTER TABLE work_order_messages ADD COLUMN messageid INTEGER NOT NULL DEFAULT 0;
      CREATE INDEX work_order_messages_by_message ON work_order_messages (messageid) WHERE messageid > 0;
    `,
  },
]
