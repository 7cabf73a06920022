/*
 * Translates campaign rules between their stored form, the conditions of the editor and lines of
 * text. `ruleSubjects` describes what a new rule can ask and which control edits it;
 * `subjectsFor`, `ruleToEdit` and `ruleLines` draw on it. `ruleToEdit` and `ruleOf` are a pair, so
 * a change to how one kind is stored has to be made in both. `ruleLines` works straight from the
 * stored form.
 */
import { IconBrowser, IconClock, IconMapPin, IconUser } from '@tabler/icons-vue'
import type { CampaignRule } from '@/contract/rules/campaignRules'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { placeName } from '@/www/common/places/placeName'
import { firstLowerCase } from '@/www/common/util/string'
import {
  condition,
  subjectOf,
  type Condition,
  type Subject,
  type ValueControl,
} from '@/www/shared/conditions/condition'
import { chosen, typed } from '@/www/shared/conditions/controls'
import PageSteps from './PageSteps.vue'
import PlaceValue from './PlaceValue.vue'
import VariableValue from './VariableValue.vue'
import WordedNumber from './WordedNumber.vue'

import { isBare, newStep, operators, stepMatches, type PageStep, type Variable } from './ruleParts'

const { getLngStr } = Interaction_MultiLang

/** The codes with which rules are stored. */
const type = {
  behaviour: 0,
  currentPage: 1,
  place: 2,
  time: 3,
  pages: 4,
  source: 5,
  order: 6,
  anyPage: 7,
  variable: 8,
} as const

const worded = (before: string, after: string): ValueControl<string> => ({
  control: WordedNumber,
  props: { before, after },
  blank: '',
  // An empty field parses to NaN, which fails the comparison, so the blank value isn't whole; '0'
  // and '12' pass, '-1' doesn't.
  isWhole: (number) => parseInt(number) >= 0,
})

/** What a campaign can ask of a visitor, with the control for each. */
export function ruleSubjects(): Subject[] {
  // For subjects with nothing to choose between: a single operator without a name, whose id 0 is
  // what `ruleToEdit` sets for them.
  const bare = [{ id: 0, name: '' }]
  // Shared by the three subjects that compare a text, with the operators of codes 1 to 4.
  const text = { operators: operators(4), ...typed(50, getLngStr('marketActive_20')) }
  return [
    { id: type.currentPage, name: getLngStr('marketActive_88'), icon: IconBrowser, ...text },
    {
      id: type.place,
      name: getLngStr('marketActive_89'),
      icon: IconMapPin,
      operators: bare,
      control: PlaceValue,
      blank: '中国',
      isWhole: Boolean,
    },
    {
      id: type.time,
      name: getLngStr('marketActive_90'),
      icon: IconClock,
      operators: bare,
      ...worded(getLngStr('marketActive_122'), getLngStr('marketActive_101')),
    },
    {
      id: type.pages,
      name: getLngStr('marketActive_91'),
      icon: IconBrowser,
      operators: bare,
      ...worded(getLngStr('marketActive_123'), getLngStr('marketActive_102')),
    },
    { id: type.source, name: getLngStr('marketActive_92'), icon: IconBrowser, ...text },
    {
      id: type.order,
      name: getLngStr('marketActive_93'),
      icon: IconBrowser,
      operators: bare,
      below: true,
      control: PageSteps,
      blank: [newStep()],
      // One step at least, and none that is empty or holds spaces alone.
      isWhole: (steps: PageStep[]) => steps.length > 0 && steps.every(({ value }) => value.trim()),
    },
    { id: type.anyPage, name: getLngStr('marketActive_94'), icon: IconBrowser, ...text },
    {
      id: type.variable,
      name: getLngStr('marketActive_95'),
      icon: IconUser,
      operators: bare,
      below: true,
      control: VariableValue,
      blank: { field: '', option: 1, value: '' },
      // The field is required in any case, the value just where the operator compares with
      // something: options 5 and 6 do without.
      isWhole: ({ field, option, value }: Variable) =>
        Boolean(field.trim() && (isBare(option) || value.trim())),
    },
  ]
}

