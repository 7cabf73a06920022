import { z } from 'zod'
import { codesOf } from './permissions'
import { id, text } from './schemas'
import type { Flag } from './sharedConfig'

/** What a role allows. */
export interface RoleRights {
  /** 1 for the role of the super administrator, which holds every right for good. */
  isadmin: Flag
  /** Its codes, joined by commas. */
  permission: string
}

export interface Role extends RoleRights {
  id: number
  rolename: string
}

/**
 * Nobody gives or takes what they don't have: whether somebody may give a role to others, and change it and the accounts
 * of those who hold it. Page and service both ask here.
 */
export function covers(own: RoleRights, role: RoleRights): boolean {
  if (own.isadmin) return true
  const held = codesOf(own.permission)
  return !role.isadmin && codesOf(role.permission).every((code) => held.includes(code))
}

const rolename = text(50, 1)
/** New roles come with the number 0 instead of a text. */
const permission = z.union([z.literal(0).transform(() => ''), text(400)])

export const newRole = z.object({ rolename, permission })
/** Only what is given changes. */
export const changedRole = z.object({
  id,
  rolename: rolename.optional(),
  permission: permission.optional(),
  /** The rights as whoever saves has seen them: what a colleague changed at the same moment stays. */
  seen: text(400).optional(),
  /** The agents who gain by it, as whoever saves it has seen them. */
  holders: z.array(id).max(1_000).optional(),
})

/** An agent who holds a role that is about to get its first rights. */
export interface RoleHolder {
  id: number
  name: string
}
