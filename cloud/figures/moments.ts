import { accessway } from '@/contract/enums'
import { cameAt } from '../chat/visits'
import type { Migration } from '../store/store'
import {
  addToPart,
  begin,
  changeChat,
  keepLabels,
  keepPage,
  keepVisitor,
  newSession,
  trigger,
} from './triggers'

/** Keeps when the conversation began and since when somebody is known, for the rows `which` of `counted_chats`. */
const keepTimes = (which: string) => `
  UPDATE counted_chats SET began = nullif(s.requesttime, 0) FROM sessions s
    WHERE s.sessionid = counted_chats.sessionid AND ${which};
  UPDATE counted_people SET firstvisit = coalesce(min(firstvisit, f.came), firstvisit, f.came),
      firstchat = coalesce(min(firstchat, f.began), firstchat, f.began)
    FROM (
      SELECT person, min(id) / 1000 AS came, min(began) AS began FROM counted_chats
      WHERE ${which} AND id > 0 GROUP BY person
    ) f WHERE f.person = counted_people.id;`

const ofSession = keepTimes('counted_chats.sessionid = NEW.sessionid')
const CAME = `(SELECT ${cameAt('v', 'NEW')} FROM visitors v WHERE v.visitorid = NEW.visitorid)`

/** As long as only the company has written, a row belongs to no time. */
const putAside = `UPDATE counted_chats SET id = (SELECT min(0, min(id)) - 1 FROM counted_chats)
  WHERE sessionid = NEW.sessionid AND ${CAME} IS NULL;`

/** The columns that hold an id, the row's own last. */
const holders = [
  ['counted_parts', 'chat'],
  ['counted_labels', 'chat'],
  ['counted_chats', 'id'],
] as const

/** Somebody answers what the company wrote. */
const takeBack = holders
  .map(
    ([table, column]) => `UPDATE ${table} SET ${column} = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0)) FROM (SELECT ${CAME} AS came) t
        LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE ${column} = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);`,
  )
  .join('\n')

/** For an AI employee ratings name no agent. */
const rated = (score: string) => `iif(${score}.agentid, ${score}.agentid, coalesce((
    SELECT lastchatoid FROM sessions s WHERE s.sessionid = counted_chats.sessionid AND lastchatotype = 1
  ), firstrobot))`

const keepAccount = (which: string) => `
  INSERT INTO counted_accounts (accessway, appid, appname) SELECT accessway, appid, appname FROM visitors
    WHERE accessway <> ${accessway.colleague} AND ${which} ON CONFLICT DO NOTHING;`

/** Of an AI employee and an agent the AI employee came first, unless somebody handed it the conversation. */
const FIRST_OF_BOTH = `iif((
    SELECT totype = 1 AND toid = firstrobot FROM chat_transfers t
    WHERE t.sessionid = counted_chats.sessionid AND ((totype, toid) = (1, firstrobot) OR (fromtype, fromid) = (1, firstrobot))
    ORDER BY id LIMIT 1
  ), firstagent, firstrobot)`

/** Finds for what was counted without it when it happened, who received the visitor and whom the visitor rated. */
export const momentsFromBefore = `
  CREATE TABLE counting_moves AS
    SELECT c.id AS former, iif(
        came, came * 1000 + 500 + row_number() OVER (PARTITION BY came ORDER BY c.id), -row_number() OVER (ORDER BY c.id)
      ) AS id
    FROM (SELECT s.sessionid, s.createtime, ${cameAt('v', 's')} AS came FROM sessions s JOIN visitors v USING (visitorid))
    JOIN counted_chats c USING (sessionid) WHERE came IS NULL OR came > createtime + 1000;
  ${holders
    .map(
      ([table, column]) =>
        `UPDATE ${table} SET ${column} = m.id FROM counting_moves m WHERE ${table}.${column} = m.former;`,
    )
    .join('\n  ')}
  DROP TABLE counting_moves;
  UPDATE counted_people SET firstvisit = NULL, firstchat = NULL;
  ${keepTimes('true')}
  CREATE INDEX counting_transfers ON chat_transfers (sessionid);
  UPDATE counted_chats SET receiver = iif(firstagent AND firstrobot, ${FIRST_OF_BOTH}, firstagent + firstrobot);
  DROP INDEX counting_transfers;
  UPDATE counted_chats SET rated = ${rated('r')} FROM scores r WHERE r.sessionid = counted_chats.sessionid;
  ${keepAccount('visitorid IN (SELECT visitorid FROM new_leads)')}`

/** Most conversations begin within these ten minutes of their visit; the others are found by an index. */
export const SOON = 600_000
export const isLate = `began >= id / 1000 + ${SOON}`

export const moments: Migration = {
  name: 'figures-4',
  sql: `
    ALTER TABLE counted_chats ADD COLUMN began INTEGER;
    ALTER TABLE counted_chats ADD COLUMN receiver INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE counted_chats ADD COLUMN rated INTEGER NOT NULL DEFAULT 0;
    ${['begin', 'visits', 'opening', 'agents', 'scores', 'leads'].map((name) => `DROP TRIGGER counted_${name};`).join('\n')}
    ${momentsFromBefore}
    CREATE INDEX counted_late_chats ON counted_chats (began) WHERE ${isLate};
    CREATE INDEX counted_handovers ON counted_parts (chat) WHERE handedout + handedin > 0;

    ${trigger(
      'begin',
      newSession,
      keepVisitor,
      keepPage('NEW.pageurl'),
      keepPage('NEW.chatpage'),
      begin,
      putAside,
      ofSession,
      keepLabels,
    )}
    ${trigger(
      'opening',
      'UPDATE OF requesttime ON sessions WHEN OLD.requesttime <> NEW.requesttime AND NEW.requesttime > 0',
      takeBack,
      changeChat('opened = 1, sessiontype = NULL'),
      ofSession,
    )}
    ${trigger(
      'unserved',
      'UPDATE OF vcount ON sessions WHEN OLD.vcount = 0 AND NEW.vcount > 0 AND NEW.requesttime = 0',
      takeBack,
      ofSession,
    )}
    ${trigger(
      'agents',
      'INSERT ON session_agents',
      addToPart('NEW.agenttype', 'NEW.agentid', { said: '0' }),
      changeChat(`parts = parts + 1, receiver = iif(receiver, receiver, NEW.agentid),
        firstagent = iif(NEW.agenttype = 0 AND firstagent = 0, NEW.agentid, firstagent),
        firstrobot = iif(NEW.agenttype = 1 AND firstrobot = 0, NEW.agentid, firstrobot)`),
    )}
    ${trigger('scores', 'INSERT ON scores', changeChat(`score = iif(NEW.score = 1, 1, 2), rated = ${rated('NEW')}`))}
    ${trigger(
      'leads',
      'INSERT ON new_leads',
      changeChat('leads = leads + 1'),
      keepAccount('visitorid = NEW.visitorid'),
    )}
  `,
}

export const sinceFromBefore =
  'UPDATE counted_chats SET since = p.firstvisit FROM counted_people p WHERE p.id = person;'

/** Keeps since when somebody is known with each of their visits, so that new visitors are told without looking them up. */
export const firstVisits: Migration = {
  name: 'figures-5',
  sql: `
    ALTER TABLE counted_chats ADD COLUMN since INTEGER;
    ${sinceFromBefore}
    ${trigger(
      'since',
      'UPDATE OF began ON counted_chats',
      `UPDATE counted_chats SET since = coalesce((SELECT firstvisit FROM counted_people WHERE id = NEW.person), id / 1000)
        WHERE id = NEW.id;`,
    )}
  `,
}
