/*
 * Describes the two tables behind automatic replies, once as types for queries and once as the SQL
 * that creates them. One holds the rules, the other remembers per visitor when they were welcomed
 * and answered. A column has to stand in both the type and a migration, and one with a default is
 * marked as generated, so that inserts may omit it.
 */
import type { Generated } from 'kysely'
import type { ReplyKind } from '@/contract/autoReplies'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

/** A rule that answers customers of one account by itself. Its fields are those of `contract/autoReplies.ts`. */
export interface AutoReplyTable {
  /**
   * Ids grow and are never used twice, so ordering by id gives the order in which rules were
   * added.
   */
  id: Generated<number>
  channel: number
  appid: string
  kind: ReplyKind
  isopen: Generated<Flag>
  content: string
  rule_name: Generated<string>
  keyword: Generated<string>
  mode: Generated<Flag>
  /**
   * With 1 a single message of the content is sent at random, otherwise all of them.
   */
  replytype: Generated<Flag>
  weektime: Generated<string>
  replytime: Generated<string>
  /**
   * In seconds. With 0 the reply goes out at once, otherwise a job gives it later.
   */
  delay: Generated<number>
}

/** When who enters the chat was welcomed last, and when a message of theirs was answered. */
export interface WelcomeTable {
  visitorid: string
  /**
   * Stays 0 where the row was first made because a message was answered, not because of a welcome.
   */
  time: number
  /**
   * In milliseconds. Where not every message is answered, the next reply waits until this is at
   * least an hour old.
   */
  answered: Generated<number>
}

export interface AutoReplyTables {
  auto_replies: AutoReplyTable
  auto_welcomes: WelcomeTable
}

/**
 * The order matters: the second migration alters tables that the first creates. Its new columns
 * need their defaults, because SQLite adds a NOT NULL column only with one, and rows already there
 * take it.
 */
export const autoReplyMigrations: Migration[] = [
  {
    name: 'autoreplies-1',
    sql: `
      CREATE TABLE auto_replies (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        channel INTEGER NOT NULL,
        appid TEXT NOT NULL,
        kind INTEGER NOT NULL,
        isopen INTEGER NOT NULL DEFAULT 1,
        content TEXT NOT NULL,
        rule_name TEXT NOT NULL DEFAULT '',
        keyword TEXT NOT NULL DEFAULT '',
        mode INTEGER NOT NULL DEFAULT 0,
        replytype INTEGER NOT NULL DEFAULT 0,
        weektime TEXT NOT NULL DEFAULT '',
        replytime TEXT NOT NULL DEFAULT ''
      );
      CREATE INDEX auto_replies_by_account ON auto_replies (channel, appid, kind);
      CREATE TABLE auto_welcomes (visitorid TEXT PRIMARY KEY, time INTEGER NOT NULL) WITHOUT ROWID;
    `,
  },
  {
    name: 'autoreplies-2',
    sql: `
      ALTER TABLE auto_replies ADD COLUMN delay INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE auto_welcomes ADD COLUMN answered INTEGER NOT NULL DEFAULT 0;
    `,
  },
  {
    // What asks followers for their name was known by its caption in the language of whoever put it there.
    name: 'autoreplies-3',
    sql: `
      UPDATE auto_replies SET content = replace(content, '[用户信息授权]', '#introduction:用户信息授权#')
        WHERE instr(content, '[用户信息授权]');
      UPDATE auto_replies SET content = replace(content, '[用戶資訊授權]', '#introduction:用戶資訊授權#')
        WHERE instr(content, '[用戶資訊授權]');
      UPDATE auto_replies SET content = replace(
        content, '[User information authorisation]', '#introduction:User information authorisation#'
      ) WHERE instr(content, '[User information authorisation]');
      UPDATE auto_replies SET content = replace(content, '[사용자 정보 권한 부여]', '#introduction:사용자 정보 권한 부여#')
        WHERE instr(content, '[사용자 정보 권한 부여]');
      UPDATE auto_replies SET content = replace(
        content, '[อนุญาตข้อมูลผู้ใช้]', '#introduction:อนุญาตข้อมูลผู้ใช้#'
      ) WHERE instr(content, '[อนุญาตข้อมูลผู้ใช้]');
      UPDATE auto_replies SET content = replace(
        content, '[Ủy quyền thông tin người dùng]', '#introduction:Ủy quyền thông tin người dùng#'
      ) WHERE instr(content, '[Ủy quyền thông tin người dùng]');
    `,
  },
]
