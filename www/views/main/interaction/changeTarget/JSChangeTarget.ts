/*
 * Keeps the conversion goals with their figures for the chosen days, and the actions that change
 * them. `figureList` loads both into `goals`, from which the totals and the hits of a goal are
 * computed. Saving and switching patch the loaded list without asking for it again, while deleting
 * loads it anew. The patches read `goals.data!`, so the list must have arrived before them.
 */
import { computed } from 'vue'
import { MOST_GOALS, type Goal, type GoalCount } from '@/contract/conversionGoals'
import { enumErrorCode } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { api, publish } from '@/www/common/requests/api'
import { isURL } from '@/www/common/util/browser'
import { showConfirm, showErrorTip, showFailed, showSuccessTip, tellOutcome } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { figureList, rangeOf, usualDays } from '../figureList'

const { getLngStr } = Interaction_MultiLang

export type GoalFields = Pick<Goal, 'name' | 'kind' | 'url'>

const { list, load, begin } = figureList({ days: usualDays() }, ({ days }) =>
  api.invoke('hostInteraction', 'post cvtarget/list', rangeOf(days)),
)
export const goals = list

/**
 * Missing rows and missing figures count as 0, so the totals are 0 before the first answer.
 */
const sumOf = (rows: readonly GoalCount[] = [], name: 'visitorcount' | 'sessioncount' | 'hits') =>
  rows.reduce((sum, row) => sum + (row[name] || 0), 0)

/** What the chosen days add up to. */
export const totals = computed(() => {
  const rows = goals.data?.statistics
  return {
    visitors: sumOf(rows, 'visitorcount'),
    chats: sumOf(rows, 'sessioncount'),
    hits: sumOf(rows, 'hits'),
  }
})

/**
 * Adds up the rows of one goal: hits of 3 and 4 give 7, and no rows give 0.
 */
export const hitsOf = ({ id }: Goal): number =>
  sumOf(
    goals.data?.statistics.filter(({ cvtid }) => cvtid === id),
    'hits',
  )

/**
 * Replaces `data` as a whole, because the list is shallowly reactive and a change deeper inside
 * wouldn't show.
 */
const change = (list: Goal[]) => (goals.data = { ...goals.data!, list })
const merge = (id: number, fields: Partial<Goal>) =>
  change(goals.data!.list.map((goal) => (goal.id === id ? { ...goal, ...fields } : goal)))

/**
 * Asks the host instead of reading `goals.data`, so that changes made elsewhere since are found.
 */
export async function findGoal(id: number) {
  const { error_code, data } = await api.invoke('hostInteraction', 'post cvtarget/list', rangeOf(usualDays()))
  return storedIn(error_code ? undefined : data.list, (goal) => goal.id === id)
}

const refusalOf = ({ name, url }: GoalFields): Refusal | undefined => {
  if (!name) return { field: 'name', text: getLngStr('changeTarget_14') }
  if (!url) return { field: 'url', text: getLngStr('changeTarget_10') }
  return isURL(url) ? undefined : { field: 'url', text: getLngStr('changeTarget_15') }
}

/** The pages that visitors shall reach after a conversation, and how many did. */
export const JSChangeTarget = publish('JSChangeTarget', {
  init: () => begin({ days: usualDays() }),
  reload: () => load(),

  /** Other days have other figures; the goals stay. */
  switchDate: (days: string) =>
    load({ days }, async () => {
      const answer = await api.invoke('hostInteraction', 'post cvtarget/statistics/search', rangeOf(days))
      // This answer brings the statistics, so the goals already loaded are put beside them. Its
      // `error_code` is passed on, by which `load` recognises a failure.
      return { ...answer, data: { list: goals.data?.list ?? [], ...answer.data } }
    }),

  /** Adds a goal, or changes the one of that id. */
  async save(fields: GoalFields, id?: number): Promise<boolean | Refusal> {
    // The limit counts for new goals; one that has an id can be changed while the list is full.
    if (!id && goals.data!.list.length >= MOST_GOALS) {
      showErrorTip(getLngStr('changeTarget_13'))
      return false
    }
    const refusal = refusalOf(fields)
    if (refusal) return refusal
    const answer = id
      ? await api.invoke('hostInteraction', 'post cvtarget/update', { id, ...fields })
      : await api.invoke('hostInteraction', 'post cvtarget/add', fields)
    if (answer.error_code === enumErrorCode.limit_error)
      return { field: 'name', text: getLngStr('changeTarget_16') }
    if (answer.error_code) {
      showFailed()
      return false
    }
    if (id) merge(id, fields)
    else change([answer.data as Goal, ...goals.data!.list])
    showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
    return true
  },

  async switchState({ id, state: before }: Goal): Promise<void> {
    // State 1 becomes 0 and any other becomes 1; the list follows once the host has agreed.
    const state = before === 1 ? 0 : 1
    if (await tellOutcome(api.invoke('hostInteraction', 'post cvtarget/enable', { id, state })))
      merge(id, { state })
  },

  delete: ({ id }: Pick<Goal, 'id'>): void =>
    showConfirm('', getLngStr('changeTarget_12'), async () => {
      if (await tellOutcome(api.invoke('hostInteraction', 'post cvtarget/delete', { id }))) await load()
    }),
})
