import { createHmac, randomUUID } from 'node:crypto'
import { developerAppType, webhookEvent, type WebhookEvent } from '@/contract/developer'
import { msgType } from '@/contract/enums'
import { findCustomer } from '@/cloud/crm/customers/records'
import type { Listeners } from '../../events'
import { job, type JobKind } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import { postJson } from '@/cloud/ground/postJson'
import { secretOf } from './apps'
import { conversationModel, customerModel, messageModel } from './models'
import type { DeveloperAppTable } from './schema'

interface Delivery {
  appid: string
  /** The same for every try, so that the receiver can tell a repetition. */
  id: string
  time: number
  /** What is told; of customers only whose record it is, and that is read when it goes out. */
  told: Record<string, unknown>
  visitorid?: string
}

const WEBHOOK = `SELECT * FROM developer_apps WHERE apptype = ${developerAppType.webhook} AND state = 1`

/**
 * Each event has its own queue, as it has one webhook at most: a receiver that is slow or gone holds up nobody else.
 * What it gets comes in order, apart from repetitions.
 */
const deliveryOf = (event: WebhookEvent): JobKind<Delivery> =>
  job<Delivery>({
    name: `webhook ${event}`,
    atOnce: 1,
    async work(office, { appid, id, time, told, visitorid }, { signal }) {
      const { store, clock } = office
      const webhook = store.statement(`${WEBHOOK} AND appid = ?`).get(appid) as DeveloperAppTable | undefined
      // Switched off, deleted, or meant for something else since then.
      if (webhook?.powerlist !== String(event)) return
      // The next event tells of a customer who was deleted since then.
      if (visitorid && !findCustomer(office, visitorid)) return
      const customer = visitorid && { customer: customerModel(office, visitorid) }
      const body = JSON.stringify({ id, event, time, ...told, ...customer })
      const sent = String(clock.now().getTime())
      const signature = createHmac('sha256', secretOf(office, webhook))
        .update(`${sent}.${body}`)
        .digest('hex')
      const headers = { 'x-webhook-time': sent, 'x-webhook-signature': signature }
      await postJson(webhook.pushurl, body, { headers, signal })
    },
  })

const deliveries = new Map(Object.values(webhookEvent).map((event) => [event, deliveryOf(event)]))
export const webhookJobs = [...deliveries.values()] as JobKind[]

/** Orders the delivery within the change that it tells of. `tell` is asked only where somebody wants to hear of it. */
function notify(
  office: Office,
  event: WebhookEvent,
  tell: () => Pick<Delivery, 'told' | 'visitorid'> | undefined,
): void {
  const { store, clock, jobs } = office
  const webhook = store.statement(`${WEBHOOK} AND powerlist = ?`).get(String(event)) as
    DeveloperAppTable | undefined
  const told = webhook && tell()
  if (!told) return
  const time = clock.now().getTime()
  jobs.add(deliveries.get(event)!, { appid: webhook.appid, id: randomUUID(), time, ...told })
}

const notifyOfConversation = (
  office: Office,
  event: WebhookEvent,
  sessionid: string,
  fits: (conversation: { accepttime: number; endtime: number }) => boolean = () => true,
) =>
  notify(office, event, () => {
    const conversation = conversationModel(office, sessionid)
    return conversation && fits(conversation) ? { told: { conversation } } : undefined
  })

const notifyOfCustomer = (office: Office, event: WebhookEvent, visitorid: string) =>
  notify(office, event, () => ({ told: {}, visitorid }))

const messageEvents = new Map<number, WebhookEvent>([
  [msgType.visitormsg, webhookEvent.visitorMessage],
  [msgType.operatormsg, webhookEvent.agentMessage],
])

export const webhookRecords: Listeners = {
  accepted(office, { sessionid, isFirst }) {
    if (isFirst) notifyOfConversation(office, webhookEvent.conversationStarted, sessionid)
  },
  /** Who left the queue unserved had no conversation that could end. */
  ended: (office, { sessionid }) =>
    notifyOfConversation(
      office,
      webhookEvent.conversationEnded,
      sessionid,
      ({ accepttime }) => accepttime > 0,
    ),
  tagged: (office, { sessionid }) =>
    notifyOfConversation(office, webhookEvent.conversationUpdated, sessionid, ({ endtime }) => endtime > 0),

  customerAdded: (office, { visitorid }) => notifyOfCustomer(office, webhookEvent.customerCreated, visitorid),
  customerChanged: (office, { visitorid }) =>
    notifyOfCustomer(office, webhookEvent.customerUpdated, visitorid),
  customerDeleted: (office, { visitorid }) =>
    notify(office, webhookEvent.customerDeleted, () => ({ told: { customer: { visitorid } } })),
  customerTagged: (office, { visitorid }) =>
    notifyOfCustomer(office, webhookEvent.customerUpdated, visitorid),

  message(office, { sessionid, message }) {
    const event = messageEvents.get(message.msgtype)
    if (!event) return
    notify(office, event, () => {
      const conversation = conversationModel(office, sessionid)
      return conversation && { told: { message: messageModel(office, message), conversation } }
    })
  },
}
