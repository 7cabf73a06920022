import type { WhatsAppList } from '@/contract/pushes'
import type { Office } from '../office'

/** Every open list of these records follows. */
export const tellWindows = ({ hub }: Office, list: WhatsAppList): void =>
  hub.toEveryone('JSWhatsApp.listChanged', list)
