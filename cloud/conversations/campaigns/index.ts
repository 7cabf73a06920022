/*
 * Keeps the campaigns and counts what came of them. Agents list, add, rename, switch, set up and
 * delete them by requests, and changes that visitors may notice go through `announce`, which
 * reaches both the other agents' lists and the visitors' pages. The figures aren't stored with a
 * campaign but counted from its showings when the list is asked for. A conversation that begins is
 * passed to `countChat`, which ties the two together.
 */
import type { Selectable } from 'kysely'
import type { CountedCampaign } from '@/contract/campaigns'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { daysIn } from '../figures/periods'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { refuseTaken } from '@/cloud/ground/store/takenNames'
import { settingsOf, widgetAt } from '../widgets/look'
import { campaignMigrations, type CampaignTables } from './schema'
import { countChat } from './showings'

const COUNTED = `SELECT c.*, count(s.id) AS views, count(nullif(s.sessionid, '')) AS chats
  FROM campaigns c LEFT JOIN campaign_showings s ON s.campaignid = c.id AND s.time >= @begin AND s.time < @end
  WHERE c.kind = @kind GROUP BY c.id ORDER BY c.id DESC`

/**
 * Without views the result is "0.00%" rather than a division by zero; 1 of 2 gives "50.00%".
 */
const rate = (part: number, whole: number) => `${((whole && part / whole) * 100).toFixed(2)}%`

const campaignOf = ({ store }: Desk, id: number) => {
  const campaign = store.first(store.query.selectFrom('campaigns').selectAll().where('id', '=', id))
  if (!campaign) throw new ServiceError('data_error')
  return campaign
}

/** Lets the other agents' lists and the visitors' pages follow. */
function announce(desk: Desk): void {
  tellChanged(desk, 'campaigns')
  desk.events.tell('campaignsChanged', {})
}

/**
 * The kind can't change later, as the uniqueness of names and the rules for switch and end depend
 * on it.
 */
type Changes = Partial<Omit<Selectable<CampaignTables['campaigns']>, 'id' | 'kind'>>

/**
 * Callers look the campaign up with `campaignOf` first, because an UPDATE with an unknown id
 * merely matches no row.
 */
function change(desk: Desk, id: number, changes: Changes): void {
  const { store } = desk
  store.write(() => {
    store.run(store.query.updateTable('campaigns').set(changes).where('id', '=', id))
    announce(desk)
  })
}

/** Cards that invite the visitors of the company's sites, for whom and when its rules say. */
export const campaigns: Area = {
  migrations: campaignMigrations,
  records: {
    begun(office, { visitorid, by }) {
      // A conversation with `by` set doesn't count towards a campaign.
      if (!by) countChat(office, visitorid)
    },
  },
  answers: [
    answers('hostInteraction', {
      'post mktcampaign/list'(desk, { kind, ...days }) {
        const { store } = desk
        const widget = widgetAt(store)
        const asked = { kind, ...daysIn(days) }
        const rows = store.statement(COUNTED).all(asked) as Omit<CountedCampaign, 'convrate'>[]
        return {
          list: rows.map((row) => ({ ...row, convrate: rate(row.chats, row.views) })),
          colour: widget ? settingsOf(desk, widget).themecolor : '',
        }
      },

      'post mktcampaign/add': (desk, campaign) => {
        const { store } = desk
        return store.write(() => {
          refuseTaken(store, 'campaigns', campaign)
          const { id } = store.run(store.query.insertInto('campaigns').values(campaign))
          // Visitors' pages aren't told: without an appearance the new campaign can't be switched
          // on yet.
          tellChanged(desk, 'campaigns')
          return { model: campaignOf(desk, id) }
        })
      },

      'post mktcampaign/rename'(desk, { id, name }) {
        // The request brings no kind, so it is taken from the stored campaign; names need to
        // differ within a kind only.
        refuseTaken(desk.store, 'campaigns', { id, name, kind: campaignOf(desk, id).kind })
        change(desk, id, { name })
      },

      'post mktcampaign/enable'(desk, { id, state }) {
        const { kind, appearance } = campaignOf(desk, id)
        // Kind 0 alone has a switch. Switching off is allowed without an appearance, switching on
        // isn't.
        if (kind !== 0 || (state && !appearance)) throw new ServiceError('param_error')
        change(desk, id, { state })
      },

      'post mktcampaign/delete'(desk, { id }) {
        const { store } = desk
        store.write(() => {
          store.run(store.query.deleteFrom('campaigns').where('id', '=', id))
          announce(desk)
        })
      },

      'post mktcampaign/update'(desk, { id, appearance, conditions, expirytime }) {
        // Only recurring campaigns run without an end.
        if (campaignOf(desk, id).kind !== 0 && expirytime <= 0) throw new ServiceError('param_error')
        // `savetime` moves here but not when renaming or switching: a visitor who closed the card
        // may be offered it again after a new setup.
        change(desk, id, {
          appearance: JSON.stringify(appearance),
          conditions: JSON.stringify(conditions),
          expirytime,
          savetime: desk.clock.now().getTime(),
        })
      },
    }),
  ],
}
