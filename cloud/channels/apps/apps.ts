/*
 * Keeps the accounts of outside tools, with plain settings and secrets in separate columns.
 * Installing makes sure that a row exists and leaves the filling to the same function that later
 * changes use, so both obey the same rules for fields and secrets. Lists give secrets masked;
 * openApp is the way to the clear ones. Removing an app also cleans up the settings that refer to
 * it and tells the windows.
 */
import { APPS, appType, MOST_APPS, secretFields, toolFields, type InstalledApp } from '@/contract/appStore'
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { newAppid } from '../accounts/accounts'
import type { Office } from '../../office'
import { forgetSetting, ownersOf, readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { announceSettings } from '@/cloud/ground/settings/shared'
import type { Store } from '@/cloud/ground/store/store'
import type { InstalledAppTable } from './schema'

type Fields = Record<string, string>

interface Account {
  apptype: number
  state: number
  appname: string
  settings: Fields
}

/**
 * Without a state the first test on NULL holds and every state matches. State 0 is a real one,
 * hence ?? and not ||.
 */
const appsOf = (store: Store, apptype: number, state?: number): InstalledAppTable[] =>
  store
    .statement(
      `SELECT * FROM installed_apps WHERE apptype = ? AND (? IS NULL OR state = ?) ORDER BY state, createtime, appid`,
    )
    .all(apptype, state ?? null, state ?? null) as InstalledAppTable[]

const toApp = ({ secrets }: Office, row: InstalledAppTable): InstalledApp => ({
  appid: row.appid,
  appname: row.appname,
  state: row.state,
  settings: JSON.stringify({
    ...(JSON.parse(row.settings) as Fields),
    ...secrets.masked(row.secrets),
  }),
})

export const listApps = (office: Office, apptype: number, state?: number): InstalledApp[] =>
  appsOf(office.store, apptype, state).map((row) => toApp(office, row))

/** For calls to the tool: its account data with the secrets in the clear. */
export function openApp({ store, secrets }: Office, appid: string): Fields | undefined {
  const row = store.statement('SELECT * FROM installed_apps WHERE appid = ?').get(appid) as
    InstalledAppTable | undefined
  return row && { ...(JSON.parse(row.settings) as Fields), ...secrets.open(row.secrets) }
}

export const installedKinds = (store: Store) =>
  store.statement('SELECT DISTINCT apptype, state FROM installed_apps').all() as {
    apptype: number
    state: number
  }[]

export const countApps = (store: Store): number =>
  (store.statement('SELECT count(*) AS count FROM installed_apps').get() as { count: number }).count

/** Some windows have opened the settings centre alone. */
function tellWindows(office: Office): void {
  const { hub, changes } = office
  changes.note(office, 'apps')
  hub.toEveryone('JSChannels.accountsChanged', APPS)
  hub.toEveryone('JSMain.listChanged', 'apps')
}

/** Installs an app. A translation tool has one, which gets the new account. */
export function install(office: Office, account: Account): InstalledApp {
  const { store, clock } = office
  const { apptype, state } = account
  return store.write(() => {
    // Counted inside the write, together with the insert that depends on it.
    const there = appsOf(store, apptype, state)
    if (apptype === appType.ai && there.length >= MOST_APPS) throw new ServiceError('limit_error')
    // An AI tool gets a further account each time; a translation tool keeps its row and appid, so
    // that settings naming it stay valid.
    const known = apptype === appType.translation ? there[0] : undefined
    const appid = known?.appid ?? newAppid()
    if (!known)
      store.run(
        store.query.insertInto('installed_apps').values({
          appid,
          apptype,
          state,
          appname: account.appname,
          settings: '{}',
          secrets: '',
          createtime: clock.now().getTime(),
        }),
      )
    // Looks the row up, so it has to come after the insert, and fills in settings and secrets for
    // new and known rows alike.
    change(office, appid, account)
    // Read back through the list, so that the caller gets masks instead of the secrets just handed
    // in.
    return listApps(office, apptype, state).find((app) => app.appid === appid)!
  })
}

/** Changes an app; a secret that comes back as its mask stays. */
export function change(office: Office, appid: string, { apptype, state, appname, settings }: Account): void {
  const { store, secrets } = office
  // The names this tool knows; a pair of apptype and state without an entry is refused.
  const known = toolFields[apptype]?.[state]
  if (!known) throw new ServiceError('param_error')
  store.write(() => {
    // Searched among the apps of the same tool, so an app can't be turned into one of another kind
    // by its appid.
    const row = appsOf(store, apptype, state).find((app) => app.appid === appid)
    if (!row) throw new ServiceError('appid_error')
    // Names the tool doesn't know are dropped without an error.
    const given = Object.entries(settings).filter(([name]) => name === 'appname' || known.includes(name))
    // Splits the fields by secretFields: pick(true) goes to the sealed column, pick(false) to the
    // readable one. A secret missing from that list would be stored as plain text.
    const pick = (secret: boolean): Fields =>
      Object.fromEntries(given.filter(([name]) => secretFields.includes(name) === secret))
    const before = JSON.parse(row.settings) as Fields
    // A plain field that is left out keeps its old value. The comparison of apiurl below tells
    // secrets.change that the address is new; the old token is then not carried over, and has to
    // be typed again.
    const after = { ...before, ...pick(false) }
    store.run(
      store.query
        .updateTable('installed_apps')
        .set({
          appname,
          settings: JSON.stringify(after),
          secrets: secrets.change(row.secrets, pick(true), after.apiurl !== before.apiurl),
        })
        .where('appid', '=', appid),
    )
    tellWindows(office)
  })
}

/** The app through which an AI employee answers; text that can't be read names none. */
export function connectedApp(store: Store, robotid: Id): string | undefined {
  const { configs = '{}' } = readSetting(store, 'advanced_third', robotid)
  try {
    // Parsed text that is null throws on .appid and ends in the catch as well.
    return (JSON.parse(configs) as { appid?: string }).appid
  } catch {
    return undefined
  }
}

/**
 * Employees without an app give undefined, which the set's type allows but real appids never
 * match, so their settings stay.
 */
function disconnect(store: Store, appids: ReadonlySet<string | undefined>): void {
  for (const robotid of ownersOf(store, 'advanced_third'))
    if (appids.has(connectedApp(store, robotid))) forgetSetting(store, 'advanced_third', robotid)
}

/**
 * Removes apps. The service translates by itself again where one of them did, and AI employees that answered through one
 * are no longer connected.
 */
export function remove(office: Office, isMeant: (app: InstalledAppTable) => boolean): void {
  const { store } = office
  store.write(() => {
    // The rows are collected before deletion, since their apptype and state are still needed to
    // judge the translation setting.
    const gone = Object.values(appType).flatMap((apptype) => appsOf(store, apptype).filter(isMeant))
    for (const { appid } of gone) store.statement('DELETE FROM installed_apps WHERE appid = ?').run(appid)
    disconnect(store, new Set(gone.map(({ appid }) => appid)))
    const provider = readSetting(store, 'tsprovider')
    // The setting names its tool by mode, which is compared with the app's state: removing the
    // translation app of state 0 concerns a provider with mode 0, not one with mode 1.
    const isUsed = gone.some(
      ({ apptype, state }) => apptype === appType.translation && state === provider?.mode,
    )
    // Channel 0 is the service's own translation already, so there is nothing to reset or
    // announce.
    if (provider?.channel && isUsed) {
      saveSetting(store, 'tsprovider', { channel: 0, mode: 0 })
      announceSettings(office)
      office.changes.note(office, 'tsprovider')
      office.hub.toEveryone('JSMain.settingsSaved', ['tsprovider'])
    }
    // Sent even when no app matched.
    tellWindows(office)
  })
}
