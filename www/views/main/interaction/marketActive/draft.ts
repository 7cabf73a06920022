import {
  LONGEST_DELAY,
  type CampaignAppearance,
  type CampaignConditions,
  type MarketingCampaign,
} from '@/contract/campaigns'
import { jsonRecord } from '@/contract/storedText'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { isWhole, type Condition } from '@/www/shared/conditions/condition'
import { ruleOf, ruleSubjects, ruleToEdit } from './rules'

const { getLngStr } = Interaction_MultiLang

/** A campaign as it is edited. */
export interface CampaignDraft {
  kind: 0 | 1
  appearance: CampaignAppearance
  visitortype: 0 | 1 | 2
  /** Seconds; an emptied field holds NaN. */
  duration: number
  mode: 0 | 1
  rules: Condition[]
  /** The last day as "YYYY-MM-DD", or nothing. */
  lastday: string
}

/** What a campaign is like before it is set up. */
const plainCard: CampaignAppearance = {
  displayimg: 1,
  imgurl: '',
  title: '',
  subtitle: '',
  buttons: [],
  enablemsg: 1,
}
const everybody: CampaignConditions = { visitortype: 0, duration: 0, mode: 0, rules: [] }

export const appearanceOf = ({ appearance }: MarketingCampaign): CampaignAppearance => ({
  ...plainCard,
  ...jsonRecord(appearance),
})
/** A card with a picture, or text alone. */
export const hasPicture = ({ appearance }: MarketingCampaign): boolean =>
  jsonRecord(appearance).displayimg === 1
export const conditionsOf = ({ conditions }: MarketingCampaign): CampaignConditions => ({
  ...everybody,
  ...jsonRecord(conditions),
})

/** The last day of a campaign, which is stored by its beginning in UTC. */
export const lastDayOf = ({ expirytime }: Pick<MarketingCampaign, 'expirytime'>): string =>
  expirytime > 0 ? new Date(expirytime).toISOString().slice(0, 10) : ''

export function draftOf(campaign: MarketingCampaign): CampaignDraft {
  const { rules, ...conditions } = conditionsOf(campaign)
  const { kind } = campaign
  return {
    kind,
    appearance: appearanceOf(campaign),
    ...conditions,
    rules: rules.map(ruleToEdit),
    lastday: lastDayOf(campaign),
  }
}

/** Requests take it so; the last day begins at 00:00 UTC. */
export function storedForm({ kind, appearance, visitortype, duration, mode, rules, lastday }: CampaignDraft) {
  const { displayimg, imgurl, title, subtitle, buttons, enablemsg } = appearance
  const card = { displayimg, imgurl, title: title.trim(), subtitle: subtitle.trim(), buttons, enablemsg }
  const conditions = { visitortype, duration: Math.trunc(duration || 0), mode, rules: rules.map(ruleOf) }
  return {
    appearance: JSON.stringify(card satisfies CampaignAppearance),
    conditions: JSON.stringify(conditions satisfies CampaignConditions),
    expirytime: kind ? Date.parse(lastday) : 0,
  }
}

/** Why the card can't be shown yet, or nothing. */
export function missingOnCard({
  displayimg,
  imgurl,
  title,
  subtitle,
  buttons,
  enablemsg,
}: CampaignAppearance) {
  if (displayimg && !imgurl) return getLngStr('marketActive_111')
  const hasSomething = displayimg || title.trim() || subtitle.trim() || buttons.length || enablemsg
  return hasSomething ? undefined : getLngStr('marketActive_128')
}

/** Why the rules can't be stored yet, or nothing. */
export function missingInRules({ kind, lastday, duration, rules }: CampaignDraft): string | undefined {
  if (kind && !lastday) return getLngStr('marketActive_113')
  if (duration < 0 || Math.trunc(duration) > LONGEST_DELAY) return getLngStr('marketActive_114')
  const subjects = ruleSubjects()
  return rules.every((rule) => isWhole(subjects, rule)) ? undefined : getLngStr('marketActive_115')
}
