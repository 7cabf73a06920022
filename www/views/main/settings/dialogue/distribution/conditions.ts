import { accessway } from '@/contract/enums'
import { china__area } from '@/contract/places/areas'
import { bareName } from '@/contract/places/regions'
import type { SettingValue } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { placeName } from '@/www/common/places/placeName'
import { firstLowerCase } from '@/www/common/util/string'
import { areaTree } from '@/www/shared/cascader/areaTree'
import { choosePath, type ChosenItem, type SourceItem } from '@/www/shared/cascader/choice'
import type { ChosenAccounts } from '@/www/shared/conditions/AccountsValue.vue'
import {
  blankFor,
  condition,
  operatorOf,
  subjectOf,
  type Condition,
  type Subject,
} from '@/www/shared/conditions/condition'
import { accounts, places, typed } from '@/www/shared/conditions/controls'
import { listed } from '@/www/common/util/listed'
import { getAccesswayName } from '@/www/shared/presentation'
import { company } from './distribution'

export type Rule = SettingValue<'allotcustom'>['rules'][number]
type Stored = Rule['conditions'][number]

/** Their codes are those that rules are stored with. */
const CHANNEL = 0
export const LANDING_PAGE = 1
const PLACE = 4

const EQUALS = 2
const CHINA = '中国'

/** What a rule can ask of a conversation. */
export function subjects(): Subject[] {
  const { getLngStr } = Settings_distribution_MultiLang
  const operators = [
    { id: 0, name: getLngStr('distribution_40') },
    { id: 1, name: getLngStr('distribution_41') },
    { id: EQUALS, name: getLngStr('distribution_42') },
    { id: 3, name: getLngStr('distribution_43') },
  ]
  const equality = operators.slice(EQUALS)
  const text = { operators, ...typed(100) }
  return [
    {
      id: CHANNEL,
      name: Main_MultiLang.getLngStr('channel'),
      operators: equality.slice(0, 1),
      below: true,
      ...accounts(company.thirds),
    },
    { id: LANDING_PAGE, name: Main_MultiLang.getLngStr('string58'), ...text },
    { id: 2, name: Main_MultiLang.getLngStr('string59'), ...text },
    { id: 3, name: Main_MultiLang.getLngStr('string57'), ...text },
    { id: PLACE, name: getLngStr('distribution_39'), operators: equality, ...places(true) },
    { id: 5, name: Main_MultiLang.getLngStr('customerinfo_3'), ...text },
  ]
}

/** A stored condition in words: what is compared, how, and with what. */
export function wordsOf(stored: Stored): string[] {
  const { match_type, option, value } = stored
  const subject = subjectOf(subjects(), match_type)
  const place = match_type === PLACE ? placeName(value) : value
  const shown = match_type === CHANNEL ? accountsName(stored) : place
  return [subject.name, firstLowerCase(operatorOf(subject, option).name), shown]
}

/**
 * The channel, with its accounts where the condition doesn't hold for each of them. One whose accounts are all gone is met by
 * nobody, and mustn't read as if it held for every one.
 */
function accountsName(stored: Stored): string {
  const name = getAccesswayName(stored.sub_type)
  const { appids } = valueOf(stored) as ChosenAccounts
  if (!appids.length) return Main_MultiLang.getLngStr('deleted_account', name)
  const bound = company.thirds.filter(({ kind }) => Number(kind) === stored.sub_type)
  if (appids.length === bound.length) return name
  const chosen = bound.filter(({ appid }) => appids.includes(appid))
  return `${name} · ${listed(chosen.map(({ appname }) => appname))}`
}

/** Provinces with their cities; one that is a single city stands for it. */
const inChina = china__area.flatMap(({ name, cities }) => (cities.length > 1 ? [name, ...cities] : [name]))

/** A place in China is stored without its kind, unless that leaves a province and a city with the same name. */
function storedName(place: string): string {
  const bare = bareName(place)
  return inChina.filter((name) => bareName(name) === bare).length > 1 ? place : bare
}

/** The way to the first place through the tree of places that is the wanted one. */
function wayTo(isWanted: (place: string) => boolean, items: readonly SourceItem[]): SourceItem[] {
  for (const item of items) if (isWanted(item.name!)) return [item]
  for (const item of items) {
    const below = wayTo(isWanted, item.children ?? [])
    if (below.length) return [item, ...below]
  }
  return []
}

/** A chosen place of a stored rule keeps the name that it has there until another is chosen. */
type ChosenPlace = ChosenItem & { stored?: string }

function placeOf(stored: string): ChosenPlace[] {
  const tree = areaTree()
  const exact = wayTo((place) => place === stored, tree)
  const way = exact.length ? exact : wayTo((place) => bareName(place) === bareName(stored), tree)
  return choosePath(way).map((item) => ({ ...item, stored }))
}

const wayOf = ([item]: readonly ChosenItem[]): string[] =>
  item ? [item.name, ...wayOf(item.children ?? [])] : []

function valueOf({ match_type, sub_type, value }: Stored): unknown {
  if (match_type === PLACE) return placeOf(value)
  if (match_type !== CHANNEL) return value
  const kept = (JSON.parse(value) as (string | { appid: string })[]).map((account) =>
    typeof account === 'string' ? account : account.appid,
  )
  const bound = company.thirds.filter(({ kind, appid }) => Number(kind) === sub_type && kept.includes(appid))
  return { kind: sub_type, appids: bound.map(({ appid }) => appid) } satisfies ChosenAccounts
}

/** A stored condition as it is edited. One that can't be read begins anew. */
export function toEdit(stored: Stored): Condition {
  try {
    return condition(stored.match_type, stored.option, valueOf(stored))
  } catch {
    const subject = subjectOf(subjects(), stored.match_type)
    return condition(stored.match_type, stored.option, blankFor(subject, operatorOf(subject, stored.option)))
  }
}

/** An edited condition as it is stored. */
export function toStore({ subject, operator, value }: Condition): Stored {
  const kinds = {
    match_type: Number(subject) as Stored['match_type'],
    option: Number(operator) as Stored['option'],
  }
  if (subject === CHANNEL) {
    const { kind, appids } = value as ChosenAccounts
    return { ...kinds, option: EQUALS, sub_type: kind || accessway.web, value: JSON.stringify(appids) }
  }
  if (subject !== PLACE) return { ...kinds, sub_type: 0, value: (value as string).trim() }
  const chosen = value as ChosenPlace[]
  const [country, ...parts] = wayOf(chosen)
  const place = parts.at(-1)
  return {
    ...kinds,
    sub_type: country === CHINA ? 0 : 1,
    value: chosen[0]?.stored ?? (place ? storedName(place) : country!),
  }
}
