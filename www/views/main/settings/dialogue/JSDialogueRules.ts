/*
 * Reads and saves the rules of running conversations. The published callbacks turn the host's
 * codes into plain results before passing them on, so the functions below can return what the
 * channels deliver.
 */
import type { SystemSettingRecord } from '@/contract/settings'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const loaded = answersInTurn<SystemSettingRecord[] | undefined>()
const saved = answersInTurn<boolean>()

/** The page for rules of running conversations, as the host calls it by name. */
export const JSDialogueRules = publish('JSDialogueRules', {
  // Code 0 with null records gives an empty list; undefined is kept for failure.
  initCallback: (code: number, records: SystemSettingRecord[] | null): void =>
    loaded.arrive(code === 0 ? (records ?? []) : undefined),
  // Here the code is the second argument, unlike in `initCallback`.
  saveCallback: (_records: SystemSettingRecord[] | null, code: number): void => saved.arrive(code === 0),
})

export const useDialogueRules = () =>
  useNamedSettings({
    read: (wanted) => loaded.after(() => api.send('hostDialogueRules', 'dialogueRulesInit', wanted)),
    save: (record) =>
      saved.after(() => api.send('hostDialogueRules', 'dialogueRulesSaveSettings', [record as never])),
  })
