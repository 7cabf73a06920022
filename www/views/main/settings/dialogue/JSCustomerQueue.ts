/*
 * Reads and saves the settings for the queue of visitors. Each request waits on its own channel
 * until the host calls the matching function of `JSCustomerQueue`, and the code in the answer
 * decides the result.
 */
import type { CodeAndData } from '@/contract/answers'
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const SUCCESS = 1

const loaded = answersInTurn<CodeAndData<SystemSettingRecord[]>>()
const saved = answersInTurn<{ code: number }>()

/** The page for the queue of visitors, as the host calls it by name. */
export const JSCustomerQueue = publish('JSCustomerQueue', {
  initCallback: loaded.arrive,
  saveCallback: saved.arrive,
})

export const useCustomerQueue = () =>
  useNamedSettings({
    async read(wanted) {
      const { code, data } = await loaded.after(() =>
        api.send('hostCustomerQueue', 'customerQueueInit', wanted),
      )
      // Undefined stands for a failed read, so it stays distinct from an empty list of records.
      return code === SUCCESS ? data : undefined
    },
    async save(record) {
      // The host takes a list of records, so the single one is wrapped in an array.
      const { code } = await saved.after(() =>
        api.send('hostCustomerQueue', 'customerQueueSaveSettings', [record as never]),
      )
      return code === SUCCESS
    },
  })
