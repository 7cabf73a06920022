import { settingsOf, type FlowShape } from '../shapes'
import type { NodeData } from '../document'
import type { TargetKind } from './targets'

export interface Pair {
  key: string
  value: string
}

/** A value of the answer, by its name there, and the customer field or variable that takes it. */
export interface Captured {
  type: TargetKind
  key: string
  value: string
}

/** What the body of a request is: rows of a form, or a text. */
export const bodyTypes = { form: 0, encoded: 1, raw: 2 } as const

interface ApiSettings {
  url: string
  method: 'get' | 'post'
  header: Pair[]
  parameters: Pair[]
  /** Requests that are posted have both. */
  bodytype?: 0 | 1 | 2
  body?: Pair[] | string
  response: Captured[]
  branchtarget?: unknown
}

export const CALLED = 'reply-success-api'
export const FAILED = 'reply-fail-api'

export const callOf = (data: NodeData) => settingsOf(data) as Partial<ApiSettings>

export const apiNode: Partial<FlowShape> = {
  branches: () => [CALLED, FAILED],
  compile: (settings, target) => ({
    ...settings,
    successtarget: target(CALLED),
    failtarget: target(FAILED),
  }),
}
