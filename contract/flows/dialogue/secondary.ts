import { getGuid } from '@/www/modules/common/util/text'
import { settingsOf, type FlowKind } from '@/www/shared/flow/kinds'
import type { TargetKind } from '@/www/modules/main/AIRobot/dialogueFlow/node/choices'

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

export type SecondaryKind = 'secondary-intent' | 'secondary-entity' | 'secondary-regular'

export const newTriggerKey = (): string => `second-process-branch-${getGuid()}`

/** The chosen intents; those that were there keep their keys, and with them the lines that leave them. */
export const keptKeys = <Listed extends { key: string; id?: number }, Chosen extends { id: number }>(
  listed: readonly Listed[],
  chosen: readonly Chosen[],
  newKey: () => string,
): (Chosen & { key: string })[] =>
  chosen.map((intent) => ({ ...intent, key: listed.find(({ id }) => id === intent.id)?.key ?? newKey() }))

export const triggersOf = (settings: Record<string, unknown>): Trigger[] =>
  (settings.list as Trigger[] | undefined) ?? []

export const secondaryNode: Partial<FlowKind> = {
  branches: (data) => triggersOf(settingsOf(data)).map(({ key }) => key),
  compile: (settings, target) => ({
    ...settings,
    list: triggersOf(settings).map(({ key, ...trigger }) => ({ ...trigger, target: target(key) })),
  }),
}
