/*
 * Declares the listing, adding, changing, deleting and secret reset of webhooks, each with a
 * `JSWebhooks` callback and all under `k55`. Adding and resetting answer with the webhook itself,
 * so the page can show the new state; changing and deleting give a code alone.
 */
import { bare, bareCode, dataThenCode } from '../answers'
import { changedWebhook, newWebhook, oneApp, type Webhook } from '../developer'
import { sent } from '../operation'

export const hostWebhooks = {
  webhooksList: sent({ callback: 'JSWebhooks.initCallback', answers: bare<Webhook[]>(), right: 'k55' }),
  addWebhook: sent({
    callback: 'JSWebhooks.addwebhookCallback',
    takes: [newWebhook],
    answers: dataThenCode<Webhook>(),
    right: 'k55',
  }),
  updWebhook: sent({
    callback: 'JSWebhooks.editwebhookCallback',
    takes: [changedWebhook],
    answers: bareCode(),
    right: 'k55',
  }),
  delwebhook: sent({
    callback: 'JSWebhooks.delwebhookCallback',
    takes: [oneApp],
    answers: bareCode(),
    right: 'k55',
  }),
  updWebhookSecret: sent({
    callback: 'JSWebhooks.resetsecretCallback',
    takes: [oneApp],
    answers: dataThenCode<Webhook>(),
    right: 'k55',
  }),
}
