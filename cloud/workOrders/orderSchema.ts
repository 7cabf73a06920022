/*
 * Types and migrations for working on an order after its creation: who handles it, what is said
 * about it, who reads along and which customer's next message belongs to it. `orders-1` alters the
 * table that `workorders-1` creates, so it has to run later. Code writes the comma lists `ccids`
 * and `followids` alone; triggers derive the rows of `work_order_agents` from them.
 */
import type { Generated } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { UnsentReason, WorkOrderMessage, WorkOrderState } from '@/contract/workOrders'
import type { Migration } from '../store/store'

export interface WorkOrderTable {
  id: Generated<number>
  orderno: string
  tmplateid: number
  description: string
  state: WorkOrderState
  priority: number
  creator: number
  assignedoid: number
  assignedgid: number
  /**
   * The columns marked `Generated` here have a default of 0 in the database, so an insert may
   * leave them out.
   */
  handleroid: Generated<number>
  handlergid: Generated<number>
  ccids: string
  followids: string
  visitorid: string
  accessway: number
  attachment: string
  extra: string
  /** 1 while an escalation waits for an answer, and when the last one was made. */
  reminder: Generated<Flag>
  remindertime: Generated<number>
  createtime: number
  updatetime: Generated<number>
  expiretime: number
}

export interface WorkOrderMessageTable {
  id: Generated<number>
  workorderid: number
  msgtype: WorkOrderMessage['msgtype']
  /**
   * JSON text of a reply or an activity, written by `addMessage`.
   */
  content: string
  senderid: number
  createtime: number
  /** Why the customer didn't get an answer; empty for all else. */
  unsent: UnsentReason | ''
}

/** Those who get copies of a work order or follow it: a row for each of its `ccids` and `followids`, kept by triggers. */
export interface WorkOrderAgentTable {
  agentid: number
  /**
   * An agent who stands in both lists has two rows for the order, one for each part.
   */
  part: 'ccids' | 'followids'
  workorderid: number
}

/** Customers who were last written to from a work order: what they write next answers it. */
export interface WorkOrderTalkTable {
  /**
   * The primary key: a customer points to one order at most.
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
 * These words serve both as column names and as values of `part`. They are put into the SQL as
 * they are, so they must stay fixed names.
 */
const parts = ['ccids', 'followids'] as const

/**
 * Brackets turn the comma list into a JSON array: '3,5' becomes [3,5] and gives two rows, an empty
 * text becomes [] and gives none. DISTINCT matters because '3,3' would otherwise break the primary
 * key. Text that isn't valid JSON between the brackets makes the statement fail, and the write
 * that fired the trigger with it.
 */
const keepPart = (part: (typeof parts)[number]) => `
  INSERT INTO work_order_agents
    SELECT DISTINCT value, '${part}', NEW.id FROM json_each('[' || NEW.${part} || ']');`

/** Nobody has looked at what stands in orders of before. */
const takeOver = (part: (typeof parts)[number]) => `
  UPDATE work_orders SET ${part} = '' WHERE NOT json_valid('[' || ${part} || ']');
  UPDATE work_orders SET ${part} = ${part} WHERE ${part} <> '';`

/**
 * The order of statements in `orders-1` counts. The old `work_orders_by_state` must go before an
 * index of the same name is made. `takeOver` runs once the table and triggers exist: it first
 * empties lists that `json_each` couldn't read, then sets the others to their own value, which
 * changes nothing but fires the update triggers and so fills `work_order_agents`. Those triggers
 * fire only when their own column is set, so a change of state leaves the rows alone. `orders-2`
 * clears escalations still waiting on resolved orders.
 */
export const orderMigrations: Migration[] = [
  {
    name: 'orders-1',
    sql: `
      ${['handleroid', 'handlergid', 'reminder', 'remindertime', 'updatetime']
        .map((column) => `ALTER TABLE work_orders ADD COLUMN ${column} INTEGER NOT NULL DEFAULT 0;`)
        .join('')}
      DROP INDEX work_orders_by_state;
      CREATE UNIQUE INDEX work_orders_by_number ON work_orders (orderno);
      ${['state', 'priority', 'tmplateid', 'creator', 'createtime', 'updatetime', 'expiretime']
        .map((column) => `CREATE INDEX work_orders_by_${column} ON work_orders (${column});`)
        .join('')}
      CREATE INDEX work_orders_by_agent ON work_orders (assignedoid, state);
      CREATE INDEX work_orders_by_group ON work_orders (assignedgid, state) WHERE assignedoid = 0;
      CREATE INDEX work_orders_by_handler ON work_orders (handleroid) WHERE handleroid > 0;

      CREATE TABLE work_order_agents (
        agentid INTEGER NOT NULL, part TEXT NOT NULL, workorderid INTEGER NOT NULL,
        PRIMARY KEY (agentid, part, workorderid)
      ) WITHOUT ROWID;
      CREATE INDEX work_order_agents_by_order ON work_order_agents (workorderid);
      CREATE TRIGGER work_order_added AFTER INSERT ON work_orders BEGIN ${parts.map(keepPart).join('')} END;
      ${parts
        .map(
          (part) => `
      CREATE TRIGGER work_order_${part} AFTER UPDATE OF ${part} ON work_orders BEGIN
        DELETE FROM work_order_agents WHERE workorderid = NEW.id AND part = '${part}';
        ${keepPart(part)}
      END;`,
        )
        .join('')}

      ${parts.map(takeOver).join('')}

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
]
