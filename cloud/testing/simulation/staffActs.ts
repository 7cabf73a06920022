/*
 * Random acts by which staff change who works in the company, in which groups and with which
 * rights. Each act gets a colleague at work from `atWork`, calls an operation through that
 * colleague's window and returns a sentence for the story of the day. Without a window it returns
 * undefined and changes nothing. Ids are read from the database anew for each act, since earlier
 * acts may have replaced an agent or deleted a group.
 */
import { permissionCodes } from '@/contract/permissions'
import { atWork, type Act } from './act'
import type { Company } from './company'

/** Rights on which it depends who sees, answers and owns what. */
const rights = ['k3', 'k4', 'k5', 'k6', 'k13', 'k18', 'k19', 'k22']

/** Who works for the company, in which groups and with which rights. */
export const staffActs: Record<string, Act> = {
  async changeAgent(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const other = chance.of(company.staff)!
    if (!window) return
    const groups = groupsOf(company)
    const groupids = chance.is(0.5) ? groups : [chance.of(groups)!]
    // The 2 stands in two of the five places, so it carries more weight than the extremes 0 and
    // 99.
    const maxreception = chance.of([0, 1, 2, 2, 99])!
    await window.call('hostOperators', 'oprsUpdateOperator', {
      ...formOf(company, other.name, groupids, maxreception),
      id: idOf(company, other.name),
    } as never)
    return `${name} has ${other.name} serve ${maxreception} in groups ${groupids.join()}`
  },
  async replaceAgent(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // Neither mia nor whoever acts can be deleted, so the window that makes both calls below stays
    // that of an existing agent.
    const other = chance.of(company.staff.filter((one) => one.name !== 'mia' && one.name !== name))
    if (!window || !other) return
    await window.call('hostOperators', 'oprsDelOperator', { id: idOf(company, other.name) } as never)
    // This window belonged to the deleted agent; the successor has a new id and starts without
    // one.
    other.window = undefined
    const form = formOf(company, other.name, groupsOf(company).slice(0, 1), 99)
    // `loginpwd` has to follow the spread, as `formOf` gives an empty one. The password stays the
    // same, so what the company holds about this colleague still fits the new agent.
    await window.call('hostOperators', 'oprsAddOperator', { ...form, loginpwd: other.password } as never)
    return `${name} deletes ${other.name}, and adds another of that name`
  },
  async addGroup(company, chance, id) {
    const { name, window } = atWork(company, chance) ?? {}
    await window?.call('hostOperators', 'oprsAddGroup', { name: `group${id}` })
    return window && `${name} adds a group`
  },
  async deleteGroup(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const id = chance.of(groupsOf(company))!
    await window?.call('hostOperators', 'oprsDelGroup', { id } as never)
    return window && `${name} deletes group ${id}`
  },
  async changeRole(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const role = chance.of(['leo', 'ann'])!
    const without = rights.filter(() => chance.is(0.4))
    // The role gets every code except those drawn, not only the eight in `rights`. With k3 and k19
    // drawn, all codes but these two are sent, so a right lost in one act can return in the next.
    const permission = permissionCodes.filter((code) => !without.includes(code)).join()
    const id = roleOf(company, role)
    const holders = [idOf(company, role)]
    await window?.call('hostRoles', 'roleUpdateRole', { id, permission, holders } as never)
    return window && `${name} leaves ${role} without ${without.join()}`
  },
}

const groupsOf = ({ desk }: Company) =>
  desk.office.store.statement('SELECT id FROM agent_groups ORDER BY id').pluck().all() as number[]

/**
 * A replaced agent leaves an older row with the same name, which `deleted = 0` passes over. An
 * unknown name gives undefined in spite of the cast.
 */
const idOf = ({ desk }: Company, name: string) =>
  desk.office.store
    .statement('SELECT id FROM agents WHERE operatorname = ? AND deleted = 0')
    .pluck()
    .get(name) as number

/**
 * The first of `groupids` also becomes `groupid`, which is undefined for an empty list.
 */
const formOf = (company: Company, operatorname: string, groupids: number[], maxreception: number) => ({
  operatorname,
  loginpwd: '',
  maxreception,
  groupids: JSON.stringify(groupids),
  groupid: groupids[0],
  roleid: roleOf(company, operatorname),
})

/**
 * A role bears the name of its agent, so one name finds both.
 */
const roleOf = ({ desk }: Company, name: string) =>
  desk.office.store.statement('SELECT id FROM roles WHERE rolename = ?').pluck().get(name) as number
