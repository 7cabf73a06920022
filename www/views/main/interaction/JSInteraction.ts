import { api, publish } from '@/www/common/requests/api'
import { serviceDoor } from '@/www/shared/channels/serviceDoor'
import { interactioninit } from './interactioninit'

/** What the sections share, as other pages call it by name. */
export const JSInteraction = publish('JSInteraction', {
  ...serviceDoor('hostInteraction'),

  ready: (): void => interactioninit.render(),

  /** Opens an address in the system's browser. */
  openUrl: (address: string): void => void api.invoke('hostInteraction', 'openURL', address),
})
