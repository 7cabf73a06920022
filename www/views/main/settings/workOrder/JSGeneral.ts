import type { CodeAndData } from '@/contract/answers'
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const loaded = answersInTurn<CodeAndData<SystemSettingRecord[]>>()
const saved = answersInTurn<{ code: number }>()

/** The page with the rules on repeated and escalated work orders, as the host calls it by name. */
export const JSGeneral = publish('JSGeneral', {
  InitParamName: ['worepeat', 'woreminder'],
  paramInit: loaded.arrive,
  saveCallback: saved.arrive,
})

/** The two rules, read and saved through the host object of work orders. */
export const workOrderRules = () =>
  useNamedSettings({
    async read(wanted) {
      const { code, data } = await loaded.after(() =>
        api.send('hostWorkOrder', 'getParams', wanted, 'JSGeneral.paramInit'),
      )
      return code === 1 ? data : undefined
    },
    async save(record) {
      const { code } = await saved.after(() =>
        api.send('hostWorkOrder', 'saveParams', [record as never], 'JSGeneral.saveCallback'),
      )
      return code === 1
    },
  })
