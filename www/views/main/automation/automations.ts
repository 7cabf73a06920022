/*
 * Holds the list of automations with its filters, and the requests that change it.
 * `loadAutomations` fills the list by the filters in `list`; renaming, copying, switching and
 * deleting send their request and then load again instead of changing rows in place. Drafts kept
 * in the browser's window are compared with the stored automations after each successful load.
 */
import { shallowReactive } from 'vue'
import type { AutomationRow } from '@/contract/flows/automations'
import { FLOW_REFUSED, type FlowTemplate } from '@/contract/flows/records'
import { Main_MultiLang } from '@/www/i18n/main'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { htmlEncode } from '@/www/common/util/markup'
import { flowDrafts } from '@/www/shared/flow/drafts'
import { failedText, showConfirm, showLoadFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Automation_MultiLang

export const drafts = flowDrafts('automation_drafts')

export const list = shallowReactive({
  automations: [] as readonly AutomationRow[],
  /** What is looked for: '0' in use, '1' switched off, '' both. */
  state: '' as '' | '0' | '1',
  name: '',
})

/**
 * Shared by all loads, so that a slow answer for earlier filters can't replace the list of later
 * ones.
 */
const take = newestAnswer()

export async function loadAutomations(): Promise<boolean> {
  const { state, name } = list
  // Stays true where the callback doesn't run because a newer load has taken over, so that isn't
  // reported as a failure.
  let isLoaded = true
  await take(api.invoke('hostAutomation', 'post getlist', { state, name }), ({ error_code, data }) => {
    isLoaded = error_code === 0
    if (!isLoaded) return showLoadFailed()
    list.automations = data.list
    // A filtered list lacks automations that still exist, and comparing with it would make their
    // drafts look orphaned.
    if (state || name) void compareDrafts()
    else drafts.compare(data.list)
  })
  return isLoaded
}

/** Which automations are gone is told by all of them, whatever the list is looked through for. */
async function compareDrafts(): Promise<void> {
  const { error_code, data } = await api.invoke('hostAutomation', 'post getlist', { state: '', name: '' })
  if (error_code === 0) drafts.compare(data.list)
}

/** Templates in the window's language; nothing when they can't be had. */
export async function loadTemplates(): Promise<FlowTemplate[] | undefined> {
  const { lng } = Main_MultiLang
  const { error_code, data } = await api.invoke('hostAutomation', 'get templet/list', { lng })
  // `data` is JSON text. An empty one gives an empty list, which callers can tell from the
  // `undefined` of a failure.
  return error_code === 0 ? (JSON.parse(data || '[]') as FlowTemplate[]) : undefined
}

export async function renameAutomation(id: number, typed: string): Promise<true | Refusal> {
  const name = typed.trim()
  // The name is checked and sent without the spaces around it, so one of spaces alone is refused
  // before any request.
  if (!name) return { field: 'name', error: getLngStr('index_5') }
  const { error_code } = await api.invoke('hostAutomation', 'post edit/name', { id, name })
  if (error_code === FLOW_REFUSED) return { field: 'name', error: getLngStr('index_12') }
  if (error_code !== 0) return { field: 'name', text: failedText(Main_MultiLang.getLngStr('save_failed')) }
  void loadAutomations()
  return true
}

/** After a refusal too, the list shows what is stored. */
function ask(question: string, act: () => Promise<{ error_code: number }>): void {
  // The request sits in the callback, so asking alone changes nothing.
  showConfirm(Main_MultiLang.getLngStr('string13'), question, async () => {
    const { error_code } = await act()
    if (error_code !== 0) showLoadFailed()
    void loadAutomations()
  })
}

export const copyAutomation = ({ id, name }: AutomationRow): void =>
  ask(getLngStr('index_9', htmlEncode(name)), () => api.invoke('hostAutomation', 'post copy', { id }))

/**
 * The new state comes from the row as listed: 0 becomes 1, anything else 0.
 */
export const switchAutomation = ({ id, state }: AutomationRow): void =>
  ask(getLngStr('index_10'), () =>
    api.invoke('hostAutomation', 'post edit/state', { id, state: state ? 0 : 1 }),
  )

export const deleteAutomation = ({ id }: AutomationRow): void =>
  ask(getLngStr('index_11'), async () => {
    const answer = await api.invoke('hostAutomation', 'post delete', { id })
    // The draft goes only once the deletion has succeeded; after a refusal it is still there. The
    // answer is passed on for `ask` to judge.
    if (answer.error_code === 0) drafts.drop(id)
    return answer
  })
