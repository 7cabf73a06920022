import type { ChannelAccount } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import { chosenPlaces, type MatchRule } from '@/contract/rules/matchRules'
import { languageCode, visitorLanguages } from '@/contract/visitorLanguages'
import { Main_MultiLang } from '@/www/i18n/main'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { placeName } from '@/www/common/places/placeName'
import { areaTree } from '@/www/shared/cascader/areaTree'
import { shownNames, type ChosenItem, type NameStrategy } from '@/www/shared/cascader/choice'
import type { ChosenAccounts } from '@/www/shared/conditions/AccountsValue.vue'
import {
  blankFor,
  condition,
  operatorOf,
  subjectOf,
  type Condition,
  type Subject,
} from '@/www/shared/conditions/condition'
import { accountName } from '@/www/shared/conditions/boundAccounts'
import { accounts, chosen, places, typed } from '@/www/shared/conditions/controls'
import { getAccesswayName } from '@/www/shared/presentation'

/** Their codes are those that rules are stored with. */
const CHANNEL = 0
export const PLACE = 4
const EQUALS = 2

/** Traditional Chinese is stored by the name that conversations have for it. */
const languages = () =>
  visitorLanguages.map((key) => ({
    id: key === 'zh-TW' ? 'big5' : key,
    name: Main_MultiLang.lookUp(`syslng_${languageCode(key)}`),
  }))

/**
 * What the rules of AI employees, flows and automations ask of a visitor. `load` gets the accounts of a channel, where
 * they aren't all there, and some screens call channels by another name. Their screens load the texts of the AI area.
 */
export function matchSubjects(
  bound: readonly ChannelAccount[],
  load?: (kind: number) => void,
  longest = 100,
  channel = AIRobot_MultiLang.getLngStr('rule_channel'),
): Subject[] {
  const { getLngStr } = AIRobot_MultiLang
  const common = Main_MultiLang.getLngStr
  const operators = [
    { id: 0, name: getLngStr('rule_contains') },
    { id: 1, name: getLngStr('rule_lacks') },
    { id: EQUALS, name: getLngStr('rule_equals') },
    { id: 3, name: getLngStr('rule_differs') },
    { id: 4, name: getLngStr('rule_empty'), bare: true },
    { id: 5, name: getLngStr('rule_filled'), bare: true },
  ]
  const text = { operators, ...typed(longest) }
  return [
    {
      id: CHANNEL,
      name: channel,
      operators: [operators[EQUALS]!],
      below: true,
      ...accounts(bound, load),
    },
    { id: 1, name: common('string58'), ...text },
    { id: 2, name: common('string59'), ...text },
    { id: 3, name: common('string57'), ...text },
    { id: PLACE, name: getLngStr('rule_place'), operators: operators.slice(0, 2), ...places() },
    { id: 5, name: common('customerinfo_3'), operators: operators.slice(0, 2), ...chosen(languages(), true) },
  ]
}

function valueOf({ match_type, sub_type = accessway.web, value = '' }: MatchRule): unknown {
  if (match_type === PLACE) return chosenPlaces<ChosenItem>(value)
  if (match_type !== CHANNEL) return value
  const kept = JSON.parse(value) as Pick<ChannelAccount, 'appid' | 'appname'>[]
  return {
    kind: Number(sub_type),
    appids: kept.map(({ appid }) => appid),
    names: Object.fromEntries(kept.map(({ appid, appname }) => [appid, appname])),
  } satisfies ChosenAccounts
}

/** A stored rule as it is edited. One that can't be read begins anew. */
export function ruleToEdit(rule: MatchRule, subjects: readonly Subject[]): Condition {
  try {
    return condition(rule.match_type, rule.option, valueOf(rule))
  } catch {
    const subject = subjectOf(subjects, rule.match_type)
    return condition(subject.id, rule.option, blankFor(subject, operatorOf(subject, rule.option)))
  }
}

function accountsIn({ kind, appids, names = {} }: ChosenAccounts, bound: readonly ChannelAccount[]): string {
  const ofKind = bound.filter((account) => Number(account.kind) === kind)
  const nameOf = (id: string) => ofKind.find(({ appid }) => appid === id)?.appname ?? names[id] ?? id
  return JSON.stringify(appids.map((appid) => ({ appid, appname: nameOf(appid) })))
}

/** An edited rule as it is stored; `shown` tells by which names places stand in it. */
export function ruleToStore(
  { subject, operator, value }: Condition,
  bound: readonly ChannelAccount[],
  shown: NameStrategy = { showCheckedStrategy: 'child', onlyExistChildStrategy: false },
): MatchRule {
  const match_type = Number(subject)
  const option = Number(operator)
  if (match_type === CHANNEL) {
    const given = value as ChosenAccounts
    return { match_type, sub_type: given.kind, option: EQUALS, value: accountsIn(given, bound) }
  }
  if (match_type !== PLACE) return { match_type, option, value: option > 3 ? '' : String(value).trim() }
  const json = value as ChosenItem[]
  return {
    match_type,
    option,
    value: JSON.stringify({ name: shownNames(json, areaTree(), shown).join(','), json }),
  }
}

function shownValue({ match_type, sub_type = accessway.web, option, value = '' }: MatchRule): string {
  if (match_type === PLACE)
    return (JSON.parse(value) as { name: string }).name.split(',').map(placeName).join(',')
  if (match_type === CHANNEL)
    return (JSON.parse(value) as Pick<ChannelAccount, 'appid' | 'appname'>[])
      .map((account) => accountName(Number(sub_type), account))
      .join(',')
  if (match_type !== 5) return option > 3 ? '' : value
  const keys = value.split(',')
  return languages()
    .filter(({ id }) => keys.includes(id))
    .map(({ name }) => name)
    .join(',')
}

/** A rule in words, piece by piece; those that it lacks, or that can't be read, are empty. */
export function ruleWords(rule: MatchRule, channel?: string) {
  const subject = subjectOf(matchSubjects([], undefined, 100, channel), rule.match_type)
  const words = {
    subject: subject.name,
    channel: rule.match_type === CHANNEL ? getAccesswayName(rule.sub_type ?? 0) : '',
    operator: operatorOf(subject, rule.option).name,
  }
  try {
    return { ...words, value: shownValue(rule) }
  } catch {
    return { ...words, value: '' }
  }
}

/** The same as one text; `operatorFirst` as summaries tell it. */
export function ruleText(rule: MatchRule, channel?: string, operatorFirst = false): string {
  const words = ruleWords(rule, channel)
  const how = operatorFirst ? [words.operator, words.channel] : [words.channel, words.operator]
  return [words.subject, ...how, words.value].filter(Boolean).join(' ')
}

/** Rules in words, one to a line; each but the last ends with "or", or with "and" where all must hold. */
export function rulesInWords(
  rules: readonly MatchRule[],
  needsAll: boolean,
  channel?: string,
  operatorFirst?: boolean,
): string[] {
  const joint = AIRobot_MultiLang.getLngStr(needsAll ? 'rule_and' : 'rule_or')
  return rules.map((rule, place) => {
    const text = ruleText(rule, channel, operatorFirst)
    return place < rules.length - 1 ? `${text} ${joint}` : text
  })
}
