/*
 * Reads the settings of message nodes and turns their feedbacks into ports, one for each, in the
 * order in which they are stored.
 */
import type { MessageSettings } from '@/contract/flows/automations'
import type { QuickButton } from '@/contract/quickReplies'
import type { NodeData } from '@/contract/flows/document'
import { renewed } from '@/contract/flows/feedbacks'
import { settingsOf } from '@/contract/flows/shapes'
import { api } from '@/www/modules/common/requests/api'
import { showLoadFailed } from '@/www/shared/prompts'
import type { FlowKind } from '@/www/shared/flow/kinds'

/**
 * Settings without messages or feedbacks give empty lists, so callers can map over both without a
 * check.
 */
export const messageIn = (data: NodeData): Required<MessageSettings> => {
  const { messages = [], feedbacks = [] } = settingsOf(data) as MessageSettings
  return { messages, feedbacks }
}

/** Nothing after telling that they can't be had. */
export async function loadQuickButtons(): Promise<readonly QuickButton[] | undefined> {
  // A failed answer shows the message and yields undefined, which differs from an empty list of
  // buttons.
  const { error_code, data } = await api.invoke('hostAutomation', 'post quickbutton:litelist')
  return error_code === 0 ? data.buttons : void showLoadFailed()
}

export const messageNode: Partial<FlowKind> = {
  branches: (data) => messageIn(data).feedbacks.map(({ key }) => key),
  // Messages go into the copy as they are; only the feedbacks are renewed, because their keys name
  // ports.
  renew: (settings) => ({ ...settings, feedbacks: renewed((settings as MessageSettings).feedbacks) }),
  // Each feedback gets the target of its own key. Settings without feedbacks keep that field
  // undefined.
  compile: (settings, target) => ({
    ...settings,
    feedbacks: (settings as MessageSettings).feedbacks?.map((one) => ({ ...one, target: target(one.key) })),
  }),
}
