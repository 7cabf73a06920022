import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '../store/store'
import { fromBefore } from './fromBefore'
import { firstVisits, moments } from './moments'
import { plainPages } from './pages'
import { triggers } from './triggers'

/**
 * One conversation, or a visit without one, in numbers alone: reports read hundreds of thousands of them at once.
 * Triggers keep these tables in the same change that makes something happen. Talks between colleagues aren't in them.
 */
export interface CountedChatTable {
  /** When the visitor came, and a number below a thousand; below 0 as long as only the company has written. */
  id: number
  person: number
  account: number
  place: number
  /** 1 for a phone. */
  mobile: Flag
  /** How the visitor came: 0 directly, 1 by a link, from 2 on by a search engine; see `chat/sources.ts`. */
  source: number
  /** Rows of `counted_pages`: where the visit began, from where the visitor came by a link, where the chat was opened. */
  landing: number
  referrer: number
  chatpage: number
  /** 0 when the visitor was still there from the conversation before. */
  isvisit: Flag
  /** Whether it came to a conversation, be it without a word. */
  opened: Flag
  /** When the conversation began, in milliseconds; null for a visit without one. And since when somebody is known. */
  began: number | null
  since: number | null
  vcount: number
  /** Messages of agents, and of AI employees. */
  ocount: number
  rcount: number
  /** From its begin to its end in seconds; 0 while it lasts. */
  chaspan: number
  /** How long the visitor waited for the first answer, in milliseconds; null without one. */
  firstspan: number | null
  responses: number
  responsespan: number
  /** 0 not rated, 1 satisfied, 2 dissatisfied; and whom the visitor rated, an agent or an AI employee. */
  score: number
  rated: number
  /** Invitations to a rating that agents sent by hand. */
  invites: number
  leads: number
  views: number
  /** As in the history, which grades it a moment after its end; null until then. */
  sessiontype: number | null
  /** The first agent and the first AI employee, the first of both, and how many took part. */
  firstagent: number
  firstrobot: number
  receiver: number
  parts: number
  sessionid: string
}

/** What an agent (`agenttype` 0) or AI employee (1) had to do with a conversation. */
export interface CountedPartTable {
  chat: number
  agenttype: Flag
  agentid: number
  said: number
  responses: number
  responsespan: number
  firstspan: number | null
  invites: number
  /** How often they handed it to somebody else, and got it from somebody. */
  handedout: number
  handedin: number
}

export interface FigureTables {
  counted_chats: CountedChatTable
  counted_parts: CountedPartTable
  /** The tags that a conversation has. */
  counted_labels: { tagid: number; chat: number }
  /**
   * When somebody first came, when their first conversation began, and since when they are a customer, in milliseconds;
   * null until then.
   */
  counted_people: {
    id: number
    visitorid: string
    firstvisit: number | null
    firstchat: number | null
    customersince: number | null
  }
  counted_accounts: { id: number; accessway: number; appid: string; appname: string }
  counted_places: { id: number; country: string; province: string; city: string }
  /** `page` is the row of the same address without what campaigns append to it; 0 where nothing is. */
  counted_pages: { id: number; address: string; page: number }
}

const numbers = (names: string) =>
  names
    .split(' ')
    .map((name) => `${name} INTEGER NOT NULL DEFAULT 0`)
    .join(', ')

export const figureMigrations: Migration[] = [
  {
    name: 'figures-1',
    sql: `
      CREATE TABLE counted_people (
        id INTEGER PRIMARY KEY, visitorid TEXT NOT NULL UNIQUE, firstchat INTEGER, customersince INTEGER
      );
      CREATE TABLE counted_accounts (
        id INTEGER PRIMARY KEY, accessway INTEGER NOT NULL, appid TEXT NOT NULL, appname TEXT NOT NULL,
        UNIQUE (accessway, appid)
      );
      CREATE TABLE counted_places (
        id INTEGER PRIMARY KEY, country TEXT NOT NULL, province TEXT NOT NULL, city TEXT NOT NULL,
        UNIQUE (country, province, city)
      );
      CREATE TABLE counted_pages (id INTEGER PRIMARY KEY, address TEXT NOT NULL UNIQUE);
      CREATE TABLE counted_chats (
        id INTEGER PRIMARY KEY,
        ${numbers('person account place mobile source landing referrer chatpage isvisit opened')},
        ${numbers('vcount ocount rcount chaspan responses responsespan score invites leads views')},
        ${numbers('firstagent firstrobot parts')},
        firstspan INTEGER,
        sessiontype INTEGER,
        sessionid TEXT NOT NULL UNIQUE
      );
      CREATE TABLE counted_parts (
        chat INTEGER NOT NULL, agenttype INTEGER NOT NULL, agentid INTEGER NOT NULL,
        ${numbers('said responses responsespan invites handedout handedin')},
        firstspan INTEGER,
        PRIMARY KEY (chat, agenttype, agentid)
      ) WITHOUT ROWID;
      CREATE TABLE counted_labels (
        tagid INTEGER NOT NULL, chat INTEGER NOT NULL, PRIMARY KEY (tagid, chat)
      ) WITHOUT ROWID;
      CREATE INDEX counted_labels_by_chat ON counted_labels (chat);
      ${fromBefore}
      ${triggers}
    `,
  },
  {
    name: 'figures-2',
    sql: `
      ALTER TABLE counted_people ADD COLUMN firstvisit INTEGER;
      UPDATE counted_people SET firstvisit = f.id
        FROM (SELECT person, min(id) AS id FROM counted_chats GROUP BY person) f WHERE f.person = counted_people.id;
      CREATE TRIGGER counted_visits AFTER INSERT ON counted_chats BEGIN
        UPDATE counted_people SET firstvisit = NEW.id
          WHERE id = NEW.person AND (firstvisit IS NULL OR firstvisit > NEW.id);
      END;
    `,
  },
  plainPages,
  moments,
  firstVisits,
]
