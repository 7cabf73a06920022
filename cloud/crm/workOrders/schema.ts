/*
 * Joins the table types of forms and orders and creates the first shape of the templates and work
 * orders. The order migrations add columns to `work_orders` and replace its index by state, so
 * this one has to run before them.
 */
import type { Migration } from '@/cloud/ground/store/store'
import type { WorkOrderFormTables } from './formSchema'
import type { OrderTables } from './orderSchema'

export interface WorkOrderTables extends WorkOrderFormTables, OrderTables {}

/**
 * The index by visitor leaves out orders without a customer, so a query with a bound `visitorid`
 * must also say `visitorid <> ''` to use it.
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
