import { getGuid } from '../../text/guid'
import { settingsOf, type FlowShape, type Led } from '../shapes'
import type { TargetKind } from './targets'

/** Something in a visitor's message that begins a way of its own: an intent, an entity or a pattern. */
export interface Trigger {
  key: string
  name: string
  /** Of an intent. */
  id?: number
  /** Where what was said is kept, of the others: a customer field or a variable. */
  type?: TargetKind
  varname?: string
  varfield?: string
  /** Of a pattern. */
  expression?: string
}

/** As the service runs them. */
export interface RunningTriggers {
  list?: Led<Trigger>[]
}

export type SecondaryKind = 'secondary-intent' | 'secondary-entity' | 'secondary-regular'

export const newTriggerKey = (): string => `second-process-branch-${getGuid()}`

export const triggersOf = (settings: Record<string, unknown>): Trigger[] =>
  (settings.list as Trigger[] | undefined) ?? []

export const secondaryNode: Partial<FlowShape> = {
  branches: (data) => triggersOf(settingsOf(data)).map(({ key }) => key),
  compile: (settings, target) => ({
    ...settings,
    list: triggersOf(settings).map(({ key, ...trigger }) => ({ ...trigger, target: target(key) })),
  }),
}
