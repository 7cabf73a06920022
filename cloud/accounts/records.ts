import type { OperatorEntry, OperatorInfo } from '@/contract/sharedConfig'
import type { Office } from '../office'

/** Avatars are stored as file addresses of the service and travel as absolute ones. */
export const absolute = (address: string, path: string) =>
  path && !/^https?:/.test(path) ? address + path : path

export function operatorInfo({ store, address }: Office, agentid: number): OperatorInfo {
  const { avatar, ...card } = store.first(
    store.query
      .selectFrom('agents')
      .select(['id', 'operatorname', 'avatar', 'status', 'leavestatus', 'groupid'])
      .select(['friendlyname', 'signature', 'mobile', 'tel', 'email', 'qq', 'weixin'])
      .where('id', '=', agentid),
  )!
  return { ...card, avatar: absolute(address, avatar) }
}

export function operatorList({ store, address }: Office): OperatorEntry[] {
  const rows = store.all(
    store.query
      .selectFrom('agents')
      .select(['id', 'operatorname', 'avatar', 'groupid'])
      .where('deleted', '=', 0)
      .orderBy('id'),
  )
  return rows.map((row) => ({ ...row, avatar: absolute(address, row.avatar) }))
}

/** After a change of an agent's card, name or picture: the agent's own window and every list of agents follow. */
export function announceOperator(office: Office, agentid: number): void {
  office.hub.toAgent(agentid, 'JSMain.updateOperatorInfo', operatorInfo(office, agentid))
  office.hub.toEveryone('JSMain.updateJSConfig', { OperatorList: operatorList(office) })
}
