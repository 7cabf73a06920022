import { Flow } from '../answering/flow'
import type { FlowNode } from '../answering/flowNodes'
import type { FlowMemory, FlowTurn, Surroundings } from '../answering/flowTurn'

/** What a flow makes of a message where no knowledge has the answer. */
export function followFlow(
  nodes: readonly FlowNode[],
  memory: FlowMemory,
  text: string,
  around: Surroundings,
): FlowTurn | undefined {
  const flow = new Flow(nodes, memory, text, around)
  return flow.answered() ?? flow.turned() ?? flow.belated() ?? flow.didWithout() ?? flow.begun()
}
