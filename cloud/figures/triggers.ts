/*
 * Builds SQL text for triggers that copy what happens in the chat tables into compact `counted_`
 * rows. The fragments read `NEW`, so they work only inside a trigger body. A new session first
 * gets its person, account, place and pages, then its chat row that looks up their ids, and last
 * its labels, which need the id of that chat row. Later events find the row by `sessionid` and add
 * to it or overwrite single columns.
 */
import { accessway } from '@/contract/enums'

/** The row of a text or a combination in one of the small tables; 0 for none. */
export const pageRow = (address: string) =>
  `coalesce((SELECT id FROM counted_pages WHERE address = ${address}), 0)`

/**
 * The outer brackets keep the OR together wherever the text is put, and the result is 1 or 0 as
 * the `mobile` column holds it.
 */
export const isMobile = (useragent: string) => `(${useragent} LIKE '%Mobi%' OR ${useragent} LIKE '%Android%')`

/**
 * Has to run before `pageRow` looks up the same address, which would otherwise give 0. An empty
 * address makes no row, and a known one keeps its id.
 */
export const keepPage = (address: string) =>
  `INSERT INTO counted_pages (address) SELECT ${address} WHERE ${address} <> '' ON CONFLICT DO NOTHING;`

/**
 * Null when the session isn't counted, as with talks between colleagues.
 */
const chatOf = (sessionid: string) => `(SELECT id FROM counted_chats WHERE sessionid = ${sessionid})`

/** In whole seconds, as lists show it. */
export const chatSpan = (session: string) =>
  `CASE WHEN ${session}.requesttime > 0 AND ${session}.endtime > ${session}.requesttime
    THEN (${session}.endtime - ${session}.requesttime + 500) / 1000 ELSE 0 END`

/**
 * The null check lets the first conversation that opens win; later ones change nothing.
 */
const firstChat = `UPDATE counted_people SET firstchat = ${chatOf('NEW.sessionid')}
  WHERE visitorid = NEW.visitorid AND firstchat IS NULL;`

/**
 * Turns a list like ',3,5,' into '[3,5]' and so into two rows; an empty list gives '[]' and none.
 * DISTINCT matters because a tag named twice would break the primary key and fail the change to
 * the session.
 */
export const keepLabels = `INSERT INTO counted_labels
  SELECT DISTINCT value, ${chatOf('NEW.sessionid')} FROM json_each('[' || trim(NEW.stagids, ',') || ']')
  WHERE ${chatOf('NEW.sessionid')} IS NOT NULL;`

/** Adds to a part in a conversation, which begins with it for whoever gets one handed over. */
export const addToPart = (agenttype: string, agentid: string, changes: Record<string, string>) => `
  INSERT INTO counted_parts (chat, agenttype, agentid, ${Object.keys(changes).join(', ')})
    SELECT id, ${agenttype}, ${agentid}, ${Object.values(changes).join(', ')}
    FROM counted_chats WHERE sessionid = NEW.sessionid AND ${agentid} > 0
    ON CONFLICT DO UPDATE SET ${Object.keys(changes)
      .map((column) =>
        column === 'firstspan'
          ? 'firstspan = coalesce(firstspan, excluded.firstspan)'
          : `${column} = ${column} + excluded.${column}`,
      )
      .join(', ')};`

/**
 * Bare column names in `changes` mean the old values, so `views = views + 1` counts up. Without a
 * counted row nothing happens. A `where` has to bring its own AND.
 */
export const changeChat = (changes: string, where = '') =>
  `UPDATE counted_chats SET ${changes} WHERE sessionid = NEW.sessionid ${where};`

/**
 * `when` holds the event, the table and any WHEN condition. The acts run in the given order, and
 * each must end with its own semicolon.
 */
export const trigger = (name: string, when: string, ...acts: string[]) =>
  `CREATE TRIGGER counted_${name} AFTER ${when} BEGIN ${acts.join('\n')} END;`

/**
 * The id is the second of creation times 1000 plus a running number: with 1700000000000 and
 * 1700000000001 taken, the next is 1700000000002. `keepVisitor` must have run, since a missing
 * person, account or place gives null, which these columns refuse. `isvisit` turns 0 if the
 * session that the visitor's row names at that moment has ended without the visitor leaving. A
 * visit without a conversation is graded 0 at once, an opened one stays null until the history
 * grades it.
 */
export const begin = `INSERT INTO counted_chats (
    id, person, account, place, mobile, landing, chatpage, isvisit, opened, vcount, ocount, chaspan, sessiontype, sessionid
  )
  SELECT max(NEW.createtime * 1000, coalesce((
      SELECT max(id) + 1 FROM counted_chats WHERE id BETWEEN NEW.createtime * 1000 AND NEW.createtime * 1000 + 999
    ), 0)),
    (SELECT id FROM counted_people WHERE visitorid = v.visitorid),
    (SELECT id FROM counted_accounts WHERE accessway = v.accessway AND appid = v.appid),
    (SELECT id FROM counted_places WHERE (country, province, city) = (v.country, v.province, v.city)),
    ${isMobile('v.useragent')}, ${pageRow('NEW.pageurl')}, ${pageRow('NEW.chatpage')},
    NOT EXISTS (SELECT 1 FROM sessions p WHERE p.sessionid = v.sessionid AND p.endtime > 0 AND p.leavetime = 0),
    NEW.requesttime > 0, NEW.vcount, NEW.ocount, ${chatSpan('NEW')}, iif(NEW.requesttime > 0, NULL, 0), NEW.sessionid
  FROM visitors v WHERE v.visitorid = NEW.visitorid;`

