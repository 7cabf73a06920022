/*
 * Bundles the account's migrations, page operations and background work into one Area, and builds
 * the configuration that a signed-in agent's page starts from. The configuration mixes values of
 * the whole company, such as groups and agents, with those of the one agent: role, session and
 * settings. Presence has two parts here: followPresence runs from the start, and missLost runs as
 * a repeated round.
 */
import type { Area } from '../../area'
import { toolsOf } from '@/cloud/ground/engines'
import type { Desk } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { agentOperations } from './agents'
import { userSettingOf } from './generalSettings'
import { groupLists, groupOperations } from './groups'
import { accountHostOperations, accountOperations } from './operations'
import { followPresence, missLost } from './presence'
import { operatorInfo, operatorLists } from './records'
import { securityOperations } from './restrictions'
import { roleOperations } from './roles'
import { accountMigrations } from './schema'

function config(desk: Desk) {
  const { store, agent, address } = desk
  const { query } = store
  const company = store.first(query.selectFrom('company').selectAll())!
  // The inner join yields a row only if the agent's roleid points to an existing role; the code
  // below relies on that.
  const role = store.first(
    query
      .selectFrom('roles')
      .innerJoin('agents', 'agents.roleid', 'roles.id')
      .select(['roles.rolename', 'roles.permissions'])
      .where('agents.id', '=', agent.id),
  )!
  // Group lists, agent lists and role fields have the same keys as in the later
  // JSMain.updateJSConfig messages, so rename them in both places.
  return {
    AccountID: company.accountid,
    APIURL: address,
    FaceURL: `${address}faces/`,
    ...groupLists(desk),
    OperatorID: agent.id,
    OperatorInfo: operatorInfo(desk, agent.id),
    ...operatorLists(desk),
    RoleName: role.rolename,
    RolePermissions: role.permissions,
    ServerURL: address,
    SID: agent.sid,
    StaticFileHost: new URL(address).host,
    Tools: toolsOf(desk.engines),
    UploadMaxSize: desk.uploadMaxSize,
    UserSetting: userSettingOf(readSetting(store, 'generalsettings', agent.id)),
    WebURL: address,
  }
}

export const accounts: Area = {
  migrations: accountMigrations,
  answers: [
    accountOperations,
    accountHostOperations,
    agentOperations,
    groupOperations,
    roleOperations,
    securityOperations,
  ],
  config,
  rounds: [missLost],
  start: followPresence,
}
