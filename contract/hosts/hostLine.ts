/*
 * Declares the requests a page can make about LINE accounts: listing, adding and removing them,
 * and reading and saving their settings. Keys such as `post auth` describe what goes through the
 * general `post` and `get`, while the settings entries are calls of their own. The media library,
 * messenger pages and keyword rules are spread in last, so an entry of theirs would replace one of
 * the same name above.
 */
import { z } from 'zod'
import { codeAndData, errorCodeAndData } from '../answers'
import { accountQuery, appid, type ListedAccount } from '../channelAccounts'
import { lineAccountForm } from '../lineAccounts'
import { called } from '../operation'
import { passed, passesOn } from '../passing'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import { mediaLibrary } from './mediaLibrary'
import { messengerPages } from './messengerPages'
import { lineKeywordRules } from './keywordRules'

/**
 * Named like the option it fills, so that the entries below can use the shorthand `right`. The
 * three spread groups do not get it from here.
 */
const right = 'k46'

/** The company's LINE accounts. */
export const hostLine = {
  post: passesOn,
  get: passesOn,

  'post getpagelist': passed({
    takes: [accountQuery],
    answers: errorCodeAndData<{ list: ListedAccount[]; count: number }>(),
    right,
  }),
  'post auth': passed({ takes: [lineAccountForm], right }),
  'post remove': passed({ takes: [z.object({ appid })], right }),

  getSystemSettings: called({
    takes: [wantedSettings],
    answers: codeAndData<{ data: SystemSettingRecord[] }>(),
    right,
  }),
  saveSystemSettings: called({
    takes: [savedSettings],
    answers: codeAndData<SystemSettingRecord[]>(),
    right,
  }),

  ...mediaLibrary,
  ...messengerPages,
  ...lineKeywordRules,
}
