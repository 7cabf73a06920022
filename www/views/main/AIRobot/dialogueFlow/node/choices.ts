import { shallowReactive } from 'vue'
import { targetKinds, type TargetKind } from '@/contract/flows/dialogue/targets'
import type { QuickButton } from '@/contract/quickReplies'
import type { Entity, Intent, Variable } from '@/contract/robotResources'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import { api } from '@/www/common/requests/api'
import { getCustomerFields } from '@/www/shared/config/lookups'
import { showErrorTip, showLoadFailed } from '@/www/shared/prompts'

/** What nodes refer to. Each editor reads it anew, for it may have changed since; until then the last answer shows. */
export const choices = shallowReactive({
  intents: [] as readonly Intent[],
  entities: [] as readonly Entity[],
  variables: [] as readonly Variable[],
})

const lists = {
  intents: 'get intent/lite',
  entities: 'get entity/list',
  variables: 'get var/list',
} as const

/** Those that have been there; until then nobody knows what was deleted. */
const known = new Set<keyof typeof lists>()

/** Says whether the list is there. */
export async function loadChoices(list: keyof typeof lists): Promise<boolean> {
  const { error_code, data } = await api.invoke('hostRobotFlow', lists[list])
  if (error_code === 0) {
    Object.assign(choices, { [list]: data })
    known.add(list)
  } else showErrorTip(DialogueFlow_MultiLang.getLngStr('choices_failed'))
  return error_code === 0
}

/** Nothing after telling that they can't be had. */
export async function loadQuickButtons(): Promise<readonly QuickButton[] | undefined> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'post quickbutton:litelist')
  return error_code === 0 ? data.buttons : void showLoadFailed()
}

/** A customer field by its key, or a variable by its id. */
export interface ValueTarget {
  kind: TargetKind
  id: string
  /** As it was called when it was chosen; empty where nobody keeps it. */
  name: string
}

export const valuePlaces = (kind: TargetKind): { id: string; name: string }[] =>
  kind === targetKinds.variable
    ? choices.variables.map(({ id, name }) => ({ id: String(id), name }))
    : getCustomerFields()
        .filter(({ display }) => display)
        .map(({ field, name }) => ({ id: field, name }))

/** Whether somebody has deleted or hidden it since. */
export const isGone = ({ kind, id }: ValueTarget): boolean =>
  (kind === targetKinds.field || known.has('variables')) && valuePlaces(kind).every((one) => one.id !== id)
