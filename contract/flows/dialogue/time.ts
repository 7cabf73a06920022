import { getGuid } from '../../text/guid'
import { settingsOf, type FlowShape, type Led } from '../shapes'

/** Hours of some weekdays; whoever comes then goes on by its branch. */
export interface Period {
  key: string
  title: string
  timespans: { week: number; times: string[] }[]
}

export interface TimeSettings extends Record<string, unknown> {
  name: string
  list: Period[]
  defaultbranch: unknown
}

/** The same as the service runs it. */
export interface RunningTimes {
  list?: Led<Period>[]
  defaultbranch?: string | null
}

/** For all the time outside the periods. */
export const OTHER_TIMES = 'timeDefault-branch'

export const newKey = (): string => `time-node-branch-${getGuid()}`

const periodsOf = (settings: Partial<TimeSettings>) => settings.list ?? []

export const timeNode: Partial<FlowShape> = {
  branches: (data) => [...periodsOf(settingsOf(data)).map(({ key }) => key), OTHER_TIMES],
  renew: (settings) => ({ ...settings, list: periodsOf(settings).map((one) => ({ ...one, key: newKey() })) }),
  compile: (settings, target) => ({
    ...settings,
    list: periodsOf(settings).map(({ key, ...period }) => ({ ...period, target: target(key) })),
    defaultbranch: target(OTHER_TIMES),
  }),
}
