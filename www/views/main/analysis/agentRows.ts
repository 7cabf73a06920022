import { isRobot } from '@/contract/reports/query'
import type { Id } from '@/contract/sharedConfig'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import {
  getGroupName,
  getNameAmongOthers,
  getOperatorAvatar,
  getRobotProfile,
} from '@/www/shared/config/lookups'

/** A row for each agent, or the agents below their groups. */
export const display = { agents: '1', groups: '2' } as const
export type Display = (typeof display)[keyof typeof display]

/** Whose figures a row holds. */
export interface AgentRow {
  /** Of an agent or AI employee; empty for a whole group. */
  operatorid: Id
  /** 0 for the AI employees. */
  groupid: Id
}

export const agentName = ({ operatorid }: Pick<AgentRow, 'operatorid'>): string =>
  getNameAmongOthers(operatorid, isRobot(operatorid))

export const agentAvatar = ({ operatorid }: Pick<AgentRow, 'operatorid'>): string =>
  isRobot(operatorid) ? getRobotProfile(operatorid).avatar : getOperatorAvatar(operatorid)

export const groupName = ({ groupid }: Pick<AgentRow, 'groupid'>): string =>
  Number(groupid) === 0 ? Analysis_MultiLang.getLngStr('string20') : getGroupName(groupid)

/** The groups in the order of their first agents. `sum` adds up the figures of some rows. */
export function groupRows<Row extends AgentRow>(
  rows: readonly Row[],
  sum: (rows: readonly Row[]) => Omit<Row, keyof AgentRow>,
): { row: Row; members: Row[] }[] {
  const groups = new Map<number, Row[]>()
  for (const row of rows) {
    const members = groups.get(Number(row.groupid))
    if (members) members.push(row)
    else groups.set(Number(row.groupid), [row])
  }
  return [...groups].map(([groupid, members]) => ({
    row: { ...sum(members), operatorid: '', groupid } as unknown as Row,
    members,
  }))
}
