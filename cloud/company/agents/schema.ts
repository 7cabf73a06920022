import type { Generated } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

export interface CompanyTable {
  accountid: number
  name: string
  /** 0 once the service has been stopped for the company. */
  active: Flag
  industry: Generated<string>
  country: Generated<string>
  province: Generated<string>
  city: Generated<string>
  contact: Generated<string>
  mobile: Generated<string>
  /** In which it was founded: "cn" or "en". */
  language: Generated<string>
}

export interface AgentTable {
  id: Generated<number>
  operatorname: string
  password: string
  avatar: Generated<string>
  roleid: number
  /** The main group, the first of `groupids`. */
  groupid: number
  /** JSON list of group ids. */
  groupids: string
  maxreception: Generated<number>
  createtime: string
  status: Generated<number>
  leavestatus: Generated<number>
  friendlyname: Generated<string>
  signature: Generated<string>
  mobile: Generated<string>
  tel: Generated<string>
  email: Generated<string>
  qq: Generated<string>
  weixin: Generated<string>
  /** Agents that left stay, so that their conversations keep a name. */
  deleted: Generated<Flag>
  /** 1 for the agent who founded the company, and through whom somebody can always get in. */
  isadmin: Generated<Flag>
  /** The agents' order, by which conversations are handed out; see `cloud/ground/ordering.ts`. */
  seq: Generated<number>
  moved: Generated<number>
}

export interface AgentGroupTable {
  id: Generated<number>
  name: string
}

/** Groups that were deleted, by whose names the figures and conversations of their time are still found. */
export interface FormerGroupTable {
  id: number
  name: string
}

export interface RoleTable {
  id: Generated<number>
  rolename: string
  isadmin: Flag
  /** Permission codes joined by commas. */
  permissions: string
  /** Roles stay for the agents that left with them. */
  deleted: Generated<Flag>
}

export interface SigninTable {
  /** The hash of the sign-in's secret id. */
  sid: string
  agentid: number
  since: string
  /** Empty while the sign-in is valid. */
  ended: string
}

/** Each stretch of an agent's state, for the reports on working time. The times are in milliseconds. */
export interface AgentStateTable {
  id: Generated<number>
  agentid: number
  status: number
  leavestatus: number
  since: number
  /** Null while it lasts. */
  until: number | null
}

export interface AccountTables {
  company: CompanyTable
  agents: AgentTable
  agent_groups: AgentGroupTable
  former_groups: FormerGroupTable
  roles: RoleTable
  signins: SigninTable
  agent_states: AgentStateTable
}

