/*
 * Translates search conditions between the form that is edited on screen and the form that is sent
 * and saved. `conditionSubjects` ties each field to its operators and input control, and
 * `toStored` also uses it to word the text shown for a condition. `toStored` and `fromStored` must
 * stay each other's reverse, because an applied filter goes through both before it is sent.
 */
import { customerOperator, type CustomerCondition } from '@/contract/customer'
import type { Id } from '@/contract/sharedConfig'
import { Customer_MultiLang } from '@/www/i18n/main/customer'
import { getOperatorName } from '@/www/shared/config/lookups'
import { getAccesswayList } from '@/www/shared/presentation'
import { agentIds, soughtAgents, type Target } from '@/www/shared/choosing/targets'
import {
  condition,
  type Condition,
  type Operator,
  valueText,
  type Subject,
} from '@/www/shared/conditions/condition'
import { agents, days, tags, ticked, typed } from '@/www/shared/conditions/controls'
import { daysOf, timesOf } from '@/www/shared/conditions/dayTimes'

type OperatorName = keyof typeof customerOperator
type Name = CustomerCondition['name']

const { getLngStr } = Customer_MultiLang

const operator = (name: OperatorName): Operator => ({
  id: String(customerOperator[name]),
  name: getLngStr(name),
})
/**
 * The order matters: `remark` takes `slice(2)`, which cuts off `equal` and `notequal` and keeps
 * the other four.
 */
const texts = ['equal', 'notequal', 'include', 'noinclude', 'isnull', 'notnull'] as const
const choices = ['include', 'noinclude'] as const

/**
 * One control serves all operators of a field; `createtime` is written out instead, since its
 * range needs another control than its single days.
 */
const subject = (id: Name, title: string, names: readonly OperatorName[], control: object): Subject => ({
  id,
  name: title,
  operators: names.map(operator),
  ...control,
})

/** The fields by which customers are found. */
export const conditionSubjects = (): Subject[] => [
  subject('name', getLngStr('name'), texts, typed()),
  subject('phone', getLngStr('phone'), texts, typed()),
  subject(
    'accessway',
    getLngStr('accessway'),
    choices,
    ticked(getAccesswayList().map(({ accessway, name }) => ({ id: String(accessway), name }))),
  ),
  subject('tagids', getLngStr('label'), choices, tags('customer')),
  subject('owneroid', getLngStr('owneroid'), choices, agents({ single: true })),
  {
    id: 'createtime',
    name: getLngStr('createtime'),
    operators: [
      { ...operator('range'), ...days(true) },
      { ...operator('morethan'), ...days() },
      { ...operator('lessthan'), ...days() },
    ],
  },
  subject('remark', getLngStr('remark'), texts.slice(2), typed()),
  subject('address', getLngStr('caddress'), choices, typed()),
]

/**
 * Fields whose value may list more than one id, such as "100,114"; they are stored with
 * `selectchoice` 2.
 */
const several: readonly Name[] = ['accessway', 'tagids']

/**
 * An owner is stored as one id, the first, or as '' when no agent is chosen. A single day becomes
 * a number of milliseconds, a range two of them joined by "~".
 */
function valueOf({ subject: name, value }: Condition): string | number {
  if (name === 'owneroid') return agentIds(value as Target[])[0] ?? ''
  return name === 'createtime' ? timesOf(String(value)) : String(value)
}

/** A condition as the service takes it and saved filters keep it. */
export const toStored = (edited: Condition): CustomerCondition =>
  ({
    name: edited.subject,
    type: String(edited.operator),
    value: valueOf(edited),
    showvalue: valueText(conditionSubjects(), edited),
    selectchoice: several.includes(edited.subject as Name) ? 2 : 1,
  }) as CustomerCondition

/** Whom an agent has, or 0 for whom nobody has. */
export const ownedBy = (id: Id): CustomerCondition => ({
  name: 'owneroid',
  type: String(customerOperator.include),
  value: String(id),
  showvalue: getOperatorName(id),
  selectchoice: 1,
})

export function fromStored({ name, type, value, showvalue }: CustomerCondition): Condition {
  // `daysOf` gets the value as it is, since a single day is stored as a number and a range as
  // text.
  const given =
    name === 'owneroid' ? soughtAgents(String(value)) : name === 'createtime' ? daysOf(value) : String(value)
  return condition(name, String(type), given, showvalue)
}
