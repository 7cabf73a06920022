import { firstContact } from '@/contract/contacts'
import type { RunningMessages } from '@/contract/flows/dialogue/message'
import { agrees, declines } from '@/cloud/language/words/agreeing'
import { asksNumber, asksSomething } from '@/cloud/language/words/asking'
import { inDigits } from '@/cloud/language/words/digits'
import { isAside, isFullName, nameIn } from '@/cloud/language/words/names'
import { areNumbered, isNumber, placeIn } from '@/cloud/language/words/places'
import { hasNoAnswer } from '@/cloud/language/words/refusing'
import { isAsked, suits } from '@/cloud/language/words/resembling'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'
import { hasForm, takenBy } from './answerIn'
import { asksBack } from './askedBack'
import {
  hasButtons,
  inNamesOfToday,
  isQuestion,
  isSure,
  questionOf,
  takesAny,
  type FlowNode,
} from './flowNodes'
import { Run } from './flowRun'
import type { FlowMemory, FlowTurn, Surroundings } from './flowTurn'
import { longerAnswerIn } from './longerAnswer'
import { otherAnswerIn } from './otherAnswer'
import { takenBackIn } from './takingBack'
import { wayIn, type Way } from './ways'

const indexOf = (nodes: readonly FlowNode[]) => new Map(nodes.map((node) => [node.id, node]))

const startOf = (nodes: readonly FlowNode[]) => nodes.find(({ type }) => type === 'start')?.id

/**
 * All that a flow can make of one message. Each of these gives a turn where it leads on: whoever asks takes the first. What the
 * message is, other files tell: `answerIn` an answer, `askedBack` a question instead, `otherAnswer` another answer to what was asked
 * before, `longerAnswer` more of one, `takingBack` that one was wrong, `ways` a way of its own.
 */
export class Flow {
  private readonly known: ReadonlyMap<string, FlowNode>
  private readonly run: Run
  private readonly waiting?: FlowNode
  private readonly left?: FlowNode
  private readonly late?: FlowNode
  /** What is asked anew. */
  private readonly wrong?: FlowNode
  /** Those whose buttons still stand in the chat, the newest first. */
  private readonly menus: readonly FlowNode[]
  /** The one below which a button was pressed. */
  private readonly above?: FlowNode
  private readonly text: string
  private readonly way?: Way

  constructor(
    private readonly nodes: readonly FlowNode[],
    private readonly memory: FlowMemory,
    said: string,
    private readonly around: Surroundings,
  ) {
    const known = indexOf(nodes)
    this.known = known
    this.run = new Run(known, { ...memory, late: undefined, wrong: undefined }, around)
    this.waiting = known.get(memory.at ?? '')
    this.left = known.get(memory.left ?? '')
    this.late = known.get(memory.late ?? '')
    this.wrong = known.get(memory.wrong ?? '')
    this.menus = (memory.menus ?? []).flatMap((id) => known.get(id) ?? []).reverse()
    this.above = this.menus.find(({ id }) => id === around.above)
    this.text = inNamesOfToday(this.above ? [this.above] : this.menus, memory.shown, said)
    this.way = wayIn(nodes, this.text, around, this.waiting !== undefined)
  }

  /** Where the message leads by itself. What comes first has the word. */
  led(): FlowTurn | undefined {
    return this.answered() ?? this.refused() ?? this.turned() ?? this.belated()
  }

  /** A real answer to the open question, or another one to what was asked before. */
  private answered(): FlowTurn | undefined {
    const { waiting } = this
    return (
      this.pressedElsewhere() ??
      this.toldAnew() ??
      (waiting ? this.answeredTo(waiting) : (this.corrected(true) ?? this.chosenFirst()))
    )
  }

