/*
 * Sums up each conversation or visit in one row of numbers, so that reports can filter and add up
 * without reading messages or history. The first migration creates the tables, fills them from
 * what is already stored, and then installs triggers on `sessions`, `response_times`, `scores` and
 * other source tables. From then on a source row is counted in the same transaction that writes
 * it. People, accounts, places and pages get rows of their own, to which a conversation points by
 * number. The later migrations change columns and triggers that earlier ones made, so their order
 * in the list matters.
 */
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'
import { handovers } from './handovers'
import { firstVisits, moments } from './moments'
import { plainPages } from './pages'
import { recalls } from './recalls'
import { exactWaits, waits } from './waits'

/**
 * One conversation, or a visit without one, in numbers alone: reports read hundreds of thousands of them at once.
 * Triggers keep these tables in the same change that makes something happen. Talks between colleagues aren't in them.
 */
export interface CountedChatTable {
  /** When the visitor came, and a number below a thousand; below 0 as long as only the company has written. */
  id: number
  /**
   * Row of `counted_people`. `counted_begin` inserts the person before the conversation, since its
   * subquery for this number would otherwise find nothing for a new visitor. `counted_visits` then
   * goes by this number to keep `firstvisit`.
   */
  person: number
  /**
   * Row of `counted_accounts`, looked up by `accessway` and `appid` together, as only the pair is
   * unique.
   */
  account: number
  /**
   * Row of `counted_places`. For conversations that were there before the tables, the place in
   * `history_details` goes before the one in `visitors`; `counted_begin` takes what `visitors`
   * holds when the session is inserted.
   */
  place: number
  /** 1 for a phone. */
  mobile: Flag
  /** How the visitor came: 0 directly, 1 by a link, from 2 on by a search engine; see `sources.ts`. */
  source: number
  /** Rows of `counted_pages`: where the visit began, from where the visitor came by a link, where the chat was opened. */
  landing: number
  referrer: number
  /**
   * May change after the start: `counted_chatpage` first adds the new address to `counted_pages`,
   * then looks up its number. An empty address is never added, so the lookup finds nothing and
   * `coalesce` makes it 0.
   */
  chatpage: number
  /** 0 when the visitor was still there from the conversation before. */
  isvisit: Flag
  /** Whether it came to a conversation, be it without a word. */
  opened: Flag
  /** When the conversation began, in milliseconds; null for a visit without one. And since when somebody is known. */
  began: number | null
  since: number | null
  /**
   * `counted_messages` copies this from `sessions` rather than adding to it, so the two can't
   * drift apart by a missed step. It fires only when `vcount` or `ocount` has really changed.
   */
  vcount: number
  /** Messages of agents, and of AI employees since the visitor last waited for an agent instead. */
  ocount: number
  /**
   * The first fill adds up `said` of the AI employees in `counted_parts`, and therefore runs only
   * after those rows have their counts; earlier it would find 0.
   */
  rcount: number
  /** From its begin to its end in seconds; 0 while it lasts. */
  chaspan: number
  /**
   * How long the visitor waited for the first answer, in milliseconds: an agent's if there is one, or was waited for; null
   * without any.
   */
  firstspan: number | null
  /** All answers, and how long the visitor waited for them together. */
  responses: number
  /**
   * The sum of `span`, so that answers of 4000 and 10000 ms leave 2 in `responses` and 14000 here,
   * 7000 on average. `firstspan` can be larger than this sum: with the trigger from `waits`, a
   * first answer with a `wait` of 90000 and a `span` of 20000 puts 90000 there and adds only 20000
   * here.
   */
  responsespan: number
  /** 0 not rated, 1 satisfied, 2 dissatisfied; and whom the visitor rated, an agent or an AI employee. */
  score: number
  /**
   * The filter `rated` in `wanted.ts` compares this number alone, without an agent type, so one
   * list holds agents and AI employees together.
   */
  rated: number
  /** Invitations to a rating that agents sent by hand. */
  invites: number
  /**
   * One for each row of `new_leads`. The filter `hasLead` compares `leads > 0`, which SQLite gives
   * as 0 or 1, with the wanted boolean as a number: 3 leads match 1 just as a single one does.
   */
  leads: number
  /**
   * One for each row of `page_visits`. `counted_views` only updates, so the conversation's row
   * must exist before a page visit is inserted; otherwise that view isn't counted.
   */
  views: number
  /** As in the history, which grades it a moment after its end; null until then. */
  sessiontype: number | null
  /** The first agent and the first AI employee, the first of both, and how many took part. */
  firstagent: number
  /**
   * 0 without any. `counted_agents` writes it only while it is 0, so a second AI employee doesn't
   * replace the first; for older conversations the first fill takes the lowest number.
   * `exactWaits` falls back on it when `firstagent` is 0: `firstagent = 0` then yields 1, which is
   * just the `agenttype` of an AI employee.
   */
  firstrobot: number
  receiver: number
  /**
   * Grows with each row of `session_agents`, not with rows of `counted_parts`. These can be more:
   * if agent 5 takes part and hands over to agent 8, who hasn't joined yet, there are two rows
   * there but 1 here. The filter `alone` relies on this being exactly 1.
   */
  parts: number
  /**
   * The way from a source row to its conversation. Sessions with `accessway` 1 never get a row
   * from `counted_begin`, so the triggers that look for their `sessionid` find nothing and leave
   * them out without checking the channel again.
   */
  sessionid: string
}

