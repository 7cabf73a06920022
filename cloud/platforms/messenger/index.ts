import { accessway } from '@/contract/enums'
import { answers, type Area } from '../../area'
import { unbindAccount } from '@/cloud/channels/accounts/accounts'
import { accountNumber } from '@/cloud/company/profile/accountNumber'
import { tellOthers } from '@/cloud/channels/materials/library'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import {
  deleteNotification,
  getNotification,
  listNotifications,
  push,
  saveNotification,
} from './notifications'
import { listPages, savePage, verifyToken } from './pages'
import { notificationPush } from './pushing'
import { messengerMigrations } from './schema'
import { invitationOf } from './subscribing'
import { deleteTemplates, findTemplates, getTemplate, saveTemplate } from './templates'

/** Pages on Facebook, whose fans write by Messenger, with what they can subscribe to. */
export const messenger: Area = {
  migrations: messengerMigrations,
  jobs: [notificationPush],

  answers: [
    answers('hostLine', {
      'post messenger/pagelist': (office, query) => listPages(office, query),
      'post messenger/auth': savePage,
      'post messenger/remove': (desk, { appid }) =>
        unbindAccount(desk, desk.agent.id, accessway.messenger, appid),
      'post messenger/webhook': (office) => ({ token: verifyToken(office) }),

      'post messenger/otnlist': (office, query) => listNotifications(office, query),
      'post messenger/otnget': ({ store }, { appid, id }) => ({ model: getNotification(store, appid, id) }),
      'post messenger/otnsave'(desk, notification) {
        saveNotification(desk, notification)
        tellChanged(desk, 'messengerNotifications')
      },
      'post messenger/otndel'(desk, { appid, id }) {
        deleteNotification(desk.store, appid, id)
        tellChanged(desk, 'messengerNotifications')
      },
      'post messenger/otnpush'(desk, { appid, id }) {
        push(desk, appid, id)
        tellChanged(desk, 'messengerNotifications')
      },

      'post messenger/templist': ({ store }, query) => findTemplates(store, query),
      'post messenger/tempget': ({ store }, { appid, id }) => ({ model: getTemplate(store, appid, id) }),
      'post messenger/tempsave'(desk, template) {
        saveTemplate(desk, template)
        tellOthers(desk, template.appid)
      },
      'post messenger/tempdel'(desk, { appid, ids }) {
        const all = ids.map(({ id }) => id)
        desk.store.write(() => deleteTemplates(desk.store, appid, all))
        tellOthers(desk, appid)
      },
    }),
  ],

  routes(http, office) {
    http.get<{ Params: { key: string } }>(
      '/platforms/notifications/:key',
      async ({ params }, reply) => invitationOf(office.store, params.key) ?? reply.code(404).send(),
    )
    // Before it takes the address for the company's, Messenger asks there for an answer.
    http.get<{ Querystring: Record<string, unknown> }>('/api/messenger/webhook', async ({ query }, reply) => {
      const isOurs =
        query.accountid === String(accountNumber(office.store)) &&
        query['hub.verify_token'] === verifyToken(office)
      if (!isOurs) return reply.code(403).send()
      return reply.type('text/plain').send(String(query['hub.challenge']))
    })
  },
}
