import { ServiceError } from '@/contract/serviceError'
import type { SavedSetting, WantedSetting } from '@/contract/settingRecords'
import { isOfCompany, settings, type SettingName, type SystemSettingRecord } from '@/contract/settings'
import { presetText, type Setting } from '@/contract/settings/setting'
import type { Desk } from '../../office'
import { holds } from '../rights'
import { tellSaved } from './changedLists'
import { readableText, storedText, storeText } from './records'
import { announceSettings } from './shared'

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
      const { paramname: name } = record
      const owner = ownerOf(name, record.op)
      const before = storedText(desk.store, name, owner)
      storeText(desk.store, { ...record, op: owner })
      desk.events.tell('settingSaved', { name, before, owner })
    }
    announceSettings(desk)
    const names = records.map(({ paramname }) => paramname)
    tellSaved(desk, names)
  })
}

/** The same for pages that want to know what was saved. */
export function saveAndTell(desk: Desk, records: readonly SavedSetting[]): SystemSettingRecord[] {
  saveSettingRecords(desk, records)
  return records.map(({ paramname, paramvalue, lng }) => ({ paramname, paramvalue, lng }))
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
