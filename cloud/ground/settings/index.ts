/*
 * Ties the setting operations of many screens to a few shared functions, so that rights, storing
 * and telling other windows work alike whichever screen asks. Records are read through
 * `settingRecords` and saved through `saveSettingRecords`, directly or by way of `saveAndTell`
 * where the page wants the saved records back. The screens differ in the shape of the answer, and
 * in whether a name without a readable text is left out or filled in. Some saves announce a
 * changed list as well.
 */
import type { SavedSetting, WantedSetting } from '@/contract/settingRecords'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { tellChanged } from './changedLists'
import { dockingOperations } from './docking'
import { saveAndTell, saveSettingRecords, settingRecords } from './forPages'
import { settingMigrations } from './schema'
import { sharedSettings } from './shared'

const readAll = (desk: Desk, wanted: WantedSetting[]) => settingRecords(desk, wanted, { all: true })
/**
 * With `all`, a name without a readable text is filled in instead of left out, and the `!` relies
 * on that: a bare `settingRecords` could give an empty list here.
 */
const readOne = (desk: Desk, wanted: WantedSetting) => readAll(desk, [wanted])[0]!
const readInside = (desk: Desk, wanted: WantedSetting[]) => ({ data: settingRecords(desk, wanted) })

const saveOne = (desk: Desk, record: SavedSetting) => saveSettingRecords(desk, [record])

/** The switches of automatic replies, which pages of an account show. */
function saveSwitches(desk: Desk, records: SavedSetting[]) {
  const saved = saveAndTell(desk, records)
  // `saveAndTell` has noted each setting under its own name. The list is a subject of its own, so
  // it is noted too, and the other agents get `JSMain.listChanged` besides `JSMain.settingsSaved`.
  tellChanged(desk, 'autoReplies')
  return saved
}

/** The records behind the settings of every screen. */
export const settings: Area = {
  migrations: settingMigrations,
  config: sharedSettings,
  answers: [
    answers('hostMain', {
      // One counter for all subjects, which starts at the clock time of the start and rises by one
      // with each noted change. A page that gives it back as `since` is refused where a colleague
      // changed the same subject later.
      latestChange: ({ changes }) => changes.latest,
      getSystemSettings: readInside,
      saveSettingWith: saveOne,
    }),
    answers('hostChat', { saveSettingWith: saveOne }),
    answers('hostSettings', {
      /** The answer lets the settings centre draw its menu. */
      pageReady: () => undefined,
      saveSettingWith: saveOne,
    }),
    answers('hostSecurity', { saveSettingWith: saveOne }),
    dockingOperations,

    answers('hostChatForms', {
      chatFormsInit: (desk, wanted) => ({ params: readAll(desk, wanted) }),
      chatFormsSaveSettings: saveSettingRecords,
      getParameter: readOne,
    }),
    answers('hostCustomerQueue', {
      customerQueueInit: settingRecords,
      customerQueueSaveSettings: saveSettingRecords,
    }),
    answers('hostDialogueRules', {
      dialogueRulesInit: settingRecords,
      dialogueRulesSaveSettings: saveAndTell,
    }),
    answers('hostDistribution', { distributionSaveSettings: saveSettingRecords }),
    answers('hostEvaluationService', {
      evaluationServiceInit: settingRecords,
      saveSystemSettings: saveAndTell,
    }),
    answers('hostMessageSet', {
      messageSetInit: settingRecords,
      getSystemSetting: (desk, wanted) => ({ data: readOne(desk, wanted) }),
      saveSystemSettings: saveAndTell,
    }),
    answers('hostPreventMalicious', {
      antiBlockInit: readAll,
      saveSystemSettings(desk, records) {
        const saved = saveAndTell(desk, records)
        // Another subject than `autoReplies`, so a change to one list doesn't make work on the
        // other outdated.
        tellChanged(desk, 'blockingRules')
        return saved
      },
    }),

    answers('hostSettingCustomer', { crmGetParameter: readOne, crmGetParameters: settingRecords }),
    answers('hostWorkOrder', { getParams: settingRecords, saveParams: saveSettingRecords }),

    answers('hostLine', { getSystemSettings: readInside, saveSystemSettings: saveSwitches }),
    answers('hostTelegram', { getSystemSettings: readInside, saveSystemSettings: saveSwitches }),
  ],
}