/**
 * Rows that exist are left alone, so an account keeps the `appname` it was first seen with.
 */
export const keepVisitor = `
  INSERT INTO counted_people (visitorid) VALUES (NEW.visitorid) ON CONFLICT DO NOTHING;
  INSERT INTO counted_accounts (accessway, appid, appname)
    SELECT accessway, appid, appname FROM visitors WHERE visitorid = NEW.visitorid ON CONFLICT DO NOTHING;
  INSERT INTO counted_places (country, province, city)
    SELECT country, province, city FROM visitors WHERE visitorid = NEW.visitorid ON CONFLICT DO NOTHING;`

/**
 * Without a row in `visitors` the comparison is null and the trigger doesn't fire, so the visitor
 * must be stored before the session.
 */
export const newSession = `INSERT ON sessions
  WHEN (SELECT accessway FROM visitors WHERE visitorid = NEW.visitorid) <> ${accessway.colleague}`

/** The first ones; `moments.ts` has replaced some. */
export const triggers = [
  trigger(
    'begin',
    newSession,
    keepVisitor,
    keepPage('NEW.pageurl'),
    keepPage('NEW.chatpage'),
    begin,
    `UPDATE counted_people SET firstchat = ${chatOf('NEW.sessionid')}
      WHERE visitorid = NEW.visitorid AND firstchat IS NULL AND NEW.requesttime > 0;`,
    keepLabels,
  ),
  trigger(
    'opening',
    'UPDATE OF requesttime ON sessions WHEN OLD.requesttime = 0 AND NEW.requesttime > 0',
    changeChat('opened = 1, sessiontype = NULL'),
    firstChat,
  ),
  trigger(
    'messages',
    'UPDATE OF vcount, ocount ON sessions WHEN (OLD.vcount, OLD.ocount) <> (NEW.vcount, NEW.ocount)',
    changeChat('vcount = NEW.vcount, ocount = NEW.ocount'),
  ),
  trigger(
    'end',
    'UPDATE OF endtime ON sessions WHEN OLD.endtime <> NEW.endtime',
    changeChat(`chaspan = ${chatSpan('NEW')}`),
  ),
  trigger(
    'chatpage',
    'UPDATE OF chatpage ON sessions WHEN OLD.chatpage <> NEW.chatpage',
    keepPage('NEW.chatpage'),
    changeChat(`chatpage = ${pageRow('NEW.chatpage')}`),
  ),
  trigger(
    'labels',
    'UPDATE OF stagids ON sessions WHEN OLD.stagids <> NEW.stagids',
    `DELETE FROM counted_labels WHERE chat = ${chatOf('NEW.sessionid')};`,
    keepLabels,
  ),
  trigger('grade', 'INSERT ON history', changeChat('sessiontype = NEW.sessiontype')),
  trigger(
    'agents',
    'INSERT ON session_agents',
    addToPart('NEW.agenttype', 'NEW.agentid', { said: '0' }),
    changeChat(`parts = parts + 1,
      firstagent = iif(NEW.agenttype = 0 AND firstagent = 0, NEW.agentid, firstagent),
      firstrobot = iif(NEW.agenttype = 1 AND firstrobot = 0, NEW.agentid, firstrobot)`),
  ),
  trigger(
    'responses',
    'INSERT ON response_times',
    addToPart('NEW.agenttype', 'NEW.agentid', {
      responses: '1',
      responsespan: 'NEW.span',
      firstspan: 'NEW.span',
    }),
    changeChat(`responses = responses + 1, responsespan = responsespan + NEW.span,
      firstspan = coalesce(firstspan, NEW.span)`),
  ),
  trigger(
    'transfers',
    'INSERT ON chat_transfers',
    addToPart('NEW.fromtype', 'NEW.fromid', { handedout: '1' }),
    addToPart('NEW.totype', 'NEW.toid', { handedin: '1' }),
  ),
  trigger(
    'invitations',
    'INSERT ON score_invitations WHEN NEW.agentid > 0',
    addToPart('0', 'NEW.agentid', { invites: '1' }),
    changeChat('invites = invites + 1'),
  ),
  trigger('scores', 'INSERT ON scores', changeChat('score = iif(NEW.score = 1, 1, 2)')),
  trigger('leads', 'INSERT ON new_leads', changeChat('leads = leads + 1')),
  trigger('views', 'INSERT ON page_visits', changeChat('views = views + 1')),
  trigger(
    'customers',
    'INSERT ON new_customers',
    `INSERT INTO counted_people (visitorid, customersince) VALUES (NEW.visitorid, NEW.time)
      ON CONFLICT DO UPDATE SET customersince = coalesce(customersince, NEW.time);`,
  ),
].join('\n')
