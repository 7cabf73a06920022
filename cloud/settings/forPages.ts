import { ServiceError } from '@/contract/serviceError'
import type { SavedSetting, WantedSetting } from '@/contract/settingRecords'
import {
  isOfCompany,
  settings,
  settingText,
  type SettingName,
  type SystemSettingRecord,
} from '@/contract/settings'
import { presetText, type Setting } from '@/contract/settings/setting'
import type { SharedConfig } from '@/contract/sharedConfig'
import type { Desk, Office } from '../office'
import { holds } from '../rights'
import { readableText, readSetting, storeText } from './records'

/**
 * The records that a page wants to read. Those that hold nothing readable are left out, since pages know the defaults;
 * for pages that count on every name they have it, or are empty without one.
 */
export function settingRecords(
  desk: Desk,
  wanted: readonly WantedSetting[],
  { all = false } = {},
): SystemSettingRecord[] {
  return wanted.flatMap(({ paramname, op }) => {
    const declared: Setting = settings[paramname]
    if (!declared.open) demandRight(desk, paramname)
    const text = readableText(desk.store, paramname, ownerOf(paramname, op))
    const paramvalue = text ?? (all ? presetText(declared) : undefined)
    return paramvalue === undefined ? [] : { paramname, paramvalue, lng: 'none' }
  })
}

/** Stores what a page saves, all of it or nothing; every open window follows at once. */
export function saveSettingRecords(desk: Desk, records: readonly SavedSetting[]): void {
  for (const { paramname } of records) {
    demandRight(desk, paramname)
    if ((settings[paramname] as Setting).fixed) throw new ServiceError('authorize_error')
  }
  desk.store.write(() => {
    for (const record of records) {
      storeText(desk.store, { ...record, op: ownerOf(record.paramname, record.op) })
    }
    desk.hub.toEveryone('JSMain.updateJSConfig', sharedSettings(desk))
  })
}

function demandRight(desk: Desk, name: SettingName): void {
  const { right }: Setting = settings[name]
  if (right === undefined || !holds(desk, right)) throw new ServiceError('authorize_error')
}

function ownerOf(name: SettingName, op: WantedSetting['op']) {
  if (isOfCompany(name)) return undefined
  if (!op) throw new ServiceError('param_error')
  return op
}

/** The settings by which every window goes, as its configuration names them. */
export function sharedSettings({ store }: Pick<Office, 'store'>): Partial<SharedConfig> {
  const { enable, timespan } = readSetting(store, 'cmundo')
  const provider = readSetting(store, 'tsprovider')
  return {
    CustomerFields: settingText('customerfields', readSetting(store, 'customerfields')),
    ChatMessageUndo: { enable: enable === 1, timespan },
    ...(provider && { TransPovider: { channel: provider.channel, mode: provider.mode } }),
  }
}
