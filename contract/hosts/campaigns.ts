import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import {
  campaignAppearance,
  campaignConditions,
  campaignKind,
  type CountedCampaign,
  type MarketingCampaign,
} from '../campaigns'
import { dayRange } from '../conversionGoals'
import { passed } from '../passing'
import { jsonText, numeric, text } from '../schemas'

const right = 'k42'
const campaign = z.object({ id: numeric })
const named = z.object({ kind: campaignKind, name: text(50, 1) })

/** Requests of `hostInteraction` for marketing campaigns. */
export const campaigns = {
  'post mktcampaign/list': passed({
    takes: [dayRange.extend({ kind: campaignKind })],
    /** `colour` is that of the company's widget, in which the cards show. */
    answers: errorCodeAndData<{ list: CountedCampaign[]; colour: string }>(),
    right,
  }),
  'post mktcampaign/add': passed({
    takes: [named],
    answers: errorCodeAndData<{ model: MarketingCampaign }>(),
    right,
  }),
  'post mktcampaign/rename': passed({ takes: [named.extend(campaign.shape)], right }),
  'post mktcampaign/enable': passed({
    takes: [campaign.extend({ state: numeric.pipe(z.literal([0, 1])) })],
    right,
  }),
  'post mktcampaign/delete': passed({ takes: [campaign], right }),
  'post mktcampaign/update': passed({
    takes: [
      campaign.extend({
        appearance: jsonText(campaignAppearance),
        conditions: jsonText(campaignConditions),
        expirytime: numeric,
      }),
    ],
    right,
  }),
}
