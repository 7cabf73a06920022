import { shallowRef } from 'vue'
import type { WantedSetting } from '@/contract/settingRecords'
import { settingIn, type SystemSettingRecord } from '@/contract/settings'
import type { AskedField } from '@/contract/visitorLink'
import { api, publish } from '@/www/common/requests/api'
import { askableFields } from '@/www/shared/visitorForms/askedFields'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

let bind: (records: SystemSettingRecord[]) => void = () => {}

/** The page for leave messages, as the host calls it by name. */
export const JSMessageSet = publish('JSMessageSet', {
  initCallback: (records: SystemSettingRecord[]): void => bind(records),
})

/** What the form can ask for. */
export const askable = shallowRef<AskedField[]>([])

async function loadFields(): Promise<boolean> {
  const { code, data } = await api.invoke('hostMessageSet', 'getSystemSetting', {
    paramname: 'customerfields',
  })
  if (code === 0) askable.value = askableFields(settingIn([data.data], 'customerfields'))
  return code === 0
}

async function read(wanted: WantedSetting[]): Promise<SystemSettingRecord[] | undefined> {
  const records = new Promise<SystemSettingRecord[]>((resolve) => (bind = resolve))
  api.send('hostMessageSet', 'messageSetInit', wanted)
  // A refusal of the settings is never told; without them the fields don't come either.
  return (await loadFields()) ? records : undefined
}

export const useMessageSet = () =>
  useNamedSettings({
    read,
    save: async (record) =>
      (await api.invoke('hostMessageSet', 'saveSystemSettings', [record as never])).code === 0,
  })
