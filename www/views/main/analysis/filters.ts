import type { ChannelAccount } from '@/contract/channelAccounts'
import {
  granularity,
  type Granularity,
  type ReportSearch,
  type ServiceReport,
} from '@/contract/reports/query'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { sameId } from '@/www/common/ids'
import { chosenChannels } from '@/www/shared/cascader/channelTree'
import type { ChosenItem } from '@/www/shared/cascader/choice'
import { ROBOTS, targetTree, type Target } from '@/www/shared/choosing/targets'
import { companyDays, namedTimesOf } from '@/www/shared/lists/dayRange'
import { tagGroups } from '@/www/shared/tags/tagGroups'

/** What stands in the chips above a report. Each page shows some of them; the others stay empty. */
export interface ReportChoice {
  days: string
  tags: string[]
  /** Agents and AI employees. */
  agents: Target[]
  areas: ChosenItem[]
  channels: ChosenItem[]
  /** Ids joined by ",". */
  levels: string
  /** "-1" before the first choice; empty once it was taken back. */
  clued: string
  /** "-1" all, "0" computers, "1" phones; empty before the first choice. */
  device: string
  /** How fine the trend is. */
  type: Granularity
}

const empty = {
  tags: [],
  agents: [],
  areas: [],
  channels: [],
  levels: '',
  clued: '',
  device: '',
} satisfies Partial<ReportChoice>

/** Reports with a chip for leads begin with `{ clued: '-1' }`. */
export const newReportChoice = (begin: Partial<ReportChoice> = {}): ReportChoice => ({
  ...empty,
  days: companyDays(7),
  type: granularity.day,
  ...begin,
})

/** Something is chosen that "clear all" takes back; the period always stays. */
export const isNarrowed = ({ tags, agents, areas, channels, levels, device, clued }: ReportChoice): boolean =>
  [tags, agents, areas, channels, levels, device].some(({ length }) => length > 0) ||
  clued === '0' ||
  clued === '1'

/** A lead chip that nobody has touched stays as it is. */
export const widen = (choice: ReportChoice): void =>
  void Object.assign(choice, empty, choice.clued === '-1' && { clued: '-1' })

/**
 * The chosen tags and agents that are still offered, once some aren't: the report would stay narrowed by what no chip tells.
 * Whoever has changed groups stands in the new one.
 */
export function stillOffered({ tags, agents }: ReportChoice): Partial<ReportChoice> | undefined {
  const offered = new Set(tagGroups('session').flatMap((group) => group.tags.map(({ id }) => String(id))))
  const groups = targetTree(true, true)
  const there = {
    tags: tags.filter((id) => offered.has(id)),
    agents: agents.flatMap(({ oid }) => {
      const group = groups.find(({ children = [] }) => children.some(({ id }) => sameId(id, oid)))
      return group ? { gid: String(group.id), oid } : []
    }),
  }
  return JSON.stringify(there) === JSON.stringify({ tags, agents }) ? undefined : there
}

/** Excellent to access only. */
export const levelOptions = () =>
  (['bestchat', 'goodchat', 'generalchat', 'invalidchat', 'accessonly'] as const).map((key, place) => ({
    id: String(place + 1),
    name: Analysis_MultiLang.getLngStr(key),
  }))

export const leadOptions = () => [
  { id: '1', name: Analysis_MultiLang.getLngStr('string6') },
  { id: '0', name: Analysis_MultiLang.getLngStr('string7') },
]

export const deviceOptions = () => [
  { id: '-1', name: Analysis_MultiLang.getLngStr('string23') },
  { id: '0', name: Analysis_MultiLang.getLngStr('string24') },
  { id: '1', name: Analysis_MultiLang.getLngStr('string25') },
]

/** Agents and AI employees apart, as reports take them. */
export const receivers = (agents: readonly Target[]) => ({
  agents: agents.flatMap(({ gid, oid }) => (gid === ROBOTS ? [] : oid)),
  robots: agents.flatMap(({ gid, oid }) => (gid === ROBOTS ? oid : [])),
})

/** The chosen ends: countries without provinces, and cities. */
const placesIn = (areas: readonly ChosenItem[]): string[] =>
  areas.flatMap(({ name, children }) => (children?.length ? placesIn(children) : name))

/** The period of a report. */
export const periodOf = ({ days }: Pick<ReportChoice, 'days'>) => namedTimesOf(days)

/** What the chips narrow a report by: only the keys of those that hold something. */
export function searchOf(choice: ReportChoice, accounts: readonly ChannelAccount[] = []): ReportSearch {
  const { tags, agents, areas, channels, levels, device, clued } = choice
  const { agents: firstchatoid, robots: firstchatrid } = receivers(agents)
  return {
    ...(tags.length && { stagids: tags }),
    ...(agents.length && { firstchatoid, firstchatrid }),
    ...(areas.length && { area: placesIn(areas) }),
    ...(channels.length && chosenChannels(channels, accounts)),
    ...(levels && { sessiontype: levels.split(',') }),
    ...(device && { chatdevice: device as ReportSearch['chatdevice'] }),
    ...(clued && { clued: clued as ReportSearch['clued'] }),
  }
}

/** What a report on agents is asked with: there the chosen agents stand beside what their conversations are narrowed by. */
export function serviceQuery(
  choice: ReportChoice,
  wltype: ServiceReport['wltype'],
  accounts?: readonly ChannelAccount[],
) {
  const { firstchatoid: wloprids, firstchatrid: robotids, ...search } = searchOf(choice, accounts)
  return { ...periodOf(choice), wltype, search, ...(wloprids && { wloprids, robotids }) }
}

/** How a point of a trend is named on its axis. */
export const pointName = (type: string | undefined, time: string | number): string =>
  type === granularity.week ? Analysis_MultiLang.getLngStr('tip_1', time) : String(time)
