import type { AskAgain, RunningQuestion } from '@/contract/flows/dialogue/ask'
import { feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import type { Feedback } from '@/contract/flows/feedbacks'
import type { Led } from '@/contract/flows/shapes'
import { pressed } from '../../flows/feedbacks'
import { agrees, declines } from '@/cloud/language/words/agreeing'
import { partlyNamed } from '@/cloud/language/words/naming'
import { feedbackIn, valueIn, wishIn } from './answerIn'
import { answeredTarget, hasButtons, isQuestion, questionOf, type FlowNode } from './flowNodes'
import type { FlowTurn } from './flowTurn'
import { Walk } from './flowWalk'

/** Goes on with one visitor by what they have said to a node, or without that. */
export class Run extends Walk {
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

  /** Asks once more what was answered wrongly. The open question waits. */
  askAnew(node: FlowNode, waiting?: FlowNode): FlowTurn {
    const { turn } = this
    this.say(questionOf(node))
    Object.assign(turn.memory, { at: waiting?.id, wrong: node.id })
    turn.isTaken = true
    return turn
  }

  /** Takes a button that was pressed long after its message. Who only says yes or no means what was asked last. */
  press(node: FlowNode, text: string): FlowTurn | undefined {
    if (agrees(text) || declines(text)) return undefined
    const chosen = hasButtons(node) && pressed((node.data as RunningMessages).feedbacks ?? [], text)
    return chosen ? this.choose(node, chosen, text) : undefined
  }

  /** The buttons that somebody can mean who says nothing but a part of a name. */
  private meantIn({ data }: FlowNode, text: string): Led<Feedback>[] {
    const { feedbacks = [] } = data as RunningMessages
    return partlyNamed(feedbacks, ({ name }) => name, text)
  }

  /** Begins with a button of the first menu, where a text names one: that menu isn't shown any more. */
  beginWith(start: string | undefined, text: string): FlowTurn | undefined {
    const { turn } = this
    const { at = '', shown } = this.from(start).memory
    const menu = this.nodes.get(at)
    if (!menu || !hasButtons(menu)) return undefined
    const wish = wishIn(text)
    const whole = pressed((menu.data as RunningMessages).feedbacks ?? [], wish)
    const [chosen, ...others] = whole ? [whole] : this.around.hasAnswer?.() ? [] : this.meantIn(menu, wish)
    if (others.length || !chosen || !(chosen.target ?? menu.target)) return undefined
    Object.assign(turn.memory, { at: undefined, hasBegun: true, shown: { ...shown, [at]: [] } })
    turn.silence = undefined
    turn.replies = turn.replies.filter(({ extra }) => extra?.node !== at)
    return this.choose(menu, chosen, text)
  }

  private choose(node: FlowNode, chosen: Led<Feedback>, text: string): FlowTurn {
    const { memory } = this.turn
    if (memory.left === node.id) memory.left = undefined
    const target = chosen.target ?? node.target
    if (target) memory.begun = [...(memory.begun ?? []), target]
    // The words of a button aren't the customer's own.
    memory.told = hasButtons(node) ? undefined : text
    return this.goOn(node, text, target, text)
  }

  /**
   * Takes a wish for one of the buttons that says nothing else for an answer, though it tells only a part of the name. Where that
   * is a part of several they are shown once more.
   */
  takeNamed(node: FlowNode, text: string): FlowTurn | undefined {
    if (!hasButtons(node)) return undefined
    const wish = wishIn(text)
    const taken = this.take(node, wish)
    if (taken || this.around.isKnown?.()) return taken
    const [meant, ...others] = this.meantIn(node, wish)
    if (!meant || !others.length) return meant && this.choose(node, meant, text)
    return this.turn.memory.isRepeated ? undefined : this.remind(node)
  }

  /** Asks an open question once more, but only once until it is answered. */
  private remind(node: FlowNode): FlowTurn {
    this.repeat(node).memory.isRepeated = true
    return this.turn
  }

  private goOn(node: FlowNode, said: string, target: string | null | undefined, told?: string): FlowTurn {
    this.turn.isTaken = true
    this.heard(node, said)
    return this.from(target, told)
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
    if (isInWords && !this.turn.memory.isRepeated) return this.remind(node)
    this.wait(node, node.data)
    return this.turn
  }

  /** What a question says next where the answer doesn't fit. */
  againOf({ data }: FlowNode): AskAgain | undefined {
    const { replytype, backaskdata } = data as RunningQuestion
    return replytype ? backaskdata?.[this.turn.memory.again] : undefined
  }

  /** Does without an answer to what was said: asks again, or goes the way for that. */
  doWithout(node: FlowNode, said: string): FlowTurn | undefined {
    if (node.type === 'message') return node.target ? this.from(node.target) : undefined
    const data = node.data as RunningQuestion
    const { memory } = this.turn
    this.heard(node, said)
    const question = this.againOf(node)
    if (!question) return this.from(data.judgebranch ? data.failtarget : node.target)
    memory.again++
    this.say(question.content, { delay: question.delay, onlyUnasked: true })
    this.wait(node, data)
    return this.turn
  }
}
