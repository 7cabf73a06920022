import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import type { Place } from './order'
import type { Decision, RoutingStep } from './step'

/** A step that fails has no opinion: an odd setting keeps nobody from being served. */
export function ask(
  office: Office,
  session: LiveSession,
  place: Place,
  step: RoutingStep,
): readonly Decision[] {
  try {
    return [step(office, session) ?? []].flat()
  } catch (error) {
    office.log.error(`routing step "${place}"`, error)
    return []
  }
}

/** Whether the visitor may no longer write, so that nobody could talk with them. */
export const isShutOut = (office: Office, session: LiveSession): boolean =>
  office.chat.routing.some(
    ({ blocked }) => blocked && ask(office, session, 'blocked', blocked).some(({ to }) => to === 'refuse'),
  )
