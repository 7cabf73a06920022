import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import { feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import type { FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { pressed, renamed, type Feedback } from '../../flows/feedbacks'

/** A node as the designer compiled it. */
export interface FlowNode {
  id: string
  type: FlowNodeType
  data: object
  target: string | null
}

const questions: FlowNodeType[] = ['askname', 'askphone', 'custom-questions']

export const isQuestion = ({ type }: FlowNode): boolean => questions.includes(type)

/** What a node asks, if it is a question. */
export const questionOf = (node?: FlowNode): string =>
  (node?.data as Partial<RunningQuestion> | undefined)?.messagecontent ?? ''

export function waits({ type, data }: FlowNode): boolean {
  const { feedbacks, silentprobe } = data as RunningMessages
  return questions.includes(type) || (type === 'message' && !!(feedbacks?.length || silentprobe))
}

/** Whether what it takes for an answer can't be anything else. */
export function isSure({ type, data }: FlowNode): boolean {
  if (type === 'message') return !!(data as RunningMessages).feedbacks?.length
  return type === 'askphone' || !!(data as RunningQuestion).checktype
}

/** Whether it asks something to which any text is an answer. */
export const takesAny = (node: FlowNode): boolean => isQuestion(node) && !isSure(node)

export const hasButtons = ({ type, data }: FlowNode): boolean =>
  type === 'message' && (data as RunningMessages).feedbacktype === feedbackTypes.buttons

export function answeredTarget({ data, target }: FlowNode): string | null | undefined {
  const { judgebranch, successtarget } = data as RunningQuestion
  return (judgebranch ? successtarget : null) ?? target
}

/** What a visitor says with the name of a button that is called otherwise since it was shown. Names of today go first. */
export function inNamesOfToday(
  menus: readonly FlowNode[],
  shown: Readonly<Record<string, readonly Feedback[]>> = {},
  said: string,
): string {
  const buttonsOf = ({ data }: FlowNode) => (data as RunningMessages).feedbacks ?? []
  if (menus.some((menu) => pressed(buttonsOf(menu), said))) return said
  for (const menu of menus) {
    const button = renamed(buttonsOf(menu), shown[menu.id] ?? [], said)
    if (button) return button.name
  }
  return said
}
