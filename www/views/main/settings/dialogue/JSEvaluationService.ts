/*
 * Reads and saves the settings for rating a conversation. Reading sends a request and waits for
 * the host to call `initCallback`, while saving uses `api.invoke`, whose own reply holds the code.
 */
import type { CodeAndData } from '@/contract/answers'
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const LOADED = 1

const loaded = answersInTurn<CodeAndData<SystemSettingRecord[]>>()

/** The page for the rating that visitors are asked for, as the host calls it by name. */
export const JSEvaluationService = publish('JSEvaluationService', { initCallback: loaded.arrive })

export const useEvaluation = () =>
  useNamedSettings({
    async read(wanted) {
      const { code, data } = await loaded.after(() =>
        api.send('hostEvaluationService', 'evaluationServiceInit', wanted),
      )
      return Number(code) === LOADED ? data : undefined
    },
    // Success is 0 for this call, though it is 1 for loading.
    save: async (record) =>
      (await api.invoke('hostEvaluationService', 'saveSystemSettings', [record as never])).code === 0,
  })
