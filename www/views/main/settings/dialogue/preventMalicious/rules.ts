/*
 * Supplies the reading and saving behind the named settings for blocking rules. Records are asked
 * for by `send` and arrive through `antiBlockInitCallback`, whereas saves use `invoke` and get
 * their code as its result.
 */
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const loaded = answersInTurn<SystemSettingRecord[] | undefined>()

export const ruleAnswers = {
  // A good answer without records becomes an empty list; undefined is kept for a failed one, so
  // the two stay distinct.
  antiBlockInitCallback: (records: SystemSettingRecord[] | null, code: number): void =>
    loaded.arrive(code === 0 ? (records ?? []) : undefined),
}

const saveAll = async (records: SystemSettingRecord[]) =>
  (await api.invoke('hostPreventMalicious', 'saveSystemSettings', records as never)).code === 0

/** The rules by which the service keeps visitors out by itself. */
export const useBlockingRules = () =>
  useNamedSettings({
    read: (wanted) => loaded.after(() => api.send('hostPreventMalicious', 'antiBlockInit', wanted)),
    // A single record goes out as a list of one, by the same operation as several.
    save: (record) => saveAll([record]),
    saveAll,
  })
