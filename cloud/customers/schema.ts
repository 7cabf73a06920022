import type { Generated } from 'kysely'
import type { Migration } from '../store/store'

/**
 * Visitors whom the company keeps as customers. Their name is the visitor's `remark` and their tags are the visitor's
 * `tagids`, since every list of conversations shows both.
 */
export interface CustomerTable {
  id: Generated<number>
  visitorid: string
  /** The agent whom the customer belongs to; 0 in the public pool. */
  owneroid: number
  createtime: number
  phone: string
  email: string
  qq: string
  weixin: string
  address: string
  remark: string
  field1: string
  field2: string
  field3: string
  field4: string
  field5: string
  field6: string
  field7: string
  field8: string
}

export interface CustomerTables {
  customers: CustomerTable
}

/** The keys under which customer fields are stored; the company names eight of them itself. */
export const customerColumns = [
  'phone',
  'email',
  'qq',
  'weixin',
  'address',
  'remark',
  'field1',
  'field2',
  'field3',
  'field4',
  'field5',
  'field6',
  'field7',
  'field8',
] as const

export const customerMigrations: Migration[] = [
  {
    name: 'customers-1',
    sql: `
      CREATE TABLE customers (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        visitorid TEXT NOT NULL UNIQUE REFERENCES visitors (visitorid),
        owneroid INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        ${customerColumns.map((column) => `${column} TEXT NOT NULL DEFAULT ''`)}
      );
      CREATE INDEX customers_by_owner ON customers (owneroid, createtime);
      CREATE INDEX customers_by_time ON customers (createtime);
      CREATE INDEX customers_by_phone ON customers (phone) WHERE phone <> '';
    `,
  },
  {
    name: 'customers-2',
    sql: `
      UPDATE new_leads SET sessionid = COALESCE((
        SELECT sessionid FROM sessions s WHERE s.visitorid = new_leads.visitorid AND s.createtime <= new_leads.time
        ORDER BY s.createtime DESC LIMIT 1
      ), '');
    `,
  },
]
