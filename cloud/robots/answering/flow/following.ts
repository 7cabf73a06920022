import { checkTypes, type RunningQuestion } from '@/contract/flows/dialogue/ask'
import { resourcesOf } from '../../resources/resources'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import type { Visitor } from '../answer'
import { Flow, goOnAfterSilence } from './flow'
import type { FlowNode } from './flowNodes'
import { newFlowMemory, type FlowMemory, type FlowTurn, type Surroundings } from './flowTurn'
import { heldIn } from './heldIn'
import { entityIn, intentsIn, variableNamed } from './intents'

const around = (store: Store, visitor: Visitor): Surroundings => ({
  ...visitor,
  intentsIn: (said, least, isSurer) => intentsIn(store, said, least, isSurer),
  entityIn: (entityid, said) => entityIn(store, entityid, said),
  heldIn: (field, said) => heldIn(store, field, said),
  variableNamed: (name) => variableNamed(store, name),
})

/** Read anew only when it was drawn anew: every message of a visitor asks for it more than once. */
const known = new Map<number, { flow_data: string; nodes: readonly FlowNode[] }>()

function nodesOf(store: Store, robotid: number): FlowNode[] {
  const fid = Number(readSetting(store, 'dialog_prepare', robotid).fid)
  const flow_data = store
    .statement(`SELECT flow_data FROM flows WHERE id = ? AND owner = 'robots'`)
    .pluck()
    .get(fid) as string | undefined
  if (flow_data === undefined) return []
  const before = known.get(fid)
  const flow =
    before?.flow_data === flow_data
      ? before
      : { flow_data, nodes: JSON.parse(flow_data) as readonly FlowNode[] }
  known.set(fid, flow)
  return flow.nodes.map((node) => withoutGone(store, node))
}

/** A question by an entity that was deleted since takes any answer. */
function withoutGone(store: Store, node: FlowNode): FlowNode {
  const { checktype, entityid } = node.data as Partial<RunningQuestion>
  const isChecked = checktype !== checkTypes.entity || resourcesOf('entity').has({ store }, Number(entityid))
  return isChecked ? node : { ...node, data: { ...node.data, checktype: checkTypes.none } }
}

/** The flow of an AI employee, where it has one, with what it can make of a message. */
export function flowOf(
  store: Store,
  robotid: number,
  said: string,
  before: FlowMemory | undefined,
  visitor: Visitor & Pick<Surroundings, 'isKnown' | 'isAnswered' | 'hasAnswer' | 'sureness' | 'above'>,
): Flow | undefined {
  const nodes = nodesOf(store, robotid)
  return nodes.length ? new Flow(nodes, before ?? newFlowMemory(), said, around(store, visitor)) : undefined
}

/** Goes on by itself where a flow was told to when nothing is said. */
export const afterSilence = (
  store: Store,
  robotid: number,
  target: string,
  before: FlowMemory | undefined,
  visitor: Visitor,
): FlowTurn =>
  goOnAfterSilence(nodesOf(store, robotid), before ?? newFlowMemory(), target, around(store, visitor))
