import { bare, bareCode, dataThenCode } from '../answers'
import { later } from '../operation'

export const hostWebhooks = {
  webhooksList: later.sent('JSWebhooks.initCallback', bare()),
  addWebhook: later.sent('JSWebhooks.addwebhookCallback', dataThenCode()),
  updWebhook: later.sent('JSWebhooks.editwebhookCallback', bareCode()),
  delwebhook: later.sent('JSWebhooks.delwebhookCallback', bareCode()),
  updWebhookSecret: later.sent('JSWebhooks.resetsecretCallback', dataThenCode()),
}