  private answeredTo(waiting: FlowNode): FlowTurn | undefined {
    if (takesAny(waiting)) {
      const pressed = this.pressed()
      if (pressed) return pressed
      if (this.around.isKnown?.()) return undefined
    }
    if (this.isTalking) return undefined
    const other = this.answeredLate(waiting) ?? this.corrected()
    if (other) return other
    if (waiting.type === 'askname' && !this.isName) return this.called(waiting)
    return asksBack(waiting, this.text, this.around) ? undefined : this.taken(waiting)
  }

  /** What the open question takes of the message; and if that's nothing, what was asked before or the customer's number. */
  private taken(waiting: FlowNode): FlowTurn | undefined {
    const { run, text } = this
    return (
      (this.isBeside(waiting) ? this.called(waiting) : undefined) ??
      run.take(waiting, text) ??
      run.takeNamed(waiting, text) ??
      this.corrected(true) ??
      this.called(waiting)
    )
  }

  /**
   * Whether the message tells something else than the open question asks for, though that takes it: "How can we reach you?" wants a
   * phone number, "Do you have a pet?" and "How many days?" don't.
   */
  private isBeside(waiting: FlowNode): boolean {
    const question = questionOf(waiting)
    const isOpen = waiting.type === 'custom-questions' && (takesAny(waiting) || asksNumber(question))
    return isOpen && !isAsked(this.text, question)
  }

  /** What is asked for by the question that was given up after a silence, and not by the open one. */
  private answeredLate(waiting: FlowNode): FlowTurn | undefined {
    const { run, text, late, left } = this
    const missed = late ?? left
    const isMeant = missed && this.isBeside(waiting) && isAsked(text, questionOf(missed))
    return isMeant ? run.take(missed, text) : undefined
  }

  /** The answer to what was asked once more, as the one before was wrong. */
  private toldAnew(): FlowTurn | undefined {
    const { run, text, wrong, waiting, around } = this
    if (!wrong || isAside(text) || takenBy(wrong, text, around) === undefined) return undefined
    return run.correct(wrong, text, waiting)
  }

  /** Who names a button of the first menu at once goes its way without being shown that. */
  private chosenFirst(): FlowTurn | undefined {
    const { nodes, known, memory, around, text } = this
    return this.isNew ? new Run(known, memory, around).beginWith(startOf(nodes), text) : undefined
  }

  /** Another answer to something that was asked before; `isLeft` where the open question has no use for the message. */
  private corrected(isLeft = false): FlowTurn | undefined {
    const { run, text, waiting, known, memory, around } = this
    const { steps, isRepeated } = memory
    const told = { text, waiting, isRepeated, steps, known, around }
    const wrong = takenBackIn(told)
    if (wrong) return wrong === waiting ? run.repeat(wrong) : run.askAnew(wrong, waiting)
    const other = otherAnswerIn(told, isLeft) ?? longerAnswerIn(told, isLeft)
    if (!other) return undefined
    const { node, meant } = other
    return node === waiting ? run.take(node, meant) : run.correct(node, meant, waiting)
  }

  /**
   * Who tells how to reach them when they are asked for something else is asked for that again; buttons are still there to press. No
   * name has so many digits.
   */
  private called(waiting: FlowNode): FlowTurn | undefined {
    const { run, text } = this
    const isContact = waiting.type === 'askname' ? !asksSomething(text) : smallTalkIn(text) === 'contact'
    if (!isContact || !run.keepContacts(text)) return undefined
    if (!isQuestion(waiting)) return run.stay(waiting)
    run.turn.isTaken = true
    return run.repeat(waiting)
  }

  /** Who has no answer to the question, or gives none, asks nothing that others could answer. */
  private refused(): FlowTurn | undefined {
    const { waiting, run, text } = this
    if (!waiting || !isQuestion(waiting) || this.isTalking) return undefined
    if (!hasNoAnswer(text, questionOf(waiting)) || this.around.isKnown?.()) return undefined
    run.turn.isNoted = true
    return run.doWithout(waiting, text)
  }

