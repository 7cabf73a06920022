import type { Flag } from '@/contract/sharedConfig'
import { drawPassword, hashPassword } from '../accounts/passwords'
import { timeText } from '../clock'
import type { Office } from '../office'

export interface NewSignIn {
  accountid: number
  name: string
  password: string
}

export interface Staff {
  name: string
  /** Place in `roles`. */
  role: number
  /** Places in `groups`. */
  groups: number[]
  card?: { friendlyname?: string; signature?: string; mobile?: string; email?: string }
}

export interface CompanyPlan {
  accountid: number
  name: string
  roles: { rolename: string; isadmin: Flag; permissions: string }[]
  groups: string[]
  staff: Staff[]
}

/**
 * Founds a company; every agent gets a password drawn at random, which only the answer tells. `furnish` adds what
 * the company starts with: all of it is stored together or nothing.
 */
export async function foundCompany(
  office: Office,
  plan: CompanyPlan,
  furnish?: () => void,
): Promise<NewSignIn[]> {
  const { store, clock } = office
  const { query } = store
  const signIns = plan.staff.map(({ name }) => ({
    accountid: plan.accountid,
    name,
    password: drawPassword(),
  }))
  const hashes = await Promise.all(signIns.map(({ password }) => hashPassword(password)))
  const createtime = timeText(clock.now())

  store.write(() => {
    store.run(query.insertInto('company').values({ accountid: plan.accountid, name: plan.name, active: 1 }))
    const roles = plan.roles.map((role) => store.run(query.insertInto('roles').values(role)).id)
    const groups = plan.groups.map((name) => store.run(query.insertInto('agent_groups').values({ name })).id)
    plan.staff.forEach(({ name, role, groups: places, card }, index) => {
      const groupids = places.map((place) => groups[place]!)
      store.run(
        query.insertInto('agents').values({
          operatorname: name,
          password: hashes[index]!,
          roleid: roles[role]!,
          groupid: groupids[0] ?? 0,
          groupids: JSON.stringify(groupids),
          createtime,
          ...card,
        }),
      )
    })
    furnish?.()
  })
  return signIns
}
