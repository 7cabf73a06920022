import type { Id } from '@/contract/sharedConfig'
import {
  settings,
  settingText,
  settingValue,
  type OwnerOf,
  type SettingName,
  type SettingValue,
  type SystemSettingRecord,
} from '@/contract/settings'
import { readText, type Setting } from '@/contract/settings/setting'
import type { Store } from '../store/store'

const COMPANY = '0'

type Texts = Map<string, string | undefined>

const MOST_KEPT = 5_000
const kept = new WeakMap<Store, Texts>()

/** The texts that were read before: each message asks for a dozen. */
function textsOf(store: Store): Texts {
  const before = kept.get(store)
  if (before) return before
  const texts: Texts = new Map()
  kept.set(store, texts)
  store.onRollback(() => texts.clear())
  return texts
}

const keyOf = (name: string, owner: Id) => `${owner} ${name}`

/** The text of a setting as it was saved; the company's own stand under no `owner`. */
export function storedText(store: Store, name: string, owner: Id = COMPANY): string | undefined {
  const texts = textsOf(store)
  const key = keyOf(name, owner)
  if (!store.onlyReads && texts.has(key)) return texts.get(key)
  const row = store
    .statement('SELECT paramvalue FROM system_settings WHERE ownerid = ? AND paramname = ?')
    .get(String(owner), name) as { paramvalue: string } | undefined
  if (texts.size >= MOST_KEPT) texts.clear()
  texts.set(key, row?.paramvalue)
  return row?.paramvalue
}

export function storeText(store: Store, record: SystemSettingRecord): void {
  const { op = COMPANY, paramname, paramvalue, lng } = record
  store
    .statement(
      'INSERT OR REPLACE INTO system_settings (ownerid, paramname, paramvalue, lng) VALUES (?, ?, ?, ?)',
    )
    .run(String(op), paramname, paramvalue, lng)
  textsOf(store).delete(keyOf(paramname, op))
}

/** The text of a setting, unless it can't be read. */
export function readableText(store: Store, name: SettingName, owner?: Id): string | undefined {
  const text = storedText(store, name, owner)
  return text !== undefined && readText(settings[name] as Setting, text) !== undefined ? text : undefined
}

/** What a setting says: `readSetting(store, 'cmundo')`, `readSetting(store, 'oautoreply', agentid)`. */
export const readSetting = <Name extends SettingName>(
  store: Store,
  name: Name,
  ...[owner]: OwnerOf<Name>
): SettingValue<Name> => settingValue(name, storedText(store, name, owner))

export const saveSetting = <Name extends SettingName>(
  store: Store,
  name: Name,
  value: NonNullable<SettingValue<Name>>,
  ...[op]: OwnerOf<Name>
): void => storeText(store, { paramname: name, paramvalue: settingText(name, value), lng: 'none', op })

/** From now on it counts as never set. */
export function forgetSetting(store: Store, name: SettingName, owner: Id = COMPANY): void {
  store.statement('DELETE FROM system_settings WHERE ownerid = ? AND paramname = ?').run(String(owner), name)
  textsOf(store).delete(keyOf(name, owner))
}

/** Whoever has the setting for themselves. */
export const ownersOf = (store: Store, name: SettingName): string[] =>
  store.statement('SELECT ownerid FROM system_settings WHERE paramname = ?').pluck().all(name) as string[]

/** What the service notes down for its next start. */
export const readNote = storedText
export const writeNote = (store: Store, name: string, text: string): void =>
  storeText(store, { paramname: name, paramvalue: text, lng: 'none' })
