import type { ErrorCodeAndData } from '@/contract/answers'
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const loaded = answersInTurn<ErrorCodeAndData<SystemSettingRecord[]>>()

/** The page that settles what becomes of leads, as the host calls it by name. */
export const JSClues = publish('JSClues', { getParamterCallback: loaded.arrive })

/** The settings for leads, each saved the moment it is changed. */
export const useLeadSettings = () =>
  useNamedSettings({
    async read(wanted) {
      const { error_code, data } = await loaded.after(() =>
        api.send('hostSettingCustomer', 'crmGetParameters', wanted, 'JSClues.getParamterCallback'),
      )
      return error_code ? undefined : data
    },
    save: async (record) => (await api.invoke('hostSettings', 'saveSettingWith', record as never)).code === 0,
  })
