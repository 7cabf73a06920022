import type { Migration } from '../store/store'

/** What advertisements and campaigns append to an address, each click its own: that makes no other page of it. */
const MARKS = ['utm_', 'bd_vid=', 'qhclickid=', 'gclid=', 'gbraid=', 'wbraid=', 'fbclid=', 'msclkid=']

/** An address up to the first of these. */
function plain(address: string): string {
  const ends = MARKS.map(
    (mark) => `coalesce(nullif(instr(replace(${address}, '?', '&'), '&${mark}'), 0), length(${address}) + 1)`,
  )
  return `substr(${address}, 1, min(${ends.join(', ')}) - 1)`
}

const keepPlain = (address: string, which: string) => `
  INSERT INTO counted_pages (address) SELECT DISTINCT ${plain(address)} FROM counted_pages
    WHERE ${which} AND ${plain(address)} <> address ON CONFLICT DO NOTHING;
  UPDATE counted_pages SET page = (SELECT p.id FROM counted_pages p WHERE p.address = ${plain('counted_pages.address')})
    WHERE ${which} AND ${plain(address)} <> address;`

/** `page` is the row of the plain address, 0 where an address is plain itself. */
export const plainPages: Migration = {
  name: 'figures-3',
  sql: `
    ALTER TABLE counted_pages ADD COLUMN page INTEGER NOT NULL DEFAULT 0;
    ${keepPlain('address', 'true')}
    CREATE TRIGGER counted_plain_pages AFTER INSERT ON counted_pages BEGIN
      ${keepPlain('address', 'id = NEW.id')}
    END;
  `,
}
