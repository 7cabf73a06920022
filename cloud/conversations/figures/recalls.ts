import type { Migration } from '@/cloud/ground/store/store'

/** An answer that an agent recalls counts no more. It was the last of its conversation: what was open before is open again. */
export const recalls: Migration = {
  name: 'figures-recalls',
  sql: `
    CREATE TRIGGER counted_recalls AFTER DELETE ON response_times BEGIN
      UPDATE counted_parts SET responses = responses - 1, responsespan = responsespan - OLD.span,
          firstspan = iif(responses > 1, firstspan, NULL)
        WHERE chat = (SELECT id FROM counted_chats WHERE sessionid = OLD.sessionid)
          AND agenttype = OLD.agenttype AND agentid = OLD.agentid;
      UPDATE counted_chats SET responses = responses - 1, responsespan = responsespan - OLD.span,
          firstspan = iif(NOT OLD.isfirst, firstspan, (
            SELECT coalesce(wait, span) FROM response_times
            WHERE time >= (SELECT createtime FROM sessions WHERE sessionid = OLD.sessionid)
              AND sessionid = OLD.sessionid AND isfirst = 1 ORDER BY id DESC LIMIT 1
          ))
        WHERE sessionid = OLD.sessionid;
    END;
  `,
}
