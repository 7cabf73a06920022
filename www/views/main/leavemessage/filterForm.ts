/*
 * Keeps the filter panel's conditions in one shared reactive form and turns them into two other
 * shapes: a list of named conditions to be saved, and a search for the service. A saved list can
 * fill the form again or become a search directly, without touching the form. Agents are objects
 * in the form but joined ids in both other shapes, so filling the form looks them up again.
 */
import { reactive, toRef } from 'vue'
import type { LeaveSearch } from '@/contract/leaveMessages'
import { timestamp } from '@/www/common/util/date'
import { agentIds, soughtAgents, soughtNames, type Target } from '@/www/shared/choosing/targets'
import { companyDays, daysOf, moveWithToday } from '@/www/shared/lists/dayRange'
import { savedFilters } from '@/www/shared/lists/savedFilters'
import { getAccesswayList } from '@/www/shared/presentation'
import { leaveMsgStatus } from './status'

type Conditions = Omit<LeaveSearch, 'order'>

/** What the filter panel holds; ids are joined by commas. */
const blankForm = () => ({
  /** "YYYY-MM-DD ~ YYYY-MM-DD", or empty. */
  createtime: companyDays(7),
  agents: [] as Target[],
  status: '',
  accessway: '',
})
export type FilterForm = ReturnType<typeof blankForm>

export const filterForm = reactive(blankForm())
moveWithToday(() => companyDays(7), toRef(filterForm, 'createtime'))
/**
 * A new blankForm() gives a fresh agents array and works out the days anew; the reactive object
 * itself stays, so whoever holds it sees the change.
 */
export const resetForm = (): void => void Object.assign(filterForm, blankForm())

interface ChosenAgents {
  gids: string
  oids: string
}

/** One condition as a saved filter keeps it; `showvalue` is what its control showed. */
export interface LeaveCondition {
  name: keyof Omit<FilterForm, 'agents'> | 'oids'
  /**
   * The pair belongs to 'oids' and the plain text to the other names; the type doesn't tie them
   * together, hence the casts where values are read.
   */
  value: string | ChosenAgents
  showvalue?: string
}

export const leaveFilters = savedFilters<LeaveCondition[]>({ key: 'leaveMsgFilter' })

/**
 * Names come in the order of the options, not of the ids; an id without an option is left out.
 */
const names = (entries: readonly { id: string; name: string }[], ids: string) =>
  entries
    .filter(({ id }) => ids.split(',').includes(id))
    .map(({ name }) => name)
    .join(',')

export const statusOptions = () => leaveMsgStatus().map(({ id, title }) => ({ id: String(id), name: title }))
export const channelOptions = () =>
  getAccesswayList().map(({ accessway, name }) => ({ id: String(accessway), name }))

/** The panel's conditions in the form in which they are kept. */
export function readConditions({
  createtime,
  agents,
  status,
  accessway,
}: FilterForm = filterForm): LeaveCondition[] {
  const gids = [...new Set(agents.map(({ gid }) => gid))].join(',')
  return [
    { name: 'accessway', value: accessway, showvalue: names(channelOptions(), accessway) },
    { name: 'status', value: status, showvalue: names(statusOptions(), status) },
    { name: 'createtime', value: createtime },
    {
      name: 'oids',
      value: { gids, oids: agentIds(agents).join(',') },
      showvalue: soughtNames(agents),
    },
  ]
}

/** Fills the panel from a saved filter. */
export function fillForm(conditions: readonly LeaveCondition[]): void {
  const valueOf = (name: LeaveCondition['name']) =>
    conditions.find((condition) => condition.name === name)?.value
  // A condition that the saved filter lacks becomes '', so a missing createtime leaves the period
  // empty and doesn't bring the default days back.
  const text = (name: LeaveCondition['name']) => String(valueOf(name) ?? '')
  const chosen = valueOf('oids') as ChosenAgents | undefined
  Object.assign(filterForm, {
    accessway: text('accessway'),
    status: text('status'),
    createtime: text('createtime'),
    agents: soughtAgents(chosen?.oids ?? ''),
  })
}

/** The first and last day as 00:00 in UTC. */
function period(range: string): Pick<Conditions, 'timebegin' | 'timeend'> {
  const days = daysOf(range)
  // Without days neither key exists, so spreading or merging the result adds no limit in time to
  // the search.
  return days ? { timebegin: timestamp(days[0]), timeend: timestamp(days[1]) } : {}
}

/** What the panel asks for. */
export const formSearch = ({
  createtime,
  agents,
  status,
  accessway,
}: FilterForm = filterForm): Conditions => ({
  accessway,
  status,
  oids: agentIds(agents).join(','),
  ...period(createtime),
})

/** What a saved filter asks for. */
export function savedSearch(conditions: readonly LeaveCondition[]): Conditions {
  return Object.assign(
    {},
    ...conditions.map(({ name, value }) => {
      if (name === 'createtime') return period(String(value))
      if (name !== 'oids') return { [name]: value }
      // The nested pair moves to the top level: { gids: '2', oids: '7,8' } under 'oids' becomes
      // gids '2' and oids '7,8' of the search itself.
      const { gids = '', oids = '' } = value as ChosenAgents
      return { gids, oids }
    }),
  ) as Conditions
}
