import type { WhatsAppList } from '@/contract/pushes'
import type { Office } from '../../office'

/** Every open list of these records follows. */
export function tellWindows(office: Office, list: WhatsAppList): void {
  office.changes.note(office, `whatsApp ${list}`)
  office.hub.toEveryone('JSWhatsApp.listChanged', list)
}