/** No new rule asks for it, but stored ones are kept. */
const behaviour = (): Subject => ({
  id: type.behaviour,
  name: '',
  operators: [{ id: 0, name: getLngStr('marketActive_121') }],
  ...chosen([
    { id: '0', name: getLngStr('marketActive_96') },
    { id: '1', name: getLngStr('marketActive_97') },
  ]),
})

/** The subjects for these rules, which may ask for more than new ones can. */
export const subjectsFor = (rules: readonly Condition[]): Subject[] =>
  rules.some(({ subject }) => subject === type.behaviour) ? [...ruleSubjects(), behaviour()] : ruleSubjects()

/** A stored rule as it is edited. */
export function ruleToEdit({ type: subject, field = '', option = 1, value }: CampaignRule): Condition {
  // Controls edit text, so a stored 30 becomes '30' and a null becomes ''.
  const text = String(value ?? '')
  // The steps are stored as JSON text inside the rule; `ruleOf` writes them back that way.
  if (subject === type.order) return condition(subject, 0, JSON.parse(text) as PageStep[])
  if (subject === type.variable)
    return condition(subject, 0, { field, option, value: text } satisfies Variable)
  // With several operators the stored option is the operator: a current page with option 3 is
  // edited with 3. With a single one, as for time, it is 0.
  return condition(subject, subjectOf(subjectsFor([]), subject).operators.length > 1 ? option : 0, text)
}

/** A rule as it is stored. */
export function ruleOf({ subject, operator, value }: Condition): CampaignRule {
  switch (subject) {
    case type.behaviour:
      // Nothing chosen has to stay null, as `Number('')` would give 0, which is the id of a real
      // choice.
      return { type: subject, value: value === '' ? null : Number(value) }
    case type.time:
    case type.pages:
      // Keeps the whole number at the start of the text: '12.7' is stored as 12.
      return { type: subject, value: parseInt(value as string) }
    case type.place:
      return { type: subject, value: value as string }
    case type.order: {
      const steps = (value as PageStep[]).map((step) => ({ option: step.option, value: step.value.trim() }))
      return { type: subject, value: JSON.stringify(steps) }
    }
    case type.variable: {
      const { field, option, value: text } = value as Variable
      // A text left over from an earlier operator is dropped once the option compares with
      // nothing.
      return { type: subject, field: field.trim(), option, value: isBare(option) ? '' : text.trim() }
    }
    default:
      return { type: Number(subject), option: Number(operator), value: (value as string).trim() }
  }
}

/** A rule in words, with the icon of its kind: a line for each page of an order. Behaviour isn't told. */
export function ruleLines(rule: CampaignRule): { icon: Subject['icon']; text: string }[] {
  if (rule.type === type.behaviour) return []
  const { name, icon } = subjectOf(ruleSubjects(), rule.type)
  const text = String(rule.value ?? '')
  // Looks among all eleven operators, since variables can use more than the four of the text
  // subjects. An option without a match gives an empty word.
  const operator = firstLowerCase(operators().find(({ id }) => id === rule.option)?.name ?? '')
  const units: Partial<Record<number, string>> = {
    [type.time]: getLngStr('marketActive_101'),
    [type.pages]: getLngStr('marketActive_102'),
  }
  // Empty words are left out, so a rule without a value ends in no stray space.
  const line = (...words: string[]) => ({ icon, text: [name, ...words].filter(Boolean).join(' ') })
  if (rule.type === type.order) {
    const matches = stepMatches()
    return (JSON.parse(text) as PageStep[]).map(({ option, value }) =>
      line(matches.find(({ id }) => id === option)?.name ?? '', value),
    )
  }
  if (rule.type === type.variable) return [line(rule.field ?? '', operator, text)]
  const unit = units[rule.type]
  // Time and pages read as name, number and unit; their operator has no name and isn't told.
  if (unit) return [line(`${text} ${unit}`)]
  return [rule.type === type.place ? line(placeName(text)) : line(operator, text)]
}
