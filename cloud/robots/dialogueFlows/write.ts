import { flowShapes, titleKeys, type FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { writeFlow, type WrittenFlow } from '../flows/written'
import { textsIn } from './texts'

/** A dialogue flow as its designer would store it. */
export const writeDialogue = (flow: WrittenFlow, lng: string) =>
  writeFlow(flow, { shapes: flowShapes, titleOf: (type) => textsIn(lng)[titleKeys[type as FlowNodeType]] })
