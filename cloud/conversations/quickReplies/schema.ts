/*
 * Describes the three tables of quick replies twice, as Kysely row types for the queries and as
 * the SQLite statements that create them. The two have to agree column by column, since the SQL is
 * plain text that the compiler doesn't compare with the types.
 */
import type { Generated } from 'kysely'
import type { FastReplyKind, QuickButtonAction } from '@/contract/quickReplies'
import type { Flag } from '@/contract/sharedConfig'
import type { OrderedColumns } from '@/cloud/ground/ordering'
import type { Migration } from '@/cloud/ground/store/store'

export interface ReplyGroupTable extends OrderedColumns {
  id: Generated<number>
  /**
   * The table itself allows equal names; `addGroup` is what refuses a second group of the same
   * name for one owner.
   */
  name: string
  /** The owner: 0 the company, otherwise an agent. */
  op: number
}

export interface ReplyTable extends OrderedColumns {
  id: Generated<number>
  groupid: number
  /** Always that of the group. */
  ownerid: number
  title: string
  contenttype: FastReplyKind
  content: string
  /**
   * '' stands for no hotkey, as the column can't be null; the index on hotkeys leaves such rows
   * out.
   */
  hotkeys: string
  /**
   * JSON text of copied buttons, or '' for none. Later changes to `quick_buttons` don't reach
   * these copies.
   */
  buttons: string
}

export interface QuickButtonTable extends OrderedColumns {
  id: Generated<number>
  title: string
  remark: string
  style_color: string
  style_type: Flag
  acttype: QuickButtonAction
  content: string
}

export interface QuickReplyTables {
  reply_groups: ReplyGroupTable
  replies: ReplyTable
  quick_buttons: QuickButtonTable
}

/**
 * `seq` is REAL so that a row can be placed between two neighbours without renumbering them.
 * AUTOINCREMENT keeps the id of a deleted row from being given out again. The cascade on `groupid`
 * works only while SQLite's foreign key enforcement is on for the connection.
 */
export const quickReplyMigrations: Migration[] = [
  {
    name: 'quickreplies-1',
    sql: `
      CREATE TABLE reply_groups (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, op INTEGER NOT NULL, seq REAL NOT NULL,
        moved INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX reply_groups_by_owner ON reply_groups (op);
      CREATE TABLE replies (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        groupid INTEGER NOT NULL REFERENCES reply_groups (id) ON DELETE CASCADE,
        ownerid INTEGER NOT NULL,
        title TEXT NOT NULL,
        contenttype INTEGER NOT NULL,
        content TEXT NOT NULL,
        hotkeys TEXT NOT NULL,
        buttons TEXT NOT NULL,
        seq REAL NOT NULL, moved INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX replies_by_group ON replies (groupid);
      CREATE INDEX replies_by_owner ON replies (ownerid);
      CREATE INDEX replies_by_hotkeys ON replies (hotkeys, ownerid) WHERE hotkeys != '';
      CREATE TABLE quick_buttons (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        title TEXT NOT NULL,
        remark TEXT NOT NULL,
        style_color TEXT NOT NULL,
        style_type INTEGER NOT NULL,
        acttype TEXT NOT NULL,
        content TEXT NOT NULL,
        seq REAL NOT NULL, moved INTEGER NOT NULL DEFAULT 0
      );
    `,
  },
]