/** What an agent (`agenttype` 0) or AI employee (1) had to do with a conversation. */
export interface CountedPartTable {
  /**
   * The `id` in `counted_chats`; no foreign key guards it. With `agenttype` and `agentid` it is
   * the primary key of a table without rowid, so the rows of one conversation lie next to each
   * other and are found quickly by this number alone.
   */
  chat: number
  /**
   * Part of the key because an agent and an AI employee may have the same number. Invitations to a
   * rating are written with a fixed 0, and the filter `reader` asks for 0 too, so that an AI
   * employee's number doesn't open a conversation to an agent.
   */
  agenttype: Flag
  /**
   * The triggers add no row for a number of 0. Such an answer still counts in `counted_chats`, so
   * the responses of the parts can add up to less than those of the conversation.
   */
  agentid: number
  /**
   * The first fill counts messages with `msgtype` 18 for AI employees, and those with 3 for agents
   * unless their content matches one of three patterns. `counted_agents` brings 0 and adds it on
   * conflict, so somebody who already has a row with 4 keeps 4 when they join.
   */
  said: number
  /** Their answers: how long these took them, and how long the visitor waited, whoever had the conversation. */
  responses: number
  /**
   * `recalls` takes the `span` of a deleted answer off again, and only from the row of whoever
   * gave that answer.
   */
  responsespan: number
  waitspan: number
  /**
   * The first answer sets it, and `coalesce` keeps it against later ones. `recalls` reads
   * `responses` as it was before the deletion, since SQLite evaluates all assignments on the old
   * row: with 2 answers the value stays, with 1 it becomes null, so that the next answer is the
   * first again.
   */
  firstspan: number | null
  /**
   * Goes up together with `invites` in `counted_chats`, as `counted_invitations` changes both.
   * Invitations whose `agentid` is 0 don't fire it and are in neither.
   */
  invites: number
  /** How often they handed it to somebody else, and got it from somebody. */
  handedout: number
  /**
   * Counts transfers, not colleagues: when agent 5 hands over to 8 and gets it back, both have 1
   * here and 1 in `handedout`. A transfer whose `toid` is 0 raises only `handedout`, so the two
   * needn't add up to the same.
   */
  handedin: number
}

/**
 * Rows by table name, as they are after all migrations: `firstvisit`, for example, only comes with
 * figures-2. TypeScript can't check them against the SQL, so whoever changes a column in a
 * migration must change it here as well.
 */
