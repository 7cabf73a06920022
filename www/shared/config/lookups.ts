import { accessway } from '@/contract/enums'
import type { CustomerField, FormerOperator, Id, OperatorInfo, TagEntry } from '@/contract/sharedConfig'
import { readableName } from '@/contract/unnamed'
import { Main_MultiLang } from '@/www/i18n/main'
import { findById, sameId } from '@/www/common/ids'
import { loadScript } from '@/www/common/util/page'
import { avatarImage } from '@/www/shared/config/avatarImage'
import { JSConfig } from './config'

export { getLanguage } from '@/www/common/util/page'

type MaybeId = Id | null | undefined

export interface Profile {
  id: Id
  name: string
  avatar: string
}

export type Tag = Pick<TagEntry, 'id' | 'name' | 'op'>

export function getCurrentOperatorId(): Id | undefined {
  return JSConfig.OperatorInfo?.id
}

export function getCurrentOperatorInfo(): OperatorInfo | undefined {
  return JSConfig.OperatorInfo
}

/** An agent, also one who left; `JSConfig.OperatorList` holds those who can be chosen. */
export function findOperator(id: MaybeId): FormerOperator | undefined {
  const own = JSConfig.OperatorInfo
  return own && sameId(own.id, id) ? own : findListed(id)
}

const findListed = (id: MaybeId): FormerOperator | undefined =>
  findById(JSConfig.OperatorList, id) ?? findById(JSConfig.FormerOperatorList, id)

export function getOperatorAvatar(id: MaybeId): string {
  const operator = findOperator(id)
  return operator ? ensureOperatorAvatar(operator.avatar) : avatarImage('unknown')
}

export function ensureOperatorAvatar(address: string | null | undefined): string {
  return address || avatarImage('avatar')
}

export function getOperatorName(id: MaybeId): string {
  return findOperator(id)?.operatorname ?? Main_MultiLang.getLngStr('sysname')
}

function profile(id: Id, name?: string, avatar?: string): Profile {
  return {
    id,
    name: name ?? Main_MultiLang.getLngStr('unknown'),
    avatar: ensureOperatorAvatar(formatUrl(avatar ?? '')),
  }
}

export function getOperatorProfile(id: Id): Profile {
  const operator = findListed(id)
  return profile(id, operator?.operatorname, operator?.avatar)
}

export function getRobotProfile(id: Id): Profile {
  const robot = findById(JSConfig.RobotList, id) ?? findById(JSConfig.FormerRobotList, id)
  return profile(id, robot?.name, robot?.avatar)
}

/** The name of an agent or AI employee among others: who is gone is told apart from somebody of today who has the same. */
export function getNameAmongOthers(id: Id, isRobot = false): string {
  const { OperatorList = [], RobotList = [], FormerOperatorList, FormerRobotList } = JSConfig
  const name = isRobot ? getRobotProfile(id).name : getOperatorName(id)
  const isGone = findById<{ id: Id }>(isRobot ? FormerRobotList : FormerOperatorList, id)
  const names = isRobot ? RobotList.map((robot) => robot.name) : OperatorList.map((one) => one.operatorname)
  return isGone && names.includes(name) ? Main_MultiLang.getLngStr('deleted_account', name) : name
}

export function getGroupName(id: MaybeId): string {
  const group = findById(JSConfig.GroupList, id) ?? findById(JSConfig.FormerGroupList, id)
  return group?.name ?? '--'
}

/** A visitor's name in the agent's language, where it only stands for one that was never told. */
export const nameRead = (name: string): string => readableName(name, Main_MultiLang.getLngStr)

export function getVisitorName(visitor: { remark?: string; nickname?: string }): string {
  return nameRead(visitor.remark || visitor.nickname || '') || Main_MultiLang.getLngStr('unknown')
}

const groupChannels: number[] = [accessway.douyin, accessway.feishu, accessway.telegram]

export function isGroupChat(session: { accessway?: Id; initiator?: Id }): boolean {
  const channel = Number(session.accessway)
  return channel === accessway.groupchat || (groupChannels.includes(channel) && sameId(session.initiator, 1))
}

function findTags(list: TagEntry[] | undefined, ids: string | null | undefined): Tag[] {
  const found = (ids ?? '').split(',').map((id) => findById(list, id.trim()))
  return found.flatMap((tag) => (tag ? { id: tag.id, name: tag.name, op: tag.op } : []))
}

/** The tags of comma-separated ids, in their order; deleted tags are left out. */
export function getCustomerTags(ids: string | null | undefined): Tag[] {
  return findTags(JSConfig.CustomerTagList, ids)
}

export function getSessionTags(ids: string | null | undefined): Tag[] {
  return findTags(JSConfig.SessionTagList, ids)
}

export function getCustomerFields(): CustomerField[] {
  const fields = JSON.parse(JSConfig.CustomerFields || '[]') as CustomerField[]
  return fields.map((field) => ({ ...field, name: fieldName(field) })).sort((a, b) => a.seq - b.seq)
}

/** What the system's own customer fields are called in the agent's language; the company names the others itself. */
export const fieldName = ({ field, name, type }: Pick<CustomerField, 'field' | 'name' | 'type'>): string =>
  (sameId(type, 0) && Main_MultiLang.lookUp(`customer_${field}`)) || name

const systems: [pattern: RegExp, style: string][] = [
  [/windows/i, 'windows'],
  [/mac ?os|iPhone/i, 'system-Apple'],
  [/Android/i, 'system-Android'],
  [/Linux/i, 'system-Linux'],
  [/HarmonyOS/i, 'system-HarmonyOS'],
]

/** The icon of a visitor's system; `ClientIcon.vue` draws it. */
export function getOSStyle(userAgent: string | null | undefined): string {
  return systems.find(([pattern]) => pattern.test(userAgent ?? ''))?.[1] ?? 'system-unknown'
}

const languageNames = new Map<string, 'syslng_cn' | 'syslng_big5' | 'lngname_en'>([
  ['cn', 'syslng_cn'],
  ['big5', 'syslng_big5'],
  ['en', 'lngname_en'],
])

export function getLngName(code: string | null | undefined): string {
  const key = languageNames.get(code ?? '')
  return key ? Main_MultiLang.getLngStr(key) : code || '-'
}

/** Loads a language table written as a script, once, and then calls back. */
export function loadLanguage(address: string, callback?: () => void): void {
  loadScript(address, callback)
}

/** Makes an address absolute, as the service's files need it, and secure on a secure page. */
export function formatUrl(address: string): string {
  if (!address) return address
  const trimmed = address.trim()
  const absolute = /^(?:https?:)?\/\//i.test(trimmed) ? trimmed : `${JSConfig.WebURL ?? ''}${trimmed}`
  return location.protocol === 'https:' ? absolute.replace(/^(?:http:)?\/\//i, 'https://') : absolute
}
