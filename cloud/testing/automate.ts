/*
 * Turns short tuples into the JSON of a flow and adds it through the desk's first agent, so that a
 * test writes down only its triggers and the nodes after them.
 */
import type { Trigger } from '@/contract/flows/automations'
import type { startDesk } from './startDesk'

export type TestNode = [id: string, type: string, target: string | null, data?: object]

/**
 * Counts on across all calls in this module, so names differ: "test 1", "test 2".
 */
let number = 0

/** Draws an automation and switches it on. */
export async function automate(
  { agents }: Awaited<ReturnType<typeof startDesk>>,
  triggers: readonly Partial<Trigger>[],
  nodes: readonly TestNode[],
  start: object = {},
): Promise<{ id: number }> {
  // The first trigger gets the key `trigger-0`; a key of its own wins, being spread later.
  const keyed = triggers.map((trigger, place) => ({ key: `trigger-${place}`, ...trigger }))
  const drawn: TestNode[] = [
    ['start', 'start', 'trigger', start],
    ['trigger', 'trigger', null, { triggers: keyed }],
    ...nodes,
  ]
  // A node drawn without data gets an empty object.
  const flow_data = JSON.stringify(drawn.map(([id, type, target, data = {}]) => ({ id, type, target, data })))
  const flow = { name: `test ${++number}`, flow_info: '', flow_data }
  return (await agents[0]!.call('hostAutomation', 'post add', flow)).model
}

/** The settings of a node that says something, with buttons below it by where they lead. */
export const saying = (content: string, buttons: Record<string, string | null> = {}): object => ({
  messages: [{ contenttype: 0, content }],
  feedbacks: Object.entries(buttons).map(([name, target]) => ({ key: `fb-${name}`, name, target })),
})
