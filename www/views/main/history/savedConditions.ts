/*
 * Turns the filter form into a list of named conditions that can be saved, and fills the form from
 * such a list. `readConditions` stores a raw value and, for choices, the text shown; `fillForm`
 * reverses this and remembers the texts. `shownText` falls back on remembered texts when an id no
 * longer has a name, so filling or showing a choice first is what keeps its name available.
 */
import { getCustomerTags, getSessionTags, type Tag } from '@/www/shared/config/lookups'
import { savedFilters } from '@/www/shared/lists/savedFilters'
import { areaNames } from './areaChoice'
import {
  filterForm,
  noAgent,
  noChannel,
  pickedName,
  type AgentPick,
  type AreaPick,
  type ChannelPick,
  type FilterForm,
} from './filterForm'
import { engineOptions, leadOptions, namesOf, scoreOptions, sessionTypeOptions } from './options'

/** One condition as a saved filter keeps it; `showvalue` is what its control shows. */
export interface SavedCondition {
  name: string
  value?: unknown
  showvalue?: string
}

export const historyFilters = savedFilters<SavedCondition[]>({ key: 'historyFilter' })

const tagNames = (tags: Tag[]) => tags.map(({ name }) => name).join(',')

/** What the controls of choices show, in the form in which they are kept. */
const shown: { [Key in keyof FilterForm]?: (value: FilterForm[Key]) => string } = {
  firstchatoid: pickedName,
  chatoperatorids: pickedName,
  accessway: ({ text }) => text,
  // The empty text still makes `readConditions` write a `showvalue` for this key.
  chatdevice: () => '',
  area: areaNames,
  score: (ids) => namesOf(scoreOptions(), ids),
  clued: (ids) => namesOf(leadOptions(), ids),
  sessiontype: (ids) => namesOf(sessionTypeOptions(), ids),
  refertype: (ids) => namesOf(engineOptions(), ids),
  tagids: (ids) => tagNames(getCustomerTags(ids)),
  stagids: (ids) => tagNames(getSessionTags(ids)),
}

/** What choices were called by their ids, for those that were deleted since. */
const called = new Map<string, string>()

export function shownText<Key extends keyof FilterForm>(key: Key, form: FilterForm = filterForm): string {
  const value = form[key]
  const text = shown[key]?.(value) ?? ''
  // Picks and areas carry their names in the value itself, so only choices kept as id texts need
  // the memory.
  if (typeof value !== 'string') return text
  // The key joins field and ids, because the same id can occur in several fields. A later name
  // replaces an earlier one.
  if (text) called.set(`${key} ${value}`, text)
  return text || (called.get(`${key} ${value}`) ?? '')
}

const joined = ({ country, province, city }: AreaPick) => ({
  country: country.join('，'),
  province: province.join('，'),
  city: city.join('，'),
})

/**
 * The name of an agent or channel is left out here, since it is kept as `showvalue`.
 */
function valueOf(form: FilterForm, key: keyof FilterForm): unknown {
  switch (key) {
    case 'firstchatoid':
    case 'chatoperatorids':
      return { gid: form[key].gid, oid: form[key].oid }
    case 'accessway':
      return { accessway: form.accessway.accessway, appid: form.accessway.appid }
    case 'area':
      return joined(form.area)
    default:
      return form[key]
  }
}

/** The conditions that the panel holds, in its order. */
export const readConditions = (form: FilterForm = filterForm): SavedCondition[] =>
  order.map((name) => ({
    name,
    value: valueOf(form, name),
    ...(name in shown && { showvalue: shownText(name, form) }),
  }))

/**
 * This is also the list of names that `fillForm` accepts. It is read only when the functions run,
 * so it may stand below `readConditions`.
 */
const order: (keyof FilterForm)[] = [
  'visitorid',
  'nickname',
  'createtime',
  'firstchatoid',
  'chatoperatorids',
  'accessway',
  'chatdevice',
  'area',
  'score',
  'clued',
  'sessiontype',
  'stayspantype',
  'responsetime',
  'refertype',
  'pagerefer',
  'pageurl',
  'chatpage',
  'searchkey',
  'ip',
  'chatcontent',
  'tagids',
  'stagids',
  'ssum',
  'vtype',
  'otype',
]

/**
 * Reverses `joined`; a missing or empty text gives an empty list.
 */
const names = (text: unknown) =>
  String(text ?? '')
    .split('，')
    .filter(Boolean)

/** Fills the panel; a condition that the record lacks keeps what its control holds. */
export function fillForm(conditions: readonly SavedCondition[]): void {
  for (const { name, value, showvalue: text = '' } of conditions) {
    // Names that are not fields of the form are skipped and never reach it.
    if (!order.includes(name as keyof FilterForm)) continue
    // Remembered before the value is set, so that the text is there once the form changes.
    if (text && typeof value === 'string') called.set(`${name} ${value}`, text)
    Object.assign(filterForm, { [name]: restored(name as keyof FilterForm, value, text) })
  }
}

/**
 * Ranges hold their numbers as texts, so a saved 5 becomes "5".
 */
const asTexts = (value: unknown) =>
  Object.fromEntries(Object.entries((value ?? {}) as object).map(([name, part]) => [name, String(part)]))

function restored(key: keyof FilterForm, value: unknown, text: string): unknown {
  switch (key) {
    case 'firstchatoid':
    case 'chatoperatorids':
      return { ...noAgent(), ...(value as AgentPick), text }
    case 'accessway':
      return { ...noChannel(), ...(value as ChannelPick), text }
    case 'area': {
      const { country, province, city } = (value ?? {}) as Record<keyof AreaPick, string>
      return { country: names(country), province: names(province), city: names(city) }
    }
    case 'stayspantype':
    case 'responsetime':
    case 'vtype':
    case 'otype':
    case 'searchkey':
      // Parts that the record lacks keep what the form holds now.
      return { ...filterForm[key], ...asTexts(value) }
    default:
      return String(value ?? '')
  }
}
