import { appType } from '@/contract/appStore'
import { answers, type Area } from '../../area'
import { countAccounts } from '../accounts/accounts'
import { change, countApps, install, installedKinds, listApps, remove } from './apps'
import { appMigrations } from './schema'

/** Outside tools that the company has accounts at: AI employees answer through some, others translate. */
export const apps: Area = {
  migrations: appMigrations,
  answers: [
    answers('hostAppStore', {
      'get apptypes': ({ store }) => ({ list: installedKinds(store) }),
      'post apps': (office, { apptype, subtype }) => ({ list: listApps(office, apptype, subtype) }),
      'post auth': (office, account) => ({ model: install(office, account) }),
      'post update': (office, { appid, ...account }) => change(office, appid, account),
      'post unbind': (office, { appid }) => remove(office, (app) => app.appid === appid),
      'post unload': (office, { apptype, subtype }) =>
        remove(office, (app) => app.apptype === apptype && app.state === subtype),
    }),
    answers('hostChannels', {
      'get baseinfo': ({ store }) => ({
        list: countAccounts(store),
        appstore: { authcount: countApps(store) },
      }),
    }),
    answers('hostRobotFlow', {
      'post appstore/apps': (office, { apptype }) => ({
        list: listApps(office, apptype).map((app) =>
          apptype === appType.translation ? { ...app, settings: undefined } : app,
        ),
      }),
    }),
  ],
}
