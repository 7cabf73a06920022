/*
 * Answers the calls that manage other agents: list, add, change, delete, sign out and reset a
 * password. Each change runs in one write, which also records it and tells that the list of agents
 * changed. `changeAgent` frames changes to an existing account, and `changeCovered` adds that the
 * caller must hold all rights of that agent. Passwords are checked and hashed before the write
 * begins. Deleted agents stay in the table and are left out by the query that all lookups here
 * share.
 */
import type { changedAgent } from '@/contract/agents'
import { operationKind, type OperationKind } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import type { z } from 'zod'
import { answers } from '../../area'
import { recordOperation } from '../facts/operations'
import type { Desk, Office } from '../../office'
import { listGroups } from './groups'
import { demandGoodPassword, hashPassword } from './passwords'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { announceOperator, announceOperators, demandLoginName } from './records'
import { announceRights, demandCovers, findRole, listRoles } from './rights'
import { signOut } from './signIn'
import { unlock } from './wrongPasswords'

/**
 * Without the id, as a new agent has none yet; adding and changing can so share `columnsOf`.
 */
type Form = Omit<z.output<typeof changedAgent>, 'id'>

/**
 * A query still to be completed by order or id. It leaves out the password, so no hash gets into
 * the lists that go to pages.
 */
const agents = ({ store }: Office) =>
  store.query
    .selectFrom('agents')
    .select(['id', 'operatorname', 'roleid', 'groupids', 'isadmin', 'maxreception', 'createtime'])
    .where('deleted', '=', 0)

const listAgents = (desk: Desk) => desk.store.all(agents(desk).orderBy('id'))

/**
 * A deleted agent is refused like an id that never existed.
 */
function findAgent(office: Office, id: number) {
  const agent = office.store.first(agents(office).where('id', '=', id))
  if (!agent) throw new ServiceError('operatorid_invalid')
  return agent
}

/** Pages show it in the empty field. */
const USUAL_RECEPTION = 99

/** The columns that both new and changed agents get from the form. */
function columnsOf(desk: Desk, { operatorname: typed, groupids, roleid, maxreception }: Form, id = 0) {
  const operatorname = typed.trim()
  // The id lets an agent keep their own name on a change; 0 stands for one who is not stored yet.
  demandLoginName(desk, operatorname, id)
  // The order counts, as the first one becomes `groupid`: ['2', '1'] gives groupid 2 and groupids
  // '[2,1]'.
  const groups = groupids.map(Number)
  const known = listGroups(desk).map((group) => group.id)
  if (!groups.every((group) => known.includes(group))) throw new ServiceError('param_error')
  return {
    operatorname,
    roleid: findRole(desk, Number(roleid)).id,
    groupid: groups[0]!,
    groupids: JSON.stringify(groups),
    maxreception: maxreception === '' ? USUAL_RECEPTION : maxreception,
  }
}

/** Changes somebody else's account, as a record tells afterwards. */
function changeAgent(
  desk: Desk,
  id: number,
  actiontype: OperationKind,
  change: (agent: ReturnType<typeof findAgent>) => void,
): void {
  desk.store.write(() => {
    // Read before the change, so a record of renaming nina to nora says nina. A refusal thrown by
    // `change` comes before the record, which is then not written.
    const agent = findAgent(desk, id)
    change(agent)
    recordOperation(desk, desk.agent.id, actiontype, { name: agent.operatorname })
    tellChanged(desk, 'agents')
  })
}

/** The same for what only somebody may change who has all rights of the agent. */
const changeCovered: typeof changeAgent = (desk, id, actiontype, change) =>
  changeAgent(desk, id, actiontype, (agent) => {
    // Looks at the role the agent has now. A role they are about to get needs a check of its own.
    demandCovers(desk, findRole(desk, agent.roleid))
    change(agent)
  })

const forceOut = (desk: Desk, agentid: number): void => signOut(desk, agentid, 'client_offline')

/** Signs an agent out, as the records tell; who talked with them is treated as the rules for agents that leave say. */
export const forceOutAgent = (desk: Desk, id: number): void =>
  changeAgent(desk, id, operationKind.forceOutAgent, (agent) => forceOut(desk, agent.id))

export const agentOperations = answers('hostOperators', {
  operatorsReady: (desk) => ({
    groups: listGroups(desk),
    roles: listRoles(desk),
    operators: listAgents(desk),
  }),
  oprsGetOperators: listAgents,

  async oprsAddOperator(desk, form) {
    const { store, clock, agent } = desk
    demandGoodPassword(form.loginpwd)
    // Hashing has to be awaited, so it is done first and the steps of the write follow each other
    // without a pause.
    const password = await hashPassword(form.loginpwd)
    store.write(() => {
      const columns = columnsOf(desk, form)
      // Nobody can hand out rights that they lack by way of a new account.
      demandCovers(desk, findRole(desk, columns.roleid))
      const createtime = timeText(clock.now())
      const { id } = store.run(store.query.insertInto('agents').values({ ...columns, password, createtime }))
      recordOperation(desk, agent.id, operationKind.addAgent, { name: columns.operatorname })
      tellChanged(desk, 'agents')
      announceOperator(desk, id)
    })
  },

  oprsUpdateOperator(desk, { id, ...form }) {
    changeCovered(desk, Number(id), operationKind.editAgent, (before) => {
      const { store } = desk
      const columns = columnsOf(desk, form, before.id)
      const role = findRole(desk, columns.roleid)
      // The second check of rights: the old role was covered already, this is the one being given.
      // Without it an agent could raise somebody, or themselves, above their own rights.
      demandCovers(desk, role)
      // An admin keeps their role whoever asks, so the office cannot lose its founder's rights.
      // Other fields may change.
      if (before.isadmin && role.id !== before.roleid) throw new ServiceError('authorize_error')
      store.run(store.query.updateTable('agents').set(columns).where('id', '=', before.id))
      announceOperator(desk, before.id)
      announceRights(desk, role, [before.id])
    })
  },

  oprsDelOperator(desk, { id }) {
    changeCovered(desk, Number(id), operationKind.deleteAgent, ({ id: agentid, isadmin }) => {
      const { store, events } = desk
      if (isadmin) throw new ServiceError('authorize_error')
      // Ends the agent's sign-in as part of the deletion, so an open window cannot go on working.
      forceOut(desk, agentid)
      // The row is kept and only marked, so the name remains for the list of former agents.
      store.run(store.query.updateTable('agents').set({ deleted: 1 }).where('id', '=', agentid))
      events.tell('agentLeft', { agentid })
      announceOperators(desk)
    })
  },

  oprsForceLogout: (desk, { id }) => forceOutAgent(desk, Number(id)),

  async oprsUpdatePwd(desk, { id, newpwd }) {
    demandGoodPassword(newpwd)
    const password = await hashPassword(newpwd)
    changeCovered(desk, Number(id), operationKind.resetPassword, (agent) => {
      const { store } = desk
      store.run(store.query.updateTable('agents').set({ password }).where('id', '=', agent.id))
      // Wrong tries at the old password may have locked the account, and the new one would be
      // refused until that lock ran out.
      unlock(desk, agent.id)
      // Whoever knew the old one may be at work in the agent's name.
      if (agent.id !== desk.agent.id) forceOut(desk, agent.id)
    })
  },
})
