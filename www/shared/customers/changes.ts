import { getCurrentScope, onScopeDispose } from 'vue'
import { onNewsMissed } from '@/www/common/requests/missedNews'

type Concerns = (visitorid: string | undefined) => boolean

const listeners = new Set<(concerns: Concerns) => void>()

/** The host tells whose records were changed anywhere; nobody in particular where it may be anybody's. */
export function customersChanged(visitorids: readonly string[]): void {
  const concerns: Concerns = (visitorid) =>
    visitorid !== undefined && (!visitorids.length || visitorids.includes(visitorid))
  for (const listener of listeners) listener(concerns)
}

/**
 * Lets a component that shows customers read them again when they were changed, here or in another window:
 * `useCustomerChanges((concerns) => concerns(shown.visitorid) && readAgain())`.
 */
export function useCustomerChanges(listener: (concerns: Concerns) => void): void {
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
  onNewsMissed(() => listener((visitorid) => visitorid !== undefined))
}

type Hear = (visitorids: readonly string[]) => void

const hearers = new Set<Hear>()

/** Something was said in the conversations of these customers, or they began, changed hands or ended. */
export function conversationsWentOn(visitorids: readonly string[]): void {
  for (const hear of hearers) hear(visitorids)
}

/** For as long as the component is there, or the window: screens keep what they have read while others are shown. */
export function onConversationsWentOn(hear: Hear): void {
  hearers.add(hear)
  if (getCurrentScope()) onScopeDispose(() => hearers.delete(hear))
}