  /** Whether the message is for the flow: an answer, a refusal, or a button that still stands in the chat. */
  isMeant(): boolean {
    return (this.answered() ?? this.refused() ?? this.pressed()) !== undefined
  }

  /** The same for whoever has been away: what a silence has left open is still asked. */
  isMeantLate(): boolean {
    return this.isMeant() || (this.returned() ?? this.belated()) !== undefined
  }

  /** Another way than the visitor's: by a button from before, an intent or a pattern. Who wants their own is asked again. */
  private turned(): FlowTurn | undefined {
    const { waiting, text, around } = this
    const isWish = waiting && this.isOnWay && !this.isTalking && !asksSomething(text) && !around.isKnown?.()
    return this.returned() ?? (isWish ? this.askedAgain(waiting) : this.goneBy())
  }

  /** The way of who wants a person, where the company has drawn one for just that. */
  ledToPerson(): FlowTurn | undefined {
    const { waiting, left, run, text } = this
    const isMenu = waiting?.type === 'message' && !this.isTalking
    const pressed = this.pressedElsewhere() ?? (isMenu ? run.take(waiting, text) : undefined)
    return pressed ?? (left?.type === 'message' ? this.returned() : undefined) ?? this.goneBy()
  }

  /** An answer to a question that was given up after a silence: what nobody else wants. */
  private belated(): FlowTurn | undefined {
    const { late, run, text } = this
    return late && !isAside(text) && !this.around.isKnown?.() ? run.take(late, text) : undefined
  }

  /** The open question stays, below an answer that others have given. */
  stayed(): FlowTurn | undefined {
    return this.isTalking ? this.silent : this.waiting && this.run.stay(this.waiting)
  }

  /** Does without an answer to the open question. Who asked about the way on which they are is asked again. */
  didWithout(): FlowTurn | undefined {
    const { waiting, run, text } = this
    if (!waiting || this.isTalking) return waiting && this.silent
    // A "Hello?" is no answer, and nothing to do without one for.
    if (smallTalkIn(text) === 'greeting') return run.stay(waiting)
    return this.isOnWay ? this.askedAgain(waiting) : run.doWithout(waiting, text)
  }

  /** Begins because somebody has written. */
  begun(): FlowTurn | undefined {
    if (!this.isNew) return undefined
    this.run.turn.memory.hasBegun = true
    this.keepNumber()
    const begun = this.run.from(startOf(this.nodes), this.text)
    return begun.replies.length || begun.next || begun.acts.length ? begun : undefined
  }

  /** It hasn't said anything yet. */
  get isNew(): boolean {
    return !this.waiting && !this.memory.hasBegun
  }

  /** A question is open that needs an answer in words, and the message doesn't try to give one. */
  get isAsking(): boolean {
    const { waiting, text } = this
    const isTried = waiting && asksNumber(questionOf(waiting)) && /\d/.test(inDigits(text))
    return waiting !== undefined && isQuestion(waiting) && !isTried
  }

  /** Somebody asks something instead of answering, and the open question has no words of its own for that. */
  get isAskedBack(): boolean {
    const { waiting, run, text, around } = this
    return (
      waiting !== undefined && !this.isTalking && !run.againOf(waiting) && asksBack(waiting, text, around)
    )
  }

  /** What the message tells answers the open question, and not only because that takes any text. */
  get isAnswer(): boolean {
    const { waiting, text, around } = this
    if (!waiting || this.isTalking || takenBy(waiting, text, around) === undefined) return false
    return hasForm(waiting, around) || suits(text, questionOf(waiting))
  }

  /** The open question is still to come. */
  get isTalking(): boolean {
    return this.waiting !== undefined && this.around.isTalking === true
  }

  /** A number answers the open question or is on one of its buttons, so that it chooses from no list above. */
  get takesNumber(): boolean {
    const { waiting, text, around } = this
    if (!waiting || this.isTalking) return false
    const { feedbacks = [] } = waiting.data as RunningMessages
    if (waiting.type === 'message') return hasButtons(waiting) && areNumbered(feedbacks)
    return hasForm(waiting, around)
      ? takenBy(waiting, text, around) !== undefined
      : asksNumber(questionOf(waiting))
  }

