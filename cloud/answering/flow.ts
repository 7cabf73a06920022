import type { RunningTriggers, SecondaryKind } from '@/contract/flows/dialogue/secondary'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import { hasButtons, inNamesOfToday, isQuestion, isSure, takesAny, type FlowNode } from './flowNodes'
import { Run } from './flowRun'
import type { FlowMemory, FlowTurn, Surroundings } from './flowTurn'
import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import type { RunningMessages } from '@/contract/flows/dialogue/message'
import { hasForm, takenBy } from './answerIn'
import { asksNumber, asksSomething, asksYesOrNo, mayAsk, price } from './asking'
import { agrees, areNumbered, declines, isNumber, namesPlace } from './choosing'
import { correctionIn, type Correction } from './correcting'
import { inDigits } from './digits'
import { fitOf, fits } from './fitting'
import { isFarSurer, nearness } from './likeness'
import { isAside, nameIn } from './names'
import { matchPattern } from './pattern'
import { hasNoAnswer } from './refusing'
import { isAsked, isTime, isTold, proposesTime, tellsTime, timeIn } from './resembling'
import { isClosing, smallTalkIn } from './smallTalk'
import { asksForPerson } from './wishes'

const indexOf = (nodes: readonly FlowNode[]) => new Map(nodes.map((node) => [node.id, node]))

const questionOf = ({ data }: FlowNode) => (data as Partial<RunningQuestion>).messagecontent ?? ''

/** Whether somebody wants something beside what they have told. */
const asksForMore = (said: string) => /[再加又还還]|\b(?:another|more|extra|also|too)\b/i.test(said)

/** "No, I asked about the guarantee" takes back no answer. */
const speaksToCompany = (said: string) =>
  /[你您]|我[是想要]?[问說说]|\byou\b|\bi (?:asked|said|was asking)\b/i.test(said)

const denies = (said: string) => /^\W*(?:不[是对對]|not?\b)/i.test(said)

/** Where a message leads wherever the visitor stands. */
interface Way {
  target?: string | null
  /** What a pattern has found. */
  value?: { isVariable: boolean; field: string; text: string }
}

