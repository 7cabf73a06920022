import {
  MOST_BUTTONS,
  type CampaignKind,
  type CountedCampaign,
  type MarketingCampaign,
} from '@/contract/campaigns'
import { enumErrorCode } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { api, publish } from '@/www/common/requests/api'
import { openRecord, storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { shallowReactive } from 'vue'
import { figureList, rangeOf, usualDays } from '../figureList'
import { draftOf, storedForm, type CampaignDraft } from './draft'

const { getLngStr } = Interaction_MultiLang
const usual = () => ({ kind: 0 as CampaignKind, days: usualDays() })

const { list, load, begin } = figureList(usual(), ({ kind, days }) =>
  api.invoke('hostInteraction', 'post mktcampaign/list', { kind, ...rangeOf(days) }),
)
export const campaigns = list

/** The campaign whose editor stands in place of the list. */
export const edited = shallowReactive({ campaign: undefined as MarketingCampaign | undefined })

/** Reads the list again once a change is done, or tells that it failed. */
async function settle(answer: Promise<{ error_code: number }>): Promise<void> {
  const isDone = await answer.then(
    ({ error_code }) => error_code === 0,
    () => false,
  )
  if (isDone) await load()
  else showFailed()
}

async function findCampaign({ id, kind }: MarketingCampaign) {
  const request = { kind, ...rangeOf(usualDays()) }
  const { data } = await api.invoke('hostInteraction', 'post mktcampaign/list', request)
  return storedIn(data?.list, (one) => one.id === id)
}

/** What was set up of a campaign, as it is saved: one that a colleague has deleted is made anew. */
export function openCampaign(draft: CampaignDraft, campaign: MarketingCampaign) {
  /** One that was made anew, also where a colleague was faster than what is set up of it. */
  let made: number | undefined
  return openRecord(draft, {
    id: campaign.id,
    find: () => findCampaign(campaign),
    draftOf,
    limits: [
      {
        field: 'buttons',
        name: getLngStr('marketActive_23'),
        most: MOST_BUTTONS,
        of: ({ appearance }) => appearance.buttons,
      },
    ],
    async save(id = made) {
      if (id) return JSMarketActive.saveSet(draft, id)
      const { kind, name } = campaign
      const answer = await api.invoke('hostInteraction', 'post mktcampaign/add', { kind, name })
      if (!answer.error_code) {
        made = answer.data.model.id
        return JSMarketActive.saveSet(draft, made)
      }
      const isTaken = answer.error_code === enumErrorCode.limit_error
      showErrorTip(isTaken ? getLngStr('marketActive_108') : Main_MultiLang.getLngStr('save_failed'))
      return false
    },
  })
}

/** Campaigns that invite the visitors of the company's sites. */
export const JSMarketActive = publish('JSMarketActive', {
  init: () => begin(usual()),
  refresh: () => load(),
  switchKind: (kind: CampaignKind) => load({ kind }),
  switchDate: (days: string) => load({ days }),

  /** Gives a campaign another name, or makes a new one, which is then set up at once. */
  async confirm(name: string, id?: number): Promise<boolean | Refusal> {
    if (!name) return { field: 'name', text: getLngStr('marketActive_54') }
    const { kind } = campaigns.filter
    const { error_code, data } = id
      ? await api.invoke('hostInteraction', 'post mktcampaign/rename', { id, kind, name })
      : await api.invoke('hostInteraction', 'post mktcampaign/add', { kind, name })
    if (error_code === enumErrorCode.limit_error)
      return { field: 'name', text: getLngStr('marketActive_108') }
    if (error_code) {
      showFailed()
      return false
    }
    void load()
    if (data?.model.id) edited.campaign = data.model
    return true
  },

  /** One that was never set up has nothing to show: it is set up first. */
  async switchState(campaign: CountedCampaign): Promise<void> {
    const { id, state, appearance } = campaign
    if (state === 0 && !appearance) {
      showErrorTip(getLngStr('campaign_unset'))
      return JSMarketActive.openConfig(campaign)
    }
    await settle(api.invoke('hostInteraction', 'post mktcampaign/enable', { id, state: state === 0 ? 1 : 0 }))
  },

  delete: (id: number): void =>
    showConfirm('', getLngStr('marketActive_109'), () =>
      settle(api.invoke('hostInteraction', 'post mktcampaign/delete', { id })),
    ),

  openConfig: (campaign: MarketingCampaign): void => void (edited.campaign = campaign),
  /** Shows the list again. */
  setCancelBtn: (): void => void (edited.campaign = undefined),

  /** Stores all that was set up and goes back to the list. */
  async saveSet(draft: CampaignDraft, id = edited.campaign?.id): Promise<boolean> {
    const { error_code } = await api.invoke('hostInteraction', 'post mktcampaign/update', {
      id: id!,
      ...storedForm(draft),
    })
    if (error_code) {
      showFailed(Main_MultiLang.getLngStr('save_failed'))
      return false
    }
    JSMarketActive.setCancelBtn()
    void load()
    return true
  },
})
