import { idsIn } from '@/cloud/ground/idsIn'
import { phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Assignment, Assignments, LabelSettings, ManualSettings } from '@/contract/flows/dialogue/acts'
import { checkTypes, type RunningQuestion } from '@/contract/flows/dialogue/ask'
import type { RunningCondition } from '@/contract/flows/dialogue/condition'
import { contentKinds, feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import type { RunningTimes } from '@/contract/flows/dialogue/time'
import type { Waiting } from '@/contract/flows/dialogue/waiting'
import type { MessageButton } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { meets } from '@/contract/rules/conditions'
import { hoursOfDays, isWithin } from '@/contract/rules/hours'
import { readMatchRule } from '@/contract/rules/matchRules'
import { contactsTold } from '@/cloud/crm/customers/contacts'
import { joinButtons } from '../../flows/feedbacks'
import type { Reply } from '../replies'
import { mayAsk } from '@/cloud/language/words/asking'
import { valueIn } from './answerIn'
import { answeredTarget, waits, type FlowNode } from './flowNodes'
import type { FlowMemory, FlowTurn, Surroundings } from './flowTurn'

/** How a message goes out. */
interface Manner extends Pick<Reply, 'delay' | 'onlyUnasked'> {
  buttons?: MessageButton[]
  /** Whose buttons lead on. */
  node?: string
}

/** "We finish by" and "by Friday" say "by" only once together. */
function withoutRepeating(before: string, value: string): string {
  const [preposition = ''] = /(?:\b(?:by|on|at|in|from|to|for|until) |[去到在从])$/i.exec(before) ?? []
  const isRepeated = value.toLowerCase().startsWith(preposition.toLowerCase())
  return isRepeated ? value.slice(preposition.length) : value
}

/** Takes one visitor from node to node of a flow, and does what these say, until something waits for an answer. */
export class Walk {
  readonly turn: FlowTurn
  /** Flows can be drawn in rings. */
  private readonly passed: Set<string>
  private told = ''

  constructor(
    protected readonly nodes: ReadonlyMap<string, FlowNode>,
    memory: FlowMemory,
    protected readonly around: Surroundings,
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

  /**
   * Goes on until something waits for an answer, nothing follows, or it comes round. `told` is what somebody said who begins a way:
   * it may answer what is asked there.
   */
  from(id: string | null | undefined, told = ''): FlowTurn {
    this.told = told || (this.turn.memory.told ?? '')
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
  protected pass(node: FlowNode): string | null | undefined {
    const { type, data, target } = node
    const { turn } = this
    turn.memory.isRepeated = undefined
    turn.memory.wished = undefined
    const isBack = turn.memory.steps?.some(({ id }) => id === node.id)
    this.heard(node)
    switch (type) {
      case 'message':
        return this.send(node, data as RunningMessages)
      case 'askname':
      case 'askphone':
      case 'custom-questions':
        if (type === 'askphone' && turn.memory.hasPhone) {
          this.heard(node, turn.memory.fields.phone)
          turn.memory.hasPhone = undefined
          return answeredTarget(node)
        }
        if ((!isBack && this.isFilledIn(node)) || this.isToldBefore(node)) return answeredTarget(node)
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
        const agents = idsIn((data as ManualSettings).operators)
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

  protected say(markup: string, how: Manner = {}): void {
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

  protected wait(
    { id, target }: FlowNode,
    { silentprobe, silentopensecond = 60, silenttarget }: Partial<Waiting>,
  ): void {
    this.turn.memory.at = id
    const next = silenttarget ?? target
    if (silentprobe && next) this.turn.silence = { seconds: Number(silentopensecond), target: next }
  }

  /** Puts the values of fields and variables into a text; `written` is how they stand in it. */
  protected filled(text: string, written = (value: string) => value): string {
    const { fields, variables } = this.turn.memory
    const field = (name: string) => written(fields[name] ?? this.around.fields[name] ?? '')
    const variable = (id: string) => written(variables[id] ?? '')
    return text.replace(
      /#\{qvt-(field|variable),([^}]*)\}|\{&(\w+)\}/g,
      (_, kind: string | undefined, key: string, name: string, at: number) => {
        const value =
          kind === 'field' ? field(key) : variable(kind ? key : (this.around.variableNamed(name) ?? name))
        return withoutRepeating(text.slice(0, at), value)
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

  /** Keeps an answer where its question says. */
  protected keep({ type, data }: FlowNode, value: string, text: string): void {
    const { storagefield, storagetype } = data as RunningQuestion
    if (type === 'askname') {
      this.store(false, 'name', value)
      this.keepContacts(text)
    } else if (type === 'askphone') this.store(false, 'phone', value)
    else if (storagefield) this.store(storagetype === targetKinds.variable, storagefield, value)
  }

  /** Keeps ways to reach the customer that come before they are asked for. Tells whether one is new. */
  keepContacts(text: string): boolean {
    const { memory } = this.turn
    const told = Object.entries(contactsTold(text))
    const phone = told.length ? undefined : phoneIn(text)
    const news = (phone ? [['phone', phone] as const] : told).filter(
      ([kind, value]) => memory.fields[kind] !== value,
    )
    for (const [kind, value] of news) this.store(false, kind, value)
    // It isn't asked for any more.
    if (news.some(([kind]) => kind === 'phone')) memory.hasPhone = true
    return news.length > 0
  }

  /** Nobody tells again what the form before the conversation has asked for, unless the flow comes back to it. */
  private isFilledIn({ id, type, data }: FlowNode): boolean {
    const { storagefield, storagetype } = data as RunningQuestion
    const own = storagetype === targetKinds.variable ? undefined : storagefield
    const field = type === 'askname' ? 'name' : type === 'askphone' ? 'phone' : own
    const value = field && this.around.filledIn?.(field)
    if (value) this.heard({ id }, value)
    return !!value
  }

  /** Whoever said "下个月结婚，想做套西装" needn't be asked for the occasion. Only a choice is told so surely. */
  private isToldBefore(node: FlowNode): boolean {
    const data = node.data as RunningQuestion
    if (!this.told || data.checktype !== checkTypes.entity || mayAsk(this.told)) return false
    const value = valueIn(node.type, data, this.told, this.around)
    if (value === undefined) return false
    this.keep(node, value, this.told)
    this.heard(node, this.told)
    this.turn.memory.told = undefined
    return true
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

  /** Remembers what a node did, or what was said to it. */
  protected heard({ id }: Pick<FlowNode, 'id'>, said?: string): void {
    const { memory } = this.turn
    memory.steps = [...(memory.steps ?? []).filter((step) => step.id !== id), { id, said }]
  }
}
