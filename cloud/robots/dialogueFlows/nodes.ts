import { contentKinds, feedbackTypes, type Message } from '@/contract/flows/dialogue/message'
import { ANSWERED, checkTypes, UNANSWERED, type AskSettings } from '@/contract/flows/dialogue/ask'
import { newKey, OTHER_TIMES, type Period } from '@/contract/flows/dialogue/time'
import { newTriggerKey } from '@/contract/flows/dialogue/secondary'
import type { FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { newFeedbackKey } from '@/contract/flows/feedbacks'
import type { WrittenNode } from '../flows/written'

interface DialogueNode extends WrittenNode {
  type: FlowNodeType
}

const after = (next?: string): WrittenNode['to'] => (next ? { '': next } : {})
const waiting = { silentprobe: 0, nonpush: 0, silentopensecond: 60 } as const

export const start = (next: string): DialogueNode => ({ type: 'start', to: after(next) })

const message = (text: string): Message => ({
  delay: 1.5,
  contenttype: contentKinds.text,
  content: `<p>${text}</p>`,
  buttons: [],
})

export const say = (text: string, next?: string): DialogueNode => ({
  type: 'message',
  settings: {
    messages: [message(text)],
    feedbacks: [],
    feedbacktype: feedbackTypes.none,
    ...waiting,
    replytype: 0,
  },
  to: after(next),
})

/** Says something with buttons; each leads to a node of its own. */
export function offer(
  text: string,
  buttons: readonly (readonly [name: string, next: string])[],
): DialogueNode {
  const feedbacks = buttons.map(([name]) => ({ key: newFeedbackKey(), name }))
  return {
    type: 'message',
    settings: {
      messages: [message(text)],
      feedbacks,
      feedbacktype: feedbackTypes.buttons,
      ...waiting,
      replytype: 0,
    },
    to: Object.fromEntries(feedbacks.map(({ key }, place) => [key, buttons[place]![1]])),
  }
}

interface Question {
  /** What is said to an answer that doesn't fit. */
  again?: string
  next: string
  /** Where it goes on without a fitting answer; as with one when it isn't given. */
  otherwise?: string
}

function question(
  type: FlowNodeType,
  text: string,
  { again, next, otherwise }: Question,
  more: Partial<AskSettings>,
): DialogueNode {
  return {
    type,
    settings: {
      messagecontent: `<p>${text}</p>`,
      replytype: again ? 1 : 0,
      backaskdata: again ? [{ delay: 1.5, content: `<p>${again}</p>` }] : null,
      judgebranch: otherwise ? 1 : 0,
      ...waiting,
      custom: type === 'custom-questions' ? 1 : 0,
      ...more,
    },
    to: otherwise ? { [ANSWERED]: next, [UNANSWERED]: otherwise } : after(next),
  }
}

export const askName = (text: string, next: string): DialogueNode => question('askname', text, { next }, {})
export const askPhone = (text: string, then: Question): DialogueNode => question('askphone', text, then, {})

interface OwnQuestion extends Question, Pick<AskSettings, 'storagetype' | 'storagefield'> {
  /** What the answer must hold: a pattern, or what an entity stands for. */
  pattern?: string
  entity?: { id: number; name: string }
}

/** A question of one's own, and where its answer is kept. */
export function ask(
  text: string,
  { storagetype = 0, storagefield = '', ...then }: OwnQuestion,
): DialogueNode {
  const { pattern, entity } = then
  return question('custom-questions', text, then, {
    storagetype,
    storagefield,
    checktype: entity ? checkTypes.entity : pattern ? checkTypes.pattern : checkTypes.none,
    ...(entity && { entityid: entity.id, entityname: entity.name }),
    ...(pattern && { checkrule: pattern }),
  })
}

const WEEKDAYS = [1, 2, 3, 4, 5]

/** One way on weekdays between two times, another for all the rest. */
export function onWeekdays(title: string, hours: string, [open, closed]: [string, string]): DialogueNode {
  const period: Period = {
    key: newKey(),
    title,
    timespans: WEEKDAYS.map((week) => ({ week, times: [hours] })),
  }
  return {
    type: 'time',
    settings: { list: [period], defaultbranch: {} },
    to: { [period.key]: open, [OTHER_TIMES]: closed },
  }
}

/** Hands over to whoever is free, until the designer chooses somebody. */
export const toAgents: DialogueNode = { type: 'tomanual' }

/** Begins wherever the visitor stands, as soon as an intent is heard. */
export function onIntents(
  intents: readonly (readonly [intent: { id: number; name: string }, next: string])[],
) {
  const list = intents.map(([{ id, name }]) => ({ id, name, key: newTriggerKey() }))
  const to = Object.fromEntries(list.map(({ key }, place) => [key, intents[place]![1]]))
  return { type: 'secondary-intent', settings: { list }, to } satisfies DialogueNode
}
