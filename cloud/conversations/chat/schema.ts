import type { Generated, Selectable } from 'kysely'
import type { MsgType } from '@/contract/message'
import type { VisitorStatus } from '@/contract/session'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

/** Who writes to the company: one row for each person on each channel, for ever. */
export interface VisitorTable {
  visitorid: string
  accessway: number
  appid: string
  appname: string
  appkind: number
  apptype: number
  openid: string
  initiator: number
  receiver: number
  nickname: string
  remark: string
  avatar: string
  lng: string
  os: string
  browser: string
  useragent: string
  ip: string
  iplocation: string
  country: string
  province: string
  city: string
  isblack: Flag
  /** Ids of customer tags, joined by commas. */
  tagids: string
  firstvisittime: number
  visittimes: number
  extra: string
  /** The newest conversation. */
  sessionid: string
  /** Whether the visitor stands in the agents' lists. */
  listed: Flag
  /** The newest message when the agent who served them had last read all. */
  readto: number
}

/** One conversation, or a visit without one. */
export interface SessionTable {
  sessionid: string
  visitorid: string
  lastsid: string
  /** Where a conversation goes on with the visit of another one: with which the visit began. */
  visitsid: string
  status: VisitorStatus
  currentoperatorid: number
  currentoperatortype: number
  currentoperatorgid: number
  lastchatoid: number
  lastchatotype: number
  lastchatgid: number
  chatoperatorids: string
  /** Ids of conversation tags, joined by commas. */
  stagids: string
  /** Those that an agent took off, in the same form: nothing puts them on again by itself. */
  takenoff: string
  unread: number
  vcount: number
  ocount: number
  waitreply: number
  /** Whose turn it is; `turn.ts` tells. */
  waitsince: number
  askedsince: number
  maxseqid: number
  lastmsg: string
  lastmsgtime: number
  /** When the customer last wrote, in this conversation or one before it; 0 as long as they never did. */
  heardtime: number
  /** When the customer, an agent or an AI employee last wrote. What goes out by itself and notes don't count. */
  saidtime: number
  createtime: number
  pagerefer: string
  pageurl: string
  pagetitle: string
  chatpage: string
  chatpagetitle: string
  /** The page that shows the chat in a frame; empty for the service's own chat page. */
  site: string
  /** Of a `Visit`, as JSON text: where the visitor has gone on to since the end, for the next conversation; empty for nowhere. */
  movedto: string
  searchkey: string
  scene: number
  trsettings: string
  /** When the visitor asked for a conversation and when it was accepted; 0 for a visit without one. */
  requesttime: number
  accepttime: number
  /** When an agent or robot first answered. */
  firstreplytime: number
  endtime: number
  /** When the visitor was gone; 0 as long as they are there, and for who wrote again first. */
  leavetime: number
  /**
   * 1 when nobody took the conversation and the visitor is asked to leave a message; 2 when another conversation ended
   * for it, with which the visitor goes on. That lasts until this one ends, too.
   */
  unserved: number
  /** Whom the visitor came for: an agent, or a group; 0 for nobody. */
  wantedoid: number
  wantedgid: number
  /** How often it went to somebody else because its first message had no answer. */
  delays: number
  /** The message type that ended it; 0 while it lasts. */
  endtype: number
  /** Of `systemclosechat`: how it ended. */
  chatendtype: number
  summary: string
}

export interface MessageTable {
  /** Also the message's sequence number: it rises with every message of the service. */
  id: Generated<number>
  visitorid: string
  sessionid: string
  clientmsgid: string
  msgtype: MsgType
  contenttype: number
  content: string
  createtime: number
  sender: number
  receiver: number
  nickname: string
  avatar: string
  translate: string
  /** The language of the translation; '' for old ones, of which it isn't known. */
  translatelng: Generated<string>
  /** When that came which an agent answers with it from elsewhere, as in a work order; null where it answers all before it. */
  about: Generated<number | null>
}

export type MessageRow = Selectable<MessageTable>

/** The agents and robots who took part in a conversation. */
export interface SessionAgentTable {
  sessionid: string
  agentid: number
  /** 0 an agent, 1 a robot. */
  agenttype: number
}

