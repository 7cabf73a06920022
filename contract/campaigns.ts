import { z } from 'zod'
import { buttonAct } from './campaignButtons'
import type { CampaignRule } from './rules/campaignRules'
import { count, flag, numeric, text, url } from './schemas'

export const MOST_BUTTONS = 5
export const MOST_RULES = 8
export const MOST_STEPS = 3
/** The longest time on a page before a card shows, in seconds. */
export const LONGEST_DELAY = 60

const button = z.object({
  color: z.string().regex(/^#[0-9A-F]{6}$/),
  /** 0 outline, 1 solid. */
  style: flag,
  acttype: z.literal(Object.values(buttonAct)),
  text: text(500, 1),
  /** A phone number, an address or a text to copy. */
  data: url.optional(),
})
export type CampaignButton = z.infer<typeof button>

/** The card that visitors see. */
export const campaignAppearance = z.object({
  displayimg: flag,
  imgurl: url,
  title: text(300),
  subtitle: text(300),
  buttons: z.array(button).max(MOST_BUTTONS),
  /** Whether visitors can write into the card. */
  enablemsg: flag,
  msgtext: text(300).optional(),
})
export type CampaignAppearance = z.infer<typeof campaignAppearance>

const rule = z.object({
  type: z.int().min(0).max(8),
  field: text(50).optional(),
  option: z.int().min(1).max(11).optional(),
  value: z.union([text(4_000), count, z.null()]),
}) satisfies z.ZodType<CampaignRule>

/** To whom the card shows, and when. */
export const campaignConditions = z.object({
  /** 0 everybody, 1 who comes for the first time, 2 who comes again. */
  visitortype: z.literal([0, 1, 2]),
  /** Seconds on the page. */
  duration: z.int().min(0).max(LONGEST_DELAY),
  /** 0 every rule must hold, 1 one is enough. */
  mode: flag,
  rules: z.array(rule).max(MOST_RULES),
})
export type CampaignConditions = z.infer<typeof campaignConditions>

/** 0 runs while it is switched on, 1 from when it is set up to its last day. */
export const campaignKind = numeric.pipe(z.literal([0, 1]))
export type CampaignKind = z.infer<typeof campaignKind>

export interface MarketingCampaign {
  id: number
  kind: CampaignKind
  name: string
  /** 0 switched off; only recurring campaigns have a switch. */
  state: number
  /** `CampaignAppearance` and `CampaignConditions` as JSON; empty until the campaign is set up. */
  appearance: string
  conditions: string
  /** The last day as the moment at which it begins in UTC; 0 for none. */
  expirytime: number
}

export interface CountedCampaign extends MarketingCampaign {
  views: number
  chats: number
  /** As people read it: "12.50%". */
  convrate: string
}