export interface FigureTables {
  /**
   * Ordered by time through its `id`, so a period is a range of ids and needs no index of its own.
   * Each second of `createtime` has a thousand numbers: at 1700000000 the first visit gets
   * 1700000000000, and the next takes the highest so far plus one, 1700000000001.
   */
  counted_chats: CountedChatTable
  /**
   * Whatever happens first, be it joining, answering, a transfer or an invitation, creates the row
   * with 0 in the other counts; what follows adds to it by `ON CONFLICT DO UPDATE`. These events
   * may therefore come in any order.
   */
  counted_parts: CountedPartTable
  /** The tags that a conversation has. */
  counted_labels: { tagid: number; chat: number }
  /**
   * When somebody first came, when their first conversation began, and since when they are a customer, in milliseconds;
   * null until then.
   */
  counted_people: {
    /**
     * What `person` in `counted_chats` holds.
     */
    id: number
    /**
     * Unique, so that a returning visitor keeps their row: `counted_begin` does nothing on
     * conflict. `counted_customers` may also create the row, if somebody becomes a customer before
     * they have one.
     */
    visitorid: string
    /**
     * As figures-2 fills it, the lowest `id` among the person's conversations and visits.
     * `counted_visits` replaces it only by a lower one, so it stays right even if rows aren't
     * inserted in order of time.
     */
    firstvisit: number | null
    /**
     * In figures-1 only a conversation that was really opened counts. If `requesttime` is still 0
     * when the session is inserted, this stays null until `counted_opening` sees it rise; a value
     * that is already there is kept.
     */
    firstchat: number | null
    /**
     * The earliest `time` in `new_customers` for those known before. Later `coalesce` keeps the
     * first value, so a second row for the same visitor doesn't move it.
     */
    customersince: number | null
  }
  /**
   * Nothing but the pair of `accessway` and `appid` is unique, so a filter by `appid` alone may
   * match accounts in several channels. `appname` stays as it was when the row was made, since
   * `counted_begin` does nothing on conflict.
   */
  counted_accounts: { id: number; accessway: number; appid: string; appname: string }
  /**
   * One row for each distinct triple, so a visitor known by province alone has another row than
   * one whose city is known. `placesIn` in `wanted.ts` reads the whole table, tests the names in
   * TypeScript and passes only the matching numbers to the query.
   */
  counted_places: { id: number; country: string; province: string; city: string }
  /** `page` is the row of the same address without what campaigns append to it; 0 where nothing is. */
  counted_pages: { id: number; address: string; page: number }
}

