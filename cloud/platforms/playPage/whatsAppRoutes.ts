import type { FastifyInstance } from 'fastify'
import { z } from 'zod'
import { accessway } from '@/contract/enums'
import { whatsAppAct, type WhatsAppFarSide } from '@/contract/whatsAppPlatform'
import { whatsAppProvider } from '@/contract/whatsApp'
import { phoneNumber } from '@/contract/whatsAppRequests'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { listSenders } from '../whatsApp/accounts'
import { templateReviewed } from '../whatsApp/templates'
import { exampleTemplate } from '@/cloud/channels/platformStandIn/exampleTemplate'
import { withKey } from './playKey'
import {
  countUnreachable,
  numberHealth,
  reviewTemplate,
  setNumberHealth,
  setUnreachable,
  submitTemplate,
  templatesHeldFor,
  whyUnreachable,
} from '@/cloud/channels/platformStandIn/whatsApp'

const PATH = '/platforms/whatsapp'

/** What the page shows that stands in for the provider, and for the phone of a customer. */
function farSide(store: Store, phone: string): WhatsAppFarSide {
  const numbers = listSenders(store, { platform: whatsAppProvider.chatApp, name: '' })
  return {
    numbers: numbers.map((number) => ({
      ...number,
      ...numberHealth(store, number.appid),
      templates: number.openappid ? templatesHeldFor(store, number.openappid) : [],
    })),
    unreachable: whyUnreachable(store, phone),
    nickname: nicknameOf(store, phone),
  }
}

/** Under which name the customer writes to the company, or stands among its contacts. */
const nicknameOf = (store: Store, phone: string) =>
  (store
    .statement(
      `SELECT nickname FROM bound_accounts a
         JOIN visitors v ON v.accessway = a.kind AND v.appid = a.appid AND v.openid = @phone
         WHERE a.kind = ${accessway.whatsapp}
       UNION ALL SELECT nickname FROM whatsapp_contacts WHERE openid = @phone`,
    )
    .pluck()
    .get({ phone }) as string | undefined) ?? ''

/** Anybody who opens the page can write them. */
const MOST_TEMPLATES = 300
const MOST_UNREACHABLE = 1_000

/** Does what the page asks, as long as it is about numbers that the company has and stays within bounds. */
function act(office: Office, given: z.output<typeof whatsAppAct>): void {
  const { store } = office
  const { numbers } = farSide(store, '')
  switch (given.name) {
    case 'number':
      if (!numbers.some(({ appid }) => appid === given.appid)) throw new ServiceError('appid_error')
      return setNumberHealth(store, given.appid, given)
    case 'customer':
      if (given.reason && countUnreachable(store) >= MOST_UNREACHABLE) throw new ServiceError('limit_error')
      return setUnreachable(store, given.phone, given.reason)
    case 'review':
      reviewTemplate(store, given.code, given)
      return templateReviewed(office, given)
    case 'write': {
      const held = numbers.find(({ openappid }) => openappid === given.openappid)?.templates
      if (!held) throw new ServiceError('appid_error')
      if (held.length >= MOST_TEMPLATES) throw new ServiceError('limit_error')
      submitTemplate(office, exampleTemplate(office, given.openappid), 'APPROVED')
    }
  }
}

/** The doors of the page on which somebody plays WhatsApp's provider. */
export function whatsAppPlatformRoutes(http: FastifyInstance, office: Office): void {
  http.get<{ Querystring: { phone?: string } }>(PATH, withKey(office), async ({ query }) =>
    farSide(office.store, phoneNumber.safeParse(query.phone ?? '').data ?? ''),
  )
  http.post(PATH, withKey(office), async ({ body }, reply) => {
    const { data } = whatsAppAct.safeParse(body)
    if (!data) return reply.code(400).send()
    try {
      office.store.write(() => act(office, data))
      return {}
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      return reply.code(409).send()
    }
  })
}
