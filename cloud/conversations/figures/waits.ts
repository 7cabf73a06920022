import type { Migration } from '@/cloud/ground/store/store'

/**
 * Has the first response of a conversation begin when the visitor wrote, whoever had it then; what an agent or AI employee took
 * stays in `counted_parts`. Once an agent has answered, the agent's time counts. For what was answered before, the history
 * knows the whole wait, or where an AI employee had the visitor first, the agent's own part does.
 */
export const waits: Migration = {
  name: 'figures-6',
  sql: `
    CREATE INDEX counting_response_times ON response_times (sessionid);
    UPDATE counted_chats SET firstspan = coalesce(
      (
        SELECT wait FROM response_times r WHERE r.sessionid = counted_chats.sessionid AND isfirst = 1
        ORDER BY agenttype, id LIMIT 1
      ),
      iif(
        firstagent AND firstrobot,
        (
          SELECT firstspan FROM counted_parts p
          WHERE chat = counted_chats.id AND agenttype = 0 AND firstspan IS NOT NULL
          ORDER BY agentid = firstagent DESC LIMIT 1
        ),
        (SELECT responsetime * 1000 FROM history h WHERE h.sessionid = counted_chats.sessionid)
      ),
      firstspan
    ) WHERE firstspan IS NOT NULL;
    DROP INDEX counting_response_times;
    DROP TRIGGER counted_responses;
    CREATE TRIGGER counted_responses AFTER INSERT ON response_times BEGIN
      INSERT INTO counted_parts (chat, agenttype, agentid, responses, responsespan, firstspan)
        SELECT id, NEW.agenttype, NEW.agentid, 1, NEW.span, NEW.span FROM counted_chats
        WHERE sessionid = NEW.sessionid AND NEW.agentid > 0
        ON CONFLICT DO UPDATE SET responses = responses + excluded.responses,
          responsespan = responsespan + excluded.responsespan,
          firstspan = coalesce(firstspan, excluded.firstspan);
      UPDATE counted_chats SET responses = responses + 1, responsespan = responsespan + NEW.span,
          firstspan = iif(NEW.isfirst, coalesce(NEW.wait, NEW.span), firstspan) WHERE sessionid = NEW.sessionid;
    END;
  `,
}

/**
 * The history knows whole seconds alone, so that 30.4 s had become 30, and counted as a response within them. Whoever answered
 * first has kept the exact time of their own part, which is the whole wait where nobody else had the visitor before.
 */
export const exactWaits: Migration = {
  name: 'figures-exact-waits',
  sql: `
    UPDATE counted_chats SET firstspan = p.firstspan FROM counted_parts p
      WHERE p.chat = counted_chats.id AND p.agenttype = (firstagent = 0)
        AND p.agentid = iif(firstagent, firstagent, firstrobot)
        AND counted_chats.firstspan % 1000 = 0 AND abs(p.firstspan - counted_chats.firstspan) < 1000;
  `,
}
