import { phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Assignment, Assignments, LabelSettings, ManualSettings } from '@/contract/flows/dialogue/acts'
import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import type { RunningCondition } from '@/contract/flows/dialogue/condition'
import { contentKinds, feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import type { FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import type { RunningTimes } from '@/contract/flows/dialogue/time'
import type { Waiting } from '@/contract/flows/dialogue/waiting'
import type { Feedback } from '@/contract/flows/feedbacks'
import type { Led } from '@/contract/flows/shapes'
import type { MessageButton } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { meets, type Circumstances } from '@/contract/rules/conditions'
import { hoursOfDays, isWithin } from '@/contract/rules/hours'
import { readMatchRule } from '@/contract/rules/matchRules'
import { buttonsBelow, pressed } from '../flows/feedbacks'
import type { Reply } from './replies'
import { feedbackIn, valueIn, wishIn } from './answerIn'
import { agrees, declines } from './choosing'

/** A node as the designer compiled it. */
export interface FlowNode {
  id: string
  type: FlowNodeType
  data: object
  target: string | null
}

/** What a flow can ask of the world around it. */
export interface Surroundings {
  now: Date
  visitor: Circumstances
  /** What is known of the customer, by field. */
  fields: Readonly<Record<string, string>>
  /** The intents that it names, or to which it comes at least so near, unless something else is far surer than that. */
  intentsIn(text: string, least?: number, isFarSurer?: (sureness: number) => boolean): readonly number[]
  /** What of a text an entity stands for. */
  entityIn(entityid: number, text: string): string | undefined
  /** What of a text a field of customers can hold. */
  heldIn(field: string, text: string): string | undefined
  /** The id of a variable by its name. */
  variableNamed(name: string): string | undefined
  /** What leads to the question isn't said yet, so nothing can answer it. */
  isTalking?: boolean
  /** Whether the message is word for word what the company's knowledge answers. */
  isKnown?(): boolean
  /** Whether that has an answer so sure that no name is guessed in the message. */
  isAnswered?(): boolean
  /** Whether it has one that is far surer than this. */
  isFarSurer?(sureness: number): boolean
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
  /** One that takes any answer and got none in time: what is told next still answers it, if nothing else wants it. */
  late?: string
  /** What it did since the visitor wrote. */
  passed?: string[]
  /** How often that node has asked again. */
  again: number
  /** The question was repeated below an answer that others gave. */
  isRepeated?: boolean
  /** Where they want to go who were asked again as they only repeated that. */
  wished?: string
  /** What was asked and answered last: who corrects themselves means that. */
  answered?: { id: string; said: string }
  /** They have told their number before they were asked for it. */
  hasPhone?: boolean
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
  /** The visitor has no answer to its question, or gives none. */
  isRefused?: boolean
}

/** How a message goes out. */
interface Manner extends Pick<Reply, 'delay' | 'onlyUnasked'> {
  buttons?: MessageButton[]
}

const questions: FlowNodeType[] = ['askname', 'askphone', 'custom-questions']

export const isQuestion = ({ type }: FlowNode): boolean => questions.includes(type)

function waits({ type, data }: FlowNode): boolean {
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

function answeredTarget({ data, target }: FlowNode): string | null | undefined {
  const { judgebranch, successtarget } = data as RunningQuestion
  return (judgebranch ? successtarget : null) ?? target
}

/** Takes one visitor through a flow, a message at a time. */
export class Run {
  readonly turn: FlowTurn
  /** Flows can be drawn in rings. */
  private readonly passed: Set<string>

  constructor(
    private readonly nodes: ReadonlyMap<string, FlowNode>,
    memory: FlowMemory,
    private readonly around: Surroundings,
    passed: readonly string[] = [],
  ) {
    this.passed = new Set(passed)
    this.turn = {
      replies: [],
      acts: [],
      memory: {
        ...memory,
        at: undefined,
        variables: { ...memory.variables },
        fields: { ...memory.fields },
      },
    }
  }

  /** Goes on until something waits for an answer, nothing follows, or it comes round. */
  from(id: string | null | undefined): FlowTurn {
    let node = this.nodes.get(id ?? '')
    while (node && !this.passed.has(node.id)) {
      this.passed.add(node.id)
      node = this.nodes.get(this.pass(node) ?? '')
    }
    // After a silence it can come back to what it asked last: that is open again, without being said twice.
    if (node && waits(node)) this.turn.memory.at = node.id
    this.turn.memory.passed = [...this.passed]
    return this.turn
  }

  /** Does what a node says; gives the one that follows at once. */
  private pass(node: FlowNode): string | null | undefined {
    const { type, data, target } = node
    const { turn } = this
    turn.memory.isRepeated = undefined
    turn.memory.wished = undefined
    switch (type) {
      case 'message':
        return this.send(node, data as RunningMessages)
      case 'askname':
      case 'askphone':
      case 'custom-questions':
        if (type === 'askphone' && turn.memory.hasPhone) return answeredTarget(node)
        this.say((data as RunningQuestion).messagecontent)
        turn.memory.again = 0
        this.wait(node, data as RunningQuestion)
        return undefined
      case 'assign':
        for (const one of (data as Assignments).assignlist ?? []) this.assign(one)
        return target
      case 'customer-label':
      case 'dialogue-label': {
        const ids = ((data as LabelSettings).tags ?? []).map((tag) => tag.id)
        turn.acts.push({ do: type === 'customer-label' ? 'tagCustomer' : 'tagSession', ids })
        return target
      }
      case 'condition':
        return this.branch(data as RunningCondition)
      case 'time':
        return this.period(data as RunningTimes, target)
      case 'tomanual': {
        const agents = ((data as ManualSettings).operators ?? '').split(',').filter(Boolean).map(Number)
        turn.next = { to: 'agents', agents }
        return undefined
      }
      case 'end':
        turn.next = { to: 'end' }
        return undefined
      default:
        return target
    }
  }

  private send(node: FlowNode, data: RunningMessages): string | null | undefined {
    const { messages = [], replytype, feedbacks = [], feedbacktype } = data
    const sent = replytype
      ? messages.slice(Math.floor(Math.random() * messages.length)).slice(0, 1)
      : messages
    const choices = feedbacktype === feedbackTypes.buttons ? feedbacks : []
    const { memory } = this.turn
    if (choices.length) memory.menus = [...(memory.menus ?? []).filter((id) => id !== node.id), node.id]
    for (const [place, { contenttype, content, buttons = [], delay }] of sent.entries()) {
      const below = buttonsBelow(buttons, place === sent.length - 1 ? choices : [])
      const how = { delay, onlyUnasked: !!data.nonpush, buttons: below }
      if (contenttype === contentKinds.text) this.say(content, how)
      else this.reply(contentType.img, JSON.parse(content) as object, how)
    }
    if (!feedbacks.length && !data.silentprobe) return node.target
    this.wait(node, data)
    return undefined
  }

  private say(markup: string, how: Manner = {}): void {
    const content = this.filled(markup, plainAsMarkup)
    if (content) this.reply(contentType.txt, { content }, how)
  }

  private reply(contenttype: number, content: object, { buttons = [], delay, onlyUnasked }: Manner): void {
    const extra = { faqsource: { source: 2 }, ...(buttons.length && { buttons }) }
    this.turn.replies.push({ contenttype, content, extra, delay, onlyUnasked })
  }

  private wait(
    { id, target }: FlowNode,
    { silentprobe, silentopensecond = 60, silenttarget }: Partial<Waiting>,
  ): void {
    this.turn.memory.at = id
    const next = silenttarget ?? target
    if (silentprobe && next) this.turn.silence = { seconds: Number(silentopensecond), target: next }
  }

  /** Puts the values of fields and variables into a text; `written` is how they stand in it. */
  private filled(text: string, written = (value: string) => value): string {
    const { fields, variables } = this.turn.memory
    const field = (name: string) => written(fields[name] ?? this.around.fields[name] ?? '')
    const variable = (id: string) => written(variables[id] ?? '')
    return text.replace(
      /#\{qvt-(field|variable),([^}]*)\}|\{&(\w+)\}/g,
      (_, kind: string | undefined, key: string, name: string) => {
        if (kind) return kind === 'field' ? field(key) : variable(key)
        return variable(this.around.variableNamed(name) ?? name)
      },
    )
  }

  /** What a field can't hold isn't told as if it were there. */
  store(isVariable: boolean, field: string, text: string): void {
    const { memory, acts } = this.turn
    if (isVariable) {
      memory.variables[field] = text
      return
    }
    const value = this.around.heldIn(field, text)
    if (value === undefined) return
    memory.fields[field] = value
    acts.push({ do: 'setField', field, value })
  }

  private assign({ assigntype, field, value }: Assignment): void {
    this.store(assigntype === targetKinds.variable, field, this.filled(value))
  }

  private branch(data: RunningCondition): string | null | undefined {
    const fitting = data.branches?.find(({ type, rules }) => {
      const list = rules.map(readMatchRule)
      return !list.length || meets({ need: type ? 'all' : 'any', list }, this.around.visitor)
    })
    return fitting ? fitting.target : data.defaultbranch
  }

  private period(data: RunningTimes, plain: string | null): string | null | undefined {
    const now = data.list?.find(({ timespans }) => isWithin(hoursOfDays(timespans), this.around.now))
    return (now ? now.target : data.defaultbranch) ?? plain
  }

  /** Takes a real answer to a node: a listed button or intent, or a value that passes its check. */
  take(node: FlowNode, text: string): FlowTurn | undefined {
    const { memory } = this.turn
    if (node.type === 'message') {
      const chosen = feedbackIn(node.data as RunningMessages, text, this.around)
      return chosen && this.choose(node, chosen, text)
    }
    const data = node.data as RunningQuestion
    const value = valueIn(node.type, data, text, this.around)
    if (value === undefined) return undefined
    if (memory.left === node.id) memory.left = undefined
    if (node.type === 'askname') {
      this.store(false, 'name', value)
      this.keepPhone(text)
    } else if (node.type === 'askphone') this.store(false, 'phone', value)
    else if (data.storagefield)
      this.store(data.storagetype === targetKinds.variable, data.storagefield, value)
    return this.goOn(node, text, answeredTarget(node))
  }

  /** Keeps a number that comes before it is asked for, which it then isn't any more. Tells whether it is a new one. */
  keepPhone(text: string): boolean {
    const { memory } = this.turn
    const phone = phoneIn(text)
    if (!phone || phone === memory.fields.phone) return false
    this.store(false, 'phone', phone)
    memory.hasPhone = true
    return true
  }

  /** Takes a button that was pressed long after its message. Who only says yes or no means what was asked last. */
  press(node: FlowNode, text: string): FlowTurn | undefined {
    if (agrees(text) || declines(text)) return undefined
    const chosen = hasButtons(node) && pressed((node.data as RunningMessages).feedbacks ?? [], text)
    return chosen ? this.choose(node, chosen, text) : undefined
  }

  private choose(node: FlowNode, chosen: Led<Feedback>, text: string): FlowTurn {
    const { memory } = this.turn
    if (memory.left === node.id) memory.left = undefined
    const target = chosen.target ?? node.target
    if (target) memory.begun = [...(memory.begun ?? []), target]
    return this.goOn(node, text, target)
  }

  /** Takes a wish for one of the buttons that says nothing else for an answer. */
  takeNamed(node: FlowNode, text: string): FlowTurn | undefined {
    return hasButtons(node) ? this.take(node, wishIn(text)) : undefined
  }

  private goOn({ id }: FlowNode, said: string, target: string | null | undefined): FlowTurn {
    this.turn.isTaken = true
    this.turn.memory.answered = { id, said }
    return this.from(target)
  }

  /** Asks an open question once more, just as it did. */
  repeat(node: FlowNode): FlowTurn {
    const { turn } = this
    const { again, wished } = turn.memory
    this.pass(node)
    Object.assign(turn.memory, { again, wished, isRepeated: true })
    return turn
  }

  /** Waits on for an answer after others have spoken, and asks for it once more. Buttons are still there to press. */
  stay(node: FlowNode): FlowTurn {
    const isQuestion =
      node.type !== 'message' || feedbackTypes.intents === (node.data as RunningMessages).feedbacktype
    if (isQuestion && !this.turn.memory.isRepeated) return this.repeat(node)
    this.wait(node, node.data)
    return this.turn
  }

  /** Does without an answer: asks again, or goes the way for that. */
  doWithout(node: FlowNode): FlowTurn | undefined {
    if (node.type === 'message') return node.target ? this.from(node.target) : undefined
    const data = node.data as RunningQuestion
    const { memory } = this.turn
    // Who corrects themselves now means what wasn't understood.
    memory.answered = undefined
    const question = data.replytype ? data.backaskdata?.[memory.again] : undefined
    if (!question) return this.from(data.judgebranch ? data.failtarget : node.target)
    memory.again++
    this.say(question.content, { delay: question.delay, onlyUnasked: true })
    this.wait(node, data)
    return this.turn
  }
}
