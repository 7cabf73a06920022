import type { Generated, Selectable } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

export interface WhatsAppContactTable {
  id: Generated<number>
  nickname: string
  /** The number, digits alone. */
  openid: string
  country: string
  createtime: number
}

export interface WhatsAppTemplateTable {
  id: Generated<number>
  /** The account's channel: its numbers share their templates. */
  openappid: string
  /** The provider's own name for it. */
  code: string
  name: string
  category: string
  language: string
  status: string
  reason: string
  /** The three records as JSON texts, the way pages read them. */
  components: string
  example: string
  other: string
  createtime: number
  /** No list shows it any more; what was sent with it still does. */
  deleted: Generated<Flag>
}
export type TemplateRow = Selectable<WhatsAppTemplateTable>

/** What stands in for the provider holds of a number; without a row all is well with it. */
export interface PlatformNumberTable {
  appid: string
  state: string
  errmsg: string
}

/** Customers whom no message reaches, with the reason. */
export interface PlatformCustomerTable {
  phone: string
  reason: string
}

/** The templates at the provider, be they sent there or written there. */
export type PlatformTemplateTable = Omit<Selectable<WhatsAppTemplateTable>, 'id' | 'other' | 'deleted'>

export interface WhatsAppTables {
  platform_numbers: PlatformNumberTable
  platform_customers: PlatformCustomerTable
  platform_templates: PlatformTemplateTable
  whatsapp_contacts: WhatsAppContactTable
  whatsapp_templates: WhatsAppTemplateTable
}

export const whatsAppMigrations: Migration[] = [
  {
    name: 'whatsapp-1',
    sql: `
      CREATE TABLE whatsapp_contacts (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        nickname TEXT NOT NULL,
        openid TEXT NOT NULL UNIQUE,
        country TEXT NOT NULL,
        createtime INTEGER NOT NULL
      );
      CREATE INDEX whatsapp_contacts_by_time ON whatsapp_contacts (createtime, id);
      CREATE INDEX whatsapp_contacts_by_country ON whatsapp_contacts (country, createtime, id);

      CREATE TABLE whatsapp_templates (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        openappid TEXT NOT NULL,
        code TEXT NOT NULL UNIQUE,
        name TEXT NOT NULL,
        category TEXT NOT NULL,
        language TEXT NOT NULL,
        status TEXT NOT NULL,
        reason TEXT NOT NULL,
        components TEXT NOT NULL,
        example TEXT NOT NULL,
        other TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        deleted INTEGER NOT NULL DEFAULT 0
      );
      CREATE UNIQUE INDEX whatsapp_templates_by_name
        ON whatsapp_templates (openappid, name, language) WHERE deleted = 0;

      CREATE TABLE platform_numbers (
        appid TEXT PRIMARY KEY,
        state TEXT NOT NULL,
        errmsg TEXT NOT NULL
      ) WITHOUT ROWID;
      CREATE TABLE platform_customers (phone TEXT PRIMARY KEY, reason TEXT NOT NULL) WITHOUT ROWID;
      CREATE TABLE platform_templates (
        code TEXT PRIMARY KEY,
        openappid TEXT NOT NULL,
        name TEXT NOT NULL,
        category TEXT NOT NULL,
        language TEXT NOT NULL,
        status TEXT NOT NULL,
        reason TEXT NOT NULL,
        components TEXT NOT NULL,
        example TEXT NOT NULL,
        createtime INTEGER NOT NULL
      ) WITHOUT ROWID;
      CREATE INDEX platform_templates_by_channel ON platform_templates (openappid, createtime);
    `,
  },
  {
    // Numbers were kept as they were dialled from abroad, beside the same ones with a "+".
    name: 'whatsapp-numbers',
    sql: `
      UPDATE whatsapp_contacts SET nickname = twin.nickname FROM whatsapp_contacts AS twin
        WHERE twin.openid = '00' || whatsapp_contacts.openid AND whatsapp_contacts.nickname = '';
      DELETE FROM whatsapp_contacts WHERE openid LIKE '00%'
        AND substr(openid, 3) IN (SELECT openid FROM whatsapp_contacts);
      UPDATE whatsapp_contacts SET openid = substr(openid, 3) WHERE openid LIKE '00%' AND length(openid) > 2;
    `,
  },
]
