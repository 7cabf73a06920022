import type { Generated, Selectable } from 'kysely'
import type { PushState } from '@/contract/messengerNotifications'
import type { TemplateKind } from '@/contract/messengerTemplates'
import type { Migration } from '@/cloud/ground/store/store'

interface NotificationTable {
  id: Generated<number>
  /** The page on Messenger. */
  appid: string
  title: string
  /** All messages around it, as JSON text. */
  record: string
  /** Leads to the subscription, for whoever gets the link. */
  linkkey: string
  createtime: number
  /** Of the last push; 0 before the first. */
  sendtime: Generated<number>
  status: Generated<PushState>
}
export type NotificationRow = Selectable<NotificationTable>

interface SubscriberTable {
  notificationid: number
  visitorid: string
  subscribetime: number
  /** 0 as long as nothing was pushed to them. */
  sendtime: Generated<number>
}

interface TemplateTable {
  id: Generated<number>
  appid: string
  kind: TemplateKind
  title: string
  /** A `TemplateContent` as JSON text. */
  content: string
  /** All that can be read on it: lists are searched by that. */
  words: string
  createtime: number
}
export type TemplateRow = Selectable<TemplateTable>

export interface MessengerTables {
  messenger_notifications: NotificationTable
  messenger_subscribers: SubscriberTable
  messenger_templates: TemplateTable
  /** What Messenger shows when it comes for the first time, sealed. */
  messenger_webhook: { secrets: string }
}

export const messengerMigrations: Migration[] = [
  {
    name: 'messenger-1',
    sql: `
      CREATE TABLE messenger_notifications (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        title TEXT NOT NULL,
        record TEXT NOT NULL,
        linkkey TEXT NOT NULL UNIQUE,
        createtime INTEGER NOT NULL,
        sendtime INTEGER NOT NULL DEFAULT 0,
        status INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX messenger_notifications_by_time ON messenger_notifications (appid, createtime, id);

      CREATE TABLE messenger_subscribers (
        notificationid INTEGER NOT NULL REFERENCES messenger_notifications (id) ON DELETE CASCADE,
        visitorid TEXT NOT NULL,
        subscribetime INTEGER NOT NULL,
        sendtime INTEGER NOT NULL DEFAULT 0,
        PRIMARY KEY (notificationid, visitorid)
      ) WITHOUT ROWID;
      CREATE INDEX messenger_subscribers_by_push ON messenger_subscribers (notificationid, sendtime, visitorid);

      CREATE TABLE messenger_templates (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        kind INTEGER NOT NULL,
        title TEXT NOT NULL,
        content TEXT NOT NULL,
        words TEXT NOT NULL,
        createtime INTEGER NOT NULL
      );
      CREATE INDEX messenger_templates_by_time ON messenger_templates (appid, kind, createtime, id);

      CREATE TABLE messenger_webhook (secrets TEXT NOT NULL);
    `,
  },
]
