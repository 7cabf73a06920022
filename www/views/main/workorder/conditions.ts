/*
 * Defines by which fields work orders can be filtered, and converts conditions between the form
 * that is edited and the form that is stored. `allFilterList` pairs each field with its operators
 * and the control for its value. `toStored` and `fromStored` are the two directions, and both go
 * by `withAgents` and `withTimes` to decide how a value is written.
 */
import { orderOperator, type FormerTemplate } from '@/contract/workOrders'
import { type WorkOrderCondition } from '@/contract/workOrderRequests'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { agentIds, soughtAgents, type Target } from '@/www/shared/choosing/targets'
import {
  condition,
  valueText,
  type Condition,
  type Operator,
  type Subject,
} from '@/www/shared/conditions/condition'
import { agents, chosen, days, ticked, typed } from '@/www/shared/conditions/controls'
import { daysOf, timesOf } from '@/www/shared/conditions/dayTimes'
import { levelOption, stateOption } from './codes'

type Name = WorkOrderCondition['name']

const { getLngStr } = WorkOrder_MultiLang

/**
 * The keys also limit which codes `operator` accepts, so a new operator needs its text here first.
 */
const operators = {
  [orderOperator.equal]: 'string9',
  [orderOperator.notequal]: 'string10',
  [orderOperator.include]: 'string11',
  [orderOperator.noinclude]: 'string12',
  [orderOperator.morethan]: 'string15',
  [orderOperator.lessthan]: 'string16',
  [orderOperator.range]: 'string17',
} as const

const operator = (code: keyof typeof operators): Operator => ({
  id: String(code),
  name: getLngStr(operators[code]),
})

const { equal, notequal, include, noinclude, range, morethan, lessthan } = orderOperator
const equals = () => [equal, notequal].map(operator)
const includes = () => [include, noinclude].map(operator)
/**
 * A time field has its control on the operator, not on the subject, because a range is entered
 * differently from a single day.
 */
const times = (): Operator[] => [
  { ...operator(range), ...days(true, getLngStr('string132')) },
  { ...operator(morethan), ...days(false, getLngStr('string132')) },
  { ...operator(lessthan), ...days(false, getLngStr('string132')) },
]

/** The fields by which work orders are found. */
export function allFilterList(templates: readonly FormerTemplate[]): Subject[] {
  // Ids become strings, as those of states and priorities are.
  const named = templates.map(({ id, name }) => ({ id: String(id), name }))
  // `control` stays empty for the time fields, whose operators bring their own.
  const subject = (id: Name, name: string, how: Operator[], control: object = {}): Subject => ({
    id,
    name,
    operators: how,
    ...control,
  })
  return [
    subject('orderno', getLngStr('string19'), equals(), typed()),
    subject('tmplateid', getLngStr('string20'), equals(), chosen(named)),
    subject('state', getLngStr('string21'), includes(), ticked(stateOption())),
    subject('assignedoid', getLngStr('string22'), includes(), agents({ former: true })),
    subject('ccids', getLngStr('string23'), includes(), agents({ former: true })),
    subject('createtime', getLngStr('string24'), times()),
    subject('updatetime', getLngStr('string25'), times()),
    subject('priority', getLngStr('string26'), includes(), ticked(levelOption())),
    subject('expiretime', getLngStr('string27'), times()),
  ]
}

/**
 * Typed as `unknown[]` so that `includes` takes any subject, while `satisfies` still checks the
 * spelling of the names.
 */
const withAgents: readonly unknown[] = ['assignedoid', 'ccids'] satisfies Name[]
const withTimes: readonly unknown[] = ['createtime', 'updatetime', 'expiretime'] satisfies Name[]

/**
 * Agents become one comma-separated text: targets that `agentIds` resolves to 3 and 5 are stored
 * as "3,5". Times go through `timesOf`, and other values are stored as plain text.
 */
function valueOf({ subject, value }: Condition): string | number {
  if (withAgents.includes(subject)) return agentIds(value as Target[]).join(',')
  return withTimes.includes(subject) ? timesOf(String(value)) : String(value)
}

/** A condition as the service takes it and saved filters keep it. */
export const toStored = (subjects: readonly Subject[], edited: Condition): WorkOrderCondition => ({
  name: edited.subject as Name,
  type: String(edited.operator),
  value: valueOf(edited),
  showvalue: valueText(subjects, edited),
  selectchoice: withAgents.includes(edited.subject) ? 2 : 1,
})

export function fromStored({ name, type, value, showvalue }: WorkOrderCondition): Condition {
  // Must mirror `valueOf`: a field treated as agents or times there has to be read back the same
  // way here, or a saved filter opens with a value its control can't show.
  const given = withAgents.includes(name)
    ? soughtAgents(String(value))
    : withTimes.includes(name)
      ? daysOf(value)
      : String(value)
  return condition(name, String(type), given, showvalue)
}
