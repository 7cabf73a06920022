/*
 * Declares what can be asked about Telegram bots. Keys such as `post page` describe single
 * requests beside the general `post` and `get`, while settings have operations of their own. A
 * token is trimmed before its length is checked, so 100 characters with a space on either side
 * still pass.
 */
import { z } from 'zod'
import { codeAndData, errorCodeAndData } from '../answers'
import { accountQuery, appid, type ListedAccount } from '../channelAccounts'
import { called } from '../operation'
import { passed, passesOn } from '../passing'
import { text } from '../schemas'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import { telegramKeywordRules } from './keywordRules'

/**
 * The keyword rules are spread in last and don't receive this constant from here.
 */
const right = 'k46'

/** The company's Telegram bots. */
export const hostTelegram = {
  post: passesOn,
  get: passesOn,

  'post page': passed({
    takes: [accountQuery.omit({ appname: true }).extend({ content: accountQuery.shape.appname })],
    answers: errorCodeAndData<{ list: ListedAccount[]; count: number }>(),
    right,
  }),
  'post auth': passed({ takes: [z.object({ token: text(1_000).trim().min(1).max(100) })], right }),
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

  ...telegramKeywordRules,
}