/** Where an agent pinned a visitor. */
export interface PinTable {
  agentid: number
  visitorid: string
  istop: number
}

/** What each side of a talk between colleagues hasn't read. */
export interface ColleagueUnreadTable {
  visitorid: string
  agentid: number
  unread: number
}

/** Who got the last conversation by turns, for each set of agents among whom turns are taken. */
export interface LastTurnTable {
  among: string
  agentid: number
}

/** A visitor whom an AI employee has handed over, as long as no agent has taken care of them. */
export interface HandoverTable {
  visitorid: string
  /** A `Decision` as JSON text; empty where the usual steps decide. */
  decision: string
}

export interface ChatTables {
  handovers: HandoverTable
  last_turns: LastTurnTable
  colleague_unread: ColleagueUnreadTable
  visitors: VisitorTable
  sessions: SessionTable
  messages: MessageTable
  session_agents: SessionAgentTable
  pins: PinTable
}

export const chatMigrations: Migration[] = [
  {
    name: 'chat-1',
    sql: `
      CREATE TABLE visitors (
        visitorid TEXT PRIMARY KEY,
        accessway INTEGER NOT NULL DEFAULT 0, appkind INTEGER NOT NULL DEFAULT 0,
        apptype INTEGER NOT NULL DEFAULT 0, initiator INTEGER NOT NULL DEFAULT 0,
        receiver INTEGER NOT NULL DEFAULT 0, isblack INTEGER NOT NULL DEFAULT 0,
        listed INTEGER NOT NULL DEFAULT 0, firstvisittime INTEGER NOT NULL DEFAULT 0,
        visittimes INTEGER NOT NULL DEFAULT 0,
        appid TEXT NOT NULL DEFAULT '', appname TEXT NOT NULL DEFAULT '', openid TEXT NOT NULL DEFAULT '',
        nickname TEXT NOT NULL DEFAULT '', remark TEXT NOT NULL DEFAULT '', avatar TEXT NOT NULL DEFAULT '',
        lng TEXT NOT NULL DEFAULT '', os TEXT NOT NULL DEFAULT '', browser TEXT NOT NULL DEFAULT '',
        useragent TEXT NOT NULL DEFAULT '',
        ip TEXT NOT NULL DEFAULT '', iplocation TEXT NOT NULL DEFAULT '', country TEXT NOT NULL DEFAULT '',
        province TEXT NOT NULL DEFAULT '', city TEXT NOT NULL DEFAULT '', tagids TEXT NOT NULL DEFAULT '',
        extra TEXT NOT NULL DEFAULT '', sessionid TEXT NOT NULL DEFAULT ''
      ) WITHOUT ROWID;
      CREATE INDEX visitors_by_openid ON visitors (accessway, appid, openid) WHERE openid <> '';
      CREATE INDEX listed_visitors ON visitors (listed) WHERE listed = 1;

      CREATE TABLE sessions (
        sessionid TEXT PRIMARY KEY,
        visitorid TEXT NOT NULL,
        lastsid TEXT NOT NULL DEFAULT '', chatoperatorids TEXT NOT NULL DEFAULT '',
        stagids TEXT NOT NULL DEFAULT '', lastmsg TEXT NOT NULL DEFAULT '',
        pagerefer TEXT NOT NULL DEFAULT '', pageurl TEXT NOT NULL DEFAULT '',
        pagetitle TEXT NOT NULL DEFAULT '',
        chatpage TEXT NOT NULL DEFAULT '', chatpagetitle TEXT NOT NULL DEFAULT '',
        searchkey TEXT NOT NULL DEFAULT '', trsettings TEXT NOT NULL DEFAULT '',
        summary TEXT NOT NULL DEFAULT '',
        status INTEGER NOT NULL DEFAULT 0, currentoperatorid INTEGER NOT NULL DEFAULT 0,
        currentoperatortype INTEGER NOT NULL DEFAULT 0, currentoperatorgid INTEGER NOT NULL DEFAULT 0,
        lastchatoid INTEGER NOT NULL DEFAULT 0, lastchatotype INTEGER NOT NULL DEFAULT 0,
        lastchatgid INTEGER NOT NULL DEFAULT 0, unread INTEGER NOT NULL DEFAULT 0,
        vcount INTEGER NOT NULL DEFAULT 0, ocount INTEGER NOT NULL DEFAULT 0,
        waitreply INTEGER NOT NULL DEFAULT 0, maxseqid INTEGER NOT NULL DEFAULT 0,
        lastmsgtime INTEGER NOT NULL DEFAULT 0, createtime INTEGER NOT NULL DEFAULT 0,
        scene INTEGER NOT NULL DEFAULT 0, requesttime INTEGER NOT NULL DEFAULT 0,
        accepttime INTEGER NOT NULL DEFAULT 0, firstreplytime INTEGER NOT NULL DEFAULT 0,
        endtime INTEGER NOT NULL DEFAULT 0, endtype INTEGER NOT NULL DEFAULT 0,
        chatendtype INTEGER NOT NULL DEFAULT 0
      ) WITHOUT ROWID;
      CREATE INDEX sessions_by_visitor ON sessions (visitorid, createtime);
      CREATE INDEX sessions_by_time ON sessions (createtime);

      CREATE TABLE messages (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        visitorid TEXT NOT NULL,
        sessionid TEXT NOT NULL,
        clientmsgid TEXT NOT NULL,
        msgtype INTEGER NOT NULL,
        contenttype INTEGER NOT NULL,
        content TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        sender INTEGER NOT NULL,
        receiver INTEGER NOT NULL,
        nickname TEXT NOT NULL,
        avatar TEXT NOT NULL,
        translate TEXT NOT NULL
      );
      CREATE INDEX messages_by_session ON messages (sessionid, id);
      CREATE UNIQUE INDEX messages_by_client ON messages (visitorid, clientmsgid) WHERE clientmsgid <> '';

      CREATE TABLE session_agents (
        agentid INTEGER NOT NULL,
        agenttype INTEGER NOT NULL,
        sessionid TEXT NOT NULL,
        PRIMARY KEY (agentid, agenttype, sessionid)
      ) WITHOUT ROWID;

      CREATE TABLE pins (
        agentid INTEGER NOT NULL,
        visitorid TEXT NOT NULL,
        istop INTEGER NOT NULL,
        PRIMARY KEY (agentid, visitorid)
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'chat-2',
    sql: `
      ALTER TABLE sessions ADD COLUMN waitsince INTEGER NOT NULL DEFAULT 0;
      CREATE TABLE colleague_unread (
        visitorid TEXT NOT NULL,
        agentid INTEGER NOT NULL,
        unread INTEGER NOT NULL,
        PRIMARY KEY (visitorid, agentid)
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'chat-3',
    sql: `
      CREATE VIRTUAL TABLE message_search USING fts5 (
        text, content = '', contentless_delete = 1, tokenize = 'trigram'
      );
      CREATE TABLE message_search_state (upto INTEGER NOT NULL);
      INSERT INTO message_search_state VALUES (0);
    `,
  },
  {
    name: 'chat-4',
    sql: 'ALTER TABLE sessions ADD COLUMN leavetime INTEGER NOT NULL DEFAULT 0;',
  },
  {
    name: 'chat-5',
    sql: 'ALTER TABLE sessions ADD COLUMN unserved INTEGER NOT NULL DEFAULT 0;',
  },
  {
    name: 'chat-6',
    sql: `
      ALTER TABLE sessions ADD COLUMN wantedoid INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE sessions ADD COLUMN wantedgid INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE sessions ADD COLUMN delays INTEGER NOT NULL DEFAULT 0;
      CREATE TABLE last_turns (among TEXT PRIMARY KEY, agentid INTEGER NOT NULL) WITHOUT ROWID;
    `,
  },
  {
    name: 'chat-7',
    // Only for two days does it matter who wrote last.
    sql: `
      ALTER TABLE sessions ADD COLUMN heardtime INTEGER NOT NULL DEFAULT 0;
      UPDATE sessions SET heardtime = lastmsgtime;
      UPDATE sessions SET heardtime = coalesce((
        SELECT max(m.createtime) FROM sessions b JOIN messages m ON m.sessionid = b.sessionid
        WHERE b.visitorid = sessions.visitorid AND b.createtime <= sessions.createtime
          AND m.msgtype IN (2, 13)
      ), 0) WHERE max(lastmsgtime, createtime) > (SELECT max(lastmsgtime) FROM sessions) - 2 * 86400000;
    `,
  },
  {
    name: 'chat-8',
    sql: 'CREATE TABLE handovers (visitorid TEXT PRIMARY KEY, decision TEXT NOT NULL) WITHOUT ROWID;',
  },
  {
    name: 'chat-9',
    sql: 'ALTER TABLE sessions ADD COLUMN saidtime INTEGER NOT NULL DEFAULT 0;',
  },
  {
    name: 'chat-10',
    sql: "ALTER TABLE sessions ADD COLUMN visitsid TEXT NOT NULL DEFAULT '';",
  },
  {
    name: 'chat-11',
    sql: `
      ALTER TABLE sessions ADD COLUMN askedsince INTEGER NOT NULL DEFAULT 0;
      UPDATE sessions SET askedsince = waitsince WHERE waitsince;
    `,
  },
  {
    name: 'chat-12',
    sql: "ALTER TABLE messages ADD COLUMN translatelng TEXT NOT NULL DEFAULT '';",
  },
  {
    name: 'chat-13',
    sql: 'ALTER TABLE messages ADD COLUMN about INTEGER;',
  },
  {
    name: 'chat-moves',
    sql: "ALTER TABLE sessions ADD COLUMN movedto TEXT NOT NULL DEFAULT '';",
  },
  {
    name: 'chat-reads',
    sql: `
      ALTER TABLE visitors ADD COLUMN readto INTEGER NOT NULL DEFAULT 0;
      UPDATE visitors SET readto = coalesce((SELECT max(id) FROM messages m WHERE m.sessionid = visitors.sessionid), 0)
        WHERE listed = 1 AND EXISTS (
          SELECT 1 FROM sessions s
          WHERE s.sessionid = visitors.sessionid AND currentoperatorid > 0 AND currentoperatortype = 0 AND unread = 0
        );
    `,
  },
  {
    // Only where an agent's words were translated is there more to be found than before.
    name: 'chat-typed',
    sql: `
      CREATE TABLE typed_words AS
        SELECT id, CASE WHEN json_valid(content) AND json_valid(content ->> 'extra') THEN
          coalesce(content ->> 'extra' ->> 'edited_content', content ->> 'content') || ' '
            || (content ->> 'extra' ->> 'original_text') END AS text
        FROM messages WHERE id <= (SELECT upto FROM message_search_state) AND msgtype = 3 AND contenttype = 0
          AND content LIKE '%original_text%';
      DELETE FROM message_search WHERE rowid IN (SELECT id FROM typed_words WHERE text IS NOT NULL);
      INSERT INTO message_search (rowid, text) SELECT id, text FROM typed_words WHERE text IS NOT NULL;
      DROP TABLE typed_words;
    `,
  },
  {
    name: 'chat-found-comments',
    // Comments and cards of mini programs weren't found before.
    sql: `
      INSERT INTO message_search (rowid, text)
      SELECT id, CASE contenttype WHEN 28 THEN content ->> 'content' ELSE content ->> 'title' END FROM messages
      WHERE contenttype IN (8, 28) AND msgtype IN (2, 3, 17, 18, 19) AND json_valid(content)
        AND id <= (SELECT upto FROM message_search_state);
    `,
  },
  {
    name: 'chat-tags-taken-off',
    sql: "ALTER TABLE sessions ADD COLUMN takenoff TEXT NOT NULL DEFAULT '';",
  },
  {
    name: 'chat-followers',
    sql: 'CREATE INDEX messages_by_follower ON messages (visitorid, id) WHERE msgtype IN (33, 34);',
  },
]
