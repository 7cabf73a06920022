/*
 * Describes by what the visitor list can be narrowed, and turns a finished condition into a rule
 * that a row can be tested against. The subjects are built anew on each call, with the channels
 * and texts of that moment. The same subjects then go into toRule, which needs them to read most
 * values as text.
 */
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { valueText, type Condition, type Operator, type Subject } from '@/www/shared/conditions/condition'
import { agents, number, ticked, typed } from '@/www/shared/conditions/controls'
import { getAccesswayList } from '@/www/shared/presentation'
import type { Rule } from './rules'

const { getLngStr, lookUp } = Interaction_MultiLang

/**
 * These codes end up in Rule.op, so BETWEEN has to stay equal to the constant of that name in
 * rules.ts.
 */
const EMPTY = 5
const FILLED = 6
const BETWEEN = 11

/** The texts of the operators stand behind those of the menu. */
const operator = (code: number): Operator => ({
  id: code,
  name: lookUp(`index_${code + 4}`),
  bare: code === EMPTY || code === FILLED,
})

const comparing = [1, 2, 3, 4, EMPTY, FILLED]
const containing = [3, 4]

/** By what the list can be narrowed, in the order in which it is offered. */
export function fieldList(): Subject[] {
  const subject = (id: Rule['field'], title: string, codes: number[], control: object = {}): Subject => ({
    id,
    name: lookUp(`visitorTraffic_${title}`),
    operators: codes.map(operator),
    ...control,
  })
  const channels = getAccesswayList().map(({ accessway, name }) => ({ id: String(accessway), name }))
  const address = typed(20, getLngStr('visitorTraffic_42'))
  // It takes two numbers where the other operators on visits take one, so its controls and its
  // wording override those of the subject.
  const between: Operator = {
    ...operator(BETWEEN),
    ...number(2),
    told: ([from, to]: string[]) => getLngStr('visitorTraffic_49', from, to),
  }
  const returning = subject('returningcus', '44', containing)
  const visits = subject('visittimes', '45', [1, 2, 7, 9, 8, 10], number())
  // Being a returning customer is a yes or no, so both of its operators are made bare and ask for
  // no value.
  return [
    subject('name', '29', comparing, typed()),
    subject('accesswayname', '13', containing, ticked(channels)),
    subject('currop', '38', containing, agents()),
    subject('ip', '40', containing, { ...typed(), isBegun: () => true }),
    subject('iplocation', '39', containing, typed()),
    subject('chatpage', '41', comparing, address),
    subject('pageurl', '43', comparing, address),
    { ...returning, operators: returning.operators.map((one) => ({ ...one, bare: true })) },
    { ...visits, operators: [...visits.operators, between] },
  ]
}

/**
 * Visits arrive as an array: ['2', '5'] becomes "2,5", which passes() splits again. For channels
 * the value is text such as "100,104", and codes becomes ['100', '104'], so that rows are compared
 * by code and not by names that may contain one another.
 */
export const toRule = (subjects: readonly Subject[], condition: Condition): Rule => ({
  field: condition.subject as Rule['field'],
  op: Number(condition.operator),
  value:
    condition.subject === 'visittimes'
      ? (condition.value as string[]).join(',')
      : valueText(subjects, condition),
  ...(condition.subject === 'accesswayname' && { codes: String(condition.value).split(',') }),
})
