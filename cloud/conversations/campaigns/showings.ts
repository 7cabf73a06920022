import { visitorStatus } from '@/contract/enums'
import type { CampaignAppearance, CampaignConditions, MarketingCampaign } from '@/contract/campaigns'
import { readCampaignRules } from '@/contract/rules/campaignRules'
import type { CampaignOffers } from '@/contract/visitorLink'
import type { LiveSession } from '../chat/liveSessions'
import { isShutOut } from '../chat/routing/asking'
import type { Office } from '../../office'

/** More of the pages that a visitor opened are not looked at. */
const MOST_PAGES = 100

/** When the visitor was gone for the last time: all that came later belongs to this visit. */
const CAME = '(SELECT coalesce(max(leavetime), 0) FROM sessions WHERE visitorid = @visitorid)'
/** What was set up anew since then is another card. */
const DONE = `SELECT campaignid FROM campaign_showings s JOIN campaigns c ON c.id = s.campaignid
  WHERE visitorid = @visitorid AND donetime >= savetime AND donetime > ${CAME}`
const FIRST = `SELECT createtime, pagerefer FROM sessions
  WHERE visitorid = @visitorid AND createtime >= ${CAME} ORDER BY createtime LIMIT 1`
const PAGES = `SELECT p.pageurl, p.pagetitle FROM sessions s CROSS JOIN page_visits p ON p.sessionid = s.sessionid
  WHERE s.visitorid = @visitorid AND s.createtime >= ${CAME} ORDER BY p.id DESC LIMIT ${MOST_PAGES}`

/** Until the end of its last day, which `expirytime` names by its beginning in UTC. */
function isOver({ expirytime }: MarketingCampaign, now: Date): boolean {
  const last = new Date(expirytime)
  return now >= new Date(last.getUTCFullYear(), last.getUTCMonth(), last.getUTCDate() + 1)
}

const runs = (campaign: MarketingCampaign, now: Date) =>
  campaign.appearance !== '' && (campaign.kind === 0 ? campaign.state !== 0 : !isOver(campaign, now))

function isMeant({ conditions }: MarketingCampaign, isReturning: boolean): boolean {
  const { visitortype } = JSON.parse(conditions) as CampaignConditions
  return visitortype === 0 || isReturning === (visitortype === 2)
}

/** Whether every visitor sees the card, on every page. */
function isForAll({ conditions }: MarketingCampaign): boolean {
  const { visitortype, rules } = JSON.parse(conditions) as CampaignConditions
  return visitortype === 0 && rules.length === 0
}

/**
 * The running campaigns for a visitor who has neither closed nor answered their cards in this visit, newest first. Those for
 * everybody come last: beside them, an older one for some pages or visitors would never show.
 */
function openTo({ store, clock }: Office, { visitorid, visittimes }: LiveSession): MarketingCampaign[] {
  const all = store.all(store.query.selectFrom('campaigns').selectAll().orderBy('id', 'desc'))
  const running = all.filter((campaign) => runs(campaign, clock.now()) && isMeant(campaign, visittimes > 0))
  if (!running.length) return running
  const done = new Set(store.statement(DONE).pluck().all({ visitorid }))
  return running
    .filter(({ id }) => !done.has(id))
    .sort((one, other) => Number(isForAll(one)) - Number(isForAll(other)))
}

/** Whoever may not write needs no invitation to it. */
const isInvited = (office: Office, session: LiveSession) =>
  session.status === visitorStatus.visit && !isShutOut(office, session)

/** What the visitor's page needs to find out which card to show, and when. */
export function campaignOffers(office: Office, session: LiveSession): CampaignOffers {
  const { visitorid, country, province, city } = session
  const open = isInvited(office, session) ? openTo(office, session) : []
  const list = open.map(({ id, conditions }) => {
    const { duration, mode, rules } = JSON.parse(conditions) as CampaignConditions
    return { id, after: duration, conditions: readCampaignRules(mode, rules) }
  })
  if (!list.length) return { list }
  const { store, clock } = office
  const first = (store.statement(FIRST).get({ visitorid }) ?? session) as Pick<
    LiveSession,
    'createtime' | 'pagerefer'
  >
  const pages = store.statement(PAGES).all({ visitorid }) as { pageurl: string; pagetitle: string }[]
  return {
    list,
    visit: {
      seconds: Math.round((clock.now().getTime() - first.createtime) / 1_000),
      source: first.pagerefer,
      place: [country, province, city],
      pages: pages.reverse().map(({ pageurl, pagetitle }) => [pageurl, pagetitle]),
    },
  }
}

/** The rules hold on the visitor's page: the card that it shows from now on, unless the campaign is over. */
export function showCard(office: Office, visitorid: string, id: number): CampaignAppearance | undefined {
  const { store, clock, chat } = office
  const session = chat.live.get(visitorid)
  const campaign =
    session && isInvited(office, session) && openTo(office, session).find((one) => one.id === id)
  if (!campaign) return undefined
  const showing = { campaignid: id, visitorid, time: clock.now().getTime() }
  store.run(store.query.insertInto('campaign_showings').values(showing))
  return JSON.parse(campaign.appearance) as CampaignAppearance
}

/** The visitor closed the card, or turned from it to the chat. */
export function finishCard(office: Office, visitorid: string, id: number, isAnswered: boolean): void {
  const { store, clock, chat, events } = office
  store.write(() => {
    // "+": by the index of the campaign it would read all showings of that.
    const { changes } = store
      .statement(
        `UPDATE campaign_showings SET donetime = @donetime, answered = @answered WHERE id = (
           SELECT max(id) FROM campaign_showings
           WHERE visitorid = @visitorid AND +campaignid = @id AND donetime = 0 AND time >= ${CAME}
         )`,
      )
      .run({ visitorid, id, donetime: clock.now().getTime(), answered: Number(isAnswered) })
    if (!changes) return
    events.tell('cardDone', { visitorid })
    // The chat may have been quicker than the word of it.
    const { status } = chat.live.get(visitorid) ?? {}
    const isTalking = status === visitorStatus.wait || status === visitorStatus.chat
    if (isAnswered && isTalking) countChat(office, visitorid)
  })
}

/** The first conversation after an answered card came of it. */
export function countChat({ store, chat }: Office, visitorid: string): void {
  store
    .statement(
      `UPDATE campaign_showings SET sessionid = @sessionid WHERE sessionid = '' AND donetime > ${CAME} AND id = (
         SELECT max(id) FROM campaign_showings WHERE visitorid = @visitorid AND answered = 1
       )`,
    )
    .run({ visitorid, sessionid: chat.live.get(visitorid)!.sessionid })
}
