import type { Migration } from '@/cloud/ground/store/store'

/**
 * Counts a conversation when it began, for whoever received it. As long as only the company has written, its row belongs
 * to no time and has an id below 0; an answer gives it one, in `counted_parts` and `counted_labels` first. For an AI employee
 * ratings name no agent. Of an AI employee and an agent the AI employee came first, unless somebody handed it the
 * conversation.
 */
export const moments: Migration = {
  name: 'figures-4',
  sql: `
    ALTER TABLE counted_chats ADD COLUMN began INTEGER;
    ALTER TABLE counted_chats ADD COLUMN receiver INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE counted_chats ADD COLUMN rated INTEGER NOT NULL DEFAULT 0;
    DROP TRIGGER counted_begin;
    DROP TRIGGER counted_visits;
    DROP TRIGGER counted_opening;
    DROP TRIGGER counted_agents;
    DROP TRIGGER counted_scores;
    DROP TRIGGER counted_leads;
    CREATE TABLE counting_moves AS
      SELECT c.id AS former,
        iif(
          came, came * 1000 + 500 + row_number() OVER (PARTITION BY came ORDER BY c.id),
          -row_number() OVER (ORDER BY c.id)
        ) AS id
      FROM (
        SELECT s.sessionid, s.createtime,
          CASE
            WHEN v.accessway IN (100, 108) THEN s.createtime
            WHEN s.requesttime > 0 THEN s.requesttime
            WHEN s.vcount > 0 THEN s.lastmsgtime
          END AS came
        FROM sessions s JOIN visitors v USING (visitorid)
      ) JOIN counted_chats c USING (sessionid) WHERE came IS NULL OR came > createtime + 1000;
    UPDATE counted_parts SET chat = m.id FROM counting_moves m WHERE counted_parts.chat = m.former;
    UPDATE counted_labels SET chat = m.id FROM counting_moves m WHERE counted_labels.chat = m.former;
    UPDATE counted_chats SET id = m.id FROM counting_moves m WHERE counted_chats.id = m.former;
    DROP TABLE counting_moves;
    UPDATE counted_people SET firstvisit = NULL, firstchat = NULL;

    UPDATE counted_chats SET began = nullif(s.requesttime, 0) FROM sessions s
      WHERE s.sessionid = counted_chats.sessionid AND true;
    UPDATE counted_people SET firstvisit = coalesce(min(firstvisit, f.came), firstvisit, f.came),
        firstchat = coalesce(min(firstchat, f.began), firstchat, f.began)
      FROM (
        SELECT person, min(id) / 1000 AS came, min(began) AS began FROM counted_chats WHERE true AND id > 0
        GROUP BY person
      ) f WHERE f.person = counted_people.id;
    CREATE INDEX counting_transfers ON chat_transfers (sessionid);
    UPDATE counted_chats SET receiver = iif(
      firstagent AND firstrobot, iif((
        SELECT totype = 1 AND toid = firstrobot FROM chat_transfers t
        WHERE t.sessionid = counted_chats.sessionid
          AND ((totype, toid) = (1, firstrobot) OR (fromtype, fromid) = (1, firstrobot)) ORDER BY id LIMIT 1
      ), firstagent, firstrobot), firstagent + firstrobot
    );
    DROP INDEX counting_transfers;
    UPDATE counted_chats SET rated = iif(
      r.agentid, r.agentid, coalesce((
        SELECT lastchatoid FROM sessions s WHERE s.sessionid = counted_chats.sessionid AND lastchatotype = 1
      ), firstrobot)
    ) FROM scores r WHERE r.sessionid = counted_chats.sessionid;

    INSERT INTO counted_accounts (accessway, appid, appname)
      SELECT accessway, appid, appname FROM visitors
      WHERE accessway <> 1 AND visitorid IN (SELECT visitorid FROM new_leads) ON CONFLICT DO NOTHING;
    CREATE INDEX counted_late_chats ON counted_chats (began) WHERE began >= id / 1000 + 600000;
    CREATE INDEX counted_handovers ON counted_parts (chat) WHERE handedout + handedin > 0;

    CREATE TRIGGER counted_begin AFTER INSERT ON sessions
      WHEN (SELECT accessway FROM visitors WHERE visitorid = NEW.visitorid) <> 1
    BEGIN
      INSERT INTO counted_people (visitorid) VALUES (NEW.visitorid) ON CONFLICT DO NOTHING;
      INSERT INTO counted_accounts (accessway, appid, appname)
        SELECT accessway, appid, appname FROM visitors WHERE visitorid = NEW.visitorid ON CONFLICT DO NOTHING;
      INSERT INTO counted_places (country, province, city)
        SELECT country, province, city FROM visitors WHERE visitorid = NEW.visitorid ON CONFLICT DO NOTHING;
      INSERT INTO counted_pages (address) SELECT NEW.pageurl WHERE NEW.pageurl <> '' ON CONFLICT DO NOTHING;
      INSERT INTO counted_pages (address) SELECT NEW.chatpage WHERE NEW.chatpage <> '' ON CONFLICT DO NOTHING;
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
      UPDATE counted_chats SET id = (SELECT min(0, min(id)) - 1 FROM counted_chats)
        WHERE sessionid = NEW.sessionid AND (
          SELECT CASE
            WHEN v.accessway IN (100, 108) THEN NEW.createtime
            WHEN NEW.requesttime > 0 THEN NEW.requesttime
            WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
          END
          FROM visitors v WHERE v.visitorid = NEW.visitorid
        ) IS NULL;
      UPDATE counted_chats SET began = nullif(s.requesttime, 0) FROM sessions s
        WHERE s.sessionid = counted_chats.sessionid AND counted_chats.sessionid = NEW.sessionid;
      UPDATE counted_people SET firstvisit = coalesce(min(firstvisit, f.came), firstvisit, f.came),
          firstchat = coalesce(min(firstchat, f.began), firstchat, f.began)
        FROM (
          SELECT person, min(id) / 1000 AS came, min(began) AS began FROM counted_chats
          WHERE counted_chats.sessionid = NEW.sessionid AND id > 0 GROUP BY person
        ) f WHERE f.person = counted_people.id;
      INSERT INTO counted_labels
        SELECT DISTINCT value, (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid)
        FROM json_each('[' || trim(NEW.stagids, ',') || ']')
        WHERE (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid) IS NOT NULL;
    END;
    CREATE TRIGGER counted_opening AFTER UPDATE OF requesttime ON sessions
      WHEN OLD.requesttime <> NEW.requesttime AND NEW.requesttime > 0
    BEGIN
      UPDATE counted_parts SET chat = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_labels SET chat = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_chats SET id = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE id = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_chats SET opened = 1, sessiontype = NULL WHERE sessionid = NEW.sessionid;
      UPDATE counted_chats SET began = nullif(s.requesttime, 0) FROM sessions s
        WHERE s.sessionid = counted_chats.sessionid AND counted_chats.sessionid = NEW.sessionid;
      UPDATE counted_people SET firstvisit = coalesce(min(firstvisit, f.came), firstvisit, f.came),
          firstchat = coalesce(min(firstchat, f.began), firstchat, f.began)
        FROM (
          SELECT person, min(id) / 1000 AS came, min(began) AS began FROM counted_chats
          WHERE counted_chats.sessionid = NEW.sessionid AND id > 0 GROUP BY person
        ) f WHERE f.person = counted_people.id;
    END;
    CREATE TRIGGER counted_unserved AFTER UPDATE OF vcount ON sessions
      WHEN OLD.vcount = 0 AND NEW.vcount > 0 AND NEW.requesttime = 0
    BEGIN
      UPDATE counted_parts SET chat = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_labels SET chat = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_chats SET id = (
        SELECT max(t.came * 1000, coalesce(max(c.id) + 1, 0))
        FROM (
          SELECT (
            SELECT CASE
              WHEN v.accessway IN (100, 108) THEN NEW.createtime
              WHEN NEW.requesttime > 0 THEN NEW.requesttime
              WHEN NEW.vcount > 0 THEN NEW.lastmsgtime
            END
            FROM visitors v WHERE v.visitorid = NEW.visitorid
          ) AS came
        ) t LEFT JOIN counted_chats c ON c.id BETWEEN t.came * 1000 AND t.came * 1000 + 999
      ) WHERE id = (SELECT id FROM counted_chats WHERE sessionid = NEW.sessionid AND id < 0);
      UPDATE counted_chats SET began = nullif(s.requesttime, 0) FROM sessions s
        WHERE s.sessionid = counted_chats.sessionid AND counted_chats.sessionid = NEW.sessionid;
      UPDATE counted_people SET firstvisit = coalesce(min(firstvisit, f.came), firstvisit, f.came),
          firstchat = coalesce(min(firstchat, f.began), firstchat, f.began)
        FROM (
          SELECT person, min(id) / 1000 AS came, min(began) AS began FROM counted_chats
          WHERE counted_chats.sessionid = NEW.sessionid AND id > 0 GROUP BY person
        ) f WHERE f.person = counted_people.id;
    END;
    CREATE TRIGGER counted_agents AFTER INSERT ON session_agents BEGIN
      INSERT INTO counted_parts (chat, agenttype, agentid, said)
        SELECT id, NEW.agenttype, NEW.agentid, 0 FROM counted_chats
        WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
        ON CONFLICT DO UPDATE SET said = said + excluded.said;
      UPDATE counted_chats SET parts = parts + 1, receiver = iif(receiver, receiver, NEW.agentid),
          firstagent = iif(NEW.agenttype = 0 AND firstagent = 0, NEW.agentid, firstagent),
          firstrobot = iif(NEW.agenttype = 1 AND firstrobot = 0, NEW.agentid, firstrobot)
        WHERE sessionid = NEW.sessionid;
    END;
    CREATE TRIGGER counted_scores AFTER INSERT ON scores BEGIN
      UPDATE counted_chats SET score = iif(NEW.score = 1, 1, 2), rated = iif(
        NEW.agentid, NEW.agentid, coalesce((
          SELECT lastchatoid FROM sessions s WHERE s.sessionid = counted_chats.sessionid AND lastchatotype = 1
        ), firstrobot)
      ) WHERE sessionid = NEW.sessionid;
    END;
    CREATE TRIGGER counted_leads AFTER INSERT ON new_leads BEGIN
      UPDATE counted_chats SET leads = leads + 1 WHERE sessionid = NEW.sessionid;
      INSERT INTO counted_accounts (accessway, appid, appname)
        SELECT accessway, appid, appname FROM visitors
        WHERE accessway <> 1 AND visitorid = NEW.visitorid ON CONFLICT DO NOTHING;
    END;
  `,
}

/** Keeps since when somebody is known with each of their visits, so that new visitors are told without looking them up. */
export const firstVisits: Migration = {
  name: 'figures-5',
  sql: `
    ALTER TABLE counted_chats ADD COLUMN since INTEGER;
    UPDATE counted_chats SET since = p.firstvisit FROM counted_people p WHERE p.id = person;
    CREATE TRIGGER counted_since AFTER UPDATE OF began ON counted_chats BEGIN
      UPDATE counted_chats SET since = coalesce((
        SELECT firstvisit FROM counted_people WHERE id = NEW.person
      ), id / 1000) WHERE id = NEW.id;
    END;
  `,
}
