import { automationShapes, type AutomationNodeType } from '@/contract/flows/automationShapes'
import { startPair } from '@/contract/flows/startPair'
import {
  CARD_WIDTH,
  edgeCell,
  portsOf,
  type FlowDocument,
  type NodeCell,
  type NodeSettings,
} from '@/contract/flows/document'

/** Those that ready automations are made of; all begin with their start. */
export type StepType = Exclude<AutomationNodeType, 'start' | 'assignagent'>

/** A node and all that follows it. One that several ways lead to is the same object in each. */
export interface Step {
  type: StepType
  at: readonly [x: number, y: number]
  height: number
  settings?: NodeSettings
  /** Behind its plain output. */
  next?: Step
  branches?: readonly Branch[]
}

export interface Branch {
  key: string
  /** The middle of its row, below the card's top. */
  top: number
  to?: Step
}

export type StepTitles = Record<StepType | 'start', string>

/** Names the ports of nodes, as the time does where somebody draws them. */
const FIRST_BORN = 1754639885799

const waysFrom = ({ next, branches = [] }: Step) =>
  [{ key: '', to: next }, ...branches].flatMap(({ key, to }) => (to ? [{ key, to }] : []))

function stepsFrom(first: Step): Step[] {
  const found = new Set([first])
  // What is added on the way is visited too.
  for (const step of found) for (const { to } of waysFrom(step)) found.add(to)
  return [...found]
}

/** Draws an automation from its trigger on, as the designer stores it. */
export function drawAutomation(trigger: Step, titles: StepTitles): FlowDocument {
  const pair = startPair(titles)

  const cellOf = (step: Step, place: number): NodeCell => {
    const { type, at, height, settings = {}, branches = [] } = step
    const { template, output } = automationShapes[type]
    const cell: NodeCell = {
      ...(step === trigger
        ? pair.trigger
        : { id: crypto.randomUUID(), shape: 'custom-html', view: 'html-view' }),
      position: { x: at[0], y: at[1] },
      size: { width: CARD_WIDTH, height },
      zIndex: 10,
      data: { id: template, title: titles[type], type, listData: settings },
    }
    const joined = new Set(waysFrom(step).map(({ key }) => key))
    const form = { hasInput: true, hasOutput: output, isInputJoined: true, branches, joined, height }
    return { ...cell, ports: portsOf(cell, { ...form, born: FIRST_BORN + place }) }
  }

  const cells = new Map(stepsFrom(trigger).map((step, place) => [step, cellOf(step, place)]))
  const end = (step: Step) => ({ cell: cells.get(step)!, born: 0 })
  const edges = [...cells.keys()].flatMap((step) =>
    waysFrom(step).map(({ key, to }) => edgeCell(end(step), key, end(to))),
  )
  return { cells: [pair.start, ...cells.values(), pair.line, ...edges] }
}