export const accountMigrations: Migration[] = [
  {
    name: 'accounts-1',
    sql: `
      CREATE TABLE company (accountid INTEGER PRIMARY KEY, name TEXT NOT NULL, active INTEGER NOT NULL);
      CREATE TABLE roles (
        id INTEGER PRIMARY KEY, rolename TEXT NOT NULL, isadmin INTEGER NOT NULL, permissions TEXT NOT NULL
      );
      CREATE TABLE agent_groups (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL);
      CREATE TABLE agents (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        operatorname TEXT NOT NULL,
        password TEXT NOT NULL,
        avatar TEXT NOT NULL DEFAULT '',
        roleid INTEGER NOT NULL REFERENCES roles (id),
        groupid INTEGER NOT NULL,
        groupids TEXT NOT NULL,
        maxreception INTEGER NOT NULL DEFAULT 99,
        createtime TEXT NOT NULL,
        status INTEGER NOT NULL DEFAULT 0,
        leavestatus INTEGER NOT NULL DEFAULT 0,
        friendlyname TEXT NOT NULL DEFAULT '',
        signature TEXT NOT NULL DEFAULT '',
        mobile TEXT NOT NULL DEFAULT '',
        tel TEXT NOT NULL DEFAULT '',
        email TEXT NOT NULL DEFAULT '',
        qq TEXT NOT NULL DEFAULT '',
        weixin TEXT NOT NULL DEFAULT '',
        wrongpasswords INTEGER NOT NULL DEFAULT 0,
        lockeduntil TEXT NOT NULL DEFAULT '',
        deleted INTEGER NOT NULL DEFAULT 0
      );
      CREATE UNIQUE INDEX agents_by_name ON agents (operatorname) WHERE deleted = 0;
      CREATE TABLE signins (
        sid TEXT PRIMARY KEY,
        agentid INTEGER NOT NULL REFERENCES agents (id),
        since TEXT NOT NULL,
        ended TEXT NOT NULL DEFAULT ''
      );
      CREATE INDEX live_signins ON signins (agentid) WHERE ended = '';
      CREATE TABLE agent_states (
        id INTEGER PRIMARY KEY,
        agentid INTEGER NOT NULL,
        status INTEGER NOT NULL,
        leavestatus INTEGER NOT NULL,
        since TEXT NOT NULL,
        until TEXT
      );
      CREATE INDEX agent_states_by_time ON agent_states (since, agentid);
      CREATE INDEX open_agent_states ON agent_states (agentid) WHERE until IS NULL;
    `,
  },
  {
    // Reports tell agents from robots by their ids: those of agents have six digits.
    name: 'accounts-2',
    sql: `INSERT INTO sqlite_sequence (name, seq)
      SELECT 'agents', 200000 WHERE NOT EXISTS (SELECT 1 FROM agents)`,
  },
  {
    name: 'accounts-3',
    sql: `
      ALTER TABLE agents ADD COLUMN isadmin INTEGER NOT NULL DEFAULT 0;
      UPDATE agents SET isadmin = 1 WHERE id = (
        SELECT MIN(a.id) FROM agents a JOIN roles r ON r.id = a.roleid WHERE r.isadmin = 1
      );
      ALTER TABLE roles ADD COLUMN deleted INTEGER NOT NULL DEFAULT 0;
    `,
  },
  {
    name: 'accounts-4',
    sql: `
      ALTER TABLE agents ADD COLUMN seq REAL NOT NULL DEFAULT 0;
      ALTER TABLE agents ADD COLUMN moved INTEGER NOT NULL DEFAULT 0;
      UPDATE agents SET seq = (SELECT count(*) FROM agents AS other WHERE other.id <= agents.id) * 100000;
      CREATE TRIGGER new_agents_come_last AFTER INSERT ON agents BEGIN
        UPDATE agents SET seq = (SELECT max(seq) FROM agents) + 100000 WHERE id = new.id;
      END;
    `,
  },
  {
    name: 'company-details',
    sql: `
      ALTER TABLE company ADD COLUMN industry TEXT NOT NULL DEFAULT '';
      ALTER TABLE company ADD COLUMN country TEXT NOT NULL DEFAULT '';
      ALTER TABLE company ADD COLUMN province TEXT NOT NULL DEFAULT '';
      ALTER TABLE company ADD COLUMN city TEXT NOT NULL DEFAULT '';
      ALTER TABLE company ADD COLUMN contact TEXT NOT NULL DEFAULT '';
      ALTER TABLE company ADD COLUMN mobile TEXT NOT NULL DEFAULT '';
    `,
  },
  { name: 'accounts-5', sql: 'CREATE INDEX agent_states_by_agent ON agent_states (agentid, since)' },
  {
    // Texts in local time can't tell apart the two hours of the same name where clocks go back.
    name: 'accounts-6',
    sql: `
      CREATE TABLE timed_states (
        id INTEGER PRIMARY KEY,
        agentid INTEGER NOT NULL,
        status INTEGER NOT NULL,
        leavestatus INTEGER NOT NULL,
        since INTEGER NOT NULL,
        until INTEGER
      );
      INSERT INTO timed_states SELECT id, agentid, status, leavestatus,
        unixepoch(since, 'utc') * 1000, max(unixepoch(since, 'utc'), unixepoch(until, 'utc')) * 1000 FROM agent_states;
      DROP TABLE agent_states;
      ALTER TABLE timed_states RENAME TO agent_states;
      CREATE INDEX agent_states_by_time ON agent_states (since, agentid);
      CREATE INDEX agent_states_by_agent ON agent_states (agentid, since);
      CREATE INDEX open_agent_states ON agent_states (agentid) WHERE until IS NULL;
    `,
  },
  { name: 'accounts-7', sql: 'CREATE INDEX agent_states_by_end ON agent_states (until)' },
  { name: 'company-language', sql: `ALTER TABLE company ADD COLUMN language TEXT NOT NULL DEFAULT 'cn'` },
  {
    name: 'wrong-passwords',
    sql: `
      CREATE TABLE wrong_passwords (
        agentid INTEGER NOT NULL, place TEXT NOT NULL, count INTEGER NOT NULL, until INTEGER NOT NULL,
        PRIMARY KEY (agentid, place)
      ) WITHOUT ROWID;
      ALTER TABLE agents DROP COLUMN wrongpasswords;
      ALTER TABLE agents DROP COLUMN lockeduntil;
    `,
  },
  {
    name: 'former-groups',
    sql: `
      CREATE TABLE former_groups (id INTEGER PRIMARY KEY, name TEXT NOT NULL);
      CREATE TRIGGER groups_leave_their_name AFTER DELETE ON agent_groups BEGIN
        INSERT INTO former_groups VALUES (old.id, old.name);
      END;
    `,
  },
]
