import type { Migration } from '@/cloud/ground/store/store'

/**
 * What past conversations are searched by, apart from the tables that live ones are written to: so every condition has
 * its index, and no message pays for it. `enter.ts` fills these tables a moment after a conversation has ended.
 */
export interface HistoryTable {
  /** The begin of the visit and a number below a thousand, so that every index is in the order of time as well. */
  id: number
  sessionid: string
  visitorid: string
  accessway: number
  appid: string
  /** Who received the visitor: the agent, the agent's group, the robot. */
  firstchatoid: number
  firstchatgid: number
  firstchatrid: number
  /** 0 nobody, 1 robots alone, 2 agents. */
  servedby: number
  /** 0 not evaluated, 1 satisfied, 2 dissatisfied. */
  score: number
  sessiontype: number
  clued: number
  /** The search engine by its number in the filter; 0 for any other way. */
  refertype: number
  /** Seconds; the second is null as long as nobody has answered. */
  stayspan: number
  responsetime: number | null
  vcount: number
  ocount: number
  ip: string
}

/** What rows show and nobody searches for: the visitor's machine and place at the time, and a lead as JSON text. */
export interface HistoryDetailTable {
  id: number
  clueinfo: string
  currentvisitpages: number
  ip: string
  iplocation: string
  country: string
  province: string
  city: string
  os: string
  browser: string
  useragent: string
  lng: string
}

/** One row for each of several values that a conversation has, such as `tag 7`. */
export interface HistoryMarkTable {
  mark: string
  id: number
}

/** An agent's export, the only one until it is given up; its file lies beside the database. */
export interface HistoryExportTable {
  tsid: string
  agentid: number
  /** 1 being prepared, 2 ready, 3 failed. */
  status: number
  createtime: number
  /** How many conversations it holds, once it is ready. */
  total: number
}

/** The texts that are searched for words: the columns of `history_search`. */
export type HistoryText =
  'visitorname' | 'pagerefer' | 'pageurl' | 'chatpage' | 'searchkey' | 'ssum' | 'chatcontent'

export interface HistoryTables {
  history: HistoryTable
  history_details: HistoryDetailTable
  history_marks: HistoryMarkTable
  /** Conversations that have ended or changed since they were entered. */
  history_changes: { sessionid: string }
  /** Those that could not be entered; the next start tries them again. */
  history_failures: { sessionid: string }
  history_exports: HistoryExportTable
}

