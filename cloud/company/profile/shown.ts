import { agentTint } from '@/contract/agentTint'
import type { CompanyCard, ShownAgent } from '@/contract/visitorLink'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/** Agents under the names that visitors may know them by. */
export function shownAgent({ store }: Office, id: number): ShownAgent | undefined {
  const { query } = store
  const agent = store.first(
    query.selectFrom('agents').select(['operatorname', 'friendlyname', 'avatar']).where('id', '=', id),
  )
  if (!agent) return undefined
  const { operatorname, friendlyname, avatar } = agent
  if (!friendlyname || friendlyname === operatorname) return { name: operatorname, avatar }
  return { name: friendlyname, avatar, tint: agentTint(operatorname) }
}

/** Some events tell only the login name, which an agent of today may have from one who left. */
export function shownName({ store }: Office, loginName: string): string {
  const { query } = store
  const agent = store.first(
    query
      .selectFrom('agents')
      .select('friendlyname')
      .where('operatorname', '=', loginName)
      .orderBy('deleted')
      .orderBy('id', 'desc'),
  )
  return agent?.friendlyname || loginName
}

export const companyOf = ({ store }: Pick<Office, 'store'>): { name: string; language: string } =>
  store.first(store.query.selectFrom('company').select(['name', 'language'])) ?? { name: '', language: 'cn' }

export const companyName = (office: Office): string => companyOf(office).name

/** What the company shows of itself where no agent is to be shown; nothing while its card is empty. */
export function companyCard({ store, address }: Office): CompanyCard | undefined {
  const given = readSetting(store, 'enterprisescard')
  const card = Object.fromEntries(Object.entries(given).map(([field, value]) => [field, value ?? '']))
  // Its picture is there under whatever address the visitor came to.
  card.avatar = card.avatar!.replace(address, '')
  return Object.values(card).some(Boolean) ? (card as unknown as CompanyCard) : undefined
}

/** The company as visitors know it, where no agent speaks: by its card, as far as that is filled in. */
export function shownCompany(office: Office): ShownAgent {
  const card = companyCard(office)
  return { name: card?.name || companyName(office), avatar: card?.avatar ?? '' }
}

/** What an agent tells of themselves to those whom they serve; nothing while no more than the name is filled in. */
export function agentCard(office: Office, id: number): CompanyCard | undefined {
  const told = office.store.first(
    office.store.query
      .selectFrom('agents')
      .select(['signature', 'mobile', 'tel', 'email', 'qq', 'weixin'])
      .where('id', '=', id),
  )
  const shown = shownAgent(office, id)
  return told && shown && Object.values(told).some(Boolean) ? { ...shown, ...told } : undefined
}
