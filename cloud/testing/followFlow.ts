import { Flow } from '@/cloud/robots/answering/flow/flow'
import type { FlowNode } from '@/cloud/robots/answering/flow/flowNodes'
import type { FlowMemory, FlowTurn, Surroundings } from '@/cloud/robots/answering/flow/flowTurn'

/** What a flow makes of a message where no knowledge has the answer. */
export function followFlow(
  nodes: readonly FlowNode[],
  memory: FlowMemory,
  text: string,
  around: Surroundings,
): FlowTurn | undefined {
  const flow = new Flow(nodes, memory, text, around)
  return flow.led() ?? flow.didWithout() ?? flow.begun()
}
