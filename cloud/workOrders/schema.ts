/*
 * The base tables of work orders, as types for queries and as the migration that creates them.
 * Columns here have no defaults, so an insert must give a value for each one but `id`.
 */
import type { Generated } from 'kysely'
import type { Migration } from '../store/store'
import type { WorkOrderFormTables } from './formSchema'

export interface WorkOrderTable {
  id: Generated<number>
  /** The number that agents see. */
  orderno: string
  tmplateid: number
  description: string
  /** 0 unassigned, 1 open, 2 in progress, 3 resolved. */
  state: number
  /** 0 low to 3 urgent. */
  priority: number
  creator: number
  /**
   * The agent and the group in charge, 0 for none. `addWorkOrder` sets state 1 as soon as one of
   * them is given, otherwise 0.
   */
  assignedoid: number
  assignedgid: number
  /** Ids of agents joined by commas. */
  ccids: string
  followids: string
  /**
   * Empty where the order concerns no customer.
   */
  visitorid: string
  accessway: number
  /** Lists of `Attachment` and `TemplateFieldValue` as JSON text. */
  attachment: string
  extra: string
  /**
   * Milliseconds since 1970, as `getTime` gives them.
   */
  createtime: number
  /** 0 for none. */
  expiretime: number
}

export interface WorkOrderTables extends WorkOrderFormTables {
  work_orders: WorkOrderTable
}

/**
 * The index by visitor starts with the customer and goes on with the time, the two columns that
 * the rule on repeated orders asks for; orders without a customer are left out of it.
 */
export const workOrderMigrations: Migration[] = [
  {
    name: 'workorders-1',
    sql: `
      CREATE TABLE work_order_templates (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, fields TEXT NOT NULL, seq REAL NOT NULL
      );
      CREATE TABLE work_orders (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        orderno TEXT NOT NULL,
        tmplateid INTEGER NOT NULL,
        description TEXT NOT NULL,
        state INTEGER NOT NULL,
        priority INTEGER NOT NULL,
        creator INTEGER NOT NULL,
        assignedoid INTEGER NOT NULL,
        assignedgid INTEGER NOT NULL,
        ccids TEXT NOT NULL,
        followids TEXT NOT NULL,
        visitorid TEXT NOT NULL,
        accessway INTEGER NOT NULL,
        attachment TEXT NOT NULL,
        extra TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        expiretime INTEGER NOT NULL
      );
      CREATE INDEX work_orders_by_visitor ON work_orders (visitorid, createtime) WHERE visitorid <> '';
      CREATE INDEX work_orders_by_state ON work_orders (state, createtime);
    `,
  },
]
