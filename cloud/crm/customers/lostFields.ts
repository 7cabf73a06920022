import { settingValue } from '@/contract/settings'
import { ownFields } from '@/contract/settings/customers'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { ownersOf, readSetting, saveSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { announceCustomers } from './records'

/**
 * A deleted field takes its values and the questions for them with it: the next new one gets its key. A renamed one is asked for
 * by its new name.
 */
export function followFields(office: Office, { name, before }: EventTypes['settingSaved']): void {
  if (name !== 'customerfields') return
  const { store } = office
  renameLeads(store)
  const [former, now] = [settingValue(name, before), readSetting(store, name)].map((fields) =>
    fields.map(({ field }) => field),
  ) as [string[], string[]]
  const lost = ownFields.filter((key) => former.includes(key) !== now.includes(key))
  if (!lost.length) return
  for (const key of lost) store.statement(`UPDATE customers SET ${key} = '' WHERE ${key} <> ''`).run()
  stopAsking(store, lost)
  office.events.tell('fieldsLost', { fields: lost })
  announceCustomers(office)
}

/** AI employees look for details by the names of their fields, and tell groups of them. */
function renameLeads(store: Store): void {
  const own = readSetting(store, 'customerfields').filter(({ field }) => ownFields.includes(field))
  const names = new Map(own.map(({ field, name }) => [field, name]))
  for (const robotid of ownersOf(store, 'skills_config')) {
    const { cluepush, ...skills } = readSetting(store, 'skills_config', robotid)
    const fields = cluepush.fields?.map((one) => ({ ...one, label: names.get(one.name) ?? one.label }))
    if (JSON.stringify(fields) !== JSON.stringify(cluepush.fields))
      saveSetting(store, 'skills_config', { ...skills, cluepush: { ...cluepush, fields } }, robotid)
  }
}

/** Otherwise visitors' answers to the former question would fill the new field. */
function stopAsking(store: Store, lost: readonly string[]): void {
  const before = readSetting(store, 'ccollectform')
  if (before?.fields.some(({ name }) => lost.includes(name))) {
    const fields = before.fields.filter(({ name }) => !lost.includes(name))
    saveSetting(store, 'ccollectform', { ...before, fields })
  }
  for (const robotid of ownersOf(store, 'skills_config')) {
    const { cluepush, ...skills } = readSetting(store, 'skills_config', robotid)
    if (!cluepush.fields?.some(({ name }) => lost.includes(name))) continue
    const fields = cluepush.fields.filter(({ name }) => !lost.includes(name))
    saveSetting(store, 'skills_config', { ...skills, cluepush: { ...cluepush, fields } }, robotid)
  }
  const left = readSetting(store, 'lmform')
  if (left?.fields.some(({ field }) => lost.includes(field))) {
    const fields = left.fields.filter(({ field }) => !lost.includes(field))
    saveSetting(store, 'lmform', { ...left, fields })
  }
}
