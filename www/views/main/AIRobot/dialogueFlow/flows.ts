/*
 * Holds the dialogue flows as one list shared by the whole window and changes them through the
 * host. Renaming and deleting leave the list alone and load it again once the host agrees, so it
 * shows what the host answered last. Local drafts are compared with each list that is taken over.
 */
import { shallowReactive } from 'vue'
import { FLOW_REFUSED, type FlowRow, type FlowTemplate } from '@/contract/flows/records'
import { Main_MultiLang } from '@/www/i18n/main'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { flowDrafts } from '@/www/shared/flow/drafts'
import { failedText, showConfirm, showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = DialogueFlow_MultiLang

/** No company keeps more. */
const MOST_FLOWS = 20

export const drafts = flowDrafts('dialogue_flow_drafts')

export const flowList = shallowReactive({
  flows: [] as FlowRow[],
  /** How many AI employees use each flow. */
  uses: new Map<number, number>(),
})

const take = newestAnswer()

export async function loadFlows(): Promise<boolean> {
  // Stays true when `take` doesn't run the callback, so an answer that was passed over doesn't
  // count as a failure.
  let isLoaded = true
  await take(api.invoke('hostRobotFlow', 'get flow/list'), ({ error_code, data }) => {
    isLoaded = error_code === 0
    // Leaves before anything is assigned, so the former flows stay on the screen.
    if (!isLoaded) return showErrorTip(getLngStr('list_failed'))
    flowList.flows = data.list
    drafts.compare(data.list)
    // An entry with `flowrefs` 7 and `quote` 2 makes `uses.get(7)` 2; a flow without an entry
    // gives undefined, not 0.
    flowList.uses = new Map(data.quota.map(({ flowrefs, quote }) => [flowrefs, quote]))
  })
  return isLoaded
}

/** Templates in the window's language; nothing when they can't be had. */
export async function loadTemplates(): Promise<FlowTemplate[] | undefined> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get templet/list', {
    lng: Main_MultiLang.lng,
  })
  // The templates come as JSON text. Empty text means an empty list, which callers can tell from
  // the undefined of a failure.
  return error_code === 0 ? (JSON.parse(data || '[]') as FlowTemplate[]) : undefined
}

export function mayAddFlow(): boolean {
  // Counts the loaded list: 19 flows leave room for one more, 20 don't.
  const isFree = flowList.flows.length < MOST_FLOWS
  if (!isFree) showErrorTip(getLngStr('limit'))
  return isFree
}

export async function renameFlow(id: number, typed: string): Promise<true | Refusal> {
  const name = typed.trim()
  if (!name) return { field: 'name', error: getLngStr('name_missing') }
  const { error_code } = await api.invoke('hostRobotFlow', 'post flow/rename', { id, name })
  // The same code means a taken name here and a flow in use in `deleteFlow`.
  if (error_code === FLOW_REFUSED) return { field: 'name', error: getLngStr('name_taken') }
  if (error_code !== 0) return { field: 'name', text: failedText(Main_MultiLang.getLngStr('save_failed')) }
  void loadFlows()
  return true
}

export function deleteFlow(id: number): void {
  showConfirm('', getLngStr('delete_question'), async () => {
    const { error_code } = await api.invoke('hostRobotFlow', 'post flow/del', { id })
    if (error_code === 0) {
      // Only after the host has deleted the flow, so a failed attempt keeps the draft.
      drafts.drop(id)
      showSuccessTip(getLngStr('delete_done'))
      void loadFlows()
    } else showErrorTip(getLngStr(error_code === FLOW_REFUSED ? 'in_use' : 'delete_failed'))
  })
}
