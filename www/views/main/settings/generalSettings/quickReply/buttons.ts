import { shallowRef } from 'vue'
import type { ButtonCopy, QuickButton } from '@/contract/quickReplies'
import { sameId } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { showLoadFailed } from '@/www/shared/prompts'

/** The company's quick buttons; nothing until they have arrived. */
export const quickButtons = shallowRef<readonly QuickButton[]>()

export async function loadButtons(): Promise<void> {
  const { code, data } = await api.invoke('hostQuickReply', 'quickButtonLoad', { size: 55 })
  if (code) showLoadFailed()
  else quickButtons.value = data.buttons
}

const copyOf = ({ id, title, acttype, style_color, style_type, content }: QuickButton): ButtonCopy => ({
  id,
  title,
  acttype,
  style_color,
  style_type,
  content,
})

/** The buttons as they are today; those deleted since are left out. Before the list is there, nothing is known. */
export const current = (chosen: readonly ButtonCopy[]): readonly ButtonCopy[] =>
  quickButtons.value
    ? chosen.flatMap(({ id }) => quickButtons.value!.filter((button) => sameId(button.id, id)).map(copyOf))
    : chosen
