/*
 * Builds one SQL script that fills the counting tables from the sessions, messages and other
 * records already stored. Its order matters: people, accounts, places and pages come first because
 * each conversation refers to their ids, and conversations come before labels and parts, which
 * find them by `sessionid`. Parts are filled in several passes, where a conflict updates just the
 * columns of that pass. The answers of AI employees are summed last, from the finished parts. Ids
 * follow `createtime`: two sessions at 1700 become 1700000 and 1700001, so the smallest id of a
 * person's opened conversations is the first one.
 */
import { accessway, msgType } from '@/contract/enums'
import { chatSpan, isMobile, pageRow } from './triggers'

/**
 * A subquery for a single value about the session `s` of the surrounding query; the table looked
 * into is always `f`. What is passed as `where` is appended to a condition, so it has to begin
 * with AND. Without matching rows `count(*)` gives 0, but `min`, `sum` or a plain column gives
 * NULL. Callers therefore add `coalesce` where 0 is meant, while the first answer's span stays
 * NULL, so that averages skip conversations without one.
 */
const fact = (table: string, what: string, where = '') =>
  `(SELECT ${what} FROM ${table} f WHERE f.sessionid = s.sessionid ${where})`

/** Where a conversation began: "https://shop.example/". */
const site = (address: string) => `substr(${address}, 1, 8 + instr(substr(${address} || '/', 9), '/'))`

/** A link from another site, or the engine that the history has found. */
const source = `CASE WHEN h.refertype > 1 THEN h.refertype
  WHEN s.pagerefer = '' OR ${site('s.pagerefer')} = ${site('s.pageurl')} THEN 0 ELSE 1 END`

/**
 * The alternatives are joined by OR without parentheses around them, so whoever negates the result
 * must add these, or NOT would apply to the first alone. The backslashes are part of what is
 * searched for, as quotes are escaped where JSON is stored as a string within JSON; LIKE takes
 * them literally in SQLite. Messages of agents that match are left out of what they said.
 */
const isNote = (content: string) =>
  ['replytype\\":1', 'replytype\\":\\"1\\"', 'entsenshit']
    .map((mark) => `${content} LIKE '%${mark}%'`)
    .join(' OR ')

/**
 * Comparing `msgtype` with `robotmsg` yields 1 or 0, which is stored directly as `agenttype`. The
 * filter must therefore let no other types through, or they would count as said by an agent.
 */
const { operatormsg, robotmsg } = msgType

/** Each is looked up for every conversation, this one time. */
const lookedUp = {
  response_times: 'sessionid, agentid',
  score_invitations: 'sessionid',
  new_leads: 'sessionid',
  new_customers: 'visitorid',
}
/**
 * Used once to create the indexes and once to drop them, so both work on the same list and a table
 * added above gets both. For `response_times` the first gives "CREATE INDEX
 * counting_response_times ON response_times (sessionid, agentid);". The pieces are joined by line
 * breaks only, so each has to bring its own semicolon.
 */
const eachTable = (sql: (table: string, columns: string) => string) =>
  Object.entries(lookedUp)
    .map(([table, columns]) => sql(table, columns))
    .join('\n')

