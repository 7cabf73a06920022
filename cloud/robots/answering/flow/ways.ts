import type { RunningTriggers, SecondaryKind } from '@/contract/flows/dialogue/secondary'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import { isFarSurer, nearness } from '@/cloud/language/words/meaning/textIndex'
import { asksSomething, price } from '@/cloud/language/words/asking'
import { asksForPerson } from '@/cloud/language/words/wishes'
import type { FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'
import { matchPattern } from './pattern'

/** Where a message leads wherever the visitor stands. */
export interface Way {
  target?: string | null
  /** What a pattern has found. */
  value?: { isVariable: boolean; field: string; text: string }
}

function triggersIn(nodes: readonly FlowNode[], kind: SecondaryKind) {
  return nodes
    .filter(({ type }) => type === kind)
    .flatMap(({ data }) => (data as RunningTriggers).list ?? [])
    .filter(({ target }) => target)
}

/** The way that a flow has drawn for an intent or a pattern. While something `isOpen` an intent has to come nearer. */
export const wayIn = (
  nodes: readonly FlowNode[],
  text: string,
  around: Surroundings,
  isOpen: boolean,
): Way | undefined => intended(nodes, text, around, isOpen) ?? found(nodes, text)

function intended(
  nodes: readonly FlowNode[],
  text: string,
  around: Surroundings,
  isOpen: boolean,
): Way | undefined {
  const triggers = triggersIn(nodes, 'secondary-intent')
  if (!triggers.length) return undefined
  const isSurer = (other: number) => {
    const known = around.sureness?.() ?? -Infinity
    // Who asks "How much is a service?" doesn't order one yet.
    const isPrice = price.test(text) && known > -Infinity && other < Infinity
    return isPrice || (asksSomething(text) ? known > other : isFarSurer(known, other))
  }
  const meant = (least: number) => {
    const [first] = around
      .intentsIn(text, least, isSurer)
      .flatMap((intent) => triggers.filter(({ id }) => Number(id) === intent))
    return first && { target: first.target }
  }
  const alike = meant(isOpen ? nearness.surelyAlike : nearness.alike)
  // What the company knows word for word isn't merely like something else.
  return alike && around.isKnown?.() ? meant(nearness.same) : alike
}

function found(nodes: readonly FlowNode[], text: string): Way | undefined {
  const isWish = asksForPerson(text)
  for (const { expression = '', varfield: field = '', type, target } of triggersIn(
    nodes,
    'secondary-regular',
  )) {
    const value = matchPattern(expression, text)
    if (value && (!isWish || asksForPerson(value)))
      return { target, value: { isVariable: type === targetKinds.variable, field, text: value } }
  }
  return undefined
}
