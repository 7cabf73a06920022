import { z } from 'zod'
import { flag, id, text } from './schemas'
import type { Flag } from './sharedConfig'

export const developerAppType = { apiKey: 1, webhook: 2 } as const
export type DeveloperAppType = (typeof developerAppType)[keyof typeof developerAppType]

/** An API key, as the page for developers lists it: with its secret, which is shown and copied there. */
export interface DeveloperApp {
  appid: string
  appname: string
  openname: string
  appsecret: string
  apptype: DeveloperAppType
  state: Flag
}

export interface Webhook extends DeveloperApp {
  /** Where the company wants to hear of the event. */
  pushurl: string
  /** The code of the event, as text. */
  powerlist: string
}

/** What a webhook can tell of. */
export const webhookEvent = {
  conversationStarted: 1,
  conversationEnded: 2,
  conversationUpdated: 3,
  customerCreated: 4,
  customerUpdated: 5,
  customerDeleted: 6,
  visitorMessage: 7,
  agentMessage: 8,
} as const
export type WebhookEvent = (typeof webhookEvent)[keyof typeof webhookEvent]

const words = text(2_000)
const address = text(4_000).regex(/^(?:https?|ftp):\/\/\S+$/i)
const event = z.enum(Object.values(webhookEvent).map(String))

/** The service makes id and secret itself. */
const apiKey = z.object({ appname: words, openname: words, state: flag })
const webhook = apiKey.extend({ pushurl: address, powerlist: event })
export const newApiKey = apiKey.extend({ apptype: z.literal(developerAppType.apiKey).optional() })
export const newWebhook = webhook.extend({ apptype: z.literal(developerAppType.webhook).optional() })

/** Only what is given changes. The secret changes by a reset alone, although pages send it along. */
export const changedApiKey = apiKey.partial().extend({ appid: id })
export const changedWebhook = webhook.partial().extend({ appid: id })

export const oneApp = z.object({ appid: id })