/** Counts what has happened before these tables were there. */
export const fromBefore = `
  ${eachTable((table, columns) => `CREATE INDEX counting_${table} ON ${table} (${columns});`)}
  INSERT INTO counted_people (visitorid, customersince)
    SELECT visitorid, (SELECT min(time) FROM new_customers n WHERE n.visitorid = v.visitorid)
    FROM visitors v WHERE accessway <> ${accessway.colleague};
  INSERT INTO counted_accounts (accessway, appid, appname)
    SELECT accessway, appid, max(appname) FROM visitors
    WHERE accessway <> ${accessway.colleague} GROUP BY accessway, appid;
  INSERT INTO counted_places (country, province, city) SELECT DISTINCT country, province, city FROM (
    SELECT country, province, city FROM visitors UNION ALL SELECT country, province, city FROM history_details
  );
  INSERT INTO counted_pages (address) SELECT pageurl FROM sessions WHERE pageurl <> ''
    UNION SELECT chatpage FROM sessions WHERE chatpage <> ''
    UNION SELECT s.pagerefer FROM sessions s LEFT JOIN history h USING (sessionid) WHERE (${source}) = 1;

  INSERT INTO counted_chats (
    id, person, account, place, mobile, source, landing, referrer, chatpage, isvisit, opened, vcount, ocount, chaspan,
    sessiontype, firstspan, responses, responsespan, score, invites, leads, views, firstagent, firstrobot, parts, sessionid
  )
  SELECT s.createtime * 1000 + row_number() OVER (PARTITION BY s.createtime ORDER BY s.sessionid) - 1,
    p.id, a.id, w.id, ${isMobile('coalesce(d.useragent, v.useragent)')}, ${source},
    ${pageRow('s.pageurl')}, CASE WHEN (${source}) = 1 THEN ${pageRow('s.pagerefer')} ELSE 0 END, ${pageRow('s.chatpage')},
    NOT EXISTS (SELECT 1 FROM sessions b WHERE b.sessionid = s.lastsid AND b.endtime > 0 AND b.leavetime = 0),
    s.requesttime > 0, s.vcount, s.ocount, ${chatSpan('s')},
    coalesce(h.sessiontype, iif(s.requesttime > 0, NULL, 0)),
    ${fact('response_times', 'min(span)', 'AND f.isfirst = 1')},
    ${fact('response_times', 'count(*)')}, ${fact('response_times', 'coalesce(sum(span), 0)')},
    coalesce(${fact('scores', 'iif(score = 1, 1, 2)')}, 0),
    ${fact('score_invitations', 'count(*)', 'AND f.agentid > 0')},
    ${fact('new_leads', 'count(*)')}, ${fact('page_visits', 'count(*)')},
    CAST(s.chatoperatorids AS INTEGER),
    coalesce(${fact('session_agents', 'min(agentid)', 'AND f.agenttype = 1')}, 0),
    ${fact('session_agents', 'count(*)')}, s.sessionid
  FROM sessions s JOIN visitors v USING (visitorid)
  JOIN counted_people p ON p.visitorid = v.visitorid
  JOIN counted_accounts a ON a.accessway = v.accessway AND a.appid = v.appid
  LEFT JOIN history h ON h.sessionid = s.sessionid LEFT JOIN history_details d ON d.id = h.id
  JOIN counted_places w ON (w.country, w.province, w.city) =
    (coalesce(d.country, v.country), coalesce(d.province, v.province), coalesce(d.city, v.city));
  UPDATE counted_people SET firstchat =
    (SELECT min(c.id) FROM counted_chats c WHERE c.person = counted_people.id AND c.opened = 1);
  INSERT INTO counted_labels SELECT DISTINCT t.value, c.id
    FROM sessions s JOIN counted_chats c USING (sessionid) JOIN json_each('[' || trim(s.stagids, ',') || ']') t;

  INSERT INTO counted_parts (chat, agenttype, agentid)
    SELECT c.id, agenttype, agentid FROM session_agents JOIN counted_chats c USING (sessionid);
  INSERT INTO counted_parts (chat, agenttype, agentid, said)
    SELECT c.id, msgtype = ${robotmsg}, sender, count(*)
    FROM messages m JOIN counted_chats c USING (sessionid)
    WHERE sender > 0 AND (msgtype = ${robotmsg} OR msgtype = ${operatormsg} AND NOT (${isNote('content')}))
    GROUP BY 1, 2, 3 ON CONFLICT DO UPDATE SET said = excluded.said;
  INSERT INTO counted_parts (chat, agenttype, agentid, responses, responsespan, firstspan)
    SELECT c.id, agenttype, agentid, count(*), sum(span), (
      SELECT span FROM response_times f WHERE f.sessionid = r.sessionid AND f.agentid = r.agentid ORDER BY f.id LIMIT 1
    )
    FROM response_times r JOIN counted_chats c USING (sessionid) WHERE agentid > 0 GROUP BY 1, 2, 3
    ON CONFLICT DO UPDATE SET responses = excluded.responses, responsespan = excluded.responsespan,
      firstspan = excluded.firstspan;
  INSERT INTO counted_parts (chat, agenttype, agentid, handedout)
    SELECT c.id, fromtype, fromid, count(*) FROM chat_transfers JOIN counted_chats c USING (sessionid)
    WHERE fromid > 0 GROUP BY 1, 2, 3 ON CONFLICT DO UPDATE SET handedout = excluded.handedout;
  INSERT INTO counted_parts (chat, agenttype, agentid, handedin)
    SELECT c.id, totype, toid, count(*) FROM chat_transfers JOIN counted_chats c USING (sessionid)
    WHERE toid > 0 GROUP BY 1, 2, 3 ON CONFLICT DO UPDATE SET handedin = excluded.handedin;
  INSERT INTO counted_parts (chat, agenttype, agentid, invites)
    SELECT c.id, 0, agentid, count(*) FROM score_invitations JOIN counted_chats c USING (sessionid)
    WHERE agentid > 0 GROUP BY 1, 2, 3 ON CONFLICT DO UPDATE SET invites = excluded.invites;
  UPDATE counted_chats SET rcount =
    coalesce((SELECT sum(said) FROM counted_parts p WHERE p.chat = counted_chats.id AND p.agenttype = 1), 0);
  ${eachTable((table) => `DROP INDEX counting_${table};`)}
`
