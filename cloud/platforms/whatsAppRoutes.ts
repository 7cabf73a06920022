/*
 * Answers one address in two ways: GET gathers what the page shows from the store, and POST
 * applies one act to it. An act is checked against its schema, then `act` sends it by name to the
 * functions that change the store. No state is kept between requests, so the page sees the effect
 * of an act on its next GET.
 */
import type { FastifyInstance } from 'fastify'
import { z } from 'zod'
import { accessway } from '@/contract/enums'
import { whatsAppAct, type WhatsAppFarSide } from '@/contract/whatsAppPlatform'
import { whatsAppProvider } from '@/contract/whatsApp'
import { phoneNumber } from '@/contract/whatsAppRequests'
import type { Office } from '../office'
import type { Store } from '../store/store'
import { listSenders } from '../whatsApp/accounts'
import { templateReviewed } from '../whatsApp/templates'
import { exampleTemplate } from './exampleTemplate'
import {
  numberHealth,
  reviewTemplate,
  setNumberHealth,
  setUnreachable,
  submitTemplate,
  templatesHeldFor,
  whyUnreachable,
} from './whatsApp'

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

/**
 * `name` decides which other fields `given` has, so each case can pass on its own without further
 * checks.
 */
function act(office: Office, given: z.output<typeof whatsAppAct>): void {
  const { store } = office
  switch (given.name) {
    case 'number':
      return setNumberHealth(store, given.appid, given)
    case 'customer':
      return setUnreachable(store, given.phone, given.reason)
    case 'review':
      // The verdict goes into the store first, and the office hears of it afterwards, both inside
      // the one `store.write` of the route.
      reviewTemplate(store, given.code, given)
      return templateReviewed(office, given)
    case 'write':
      submitTemplate(office, exampleTemplate(office, given.openappid), 'APPROVED')
  }
}

/** The doors of the page on which somebody plays WhatsApp's provider. */
export function whatsAppPlatformRoutes(http: FastifyInstance, office: Office): void {
  // A phone that is missing or not accepted by the schema becomes an empty string, so the page
  // still gets its numbers instead of an error.
  http.get<{ Querystring: { phone?: string } }>(PATH, async ({ query }) =>
    farSide(office.store, phoneNumber.safeParse(query.phone ?? '').data ?? ''),
  )
  http.post(PATH, async ({ body }, reply) => {
    const { data } = whatsAppAct.safeParse(body)
    // An act that does not fit the schema ends here with 400, before the store is touched.
    if (!data) return reply.code(400).send()
    office.store.write(() => act(office, data))
    return {}
  })
}
