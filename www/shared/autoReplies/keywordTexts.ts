/*
 * Gathers the texts that the screens of both channels share for keyword replies, from the bot
 * table and the main one. Each set is a function, so its texts are looked up when it is called, by
 * which time the screen must have loaded the table. The limits put into the texts are the
 * constants from drafts, which the check in keywordRules uses too, so the number told and the
 * number enforced change together.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { TelegramBot_MultiLang } from '@/www/i18n/main/channels/telegrambot'
import { MOST_CONTENTS, MOST_KEYWORDS } from './drafts'
import type { RuleWords } from './words'

// What LINE accounts and Telegram bots both say of their keyword replies. Their screens load the table.

const { getLngStr } = TelegramBot_MultiLang
const common = Main_MultiLang.getLngStr

/**
 * Done comes first and failed second, as RuleNews wants its pairs.
 */
const saved = (): [string, string] => [common('save_successful'), common('save_failed')]

export const pageTexts = () => ({
  tab: getLngStr('autoreply_1'),
  note: getLngStr('autoreply_2'),
  add: getLngStr('autoreply_3'),
  edit: getLngStr('autoreply_23'),
  saved: saved(),
})

/**
 * One text serves both limits: it is given 10 for the keywords and 5 for the contents.
 */
export const ruleWords = (): RuleWords => ({
  name: getLngStr('autoreply_4'),
  nameHint: getLngStr('autoreply_5'),
  keywords: getLngStr('autoreply_6'),
  keywordHint: common('input_tip5'),
  mostKeywords: getLngStr('autoreply_7', MOST_KEYWORDS),
  mode: getLngStr('autoreply_8'),
  exact: getLngStr('autoreply_9'),
  contains: getLngStr('autoreply_10'),
  contents: getLngStr('autoreply_11'),
  mostContents: getLngStr('autoreply_7', MOST_CONTENTS),
  replytype: getLngStr('autoreply_16'),
  all: getLngStr('autoreply_17'),
  random: getLngStr('autoreply_18'),
  isOn: getLngStr('autoreply_19'),
  isOff: common('btnstate_3'),
})

/** Why a rule can't be saved. */
export const missingTexts = () => ({
  name: getLngStr('autoreply_26'),
  keywords: getLngStr('autoreply_27'),
  mostKeywords: getLngStr('autoreply_28', MOST_KEYWORDS),
  repeated: getLngStr('autoreply_29'),
  contents: getLngStr('autoreply_30'),
  mostContents: getLngStr('autoreply_31', MOST_CONTENTS),
})

/** What came of a change, and what is asked before one. */
export const newsTexts = () => ({
  saved: saved(),
  switched: [common('string11'), common('string12')] as [string, string],
  removed: [getLngStr('autoreply_22'), getLngStr('autoreply_21')] as [string, string],
  askRemove: getLngStr('autoreply_20'),
})
