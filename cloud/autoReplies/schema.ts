import type { Generated } from 'kysely'
import type { ReplyKind } from '@/contract/autoReplies'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '../store/store'

/** A rule that answers customers of one account by itself. Its fields are those of `contract/autoReplies.ts`. */
export interface AutoReplyTable {
  id: Generated<number>
  channel: number
  appid: string
  kind: ReplyKind
  isopen: Generated<Flag>
  content: string
  rule_name: Generated<string>
  keyword: Generated<string>
  mode: Generated<Flag>
  replytype: Generated<Flag>
  weektime: Generated<string>
  replytime: Generated<string>
  delay: Generated<number>
}

/** When who enters the chat was welcomed last, and when a message of theirs was answered. */
export interface WelcomeTable {
  visitorid: string
  time: number
  answered: Generated<number>
}

export interface AutoReplyTables {
  auto_replies: AutoReplyTable
  auto_welcomes: WelcomeTable
}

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
    sql: [
      '用户信息授权',
      '用戶資訊授權',
      'User information authorisation',
      '사용자 정보 권한 부여',
      'อนุญาตข้อมูลผู้ใช้',
      'Ủy quyền thông tin người dùng',
    ]
      .map(
        (caption) =>
          `UPDATE auto_replies SET content = replace(content, '[${caption}]', '#introduction:${caption}#')
            WHERE instr(content, '[${caption}]');`,
      )
      .join('\n'),
  },
]
