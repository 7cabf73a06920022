/*
 * Keeps the list of Baidu consultation plans and loads, adds, edits and deletes them through the
 * host. The host doesn't answer a request directly: it calls a function published under `JSBaidu`,
 * which passes the answer to the queue where the request is waiting. Each kind of request has its
 * own queue, so the answer to an edit can't be taken for that to a deletion. Only `loadPlans`
 * fills `plans.rows`; saving and deleting leave it as it is until the next load.
 */
import { shallowReactive } from 'vue'
import { MOST_PLANS, type BaiduPlan, type PlanGroup } from '@/contract/baiduPlans'
import { Channels_Baidu_MultiLang } from '@/www/i18n/main/channels/baidu'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showConfirm, showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Channels_Baidu_MultiLang

export interface Plan extends BaiduPlan {
  groups: readonly PlanGroup[]
}

/**
 * Undefined until the first load succeeds, which differs from a company without plans. Only
 * assigning `rows` is noticed; a change inside a row is not.
 */
export const plans = shallowReactive({ rows: undefined as readonly Plan[] | undefined })

/**
 * The order follows the host's arguments: here the code comes first, in `Saved` it comes last.
 */
type Loaded = [code: number, data: { sites: BaiduPlan[]; groups: PlanGroup[] } | null]
type Saved = [data: { site: BaiduPlan; groups: PlanGroup[] } | null, code: number]

const loaded = answersInTurn<Loaded>()
const added = answersInTurn<Saved>()
const edited = answersInTurn<Saved>()
/**
 * This answer is a single code, so `arrive` can be published as it is, without gathering arguments
 * into a tuple.
 */
const deleted = answersInTurn<number>()

/** The page of consultation plans, as the host answers it by name. */
publish('JSBaidu', {
  initCallback: (...answer: Loaded) => loaded.arrive(answer),
  addbcpinfoCallback: (...answer: Saved) => added.arrive(answer),
  editbcpinfoCallback: (...answer: Saved) => edited.arrive(answer),
  deletebcpinfoCallback: deleted.arrive,
})

/** Tells whether it worked; a failure leaves the plans that are there. */
export async function loadPlans(): Promise<boolean> {
  const [code, data] = await loaded.after(() => api.send('hostBaiduBcp', 'baidubcpInit'))
  if (code || !data) return false
  // The groups come as one flat list and are dealt out by `siteid`; a plan that none of them names
  // gets an empty list.
  plans.rows = data.sites.map((site) => ({
    ...site,
    groups: data.groups.filter(({ siteid }) => siteid === site.siteid),
  }))
  return true
}

/** Whether another plan fits; tells it when none does. */
export function hasRoom(): boolean {
  // Plans that haven't been loaded count as none, so this is true before the first load.
  if ((plans.rows?.length ?? 0) < MOST_PLANS) return true
  showErrorTip(getLngStr('baidubcp_11'))
  return false
}

/**
 * Loads anew before searching, so the plan found is as the host has it now; a failed load passes
 * undefined on instead of searching the old rows.
 */
export const findPlan = async (id: Plan['siteid']) =>
  storedIn((await loadPlans()) ? plans.rows : undefined, ({ siteid }) => siteid === id)

/** `gids` are the chosen groups, joined by commas. */
export async function savePlan(
  id: Plan['siteid'] | undefined,
  typed: { name: string; gids: string },
): Promise<boolean | Refusal> {
  const url = typed.name.trim()
  if (!url) return { field: 'url', text: getLngStr('baidubcp_13') }
  // An empty `gids` splits into one empty string, which matches no group and so ends in the
  // refusal below. Ids that are no longer in the company's list drop out in the same way.
  const chosen = typed.gids.split(',')
  const groups = (JSConfig.GroupList ?? []).filter(({ id }) => chosen.includes(String(id)))
  if (!groups.length) return { field: 'groups', text: getLngStr('baidubcp_14') }

  const grplist = JSON.stringify(groups.map(({ id, name }) => ({ name, groupid: String(id) })))
  // Compared with undefined, so an id of 0 would still edit. The host gets the id twice, as
  // `siteid` and as `id`, and an empty `siteid` for a new plan.
  const [, code] = await (id !== undefined
    ? edited.after(() => {
        const siteid = String(id)
        api.send('hostBaiduBcp', 'editbcpinfo', { siteid, url, grplist, id: siteid })
      })
    : added.after(() => api.send('hostBaiduBcp', 'addbcpinfo', { siteid: '', url, grplist })))
  if (code) showFailed()
  else showDone()
  return !code
}

export const deletePlan = ({ siteid }: Plan): void =>
  showConfirm('', getLngStr('baidubcp_15'), async () => {
    // Runs as the answer to the question, so nothing is sent by calling `deletePlan` alone.
    const code = await deleted.after(() => api.send('hostBaiduBcp', 'deletebcpinfo', { siteid }))
    if (code) showFailed()
    else showDone()
  })
