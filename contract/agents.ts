import { z } from 'zod'
import type { Role } from './roles'
import { count, id, jsonText, numeric, text } from './schemas'
import type { Flag } from './sharedConfig'

/** An agent as administrators see one. */
export interface AgentRecord {
  id: number
  operatorname: string
  roleid: number
  /** A list of group ids as JSON text. */
  groupids: string
  /** 1 for the company's first agent, who can't be deleted and keeps the role: somebody can always get in. */
  isadmin: Flag
  /** The most conversations at the same time; with 0 none is given to the agent. */
  maxreception: number
  createtime: string
}

export interface AgentGroup {
  id: number
  name: string
}

export interface StaffLists {
  groups: AgentGroup[]
  roles: Role[]
  operators: AgentRecord[]
}

const groupName = text(30, 1)
export const newGroup = z.object({ name: groupName })
export const renamedGroup = z.object({ id, name: groupName })

export const newAgent = z.object({
  operatorname: text(50, 1),
  /** Empty where an agent is changed: the password stays. */
  loginpwd: text(64),
  /** Empty: the usual number. */
  maxreception: z.literal('').or(numeric.pipe(count)),
  groupids: jsonText(z.array(id).min(1).max(100)),
  /** The first of them. */
  groupid: id,
  roleid: id,
})
export const changedAgent = newAgent.extend({ id })
export const newPassword = z.object({ id, newpwd: text(64) })
