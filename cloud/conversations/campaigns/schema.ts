import type { Generated } from 'kysely'
import type { CampaignKind } from '@/contract/campaigns'
import type { Migration } from '@/cloud/ground/store/store'

export interface CampaignTables {
  campaigns: {
    id: Generated<number>
    kind: CampaignKind
    name: string
    state: Generated<number>
    /** JSON; empty until the campaign is set up. */
    appearance: Generated<string>
    conditions: Generated<string>
    expirytime: Generated<number>
    /** When it was set up last. */
    savetime: Generated<number>
  }
  /** Each time a card stood on a visitor's page. */
  campaign_showings: {
    id: Generated<number>
    campaignid: number
    visitorid: string
    time: number
    /** When the visitor closed or answered it; 0 for never. */
    donetime: Generated<number>
    /** 1 when the visitor turned from the card to the chat. */
    answered: Generated<number>
    /** The conversation that came of it. */
    sessionid: Generated<string>
  }
}

export const campaignMigrations: Migration[] = [
  {
    name: 'campaigns-1',
    sql: `
      CREATE TABLE campaigns (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        kind INTEGER NOT NULL,
        name TEXT NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        appearance TEXT NOT NULL DEFAULT '',
        conditions TEXT NOT NULL DEFAULT '',
        expirytime INTEGER NOT NULL DEFAULT 0,
        UNIQUE (kind, name)
      );
      CREATE TABLE campaign_showings (
        id INTEGER PRIMARY KEY,
        campaignid INTEGER NOT NULL REFERENCES campaigns (id) ON DELETE CASCADE,
        visitorid TEXT NOT NULL,
        time INTEGER NOT NULL,
        donetime INTEGER NOT NULL DEFAULT 0,
        answered INTEGER NOT NULL DEFAULT 0,
        sessionid TEXT NOT NULL DEFAULT ''
      );
      CREATE INDEX campaign_showings_by_campaign ON campaign_showings (campaignid, time, sessionid);
      CREATE INDEX campaign_showings_by_visitor ON campaign_showings (visitorid, id);
    `,
  },
  { name: 'campaigns-2', sql: 'ALTER TABLE campaigns ADD COLUMN savetime INTEGER NOT NULL DEFAULT 0' },
]
