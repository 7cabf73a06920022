/*
 * Holds the shape of the customer tables, as row types for queries and as the migrations that
 * build them. Code writes `customers` and `visitors`; triggers on those two derive the copied name
 * and channel, the tag rows, the counts and the search index. They chain: an insert fires
 * `customer_added`, whose update of the name fires `customer_texts`, so one insert fills them all.
 * Later changes come from both sides, a tag or a name from `visitors`, an owner or a phone from
 * `customers`.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

/**
 * Visitors whom the company keeps as customers. Their name is the visitor's `remark` and their tags are the visitor's
 * `tagids`, since every list of conversations shows both.
 */
export interface CustomerTable {
  /** From the time at which the record was made; see `store/timeIds.ts`. */
  id: number
  /**
   * Unique, so a second insert for the same visitor fails; `keepAsCustomer` therefore looks for a
   * record before it adds one. Deleting the customer leaves the row in `visitors`.
   */
  visitorid: string
  /** To be searched by, and kept by triggers: the name that lists show, and the channel. */
  name: Generated<string>
  /**
   * Copied from the visitor by `customer_added`, so an insert leaves it out and the default 0
   * stands only until that trigger has run. The triggers on `visitors` watch `remark`, `nickname`
   * and `tagids`, and don't touch this copy.
   */
  accessway: Generated<number>
  /** The agent whom the customer belongs to; 0 in the public pool. */
  owneroid: number
  /**
   * Milliseconds since 1970. `customers-3` builds ids as `createtime * 1000` plus the place among
   * rows of the same millisecond: two rows of 1700000000000 get 1700000000000000 and
   * 1700000000000001. Sorting those by id sorts them by time too, up to a thousand rows in one
   * millisecond, and they still fit exactly into a JavaScript number.
   */
  createtime: number
  /**
   * From here to `field8` a text with nothing in it is '' and never NULL, so `keepAsCustomer` can
   * insert without naming these columns. Indexes on expressions such as `phone = ''` count on
   * that.
   */
  phone: string
  /**
   * With `phone`, `qq` and `weixin` one of four contacts: filling one in on a record that had none
   * of them makes `changeCustomer` record a lead.
   */
  email: string
  qq: string
  weixin: string
  address: string
  /**
   * Not the visitor's own `remark`, which holds the customer's name: `changeCustomer` writes a
   * field called `name` there and one called `remark` here.
   */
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

/**
 * Tag rows come from the visitor's `tagids`: ',1,2,' is trimmed to '1,2', read as the JSON list
 * [1,2] and gives two rows, while '' gives none. `DISTINCT` keeps a tag named twice from breaking
 * the primary key. A count that falls to 0 keeps its row, which is why `releaseLeftBehind` asks
 * for `count > 0`.
 */
export interface CustomerTables {
  /**
   * `id` joins a customer to their tag rows and is the rowid of their search entry. No trigger
   * follows a change of it, so it has to stay fixed once those exist; `customers-3` renumbers
   * before it fills them.
   */
  customers: CustomerTable
  /** A row for each tag of a customer, kept by triggers. */
  customer_tagged: { tagid: number; id: number }
  /** How many customers each agent has, kept by triggers, so that no list has to count them. */
  customer_counts: { owneroid: number; count: number }
}

/** The texts that are searched for words: the columns of `customer_search`. */
export type CustomerText = 'name' | 'phone' | 'remark' | 'address'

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
/**
 * The name is missing because it is saved with the visitor. `changeCustomer` puts the key itself
 * into its UPDATE, so each entry must be spelled like its column.
 */
export type CustomerColumn = (typeof customerColumns)[number]

/**
 * Later steps need what earlier ones left, so the order has to stay. In `customers-3` the last
 * update of names runs once the triggers exist and thereby fills the index; `customers-5` does so
 * again with `SET name = name`, which changes no value but fires `customer_texts` for each row.
 * Two `char(1)` end each indexed text that isn't empty, so that every character starts a trigram:
 * 'lea' gives 'lea', 'ea' with one mark and 'a' with two.
 */
export const customerMigrations: Migration[] = [
  {
    name: 'customers-1',
    sql: `
      CREATE TABLE customers (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        visitorid TEXT NOT NULL UNIQUE REFERENCES visitors (visitorid),
        owneroid INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        phone TEXT NOT NULL DEFAULT '', email TEXT NOT NULL DEFAULT '', qq TEXT NOT NULL DEFAULT '',
        weixin TEXT NOT NULL DEFAULT '', address TEXT NOT NULL DEFAULT '', remark TEXT NOT NULL DEFAULT '',
        field1 TEXT NOT NULL DEFAULT '', field2 TEXT NOT NULL DEFAULT '', field3 TEXT NOT NULL DEFAULT '',
        field4 TEXT NOT NULL DEFAULT '', field5 TEXT NOT NULL DEFAULT '', field6 TEXT NOT NULL DEFAULT '',
        field7 TEXT NOT NULL DEFAULT '', field8 TEXT NOT NULL DEFAULT ''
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
  {
    name: 'customers-3',
    sql: `
      UPDATE customers SET id = placed.id FROM (
        SELECT id AS former, createtime * 1000 + row_number() OVER (PARTITION BY createtime ORDER BY id) - 1 AS id
        FROM customers
      ) placed WHERE customers.id = placed.former;
      ALTER TABLE customers ADD COLUMN name TEXT NOT NULL DEFAULT '';
      ALTER TABLE customers ADD COLUMN accessway INTEGER NOT NULL DEFAULT 0;
      DROP INDEX customers_by_owner;
      DROP INDEX customers_by_time;
      DROP INDEX customers_by_phone;
      CREATE INDEX customers_by_owner ON customers (owneroid);
      CREATE INDEX customers_by_channel ON customers (accessway);
      CREATE INDEX customers_without_name ON customers (name = '');
      CREATE INDEX customers_without_phone ON customers (phone = '');
      CREATE INDEX customers_without_remark ON customers (remark = '');

      CREATE TABLE customer_tagged (
        tagid INTEGER NOT NULL, id INTEGER NOT NULL, PRIMARY KEY (tagid, id)
      ) WITHOUT ROWID;
      CREATE INDEX customer_tagged_by_id ON customer_tagged (id);
      CREATE VIRTUAL TABLE customer_search USING fts5 (
        name, phone, remark, address,
        content = '', contentless_delete = 1, tokenize = 'trigram'
      );
      CREATE VIRTUAL TABLE customer_search_terms USING fts5vocab (customer_search, row);

      CREATE TABLE customer_counts (owneroid INTEGER PRIMARY KEY, count INTEGER NOT NULL);
      INSERT INTO customer_counts SELECT owneroid, count(*) FROM customers GROUP BY owneroid;

      CREATE TRIGGER customer_texts AFTER UPDATE OF name, phone, remark, address ON customers BEGIN
        DELETE FROM customer_search WHERE rowid = NEW.id;
        INSERT INTO customer_search (rowid, name, phone, remark, address)
          VALUES (
            NEW.id, CASE WHEN NEW.name = '' THEN '' ELSE NEW.name || char(1, 1) END,
            CASE WHEN NEW.phone = '' THEN '' ELSE NEW.phone || char(1, 1) END,
            CASE WHEN NEW.remark = '' THEN '' ELSE NEW.remark || char(1, 1) END,
            CASE WHEN NEW.address = '' THEN '' ELSE NEW.address || char(1, 1) END
          );
      END;
      CREATE TRIGGER customer_added AFTER INSERT ON customers BEGIN
        UPDATE customers SET (name, accessway) = (
          SELECT CASE
            WHEN v.remark NOT IN ('', 'null') THEN v.remark
            WHEN v.nickname <> 'null' THEN v.nickname
            ELSE ''
          END,
            v.accessway
          FROM visitors v WHERE v.visitorid = NEW.visitorid
        ) WHERE id = NEW.id;
        INSERT INTO customer_tagged
          SELECT DISTINCT t.value, c.id FROM customers c JOIN visitors v ON v.visitorid = c.visitorid
          JOIN json_each('[' || trim(v.tagids, ',') || ']') t WHERE c.id = NEW.id;
        INSERT INTO customer_counts VALUES (NEW.owneroid, 1) ON CONFLICT DO UPDATE SET count = count + 1;
      END;
      CREATE TRIGGER customer_owned AFTER UPDATE OF owneroid ON customers BEGIN
        INSERT INTO customer_counts VALUES (OLD.owneroid, -1) ON CONFLICT DO UPDATE SET count = count + -1;
        INSERT INTO customer_counts VALUES (NEW.owneroid, 1) ON CONFLICT DO UPDATE SET count = count + 1;
      END;
      CREATE TRIGGER customer_deleted AFTER DELETE ON customers BEGIN
        DELETE FROM customer_search WHERE rowid = OLD.id;
        DELETE FROM customer_tagged WHERE id = OLD.id;
        INSERT INTO customer_counts VALUES (OLD.owneroid, -1) ON CONFLICT DO UPDATE SET count = count + -1;
      END;
      CREATE TRIGGER customer_named AFTER UPDATE OF remark, nickname ON visitors
        WHEN (OLD.remark, OLD.nickname) <> (NEW.remark, NEW.nickname)
      BEGIN
        UPDATE customers SET name = CASE
          WHEN NEW.remark NOT IN ('', 'null') THEN NEW.remark
          WHEN NEW.nickname <> 'null' THEN NEW.nickname
          ELSE ''
        END WHERE visitorid = NEW.visitorid;
      END;
      CREATE TRIGGER customer_retagged AFTER UPDATE OF tagids ON visitors WHEN OLD.tagids <> NEW.tagids BEGIN
        DELETE FROM customer_tagged WHERE id = (SELECT id FROM customers WHERE visitorid = NEW.visitorid);
        INSERT INTO customer_tagged
          SELECT DISTINCT t.value, c.id FROM customers c JOIN visitors v ON v.visitorid = c.visitorid
          JOIN json_each('[' || trim(v.tagids, ',') || ']') t WHERE c.visitorid = NEW.visitorid;
      END;

      UPDATE customers SET (name, accessway) = (
        SELECT CASE
          WHEN v.remark NOT IN ('', 'null') THEN v.remark
          WHEN v.nickname <> 'null' THEN v.nickname
          ELSE ''
        END,
          v.accessway
        FROM visitors v WHERE v.visitorid = customers.visitorid
      );
      INSERT INTO customer_tagged
        SELECT DISTINCT t.value, c.id FROM customers c JOIN visitors v ON v.visitorid = c.visitorid
        JOIN json_each('[' || trim(v.tagids, ',') || ']') t;
    `,
  },
  {
    // Who puts tags into another order names tags and groups alike by their ids alone: these never meet.
    name: 'customers-4',
    sql: `
      PRAGMA defer_foreign_keys = ON;
      UPDATE customer_tags SET pid = pid + 1000000;
      UPDATE customer_tag_groups SET id = id + 1000000;
      DELETE FROM sqlite_sequence WHERE name = 'customer_tag_groups';
      INSERT INTO sqlite_sequence (name, seq)
        SELECT 'customer_tag_groups', coalesce(max(id), 1000000) FROM customer_tag_groups;
    `,
  },
  {
    // Names and addresses are found without their accents. The index takes those off by itself, but knows no bare "đ".
    name: 'customers-5',
    sql: `
      DROP TABLE customer_search_terms;
      DROP TABLE customer_search;
      CREATE VIRTUAL TABLE customer_search USING fts5 (
        name, phone, remark, address,
        content = '', contentless_delete = 1, tokenize = 'trigram remove_diacritics 1'
      );
      CREATE VIRTUAL TABLE customer_search_terms USING fts5vocab (customer_search, row);
      DROP TRIGGER customer_texts;
      CREATE TRIGGER customer_texts AFTER UPDATE OF name, phone, remark, address ON customers BEGIN
        DELETE FROM customer_search WHERE rowid = NEW.id;
        INSERT INTO customer_search (rowid, name, phone, remark, address)
          VALUES (
            NEW.id,
            CASE WHEN NEW.name = '' THEN '' ELSE replace(replace(NEW.name, 'đ', 'd'), 'Đ', 'D') || char(1, 1) END,
            CASE WHEN NEW.phone = '' THEN '' ELSE NEW.phone || char(1, 1) END,
            CASE WHEN NEW.remark = '' THEN '' ELSE replace(replace(NEW.remark, 'đ', 'd'), 'Đ', 'D') || char(1, 1) END,
            CASE WHEN NEW.address = '' THEN '' ELSE replace(replace(NEW.address, 'đ', 'd'), 'Đ', 'D') || char(1, 1) END
          );
      END;
      UPDATE customers SET name = name;
    `,
  },
]
