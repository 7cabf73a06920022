import { onScopeDispose, ref } from 'vue'
import type { PushedTo, WhatsAppList } from '@/contract/pushes'
import { publish } from '@/www/common/requests/api'
import { onNewsMissed } from '@/www/common/requests/missedNews'
import { serviceDoor } from '@/www/shared/channels/serviceDoor'
import { whatsAppInit } from './whatsAppInit'

/** Whether the pages of the channel stand there instead of its introduction. */
export const isManaging = ref(false)

const readers = new Map<WhatsAppList, () => void>()

/** Reads a list anew whenever its records change, be it here, in another window or at the provider. */
export function followChanges(list: WhatsAppList, read: () => void): void {
  readers.set(list, read)
  onScopeDispose(() => readers.delete(list))
  onNewsMissed(read)
}

/** The WhatsApp channel, as the service and other screens know it by name. */
export const JSWhatsApp = publish('JSWhatsApp', {
  open(): void {
    isManaging.value = true
    whatsAppInit.render()
  },

  listChanged: (list: WhatsAppList): void => readers.get(list)?.(),

  ...serviceDoor('hostWhatsApp'),
}) satisfies PushedTo<'JSWhatsApp'>
