/*
 * Ties web chat widgets into the office: it brings their migrations and preview route, decides
 * whether a new conversation may start through one, and answers the requests that manage them.
 * Most of the work is handed on to the modules beside it; only the routing decision and the
 * deletion are put together here.
 */
import { accessway } from '@/contract/enums'
import { answers, type Area } from '../../area'
import { bindAccount, newAppid, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { isForeignSite } from './domains'
import { isClosed, waitsForAgents } from './look'
import { widgetMigrations } from './schema'
import { chatPage, previewOf, previewRoute } from './tryout'
import { change, listWidgets, readSettings, saveSettings } from './widgets'

const { web } = accessway

/** Web chat widgets: accounts of the web channel, with what the company set for their visitors. */
export const widgets: Area = {
  migrations: widgetMigrations,
  routes: previewRoute,
  routing: {
    // Undefined means no objection from here. Refusals come before the check for agents, so a
    // closed widget or a foreign site is refused even when nobody is online, rather than offered
    // to leave a message.
    closed(office, { accessway: channel, appid, site }) {
      if (channel !== web) return undefined
      if (isClosed(office.store, appid)) return { to: 'refuse', error: 'appid_error' }
      if (isForeignSite(office, site)) return { to: 'refuse', error: 'block_error' }
      return waitsForAgents(office, appid) ? { to: 'leaveMessage' } : undefined
    },
  },
  answers: [
    answers('hostWebApp', {
      'post list': ({ store }, { apptype }) => ({
        list: listWidgets(store, apptype === '' ? undefined : apptype),
      }),
      'post create': (desk, widget) =>
        bindAccount(desk, desk.agent.id, { ...widget, kind: web, appid: newAppid() }),
      'post rename': (office, { appid, appname }) => change(office, appid, { appname }),
      'post state': (office, { appid, state }) => change(office, appid, { state }),
      'post delete': (desk, { appid }) =>
        desk.store.write(() => {
          // Unbinding comes first: if it throws, widgetChanged isn't told.
          unbindAccount(desk, desk.agent.id, web, appid)
          desk.events.tell('widgetChanged', { appid })
        }),
      'post get': (office, { appid }) => readSettings(office, appid),
      'post savesettings': saveSettings,
      appPreview: previewOf,
    }),
    answers('hostSelf', { writeChatPage: chatPage }),
  ],
}
