import type { Component } from 'vue'
import type { Id } from '@/contract/sharedConfig'

/** How a value is given: the component has a `v-model` for it. `controls.ts` has the usual ones. */
export interface ValueControl<Value = unknown> {
  control?: Component
  props?: object
  /** The value that it begins with, which counts as none. */
  blank?: Value
  /** The value as people read it. */
  shown?: (value: Value) => string
  /** Whether the value is whole; by itself, whether it differs from `blank`. */
  isWhole?: (value: Value) => boolean
  /** Whether enough is given to try it, where a screen refuses what isn't whole by a message. */
  isBegun?: (value: Value) => boolean
}

/** A control for whatever kind of value. */
interface AnyControl extends Omit<ValueControl<never>, 'blank'> {
  blank?: unknown
}

/** A comparison under the code with which it is stored. Its own control takes the place of the subject's. */
export interface Operator extends AnyControl {
  id: Id
  name: string
  /** Compares with nothing, such as "is empty". */
  bare?: boolean
  /** The comparison with its value in words, where these don't just follow each other. */
  told?: (value: never) => string
}

/** What a condition is about: a kind of a rule, or a field of a list. */
export interface Subject extends AnyControl {
  id: Id
  name: string
  icon?: Component
  /** The first is chosen at first. One alone isn't offered. */
  operators: readonly Operator[]
  /** In a row, the control stands in a line of its own. */
  below?: boolean
}

/** A condition as it is edited; each screen translates it where it loads and saves. */
export interface Condition {
  /** Tells rows apart while they are edited. */
  key: number
  subject: Id
  operator: Id
  value: unknown
  /** The value in the words of that time: what was deleted since has no others. */
  words?: string
}

let made = 0
export const condition = (subject: Id, operator: Id, value: unknown, words?: string): Condition => ({
  key: ++made,
  subject,
  operator,
  value,
  words,
})

export const subjectOf = (subjects: readonly Subject[], id: Id): Subject =>
  subjects.find((subject) => subject.id === id) ?? subjects[0]!

export const operatorOf = ({ operators }: Subject, id: Id): Operator =>
  operators.find((operator) => operator.id === id) ?? operators[0]!

/** The control for a comparison of a subject; none where nothing is compared. */
export function controlFor(subject: Subject, operator: Operator): ValueControl | undefined {
  if (operator.bare) return undefined
  return (operator.control ? operator : subject) as ValueControl
}

const copy = <T>(value: T): T => (value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T))

export const blankFor = (subject: Subject, operator: Operator): unknown =>
  copy(controlFor(subject, operator)?.blank ?? '')

export function newCondition(subject: Subject): Condition {
  const [operator] = subject.operators
  return condition(subject.id, operator!.id, blankFor(subject, operator!))
}

export function isWhole(subjects: readonly Subject[], { subject: id, operator, value }: Condition): boolean {
  const subject = subjectOf(subjects, id)
  const control = controlFor(subject, operatorOf(subject, operator))
  if (!control) return true
  if (control.isWhole) return control.isWhole(value)
  const given = typeof value === 'string' ? value.trim() : value
  return JSON.stringify(given) !== JSON.stringify(control.blank ?? '')
}

/** Whether there is enough of the value to try it. */
export function isBegun(subject: Subject, edited: Condition): boolean {
  const control = controlFor(subject, operatorOf(subject, edited.operator))
  return isWhole([subject], edited) || control?.isBegun?.(edited.value) === true
}

/** The conditions that hold something; for screens that leave the others out instead of refusing them. */
export const wholeOnes = (subjects: readonly Subject[], conditions: readonly Condition[]): Condition[] =>
  conditions.filter((one) => isWhole(subjects, one))

/** The value as people read it; empty where nothing is compared. */
export function valueText(subjects: readonly Subject[], edited: Condition): string {
  const { value, words = '' } = edited
  const subject = subjectOf(subjects, edited.subject)
  const control = controlFor(subject, operatorOf(subject, edited.operator))
  return control ? (control.shown?.(value) ?? String(value)) || words : ''
}

/** What is compared, how and with what: "Phone contains 138". */
export function conditionText(subjects: readonly Subject[], condition: Condition): string {
  const subject = subjectOf(subjects, condition.subject)
  const operator = operatorOf(subject, condition.operator)
  const words = operator.told
    ? [operator.told(condition.value as never)]
    : [operator.name, valueText(subjects, condition)]
  return [subject.name, ...words].filter(Boolean).join(' ')
}