  private get silent(): FlowTurn {
    return { replies: [], acts: [], memory: this.memory }
  }

  /** An intent leads to the very way on which the visitor is being asked. At a menu each way can begin again. */
  private get isOnWay(): boolean {
    const { way, waiting, memory } = this
    if (!way?.target || way.value || !waiting) return false
    return way.target === waiting.id || (!hasButtons(waiting) && memory.begun?.includes(way.target) === true)
  }

  /** The message is a name rather than a wish or a question. One that somebody calls theirs is, whatever else it's like. */
  private get isName(): boolean {
    const isTold = nameIn(this.text)?.isTold === true
    if (this.way && !(isTold && this.isOnWay)) return false
    return isTold || isFullName(this.text) || !this.around.isAnswered?.()
  }

  /** Who only repeats what they want is asked once more; the next time they have missed the question. */
  private askedAgain(waiting: FlowNode): FlowTurn | undefined {
    const { run, memory, way, text } = this
    if (memory.wished && memory.wished === way?.target) return run.doWithout(waiting, text)
    const turn = run.from(waiting.id)
    if (isQuestion(waiting)) turn.memory.wished = way?.target ?? undefined
    return turn
  }

  /** An answer to what a silence left open, or a pressed button. */
  private returned(): FlowTurn | undefined {
    const { left, run, text, waiting } = this
    // Who only says yes, no or a number means what is open now.
    const isLate = left && !(waiting && (agrees(text) || declines(text) || isNumber(text)))
    return (isLate ? this.anew(() => run.take(left, text)) : undefined) ?? this.pressed()
  }

  /** A button below another message than the one that is open. */
  private pressedElsewhere(): FlowTurn | undefined {
    const { above, waiting, run, text } = this
    return above && above !== waiting ? this.anew(() => run.take(above, text)) : undefined
  }

  private pressed(): FlowTurn | undefined {
    const { menus, run, text, waiting, memory } = this
    return this.anew(() => {
      for (const menu of menus) {
        const turn = run.press(menu, text)
        if (turn) return turn
      }
      // A menu that wasn't needed stood nowhere.
      const newest = menus.find(({ id }) => memory.shown?.[id]?.length !== 0)
      // Where nothing else is open a number still means one of its buttons.
      return newest && !waiting && placeIn(text) ? run.take(newest, text) : undefined
    })
  }

  /** Another way begins where this leads on. */
  private anew(go: () => FlowTurn | undefined): FlowTurn | undefined {
    const { run, memory } = this
    run.turn.memory.begun = undefined
    const turn = go()
    if (!turn) run.turn.memory.begun = memory.begun
    return turn
  }

  /** Who tells their number with their first words isn't asked for it. */
  private keepNumber(): void {
    if (firstContact('phone', this.text)) this.run.keepContacts(this.text)
  }

  private goneBy(): FlowTurn | undefined {
    const { run, way, text } = this
    if (!way || this.isOnWay) return undefined
    const { target, value } = way
    Object.assign(run.turn.memory, {
      hasBegun: true,
      begun: [target],
      steps: undefined,
      told: text,
    })
    this.keepNumber()
    if (value?.field) run.store(value.isVariable, value.field, value.text)
    return run.from(target, text)
  }
}

/** Goes on where a silence leads. The question stays open for late answers. */
export function goOnAfterSilence(
  nodes: readonly FlowNode[],
  memory: FlowMemory,
  target: string,
  around: Surroundings,
): FlowTurn {
  const known = indexOf(nodes)
  const waiting = known.get(memory.at ?? '')
  const open = waiting && (isSure(waiting) ? { left: waiting.id } : takesAny(waiting) && { late: waiting.id })
  return new Run(known, { ...memory, ...open }, around, memory.passed).from(target)
}
