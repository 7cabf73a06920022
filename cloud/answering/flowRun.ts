import { phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Assignment, Assignments, LabelSettings, ManualSettings } from '@/contract/flows/dialogue/acts'
import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import type { RunningCondition } from '@/contract/flows/dialogue/condition'
import { contentKinds, feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import type { RunningTimes } from '@/contract/flows/dialogue/time'
import type { Waiting } from '@/contract/flows/dialogue/waiting'
import type { Feedback } from '@/contract/flows/feedbacks'
import type { Led } from '@/contract/flows/shapes'
import type { MessageButton } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { meets } from '@/contract/rules/conditions'
import { hoursOfDays, isWithin } from '@/contract/rules/hours'
import { readMatchRule } from '@/contract/rules/matchRules'
import { joinButtons, pressed } from '../flows/feedbacks'
import type { Reply } from './replies'
import { feedbackIn, valueIn, wishIn } from './answerIn'
import { agrees, declines } from './choosing'
import { answeredTarget, hasButtons, isQuestion, waits, type FlowNode } from './flowNodes'
import type { FlowMemory, FlowTurn, Surroundings } from './flowTurn'

/** How a message goes out. */
interface Manner extends Pick<Reply, 'delay' | 'onlyUnasked'> {
  buttons?: MessageButton[]
  /** Whose buttons lead on. */
  node?: string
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
    this.heard(node)
    switch (type) {
      case 'message':
        return this.send(node, data as RunningMessages)
      case 'askname':
      case 'askphone':
      case 'custom-questions':
        if (type === 'askphone' && turn.memory.hasPhone) {
          this.heard(node, turn.memory.fields.phone)
          return answeredTarget(node)
        }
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
    if (choices.length) {
      memory.menus = [...(memory.menus ?? []).filter((id) => id !== node.id), node.id]
      memory.shown = { ...memory.shown, [node.id]: choices.map(({ name, target }) => ({ name, target })) }
    }
    for (const [place, { contenttype, content, buttons = [], delay }] of sent.entries()) {
      const own = place === sent.length - 1 ? choices : []
      const how = {
        delay,
        onlyUnasked: !!data.nonpush,
        buttons: joinButtons(buttons, own),
        node: own.length ? node.id : undefined,
      }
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

  private reply(
    contenttype: number,
    content: object,
    { buttons = [], node, delay, onlyUnasked }: Manner,
  ): void {
    const extra = { faqsource: { source: 2 }, ...(buttons.length && { buttons, node }) }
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
    this.keep(node, value, text)
    return this.goOn(node, text, answeredTarget(node))
  }

  /** Keeps an answer where its question says. */
  private keep({ type, data }: FlowNode, value: string, text: string): void {
    const { storagefield, storagetype } = data as RunningQuestion
    if (type === 'askname') {
      this.store(false, 'name', value)
      this.keepPhone(text)
    } else if (type === 'askphone') this.store(false, 'phone', value)
    else if (storagefield) this.store(storagetype === targetKinds.variable, storagefield, value)
  }

  /**
   * Takes another answer to what was asked before. What told the former one is said again, then the open question is asked; only
   * another button can lead elsewhere.
   */
  correct(node: FlowNode, text: string, waiting?: FlowNode): FlowTurn | undefined {
    const { turn } = this
    const steps = turn.memory.steps ?? []
    const at = steps.findIndex(({ id }) => id === node.id)
    const ledTo = (said = '') => feedbackIn(node.data as RunningMessages, said, this.around)?.target
    if (!isQuestion(node) && ledTo(text) !== ledTo(steps[at]?.said)) return this.take(node, text)

    const words = (later: FlowNode) => this.filled(JSON.stringify(later.data))
    const since = steps
      .slice(at + 1)
      .flatMap(({ id, said }) => (said === undefined && id !== waiting?.id && this.nodes.get(id)) || [])
      .filter(({ type }) => type === 'message' || type === 'assign')
      .map((later) => ({ later, before: words(later) }))
    const value = isQuestion(node) && valueIn(node.type, node.data as RunningQuestion, text, this.around)
    if (value) this.keep(node, value, text)
    turn.memory.steps = steps.with(at, { id: node.id, said: text })
    for (const { later, before } of since) if (words(later) !== before) this.pass(later)
    turn.isTaken = true
    turn.isNoted = true
    return waiting ? this.repeat(waiting) : turn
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

  private goOn(node: FlowNode, said: string, target: string | null | undefined): FlowTurn {
    this.turn.isTaken = true
    this.heard(node, said)
    return this.from(target)
  }

  private heard({ id }: FlowNode, said?: string): void {
    const { memory } = this.turn
    memory.steps = [...(memory.steps ?? []).filter((step) => step.id !== id), { id, said }]
  }

  /** Asks an open question once more, just as it did. */
  repeat(node: FlowNode): FlowTurn {
    const { turn } = this
    const { again, wished, steps } = turn.memory
    this.pass(node)
    Object.assign(turn.memory, { again, wished, steps })
    return turn
  }

  /** Waits on for an answer after others have spoken, and asks for it once more. Buttons are still there to press. */
  stay(node: FlowNode): FlowTurn {
    const isInWords =
      isQuestion(node) || feedbackTypes.intents === (node.data as RunningMessages).feedbacktype
    if (isInWords && !this.turn.memory.isRepeated) {
      this.repeat(node).memory.isRepeated = true
      return this.turn
    }
    this.wait(node, node.data)
    return this.turn
  }

  /** Does without an answer to what was said: asks again, or goes the way for that. */
  doWithout(node: FlowNode, said: string): FlowTurn | undefined {
    if (node.type === 'message') return node.target ? this.from(node.target) : undefined
    const data = node.data as RunningQuestion
    const { memory } = this.turn
    this.heard(node, said)
    const question = data.replytype ? data.backaskdata?.[memory.again] : undefined
    if (!question) return this.from(data.judgebranch ? data.failtarget : node.target)
    memory.again++
    this.say(question.content, { delay: question.delay, onlyUnasked: true })
    this.wait(node, data)
    return this.turn
  }
}
