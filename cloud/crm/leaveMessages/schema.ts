import type { Generated } from 'kysely'
import type { LeaveMessageEntry, LeaveStatus } from '@/contract/leaveMessages'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

/** What visitors left while nobody took their conversation: one for each visit. */
export interface LeaveMessageTable {
  id: Generated<number>
  sessionid: string
  visitorid: string
  accessway: number
  status: LeaveStatus
  /** The agent who has to answer; 0 for nobody. */
  operatorid: number
  lastmsg: string
  createtime: number
  /** When it was settled; 0 as long as it isn't. */
  settledtime: number
}

/** The agents who have to do with a left message: whose it is or who changed its status, and who wrote to it. */
export interface LeaveAgentTable {
  agentid: number
  leaveid: number
  handles: Flag
  replied: Flag
}

/** Messages, answers, notes and changes of the status. */
export interface LeaveEntryTable {
  id: Generated<number>
  leaveid: number
  clientmsgid: string
  msgtype: LeaveMessageEntry['msgtype']
  contenttype: number
  content: string
  createtime: number
  operatorid: number
  state: number
  /** The message of the conversation that it shows, where an agent wrote it; 0 for all else. */
  messageid: Generated<number>
}

export interface LeaveMessageTables {
  leave_messages: LeaveMessageTable
  leave_agents: LeaveAgentTable
  leave_entries: LeaveEntryTable
}

export const leaveMessageMigrations: Migration[] = [
  {
    name: 'leavemessages-1',
    sql: `
      CREATE TABLE leave_messages (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        sessionid TEXT NOT NULL UNIQUE,
        visitorid TEXT NOT NULL,
        accessway INTEGER NOT NULL,
        status INTEGER NOT NULL,
        operatorid INTEGER NOT NULL,
        lastmsg TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        settledtime INTEGER NOT NULL
      );
      CREATE INDEX leave_messages_by_time ON leave_messages (createtime);
      CREATE INDEX leave_messages_by_status ON leave_messages (status, createtime);
      CREATE INDEX leave_messages_by_channel ON leave_messages (accessway, createtime);
      CREATE INDEX leave_messages_by_visitor ON leave_messages (visitorid);
      CREATE TABLE leave_agents (
        agentid INTEGER NOT NULL,
        leaveid INTEGER NOT NULL,
        handles INTEGER NOT NULL DEFAULT 0,
        replied INTEGER NOT NULL DEFAULT 0,
        PRIMARY KEY (agentid, leaveid)
      ) WITHOUT ROWID;
      CREATE INDEX leave_agents_by_message ON leave_agents (leaveid);
      CREATE TABLE leave_entries (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        leaveid INTEGER NOT NULL,
        clientmsgid TEXT NOT NULL,
        msgtype INTEGER NOT NULL,
        contenttype INTEGER NOT NULL,
        content TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        operatorid INTEGER NOT NULL,
        state INTEGER NOT NULL
      );
      CREATE INDEX leave_entries_by_message ON leave_entries (leaveid, id);
    `,
  },
  {
    name: 'leavemessages-2',
    sql: `
      INSERT INTO leave_settlements (time, agentid, leaveid, status, span)
        SELECT e.createtime, e.operatorid, e.leaveid, iif(e.msgtype = 3, 3, 2), e.createtime - max(m.createtime, coalesce((
          SELECT max(o.createtime) FROM leave_entries o WHERE o.leaveid = e.leaveid AND o.msgtype = 4 AND o.id < e.id
        ), 0))
        FROM leave_entries e JOIN leave_messages m ON m.id = e.leaveid WHERE e.msgtype IN (3, 5) ORDER BY e.id;
    `,
  },
  {
    name: 'leavemessages-3',
    sql: 'ALTER TABLE leave_entries ADD COLUMN messageid INTEGER NOT NULL DEFAULT 0',
  },
]
