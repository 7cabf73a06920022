import type { RunningTriggers, SecondaryKind } from '@/contract/flows/dialogue/secondary'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import {
  hasButtons,
  isSure,
  Run,
  takesAny,
  type FlowMemory,
  type FlowNode,
  type FlowTurn,
  type Surroundings,
} from './flowRun'
import { isAside } from './names'
import { matchPattern } from './pattern'

const indexOf = (nodes: readonly FlowNode[]) => new Map(nodes.map((node) => [node.id, node]))

/** The answer of a flow to a visitor's message; nothing when it has none, so that others can answer. */
export function followFlow(
  nodes: readonly FlowNode[],
  memory: FlowMemory,
  text: string,
  around: Surroundings,
): FlowTurn | undefined {
  const known = indexOf(nodes)
  const run = new Run(known, { ...memory, late: undefined }, around)
  const [waiting, left, late] = [memory.at, memory.left, memory.late].map((id) => known.get(id ?? ''))
  const answered = () => (waiting && !around.isTalking ? run.take(waiting, text) : undefined)
  const turned = () =>
    (left && run.take(left, text)) ?? setOff(run, nodes, text, around, waiting !== undefined)
  const pressed = () =>
    waiting && left && takesAny(waiting) && hasButtons(left) ? run.take(left, text) : undefined
  const named = () =>
    waiting && !around.isTalking && hasButtons(waiting) && !isAside(text)
      ? run.takeNamed(waiting, text)
      : undefined
  const belated = () => (late && !isAside(text) ? run.take(late, text) : undefined)
  // Whatever somebody writes could be their name; to any other question it is an answer, unless a button says just that.
  const meant = waiting?.type === 'askname' ? [turned, answered] : [pressed, answered, turned]
  let turn: FlowTurn | undefined
  for (const way of [...meant, named, belated]) turn ??= way()
  if (turn) return turn
  if (waiting)
    return around.isTalking ? { replies: [], acts: [], memory, isTaken: true } : run.doWithout(waiting)
  if (memory.hasBegun) return undefined
  run.turn.memory.hasBegun = true
  const begun = run.from(nodes.find(({ type }) => type === 'start')?.id)
  return begun.replies.length || begun.next || begun.acts.length ? begun : undefined
}

/** Goes on where a silence leads. The question stays open for late answers. */
export function goOnAfterSilence(
  nodes: readonly FlowNode[],
  memory: FlowMemory,
  target: string,
  around: Surroundings,
): FlowTurn {
  const known = indexOf(nodes)
  const waiting = known.get(memory.at ?? '')
  const open = waiting && (isSure(waiting) ? { left: waiting.id } : takesAny(waiting) && { late: waiting.id })
  return new Run(known, { ...memory, ...open }, around, memory.passed).from(target)
}

function setOff(run: Run, nodes: readonly FlowNode[], text: string, around: Surroundings, isAsked: boolean) {
  const wanted = triggered(nodes, text, around, isAsked)
  if (!wanted) return undefined
  run.turn.memory.hasBegun = true
  if (wanted.value?.field) run.store(wanted.value.isVariable, wanted.value.field, wanted.value.text)
  return run.from(wanted.target)
}

/** What a message sets off wherever the visitor stands: an intent, or something that a pattern finds. */
function triggered(nodes: readonly FlowNode[], text: string, around: Surroundings, isAsked: boolean) {
  const triggersOf = (kind: SecondaryKind) =>
    nodes
      .filter(({ type }) => type === kind)
      .flatMap(({ data }) => (data as RunningTriggers).list ?? [])
      .filter(({ target }) => target)
  const intents = around.intentsIn(text, isAsked)
  const [meant] = intents.flatMap((intent) =>
    triggersOf('secondary-intent').filter(({ id }) => Number(id) === intent),
  )
  if (meant) return { target: meant.target, value: undefined }
  for (const { expression = '', varfield = '', type, target } of triggersOf('secondary-regular')) {
    const found = matchPattern(expression, text)
    if (found)
      return { target, value: { isVariable: type === targetKinds.variable, field: varfield, text: found } }
  }
  return undefined
}
