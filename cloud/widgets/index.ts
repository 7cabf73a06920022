/*
 * Maps the calls of `hostWebApp` onto two sets of functions. Creating, renaming, switching and
 * deleting go to the general account functions with the web channel as the kind, while the list
 * and the settings come from the widget functions. An empty `apptype` in a list request becomes
 * undefined, which leaves out no widget.
 */
import { accessway } from '@/contract/enums'
import { answers, type Area } from '../area'
import { bindAccount, changeAccount, newAppid, unbindAccount } from '../channels/accounts'
import { listWidgets, readSettings, saveSettings } from './widgets'

const { web } = accessway

/** Web chat widgets: accounts of the web channel, with what the company set for their visitors. */
export const widgets: Area = {
  answers: [
    answers('hostWebApp', {
      'post list': ({ store }, { apptype }) => ({
        list: listWidgets(store, apptype === '' ? undefined : apptype),
      }),
      'post create': (desk, widget) =>
        bindAccount(desk, desk.agent.id, { ...widget, kind: web, appid: newAppid() }),
      'post rename': (office, { appid, appname }) => changeAccount(office, web, appid, { appname }),
      'post state': (office, { appid, state }) => changeAccount(office, web, appid, { state }),
      'post delete': (desk, { appid }) => unbindAccount(desk, desk.agent.id, web, appid),
      'post get': (office, { appid }) => readSettings(office, appid),
      'post savesettings': saveSettings,
    }),
  ],
}
