/*
 * Reads the messages and feedbacks out of a node's settings, and fetches the quick buttons from
 * the host.
 */
import type { MessageSettings } from '@/contract/flows/automations'
import type { QuickButton } from '@/contract/quickReplies'
import type { NodeData } from '@/contract/flows/document'
import { settingsOf } from '@/contract/flows/shapes'
import { api } from '@/www/common/requests/api'
import { showLoadFailed } from '@/www/shared/prompts'

export const messageIn = (data: NodeData): Required<MessageSettings> => {
  // A list that is absent becomes a new array that isn't tied to the node, so adding to it changes
  // no settings.
  const { messages = [], feedbacks = [] } = settingsOf(data) as MessageSettings
  return { messages, feedbacks }
}

/** Nothing after telling that they can't be had. */
export async function loadQuickButtons(): Promise<readonly QuickButton[] | undefined> {
  const { error_code, data } = await api.invoke('hostAutomation', 'post quickbutton:litelist')
  // `void` makes the failed case undefined, which callers can tell from an empty list of buttons.
  return error_code === 0 ? data.buttons : void showLoadFailed()
}