/** All that a flow can make of one message. Each of these gives a turn where it leads on: whoever asks takes the first. */
export class Flow {
  private readonly run: Run
  private readonly waiting?: FlowNode
  private readonly left?: FlowNode
  private readonly late?: FlowNode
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
    this.run = new Run(known, { ...memory, late: undefined }, around)
    this.waiting = known.get(memory.at ?? '')
    this.left = known.get(memory.left ?? '')
    this.late = known.get(memory.late ?? '')
    this.menus = (memory.menus ?? []).flatMap((id) => known.get(id) ?? []).reverse()
    this.above = this.menus.find(({ id }) => id === around.above)
    this.text = inNamesOfToday(this.above ? [this.above] : this.menus, memory.shown, said)
    this.way = this.intended() ?? this.found()
  }

  /**
   * A real answer to the open question, or another one to that before it. Who asks what is known well answers nothing, and a
   * question that takes any text leaves what is wanted elsewhere, or known.
   */
  answered(): FlowTurn | undefined {
    const { waiting, run, text, around } = this
    const elsewhere = this.pressedElsewhere()
    if (elsewhere) return elsewhere
    if (!waiting) return this.corrected(true)
    if (takesAny(waiting)) {
      const pressed = this.pressed()
      if (pressed) return pressed
      if (around.isKnown?.()) return undefined
    }
    if (this.isTalking) return undefined
    const corrected = this.corrected()
    if (corrected) return corrected
    if (waiting.type === 'askname' && !this.isName) return this.called(waiting)
    if (waiting.type === 'custom-questions' && this.isAskedBack(waiting)) return undefined
    // "How can we reach you?" takes a number, "Do you have a pet?" doesn't, though it takes any text.
    const isOff =
      waiting.type === 'custom-questions' && takesAny(waiting) && !isAsked(text, questionOf(waiting))
    return (
      (isOff ? this.called(waiting) : undefined) ??
      run.take(waiting, text) ??
      run.takeNamed(waiting, text) ??
      this.corrected(true) ??
      this.called(waiting)
    )
  }

  /** Who asks what is known well hasn't answered. Where any text is an answer, a question of which there is one isn't. */
  private isAskedBack(waiting: FlowNode): boolean {
    const { text, around } = this
    if (!mayAsk(text)) return false
    return (
      around.isAnswered?.() || (takesAny(waiting) && !proposesTime(text) && around.hasAnswer?.()) || false
    )
  }

  /**
   * Another answer to something that was asked before: to what it resembles most, and else to the last. It takes an excuse alone
   * for a correction only where the answer is much like it, or the open question has no use for it: `isLeft`.
   */
  private corrected(isLeft = false): FlowTurn | undefined {
    const { run, text, memory, waiting } = this
    const question = waiting ? questionOf(waiting) : ''
    const correction = correctionIn(text) ?? this.misplaced(isLeft)
    if (!correction) return undefined
    const { isSure, isMusing, isGuess } = correction
    const isAsking = mayAsk(correction.meant)
    if (isClosing(correction.meant) || (isAsking && !proposesTime(correction.meant))) return undefined
    const meant = isAsking ? timeIn(correction.meant) : correction.meant
    if (isMusing && isAsked(meant, question)) return undefined
    const known = indexOf(this.nodes)
    let best: { node?: FlowNode; fit: number } = { fit: fits.not }
    for (const { id, said } of memory.steps ?? []) {
      const node = known.get(id)
      const fit = node ? fitOf(node, said, correction, this.around) : fits.not
      if (fit >= best.fit) best = { node, fit }
    }
    const { node, fit } = best
    const isUnsure = isGuess || !isSure || speaksToCompany(meant) || (denies(text) && asksYesOrNo(question))
    const least = isUnsure ? (isLeft && !isGuess ? fits.byForm : fits.alike) : fits.badly
    if (!node || fit < least) return undefined
    // A number is kept as the customer's own, unless they have answered with one.
    if (fit === fits.badly && smallTalkIn(meant) === 'contact') return undefined
    return node === waiting ? run.take(node, meant) : run.correct(node, meant, waiting)
  }

  /** A day or a sum that the open question has no use for corrects the one that was told, without a word about that. */
  private misplaced(isLeft: boolean): Correction | undefined {
    const { waiting, text } = this
    const question = waiting ? questionOf(waiting) : ''
    const isOpen = waiting && (takesAny(waiting) || asksNumber(question))
    // Who writes a number once all is asked has given another one before.
    const isOff = isOpen
      ? isTime(text) && !isAsked(text, question)
      : !waiting && smallTalkIn(text) === 'contact'
    const isKind = tellsTime(text) || /\d/.test(inDigits(text))
    const isLabelled = isLeft && isKind && isTold(text) && !asksForMore(text)
    return isOff || isLabelled ? { meant: text, isSure: true, isGuess: true } : undefined
  }

  /** Who gives their number when they are asked for something else is asked for that again. No name has so many digits. */
  private called(waiting: FlowNode): FlowTurn | undefined {
    const { run, text } = this
    const isNumber = waiting.type === 'askname' ? !asksSomething(text) : smallTalkIn(text) === 'contact'
    if (!isQuestion(waiting) || !isNumber || !run.keepPhone(text)) return undefined
    run.turn.isTaken = true
    return run.repeat(waiting)
  }

  /** Who has no answer to the question, or gives none, asks nothing that others could answer. */
  refused(): FlowTurn | undefined {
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

  /** Another way than the visitor's: by a button from before, an intent or a pattern. Who wants their own is asked again. */
  turned(): FlowTurn | undefined {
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
  belated(): FlowTurn | undefined {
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
    return this.isOnWay ? this.askedAgain(waiting) : run.doWithout(waiting, text)
  }

  /** Begins because somebody has written. */
  begun(): FlowTurn | undefined {
    if (!this.isNew) return undefined
    this.run.turn.memory.hasBegun = true
    const begun = this.run.from(this.nodes.find(({ type }) => type === 'start')?.id)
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
    return isTold || !this.around.isAnswered?.()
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
    const { menus, run, text, waiting } = this
    return this.anew(() => {
      for (const menu of menus) {
        const turn = run.press(menu, text)
        if (turn) return turn
      }
      const [newest] = menus
      // Where nothing else is open a number still means one of its buttons.
      return newest && !waiting && namesPlace(text) ? run.take(newest, text) : undefined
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

  private goneBy(): FlowTurn | undefined {
    const { run, way } = this
    if (!way || this.isOnWay) return undefined
    const { target, value } = way
    Object.assign(run.turn.memory, {
      hasBegun: true,
      begun: [target],
      steps: undefined,
      hasPhone: undefined,
    })
    if (value?.field) run.store(value.isVariable, value.field, value.text)
    return run.from(target)
  }

  private triggersOf(kind: SecondaryKind) {
    return this.nodes
      .filter(({ type }) => type === kind)
      .flatMap(({ data }) => (data as RunningTriggers).list ?? [])
      .filter(({ target }) => target)
  }

  private intended(): Way | undefined {
    const { text, around } = this
    const triggers = this.triggersOf('secondary-intent')
    const isSurer = (other: number) => {
      const known = around.sureness?.() ?? -Infinity
      // Who asks "How much is a service?" doesn't order one yet.
      const isPrice = price.test(text) && known > -Infinity && other < Infinity
      return isPrice || (asksSomething(text) ? known > other : isFarSurer(known, other))
    }
    const meant = (least: number) => {
      const [first] = around
        .intentsIn(text, least, isSurer)
        .flatMap((intent) => triggers.filter(({ id }) => Number(id) === intent))
      return first && { target: first.target }
    }
    const alike = triggers.length ? meant(this.waiting ? nearness.surelyAlike : nearness.alike) : undefined
    // What the company knows word for word isn't merely like something else.
    return alike && around.isKnown?.() ? meant(nearness.same) : alike
  }

  private found(): Way | undefined {
    const { text } = this
    const isWish = asksForPerson(text)
    for (const { expression = '', varfield: field = '', type, target } of this.triggersOf(
      'secondary-regular',
    )) {
      const found = matchPattern(expression, text)
      if (found && (!isWish || asksForPerson(found)))
        return { target, value: { isVariable: type === targetKinds.variable, field, text: found } }
    }
    return undefined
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
