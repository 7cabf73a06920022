import { timingSafeEqual } from 'node:crypto'
import type { RouteShorthandOptions } from 'fastify'
import { accessway } from '@/contract/enums'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { invitationOf } from '../messenger/subscribing'
import type { Office } from '../../office'
import { leadsToSomebody } from '../weChatService/links'

/**
 * Whoever plays a customer is that customer, by their phone number alone: the page that does is for whoever started the
 * program, who gets its address with this key.
 */
export const playKey = ({ secrets }: Office): string => secrets.codeFor('platforms')

/** What the start prints of it: nothing where nobody may play. */
export const toldPlayKey = (office: Office): string => (office.plays ? playKey(office) : '')

function isKey(office: Office, given = ''): boolean {
  const [key, other] = [playKey(office), given].map((text) => Buffer.from(text)) as [Buffer, Buffer]
  return office.plays && key.length === other.length && timingSafeEqual(key, other)
}

/** For the routes behind that page. */
export const withKey = (office: Office): RouteShorthandOptions => ({
  async onRequest({ headers }, reply) {
    if (!isKey(office, headers.authorization?.replace(/^Bearer /, ''))) return reply.code(401).send()
  },
})

type Play = Extract<FromVisitorPage, { kind: 'play' }>

/**
 * Links that the company hands out lead anybody there, as customers whom nobody knows yet. Those to an account that it
 * gave up lead nowhere.
 */
export function mayPlay(
  office: Office,
  { key, phone, channel, appid, link = '', notification = '' }: Play,
): boolean {
  const isGone = appid && channel !== accessway.bdbcp && !accountOf(office.store, channel, appid)
  if (isGone) return false
  if (isKey(office, key)) return true
  if (phone) return false
  if (channel === accessway.wxkefu) return leadsToSomebody(office, link)
  return channel === accessway.messenger && invitationOf(office.store, notification) !== undefined
}
