import type { Migration } from '@/cloud/ground/store/store'

/**
 * Once an AI employee's visitor waits for the agents, the answer is theirs: what it said before counts no more for the
 * conversation (`rcount`, `firstspan`), only for its own part. Responses of a conversation begin when the visitor wrote, and
 * `waitspan` keeps them so for each part. Of what was handed over earlier, the messages tell; who found nobody to wait for
 * was asked to leave a message at once.
 */
export const handovers: Migration = {
  name: 'figures-7',
  sql: `
    ALTER TABLE counted_parts ADD COLUMN waitspan INTEGER NOT NULL DEFAULT 0;
    CREATE INDEX counting_response_times ON response_times (sessionid);
    UPDATE counted_chats SET responsespan = (
      SELECT sum(coalesce(wait, span)) FROM response_times r WHERE r.sessionid = counted_chats.sessionid
    ) WHERE responses > 0;
    UPDATE counted_parts SET waitspan = (
      SELECT sum(coalesce(r.wait, r.span)) FROM counted_chats c JOIN response_times r USING (sessionid)
      WHERE c.id = counted_parts.chat AND r.agentid = counted_parts.agentid
    ) WHERE responses > 0;

    CREATE TABLE counting_handovers AS
      SELECT c.id, c.sessionid, max(m.id) AS handover, max(m.createtime) AS time
      FROM counted_chats c CROSS JOIN sessions s ON s.sessionid = c.sessionid
      CROSS JOIN messages m ON m.sessionid = c.sessionid
      WHERE c.firstrobot AND m.msgtype = 27 AND (s.endtime = 0 OR s.endtime > m.createtime + 1000) GROUP BY c.id;
    UPDATE counted_chats SET rcount = (
        SELECT count(*) FROM messages m WHERE m.sessionid = h.sessionid AND m.id > handover AND m.msgtype = 18
      ),
      firstspan = iif(
        EXISTS (SELECT 1 FROM counted_parts p WHERE p.chat = h.id AND p.agenttype = 0 AND p.responses > 0),
        firstspan,
        (
          SELECT coalesce(wait, span) FROM response_times r
          WHERE r.sessionid = h.sessionid AND r.time > h.time ORDER BY id LIMIT 1
        )
      )
      FROM counting_handovers h WHERE h.id = counted_chats.id;
    UPDATE history SET responsetime = NULL FROM counting_handovers h JOIN counted_chats c USING (id)
      WHERE history.sessionid = h.sessionid AND c.firstspan IS NULL;
    DROP TABLE counting_handovers;
    DROP INDEX counting_response_times;

    CREATE TRIGGER counted_handovers AFTER UPDATE OF currentoperatortype ON sessions
      WHEN OLD.currentoperatortype = 1 AND NEW.currentoperatortype = 0 AND NEW.status IN (2, 3) AND NEW.askedsince > 0
    BEGIN
      UPDATE counted_chats SET rcount = 0, firstspan = iif(
        EXISTS (
          SELECT 1 FROM counted_parts p WHERE p.chat = counted_chats.id AND p.agenttype = 0 AND p.responses > 0
        ),
        firstspan, NULL
      ) WHERE sessionid = NEW.sessionid;
    END;
    DROP TRIGGER counted_responses;
    CREATE TRIGGER counted_responses AFTER INSERT ON response_times BEGIN
      INSERT INTO counted_parts (chat, agenttype, agentid, responses, responsespan, waitspan, firstspan)
        SELECT id, NEW.agenttype, NEW.agentid, 1, NEW.span, coalesce(NEW.wait, NEW.span), NEW.span FROM counted_chats
        WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
        ON CONFLICT DO UPDATE SET responses = responses + excluded.responses,
          responsespan = responsespan + excluded.responsespan, waitspan = waitspan + excluded.waitspan,
          firstspan = coalesce(firstspan, excluded.firstspan);
      UPDATE counted_chats SET responses = responses + 1,
          responsespan = responsespan + coalesce(NEW.wait, NEW.span),
          firstspan = iif(NEW.isfirst OR firstspan IS NULL, coalesce(NEW.wait, NEW.span), firstspan)
        WHERE sessionid = NEW.sessionid;
    END;
    DROP TRIGGER counted_recalls;
    CREATE TRIGGER counted_recalls AFTER DELETE ON response_times BEGIN
      UPDATE counted_parts SET responses = responses - 1, responsespan = responsespan - OLD.span,
          waitspan = waitspan - coalesce(OLD.wait, OLD.span), firstspan = iif(responses > 1, firstspan, NULL)
        WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = OLD.sessionid)
          AND agenttype = OLD.agenttype AND agentid = OLD.agentid;
      UPDATE counted_chats SET responses = responses - 1,
          responsespan = responsespan - coalesce(OLD.wait, OLD.span),
          firstspan = iif(NOT OLD.isfirst, firstspan, (
            SELECT coalesce(wait, span) FROM response_times
            WHERE time >= (SELECT createtime FROM sessions WHERE sessionid = OLD.sessionid)
              AND sessionid = OLD.sessionid AND isfirst = 1 AND (agenttype = 0 OR counted_chats.rcount > 0)
            ORDER BY id DESC LIMIT 1
          ))
        WHERE sessionid = OLD.sessionid;
    END;
  `,
}