/**
 * Later entries build on earlier ones: figures-2 adds a column to a table of figures-1, and
 * `waits` drops and rewrites its trigger `counted_responses`. `exactWaits` must follow `waits`,
 * whose whole seconds it refines: 30000 becomes 30400 if that is the first answerer's own time, as
 * 30000 divides by 1000 and the difference of 400 is below 1000. Within figures-1, people,
 * accounts, places and pages come before the conversations, which are joined to them, and the
 * parts come after, as they need the new ids.
 */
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
        person INTEGER NOT NULL DEFAULT 0, account INTEGER NOT NULL DEFAULT 0,
        place INTEGER NOT NULL DEFAULT 0, mobile INTEGER NOT NULL DEFAULT 0,
        source INTEGER NOT NULL DEFAULT 0, landing INTEGER NOT NULL DEFAULT 0,
        referrer INTEGER NOT NULL DEFAULT 0, chatpage INTEGER NOT NULL DEFAULT 0,
        isvisit INTEGER NOT NULL DEFAULT 0, opened INTEGER NOT NULL DEFAULT 0,
        vcount INTEGER NOT NULL DEFAULT 0, ocount INTEGER NOT NULL DEFAULT 0,
        rcount INTEGER NOT NULL DEFAULT 0, chaspan INTEGER NOT NULL DEFAULT 0,
        responses INTEGER NOT NULL DEFAULT 0, responsespan INTEGER NOT NULL DEFAULT 0,
        score INTEGER NOT NULL DEFAULT 0, invites INTEGER NOT NULL DEFAULT 0,
        leads INTEGER NOT NULL DEFAULT 0, views INTEGER NOT NULL DEFAULT 0,
        firstagent INTEGER NOT NULL DEFAULT 0, firstrobot INTEGER NOT NULL DEFAULT 0,
        parts INTEGER NOT NULL DEFAULT 0,
        firstspan INTEGER,
        sessiontype INTEGER,
        sessionid TEXT NOT NULL UNIQUE
      );
      CREATE TABLE counted_parts (
        chat INTEGER NOT NULL, agenttype INTEGER NOT NULL, agentid INTEGER NOT NULL,
        said INTEGER NOT NULL DEFAULT 0, responses INTEGER NOT NULL DEFAULT 0,
        responsespan INTEGER NOT NULL DEFAULT 0, invites INTEGER NOT NULL DEFAULT 0,
        handedout INTEGER NOT NULL DEFAULT 0, handedin INTEGER NOT NULL DEFAULT 0,
        firstspan INTEGER,
        PRIMARY KEY (chat, agenttype, agentid)
      ) WITHOUT ROWID;
      CREATE TABLE counted_labels (
        tagid INTEGER NOT NULL, chat INTEGER NOT NULL, PRIMARY KEY (tagid, chat)
      ) WITHOUT ROWID;
      CREATE INDEX counted_labels_by_chat ON counted_labels (chat);
      CREATE INDEX counting_response_times ON response_times (sessionid, agentid);
      CREATE INDEX counting_score_invitations ON score_invitations (sessionid);
      CREATE INDEX counting_new_leads ON new_leads (sessionid);
      CREATE INDEX counting_new_customers ON new_customers (visitorid);
      INSERT INTO counted_people (visitorid, customersince)
        SELECT visitorid, (SELECT min(time) FROM new_customers n WHERE n.visitorid = v.visitorid)
        FROM visitors v WHERE accessway <> 1;
      INSERT INTO counted_accounts (accessway, appid, appname)
        SELECT accessway, appid, max(appname) FROM visitors WHERE accessway <> 1 GROUP BY accessway, appid;
      INSERT INTO counted_places (country, province, city)
        SELECT DISTINCT country, province, city
        FROM (
          SELECT country, province, city FROM visitors
          UNION ALL SELECT country, province, city FROM history_details
        );
      INSERT INTO counted_pages (address)
        SELECT pageurl FROM sessions WHERE pageurl <> ''
        UNION SELECT chatpage FROM sessions WHERE chatpage <> ''
        UNION SELECT s.pagerefer FROM sessions s LEFT JOIN history h USING (sessionid)
        WHERE (
          CASE
            WHEN h.refertype > 1 THEN h.refertype
            WHEN s.pagerefer = '' OR substr(s.pagerefer, 1, 8 + instr(substr(s.pagerefer || '/', 9), '/')) = substr(
              s.pageurl, 1, 8 + instr(substr(s.pageurl || '/', 9), '/')
            ) THEN 0
            ELSE 1
          END
        ) = 1;

      INSERT INTO counted_chats (
        id, person, account, place, mobile, source, landing, referrer, chatpage, isvisit, opened, vcount,
        ocount, chaspan, sessiontype, firstspan, responses, responsespan, score, invites, leads, views,
        firstagent, firstrobot, parts, sessionid
      )
        SELECT s.createtime * 1000 + row_number() OVER (PARTITION BY s.createtime ORDER BY s.sessionid) - 1,
          p.id, a.id, w.id,
          (
            coalesce(d.useragent, v.useragent) LIKE '%Mobi%'
            OR coalesce(d.useragent, v.useragent) LIKE '%Android%'
          ),
          CASE
            WHEN h.refertype > 1 THEN h.refertype
            WHEN s.pagerefer = '' OR substr(s.pagerefer, 1, 8 + instr(substr(s.pagerefer || '/', 9), '/')) = substr(
              s.pageurl, 1, 8 + instr(substr(s.pageurl || '/', 9), '/')
            ) THEN 0
            ELSE 1
          END,
          coalesce((SELECT id FROM counted_pages WHERE address = s.pageurl), 0),
          CASE
            WHEN (
              CASE
                WHEN h.refertype > 1 THEN h.refertype
                WHEN s.pagerefer = '' OR substr(
                  s.pagerefer, 1, 8 + instr(substr(s.pagerefer || '/', 9), '/')
                ) = substr(s.pageurl, 1, 8 + instr(substr(s.pageurl || '/', 9), '/')) THEN 0
                ELSE 1
              END
            ) = 1 THEN coalesce((SELECT id FROM counted_pages WHERE address = s.pagerefer), 0)
            ELSE 0
          END,
          coalesce((SELECT id FROM counted_pages WHERE address = s.chatpage), 0),
          NOT EXISTS (
            SELECT 1 FROM sessions b WHERE b.sessionid = s.lastsid AND b.endtime > 0 AND b.leavetime = 0
          ),
          s.requesttime > 0, s.vcount, s.ocount,
          CASE
            WHEN s.requesttime > 0 AND s.endtime > s.requesttime THEN (s.endtime - s.requesttime + 500) / 1000
            ELSE 0
          END,
          coalesce(h.sessiontype, iif(s.requesttime > 0, NULL, 0)),
          (SELECT min(span) FROM response_times f WHERE f.sessionid = s.sessionid AND f.isfirst = 1),
          (SELECT count(*) FROM response_times f WHERE f.sessionid = s.sessionid),
          (SELECT coalesce(sum(span), 0) FROM response_times f WHERE f.sessionid = s.sessionid),
          coalesce((SELECT iif(score = 1, 1, 2) FROM scores f WHERE f.sessionid = s.sessionid), 0),
          (SELECT count(*) FROM score_invitations f WHERE f.sessionid = s.sessionid AND f.agentid > 0),
          (SELECT count(*) FROM new_leads f WHERE f.sessionid = s.sessionid),
          (SELECT count(*) FROM page_visits f WHERE f.sessionid = s.sessionid),
          CAST(s.chatoperatorids AS INTEGER),
          coalesce((
            SELECT min(agentid) FROM session_agents f WHERE f.sessionid = s.sessionid AND f.agenttype = 1
          ), 0),
          (SELECT count(*) FROM session_agents f WHERE f.sessionid = s.sessionid), s.sessionid
        FROM sessions s JOIN visitors v USING (visitorid) JOIN counted_people p ON p.visitorid = v.visitorid
        JOIN counted_accounts a ON a.accessway = v.accessway AND a.appid = v.appid
        LEFT JOIN history h ON h.sessionid = s.sessionid LEFT JOIN history_details d ON d.id = h.id
        JOIN counted_places w ON (w.country, w.province, w.city) = (
          coalesce(d.country, v.country), coalesce(d.province, v.province), coalesce(d.city, v.city)
        );
      UPDATE counted_people SET firstchat = (
        SELECT min(c.id) FROM counted_chats c WHERE c.person = counted_people.id AND c.opened = 1
      );
      INSERT INTO counted_labels
        SELECT DISTINCT t.value, c.id FROM sessions s JOIN counted_chats c USING (sessionid)
        JOIN json_each('[' || trim(s.stagids, ',') || ']') t;

      INSERT INTO counted_parts (chat, agenttype, agentid)
        SELECT c.id, agenttype, agentid FROM session_agents JOIN counted_chats c USING (sessionid);
      INSERT INTO counted_parts (chat, agenttype, agentid, said)
        SELECT c.id, msgtype = 18, sender, count(*) FROM messages m JOIN counted_chats c USING (sessionid)
        WHERE sender > 0 AND (
          msgtype = 18 OR msgtype = 3 AND NOT (
            content LIKE '%replytype\\":1%' OR content LIKE '%replytype\\":\\"1\\"%'
            OR content LIKE '%entsenshit%'
          )
        ) GROUP BY 1, 2, 3 ON CONFLICT DO UPDATE SET said = excluded.said;
      INSERT INTO counted_parts (chat, agenttype, agentid, responses, responsespan, firstspan)
        SELECT c.id, agenttype, agentid, count(*), sum(span),
          (
            SELECT span FROM response_times f
            WHERE f.sessionid = r.sessionid AND f.agentid = r.agentid ORDER BY f.id LIMIT 1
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
      UPDATE counted_chats SET rcount = coalesce((
        SELECT sum(said) FROM counted_parts p WHERE p.chat = counted_chats.id AND p.agenttype = 1
      ), 0);
      DROP INDEX counting_response_times;
      DROP INDEX counting_score_invitations;
      DROP INDEX counting_new_leads;
      DROP INDEX counting_new_customers;
      CREATE TRIGGER counted_begin AFTER INSERT ON sessions
        WHEN (SELECT accessway FROM visitors WHERE visitorid = NEW.visitorid) <> 1
      BEGIN
        INSERT INTO counted_people (visitorid) VALUES (NEW.visitorid) ON CONFLICT DO NOTHING;
        INSERT INTO counted_accounts (accessway, appid, appname)
          SELECT accessway, appid, appname FROM visitors WHERE visitorid = NEW.visitorid
          ON CONFLICT DO NOTHING;
        INSERT INTO counted_places (country, province, city)
          SELECT country, province, city FROM visitors WHERE visitorid = NEW.visitorid ON CONFLICT DO NOTHING;
        INSERT INTO counted_pages (address) SELECT NEW.pageurl WHERE NEW.pageurl <> '' ON CONFLICT DO NOTHING;
        INSERT INTO counted_pages (address)
          SELECT NEW.chatpage WHERE NEW.chatpage <> '' ON CONFLICT DO NOTHING;
        INSERT INTO counted_chats (
          id, person, account, place, mobile, landing, chatpage, isvisit, opened, vcount, ocount, chaspan,
          sessiontype, sessionid
        )
          SELECT max(
            NEW.createtime * 1000, coalesce((
              SELECT max(id) + 1 FROM counted_chats
              WHERE id BETWEEN NEW.createtime * 1000 AND NEW.createtime * 1000 + 999
            ), 0)
          ),
            (SELECT id FROM counted_people WHERE visitorid = v.visitorid),
            (SELECT id FROM counted_accounts WHERE accessway = v.accessway AND appid = v.appid),
            (SELECT id FROM counted_places WHERE (country, province, city) = (v.country, v.province, v.city)),
            (v.useragent LIKE '%Mobi%' OR v.useragent LIKE '%Android%'),
            coalesce((SELECT id FROM counted_pages WHERE address = NEW.pageurl), 0),
            coalesce((SELECT id FROM counted_pages WHERE address = NEW.chatpage), 0),
            NOT EXISTS (
              SELECT 1 FROM sessions p WHERE p.sessionid = v.sessionid AND p.endtime > 0 AND p.leavetime = 0
            ),
            NEW.requesttime > 0, NEW.vcount, NEW.ocount,
            CASE
              WHEN NEW.requesttime > 0 AND NEW.endtime > NEW.requesttime
                THEN (NEW.endtime - NEW.requesttime + 500) / 1000
              ELSE 0
            END,
            iif(NEW.requesttime > 0, NULL, 0), NEW.sessionid
          FROM visitors v WHERE v.visitorid = NEW.visitorid;
        UPDATE counted_people SET firstchat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid)
          WHERE visitorid = NEW.visitorid AND firstchat IS NULL AND NEW.requesttime > 0;
        INSERT INTO counted_labels
          SELECT DISTINCT value, (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid)
          FROM json_each('[' || trim(NEW.stagids, ',') || ']')
          WHERE (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid) IS NOT NULL;
      END;
      CREATE TRIGGER counted_opening AFTER UPDATE OF requesttime ON sessions
        WHEN OLD.requesttime = 0 AND NEW.requesttime > 0
      BEGIN
        UPDATE counted_chats SET opened = 1, sessiontype = NULL WHERE sessionid = NEW.sessionid;
        UPDATE counted_people SET firstchat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid)
          WHERE visitorid = NEW.visitorid AND firstchat IS NULL;
      END;
      CREATE TRIGGER counted_messages AFTER UPDATE OF vcount, ocount ON sessions
        WHEN (OLD.vcount, OLD.ocount) <> (NEW.vcount, NEW.ocount)
      BEGIN
        UPDATE counted_chats SET vcount = NEW.vcount, ocount = NEW.ocount WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_end AFTER UPDATE OF endtime ON sessions WHEN OLD.endtime <> NEW.endtime BEGIN
        UPDATE counted_chats SET chaspan = CASE
          WHEN NEW.requesttime > 0 AND NEW.endtime > NEW.requesttime
            THEN (NEW.endtime - NEW.requesttime + 500) / 1000
          ELSE 0
        END WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_chatpage AFTER UPDATE OF chatpage ON sessions WHEN OLD.chatpage <> NEW.chatpage
      BEGIN
        INSERT INTO counted_pages (address)
          SELECT NEW.chatpage WHERE NEW.chatpage <> '' ON CONFLICT DO NOTHING;
        UPDATE counted_chats SET chatpage = coalesce((
          SELECT id FROM counted_pages WHERE address = NEW.chatpage
        ), 0) WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_labels AFTER UPDATE OF stagids ON sessions WHEN OLD.stagids <> NEW.stagids BEGIN
        DELETE FROM counted_labels
          WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid);
        INSERT INTO counted_labels
          SELECT DISTINCT value, (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid)
          FROM json_each('[' || trim(NEW.stagids, ',') || ']')
          WHERE (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid) IS NOT NULL;
      END;
      CREATE TRIGGER counted_grade AFTER INSERT ON history BEGIN
        UPDATE counted_chats SET sessiontype = NEW.sessiontype WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_agents AFTER INSERT ON session_agents BEGIN
        INSERT INTO counted_parts (chat, agenttype, agentid, said)
          SELECT id, NEW.agenttype, NEW.agentid, 0 FROM counted_chats
          WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
          ON CONFLICT DO UPDATE SET said = said + excluded.said;
        UPDATE counted_chats SET parts = parts + 1,
            firstagent = iif(NEW.agenttype = 0 AND firstagent = 0, NEW.agentid, firstagent),
            firstrobot = iif(NEW.agenttype = 1 AND firstrobot = 0, NEW.agentid, firstrobot)
          WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_responses AFTER INSERT ON response_times BEGIN
        INSERT INTO counted_parts (chat, agenttype, agentid, responses, responsespan, firstspan)
          SELECT id, NEW.agenttype, NEW.agentid, 1, NEW.span, NEW.span FROM counted_chats
          WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
          ON CONFLICT DO UPDATE SET responses = responses + excluded.responses,
            responsespan = responsespan + excluded.responsespan,
            firstspan = coalesce(firstspan, excluded.firstspan);
        UPDATE counted_chats SET responses = responses + 1, responsespan = responsespan + NEW.span,
            firstspan = coalesce(firstspan, NEW.span) WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_transfers AFTER INSERT ON chat_transfers BEGIN
        INSERT INTO counted_parts (chat, agenttype, agentid, handedout)
          SELECT id, NEW.fromtype, NEW.fromid, 1 FROM counted_chats
          WHERE sessionid = NEW.sessionid AND NEW.fromid > 0
          ON CONFLICT DO UPDATE SET handedout = handedout + excluded.handedout;
        INSERT INTO counted_parts (chat, agenttype, agentid, handedin)
          SELECT id, NEW.totype, NEW.toid, 1 FROM counted_chats
          WHERE sessionid = NEW.sessionid AND NEW.toid > 0
          ON CONFLICT DO UPDATE SET handedin = handedin + excluded.handedin;
      END;
      CREATE TRIGGER counted_invitations AFTER INSERT ON score_invitations WHEN NEW.agentid > 0 BEGIN
        INSERT INTO counted_parts (chat, agenttype, agentid, invites)
          SELECT id, 0, NEW.agentid, 1 FROM counted_chats
          WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
          ON CONFLICT DO UPDATE SET invites = invites + excluded.invites;
        UPDATE counted_chats SET invites = invites + 1 WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_scores AFTER INSERT ON scores BEGIN
        UPDATE counted_chats SET score = iif(NEW.score = 1, 1, 2) WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_leads AFTER INSERT ON new_leads BEGIN
        UPDATE counted_chats SET leads = leads + 1 WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_views AFTER INSERT ON page_visits BEGIN
        UPDATE counted_chats SET views = views + 1 WHERE sessionid = NEW.sessionid;
      END;
      CREATE TRIGGER counted_customers AFTER INSERT ON new_customers BEGIN
        INSERT INTO counted_people (visitorid, customersince)
          VALUES (NEW.visitorid, NEW.time)
          ON CONFLICT DO UPDATE SET customersince = coalesce(customersince, NEW.time);
      END;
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
  waits,
  exactWaits,
  recalls,
  handovers,
]
