import type { Circumstances } from '@/contract/rules/conditions'
import type { Feedback } from '../../flows/feedbacks'
import type { Reply } from '../replies'

/** What a flow can ask of the world around it. */
export interface Surroundings {
  now: Date
  visitor: Circumstances
  /** What is known of the customer, by field. */
  fields: Readonly<Record<string, string>>
  /** What of it they have filled in before this conversation. */
  filledIn?(field: string): string | undefined
  /** The intents that it names, or to which it comes at least so near, unless something else is surer than that. */
  intentsIn(text: string, least?: number, isSurer?: (sureness: number) => boolean): readonly number[]
  /** What of a text an entity stands for. */
  entityIn(entityid: number, text: string): string | undefined
  /** What of a text a field of customers can hold. */
  heldIn(field: string, text: string): string | undefined
  /** The id of a variable by its name. */
  variableNamed(name: string): string | undefined
  /** What leads to the question isn't said yet, so nothing can answer it. */
  isTalking?: boolean
  /** The node whose message stands above the button that was pressed, where that is known. */
  above?: string
  /** Whether the message is word for word what the company's knowledge answers. */
  isKnown?(): boolean
  /** Whether that has an answer so sure that no name is guessed in the message. */
  isAnswered?(): boolean
  /** Whether it would give an answer. */
  hasAnswer?(): boolean
  /** How sure it is of what comes nearest, where the flow gives way to that. */
  sureness?(): number
}

/** A node that was passed, and what was said to it if it asked something, whether that was an answer or not. */
export interface Step {
  id: string
  said?: string
}

/** Where a conversation stands in its flow, and what it was told there. */
export interface FlowMemory {
  hasBegun: boolean
  /** The node that waits for an answer. */
  at?: string
  /** One that waited until a silence: visitors answer late. */
  left?: string
  /** Those whose buttons still stand in the chat, the newest last. */
  menus?: string[]
  /** Their buttons as the visitor sees them: they can be renamed meanwhile. */
  shown?: Record<string, Feedback[]>
  /** One that takes any answer and got none in time: what is told next still answers it, if nothing else wants it. */
  late?: string
  /** One whose answer was wrong, so that it was asked once more beside the one that waits. */
  wrong?: string
  /** What it did since the visitor wrote. */
  passed?: string[]
  /** How often that node has asked again. */
  again: number
  /** The question was repeated below an answer that others gave. */
  isRepeated?: boolean
  /** Where they want to go who were asked again as they only repeated that. */
  wished?: string
  /** What it did on this way, the newest last: who corrects themselves means something that they said there. */
  steps?: Step[]
  /** They have told their number before they were asked for it, which they then aren't, but once. */
  hasPhone?: boolean
  /** What they said who began this way: it may answer a later question. */
  told?: string
  /** Where the way began that led here, by an intent or buttons. */
  begun?: string[]
  variables: Record<string, string>
  /** Changed fields of the customer. */
  fields: Record<string, string>
}
export const newFlowMemory = (): FlowMemory => ({ hasBegun: false, again: 0, variables: {}, fields: {} })

/** What a flow does beside talking. */
export type Act =
  { do: 'tagSession' | 'tagCustomer'; ids: number[] } | { do: 'setField'; field: string; value: string }

export interface FlowTurn {
  replies: Reply[]
  acts: Act[]
  memory: FlowMemory
  next?: { to: 'agents'; agents: number[] } | { to: 'end' }
  /** Who says nothing for so long goes on there. */
  silence?: { seconds: number; target: string }
  /** The message was meant for it, though it may say nothing to it. */
  isTaken?: boolean
  /** Where it says nothing to that, it should tell that it has heard. */
  isNoted?: boolean
}
