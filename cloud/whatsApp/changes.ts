import type { WhatsAppList } from '@/contract/pushes'
import type { Desk, Office } from '../office'

/** Every open list of these records follows. */
export const tellWindows = ({ hub }: Office, list: WhatsAppList): void =>
  hub.toEveryone('JSWhatsApp.listChanged', list)

/** A window that was cut off for long reads all of them anew. */
export function refreshLists({ hub, agent }: Desk): void {
  for (const list of ['contacts', 'templates', 'massSends'] as const)
    hub.toSid(agent.sid, 'JSWhatsApp.listChanged', list)
}