export const historyMigrations: Migration[] = [
  {
    name: 'history-1',
    sql: `
      CREATE TABLE history (
        id INTEGER PRIMARY KEY,
        sessionid TEXT NOT NULL UNIQUE,
        visitorid TEXT NOT NULL,
        accessway INTEGER NOT NULL,
        appid TEXT NOT NULL,
        firstchatoid INTEGER NOT NULL,
        firstchatgid INTEGER NOT NULL,
        firstchatrid INTEGER NOT NULL,
        servedby INTEGER NOT NULL,
        score INTEGER NOT NULL,
        sessiontype INTEGER NOT NULL,
        clued INTEGER NOT NULL,
        refertype INTEGER NOT NULL,
        stayspan INTEGER NOT NULL,
        responsetime INTEGER,
        vcount INTEGER NOT NULL,
        ocount INTEGER NOT NULL,
        ip TEXT NOT NULL
      );
      CREATE INDEX history_by_visitorid ON history (visitorid);
      CREATE INDEX history_by_accessway ON history (accessway, appid);
      CREATE INDEX history_by_firstchatoid ON history (firstchatoid);
      CREATE INDEX history_by_firstchatgid ON history (firstchatgid);
      CREATE INDEX history_by_firstchatrid ON history (firstchatrid);
      CREATE INDEX history_by_score ON history (score);
      CREATE INDEX history_by_sessiontype ON history (sessiontype);
      CREATE INDEX history_by_clued ON history (clued);
      CREATE INDEX history_by_refertype ON history (refertype);
      CREATE INDEX history_by_stayspan ON history (stayspan);
      CREATE INDEX history_by_responsetime ON history (responsetime);
      CREATE INDEX history_by_vcount ON history (vcount);
      CREATE INDEX history_by_ocount ON history (ocount);
      CREATE INDEX history_by_ip ON history (ip);
      CREATE TABLE history_details (
        id INTEGER PRIMARY KEY,
        clueinfo TEXT NOT NULL,
        currentvisitpages INTEGER NOT NULL,
        ip TEXT NOT NULL,
        iplocation TEXT NOT NULL,
        country TEXT NOT NULL,
        province TEXT NOT NULL,
        city TEXT NOT NULL,
        os TEXT NOT NULL,
        browser TEXT NOT NULL,
        useragent TEXT NOT NULL,
        lng TEXT NOT NULL
      );

      CREATE TABLE history_marks (mark TEXT NOT NULL, id INTEGER NOT NULL, PRIMARY KEY (mark, id)) WITHOUT ROWID;
      CREATE INDEX history_marks_by_id ON history_marks (id);
      CREATE TABLE history_accounts (
        kind INTEGER NOT NULL, appid TEXT NOT NULL, appname TEXT NOT NULL, PRIMARY KEY (kind, appid)
      ) WITHOUT ROWID;

      CREATE VIRTUAL TABLE history_search USING fts5 (
        visitorname, pagerefer, pageurl, chatpage, searchkey, ssum, chatcontent,
        content = '', contentless_delete = 1, tokenize = 'trigram'
      );
      CREATE VIRTUAL TABLE history_search_terms USING fts5vocab (history_search, row);

      CREATE TABLE history_changes (sessionid TEXT PRIMARY KEY) WITHOUT ROWID;
      CREATE INDEX session_agents_by_session ON session_agents (sessionid);
      CREATE TRIGGER history_session AFTER UPDATE ON sessions
        WHEN NEW.endtime > 0 OR NEW.status = 0 OR OLD.status = 0
      BEGIN
        INSERT OR IGNORE INTO history_changes VALUES (NEW.sessionid);
      END;
      CREATE TRIGGER history_score AFTER INSERT ON scores BEGIN
        INSERT OR IGNORE INTO history_changes VALUES (NEW.sessionid);
      END;
      CREATE TRIGGER history_visitor AFTER UPDATE OF remark, nickname, tagids ON visitors
        WHEN (OLD.remark, OLD.nickname, OLD.tagids) <> (NEW.remark, NEW.nickname, NEW.tagids)
      BEGIN
        INSERT OR IGNORE INTO history_changes SELECT sessionid FROM history WHERE visitorid = NEW.visitorid;
      END;
      CREATE TRIGGER history_customer AFTER UPDATE OF phone, email, qq, weixin ON customers BEGIN
        INSERT OR IGNORE INTO history_changes SELECT sessionid FROM history WHERE visitorid = NEW.visitorid;
      END;
      INSERT OR IGNORE INTO history_changes
        SELECT sessionid FROM sessions
        WHERE endtime > 0 OR (status = 0 AND requesttime = 0);
    `,
  },
  {
    name: 'history-2',
    sql: `
      CREATE TABLE history_exports (
        tsid TEXT PRIMARY KEY,
        agentid INTEGER NOT NULL UNIQUE,
        status INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        wanted TEXT NOT NULL
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'history-3',
    sql: 'CREATE TABLE history_failures (sessionid TEXT PRIMARY KEY) WITHOUT ROWID',
  },
  {
    // Exports are jobs since; one that was interrupted before has to be ordered again.
    name: 'history-4',
    sql: `
      UPDATE history_exports SET status = 3 WHERE status = 1;
      ALTER TABLE history_exports DROP COLUMN wanted;
      INSERT INTO jobs (kind, about, data, due, createtime)
        SELECT 'history.removeExport', '', json_quote(tsid), createtime + 604800000, createtime FROM history_exports;
    `,
  },
  {
    // Who was only written to stands there once they have answered.
    name: 'history-5',
    sql: `
      INSERT OR IGNORE INTO history_changes
        SELECT h.sessionid FROM history h JOIN sessions s ON s.sessionid = h.sessionid
        JOIN visitors v ON v.visitorid = s.visitorid
        WHERE (
          CASE
            WHEN v.accessway IN (100, 108) THEN s.createtime
            WHEN s.requesttime > 0 THEN s.requesttime
            WHEN s.vcount > 0 THEN s.lastmsgtime
          END
        ) IS NULL;
    `,
  },
  {
    name: 'history-6',
    sql: `
      INSERT OR IGNORE INTO history_marks
        SELECT 'city ' || CASE WHEN city LIKE '%市' THEN substr(city, 1, length(city) - 1) ELSE city END, id
        FROM history_details WHERE city <> ''
    `,
  },
  {
    // A new column of every conversation was filled: nothing of it shows in the history, and to enter all anew would hold up
    // live messages for a quarter of an hour.
    name: 'history-7',
    sql: `
      DELETE FROM history_changes WHERE sessionid IN (SELECT sessionid FROM history);
      INSERT OR IGNORE INTO history_changes
        SELECT h.sessionid FROM history h JOIN sessions s ON s.sessionid = h.sessionid
        JOIN visitors v ON v.visitorid = s.visitorid
        WHERE (
          CASE
            WHEN v.accessway IN (100, 108) THEN s.createtime
            WHEN s.requesttime > 0 THEN s.requesttime
            WHEN s.vcount > 0 THEN s.lastmsgtime
          END
        ) IS NULL;
    `,
  },
  {
    name: 'history-8',
    sql: 'ALTER TABLE history_exports ADD COLUMN total INTEGER NOT NULL DEFAULT 0',
  },
]
