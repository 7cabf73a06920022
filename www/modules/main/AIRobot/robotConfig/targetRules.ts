/*
 * Translates conditions on visitors between their stored form, MatchRule, and the Condition that
 * is edited. loadAccounts fills the shared list of channel accounts; subjects offers it for choice
 * and toStore looks the chosen ones up in it, so it has to be loaded before a channel condition is
 * stored. toEdit and toStore are each other's counterpart: channel accounts and places are kept as
 * JSON text, other values as plain text.
 */
import { shallowRef } from 'vue'
import type { ChannelAccount } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import { chosenPlaces, type MatchRule } from '@/contract/rules/matchRules'
import { visitorLanguages, languageCode } from '@/contract/visitorLanguages'
import { Main_MultiLang } from '@/www/i18n/main'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { api } from '@/www/modules/common/requests/api'
import { areaTree } from '@/www/shared/cascader/areaTree'
import { shownNames, type ChosenItem } from '@/www/shared/cascader/choice'
import type { ChosenAccounts } from '@/www/shared/conditions/AccountsValue.vue'
import {
  blankFor,
  condition,
  operatorOf,
  subjectOf,
  type Condition,
  type Subject,
} from '@/www/shared/conditions/condition'
import { accounts, chosen, places, typed } from '@/www/shared/conditions/controls'
import { getAccesswayList } from '@/www/shared/presentation'

/** Their codes are those that rules are stored with. */
const CHANNEL = 0
const PLACE = 4
const LANGUAGE = 5
/**
 * Both the stored code and the position in the list of operators, whose ids run from 0 in order.
 */
const EQUALS = 2

const bound = shallowRef<ChannelAccount[]>([])

/** The accounts of all channels, among which conditions choose. */
export async function loadAccounts(): Promise<boolean> {
  const answers = await Promise.all(
    getAccesswayList().map(({ accessway: kind }) =>
      api.invoke('hostRobotFlow', 'get automation:third/list', { kind }),
    ),
  )
  // A channel that answered without data adds nothing, so the others can be chosen from even when
  // the result is false.
  bound.value = answers.flatMap(({ data }) => data?.list ?? [])
  return answers.every(({ error_code }) => error_code === 0)
}

/** In these rules traditional Chinese has a key of its own. */
const languages = () =>
  visitorLanguages.map((key) => ({
    id: key === 'zh-TW' ? 'big5' : key,
    name: Main_MultiLang.lookUp(`syslng_${languageCode(key)}`),
  }))

/** What can be asked of a visitor. */
export function subjects(): Subject[] {
  const { getLngStr } = RobotConfig_MultiLang
  // Bare ones, 4 and 5, take no value, and toStore leaves it out for them.
  const operators = ([0, 1, 2, 3, 4, 5] as const).map((id) => ({
    id,
    name: getLngStr(`is_${id}`),
    bare: id > 3,
  }))
  const page = { operators, ...typed(50) }
  const either = operators.slice(0, 2)
  return [
    {
      id: CHANNEL,
      name: getLngStr('by_channel'),
      operators: operators.slice(EQUALS, EQUALS + 1),
      below: true,
      ...accounts(bound.value),
    },
    { id: 1, name: Main_MultiLang.getLngStr('string58'), ...page },
    { id: 2, name: Main_MultiLang.getLngStr('string59'), ...page },
    { id: 3, name: Main_MultiLang.getLngStr('string57'), ...page },
    { id: PLACE, name: getLngStr('by_place'), operators: either, ...places() },
    {
      id: LANGUAGE,
      name: Main_MultiLang.getLngStr('customerinfo_3'),
      operators: either,
      ...chosen(languages(), true),
    },
  ]
}

function valueOf({ match_type, sub_type = 0, value = '' }: MatchRule): unknown {
  if (match_type === PLACE) return chosenPlaces<ChosenItem>(value)
  if (match_type !== CHANNEL) return value
  // An empty or broken value throws here, and toEdit catches it.
  const appids = (JSON.parse(value) as { appid: string }[]).map(({ appid }) => appid)
  return { kind: sub_type, appids } satisfies ChosenAccounts
}

/** A stored rule as it is edited. One that can't be read begins anew. */
export function toEdit(rule: MatchRule): Condition {
  try {
    return condition(rule.match_type, rule.option, valueOf(rule))
  } catch {
    const subject = subjectOf(subjects(), rule.match_type)
    return condition(subject.id, rule.option, blankFor(subject, operatorOf(subject, rule.option)))
  }
}

/** An edited condition as it is stored. */
export function toStore({ subject, operator, value }: Condition): MatchRule {
  const rule = { match_type: Number(subject), option: Number(operator) }
  if (subject === CHANNEL) {
    const { kind, appids } = value as ChosenAccounts
    // Names come from the loaded accounts, as the condition holds only ids; a chosen account that
    // isn't loaded drops out of the rule.
    const list = bound.value.filter((one) => Number(one.kind) === kind && appids.includes(one.appid))
    const named = list.map(({ appid, appname }) => ({ appid, appname }))
    // Channel rules are stored with option 2 whatever the condition holds, and a kind of 0 is
    // stored as accessway.web.
    return { ...rule, option: EQUALS, sub_type: kind || accessway.web, value: JSON.stringify(named) }
  }
  if (subject === PLACE) {
    const json = value as ChosenItem[]
    return { ...rule, value: JSON.stringify({ name: shownNames(json, areaTree()).join(), json }) }
  }
  // With option 2, ' shop ' is stored as 'shop'; options 4 and 5 go without a value.
  return rule.option > 3 ? rule : { ...rule, value: (value as string).trim() }
}
