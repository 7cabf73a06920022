import type { ServiceErrorName } from '@/contract/serviceError'
import type { SettingValue } from '@/contract/settings'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import type { Place } from './order'

/**
 * Agents who shall serve the visitor: those named and all of the groups named, or everybody. One of them who is free
 * gets the conversation; when there is none, the next step is asked unless `otherwise` says what happens.
 */
export interface ToAgents {
  to: 'agents'
  agents?: readonly number[]
  groups?: readonly number[]
  /**
   * How `agents` share in the order in which they are named: 0 in turn, 1 the first who is free, 2 whoever serves the
   * fewest, 3 at random. Without it they share as the company settles for everybody.
   */
  scheme?: SettingValue<'allotbasescheme'>
  /** Also who serves as many as they may. */
  beyondLimit?: boolean
  otherwise?: 'wait' | 'leaveMessage'
}

export type Decision =
  | ToAgents
  | { to: 'robot'; robotid: number }
  | { to: 'wait' }
  | { to: 'leaveMessage' }
  /** The visitor's message isn't taken at all. */
  | { to: 'refuse'; error: ServiceErrorName }

/**
 * Says who serves the visitor; nothing when it has no opinion. Of several decisions the first that leads to somebody
 * holds. It changes nothing.
 */
export type RoutingStep = (office: Office, session: LiveSession) => Decision | readonly Decision[] | undefined

export type RoutingSteps = { [Name in Place]?: RoutingStep }
