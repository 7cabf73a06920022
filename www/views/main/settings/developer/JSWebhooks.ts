/*
 * Binds the shared credential store to the host's requests for webhooks, and supplies the names
 * and tips of the events a webhook can report. Requests go out through `api.send`; the answers
 * come in through `JSWebhooks` and are handed to the store's callbacks.
 */
import { developerAppType, webhookEvent, type Webhook } from '@/contract/developer'
import { Webhooks_MultiLang } from '@/www/i18n/main/settings/developer/webhooks'
import { api, publish } from '@/www/common/requests/api'
import { keepCredentials } from './credentials'

export type WebhookFields = Pick<Webhook, 'appname' | 'openname' | 'pushurl' | 'powerlist'>

export const webhooks = keepCredentials<Webhook, WebhookFields>({
  list: () => api.send('hostWebhooks', 'webhooksList'),
  // The store passes the form's fields with `state: 1`; the type is added here, since the store
  // itself doesn't know which kind of record it keeps.
  add: (webhook) => api.send('hostWebhooks', 'addWebhook', { ...webhook, apptype: developerAppType.webhook }),
  update: (change) => api.send('hostWebhooks', 'updWebhook', change),
  remove: (webhook) => api.send('hostWebhooks', 'delwebhook', webhook),
  resetSecret: (webhook) => api.send('hostWebhooks', 'updWebhookSecret', webhook),
})

/** The page for webhooks, as the host calls it by name. */
export const JSWebhooks = publish('JSWebhooks', {
  initCallback: webhooks.callbacks.listed,
  addwebhookCallback: webhooks.callbacks.added,
  editwebhookCallback: webhooks.callbacks.edited,
  delwebhookCallback: webhooks.callbacks.deleted,
  resetsecretCallback: webhooks.callbacks.reset,
})

interface Theme {
  name: string
  tip: string
}

/** The events by their codes. */
export function themes(): Theme[] {
  // The texts are looked up on each call, not once at import, so the result follows the language
  // table as it is then.
  const { getLngStr } = Webhooks_MultiLang
  // The entries carry no code of their own, so their position, counted from 0, has to stand for
  // it. Moving or dropping one would shift the names of those after it.
  return [
    { name: getLngStr('hstring2352'), tip: '' },
    { name: getLngStr('hstring2353'), tip: getLngStr('hstring2360') },
    { name: getLngStr('hstring2354'), tip: getLngStr('hstring2363') },
    { name: getLngStr('hstring2355'), tip: getLngStr('hstring2364') },
    { name: getLngStr('hstring2356'), tip: getLngStr('hstring2365') },
    { name: getLngStr('hstring2357'), tip: getLngStr('hstring2366') },
    { name: getLngStr('hstring2358'), tip: '' },
    { name: getLngStr('hstring2359'), tip: '' },
    { name: getLngStr('hstring1771'), tip: '' },
  ]
}

/** Webhooks that have it keep it, but no other can be given it. */
export const isOffered = (code: number): boolean => code !== webhookEvent.conversationUpdated
