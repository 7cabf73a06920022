/*
 * Lets pages list, read, add, change and delete the keyword replies of LINE and Telegram accounts.
 * Both channels share one set of functions, which translate between the field names of pages and
 * the columns of the table, and leave checks and storage to the functions of rules. The channels
 * differ in their number and in the names and shape of their calls.
 */
import type { z } from 'zod'
import { replyKind } from '@/contract/autoReplies'
import { accessway } from '@/contract/enums'
import type {
  changedKeywordRule,
  KeywordRule,
  namedKeywordRule,
  newKeywordRule,
} from '@/contract/keywordRules'
import type { Flag } from '@/contract/sharedConfig'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { addRule, changeRule, findRules, removeRule, ruleOf, type StoredRule } from './rules'

const kind = replyKind.keyword

/**
 * Pages read the flag the other way round: a rule with isopen 1 goes out with status 0, one with
 * isopen 0 with status 1.
 */
const toListed = (rule: StoredRule): KeywordRule => ({
  id: rule.id,
  appid: rule.appid,
  title: rule.rule_name,
  keywords: rule.keyword,
  match: rule.mode,
  content: rule.content,
  replytype: rule.replytype,
  status: rule.isopen ? 0 : 1,
})

type Changes = Omit<z.output<typeof changedKeywordRule>, 'id'>

/**
 * A state of 0 is stored as isopen 1, a state of 1 as isopen 0. Without a state isopen stays
 * undefined, which changeRule takes for not given.
 */
const toStored = ({ title, keywords, match, state, ...rule }: Changes) => ({
  ...rule,
  rule_name: title,
  keyword: keywords,
  mode: match,
  isopen: state === undefined ? undefined : ((1 - state) as Flag),
})

/** LINE and Telegram name the same rules otherwise than WeChat does. */
const rulesOn = (channel: number) => ({
  find(desk: Desk, wanted: { appid: string; page: number; size: number }) {
    const { list, count } = findRules(desk, channel, { ...wanted, kind })
    return { list: list.map(toListed), count }
  },
  get: (desk: Desk, { id }: z.output<typeof namedKeywordRule>) => toListed(ruleOf(desk, channel, id)),
  add: (desk: Desk, { id: _id, ...rule }: z.output<typeof newKeywordRule>) =>
    addRule(desk, channel, { ...toStored(rule), appid: rule.appid, content: rule.content, kind }),
  change: (desk: Desk, { id, ...changes }: z.output<typeof changedKeywordRule>) =>
    changeRule(desk, channel, id, toStored(changes)),
  remove: (desk: Desk, { id }: z.output<typeof namedKeywordRule>) => removeRule(desk, channel, id),
})

const line = rulesOn(accessway.line)
export const lineRules = answers('hostLine', {
  'post getautolist': line.find,
  'post addauto': line.add,
  'post updateauto': line.change,
  'post delauto': line.remove,
})

const telegram = rulesOn(accessway.telegram)
/**
 * The page number arrives here as curr, while findRules wants it as page.
 */
export const telegramRules = answers('hostTelegram', {
  'post autoreply/page': (desk, { curr, ...wanted }) => telegram.find(desk, { ...wanted, page: curr }),
  'post autoreply/get': telegram.get,
  'post autoreply/add': telegram.add,
  'post autoreply/update': telegram.change,
  'post autoreply/del': telegram.remove,
})
