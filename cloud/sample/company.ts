import type { Flag } from '@/contract/sharedConfig'
import type { FirstSignIn } from '@/contract/serviceProcess'
import { timeText } from '@/contract/text/timeText'
import { drawPassword, hashPassword, markOf } from '@/cloud/company/agents/passwords'
import { addDefaultWidget } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../office'
import type { SampleLanguage } from '@/cloud/ground/sampleCompany/words'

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
  language?: SampleLanguage
  roles: { rolename: string; isadmin: Flag; permissions: string }[]
  groups: string[]
  staff: Staff[]
}

export interface Founding {
  /** Adds what the company starts with. */
  furnish?: () => void
  /** Brings the sign-ins to safety. The company is founded after that, so that none begins without an entrance. */
  tell?: (signIns: FirstSignIn[]) => Promise<unknown>
}

/**
 * Founds a company in one step: all of it is stored or nothing. Every agent gets a password drawn at random, which is
 * known to nobody else.
 */
export async function foundCompany(
  office: Office,
  plan: CompanyPlan,
  { furnish, tell }: Founding = {},
): Promise<FirstSignIn[]> {
  const { store, clock } = office
  const { query } = store
  const passwords = plan.staff.map(drawPassword)
  const hashes = await Promise.all(passwords.map(hashPassword))
  const signIns = plan.staff.map(({ name }, index) => ({
    accountid: plan.accountid,
    name,
    password: passwords[index]!,
    mark: markOf(hashes[index]!),
  }))
  await tell?.(signIns)
  const createtime = timeText(clock.now())

  store.write(() => {
    // A service that outlived its host may have founded it in the meantime.
    if (store.first(query.selectFrom('company').select('accountid'))) return
    const { accountid, name, language } = plan
    store.run(query.insertInto('company').values({ accountid, name, language, active: 1 }))
    const roles = plan.roles.map((role) => store.run(query.insertInto('roles').values(role)).id)
    const founder = plan.staff.findIndex(({ role }) => plan.roles[role]?.isadmin)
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
          isadmin: index === founder ? 1 : 0,
          ...card,
        }),
      )
    })
    addDefaultWidget(office, plan.name)
    furnish?.()
  })
  return signIns
}
