import type { Migration } from '@/cloud/ground/store/store'

/**
 * `page` is the row of the plain address, 0 where an address is plain itself: advertisements and campaigns append to it
 * what makes no other page of it, each click its own.
 */
export const plainPages: Migration = {
  name: 'figures-3',
  sql: `
    ALTER TABLE counted_pages ADD COLUMN page INTEGER NOT NULL DEFAULT 0;
    INSERT INTO counted_pages (address)
      SELECT DISTINCT substr(
        address, 1, min(
          coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
        ) - 1
      )
      FROM counted_pages
      WHERE true AND substr(
        address, 1, min(
          coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
        ) - 1
      ) <> address ON CONFLICT DO NOTHING;
    UPDATE counted_pages SET page = (
      SELECT p.id FROM counted_pages p
      WHERE p.address = substr(
        counted_pages.address, 1, min(
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&utm_'), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&bd_vid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&qhclickid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&gclid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&gbraid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&wbraid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&fbclid='), 0),
            length(counted_pages.address) + 1
          ),
          coalesce(
            nullif(instr(replace(counted_pages.address, '?', '&'), '&msclkid='), 0),
            length(counted_pages.address) + 1
          )
        ) - 1
      )
    )
      WHERE true AND substr(
        address, 1, min(
          coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
          coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
        ) - 1
      ) <> address;
    CREATE TRIGGER counted_plain_pages AFTER INSERT ON counted_pages BEGIN
      INSERT INTO counted_pages (address)
        SELECT DISTINCT substr(
          address, 1, min(
            coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
          ) - 1
        )
        FROM counted_pages
        WHERE id = NEW.id AND substr(
          address, 1, min(
            coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
          ) - 1
        ) <> address ON CONFLICT DO NOTHING;
      UPDATE counted_pages SET page = (
        SELECT p.id FROM counted_pages p
        WHERE p.address = substr(
          counted_pages.address, 1, min(
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&utm_'), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&bd_vid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&qhclickid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&gclid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&gbraid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&wbraid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&fbclid='), 0),
              length(counted_pages.address) + 1
            ),
            coalesce(
              nullif(instr(replace(counted_pages.address, '?', '&'), '&msclkid='), 0),
              length(counted_pages.address) + 1
            )
          ) - 1
        )
      )
        WHERE id = NEW.id AND substr(
          address, 1, min(
            coalesce(nullif(instr(replace(address, '?', '&'), '&utm_'), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&bd_vid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&qhclickid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&gbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&wbraid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&fbclid='), 0), length(address) + 1),
            coalesce(nullif(instr(replace(address, '?', '&'), '&msclkid='), 0), length(address) + 1)
          ) - 1
        ) <> address;
    END;
  `,
}
