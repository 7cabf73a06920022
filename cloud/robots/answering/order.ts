import { contentType } from '@/contract/enums'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import type { Turn, Visitor } from './answer'
import { handoverIn } from './handingOver'
import { known, type Asked, type Known } from './lookup/known'
import { newMemory, type Memory } from './memory'
import { outsideOf } from './models/outside'
import { answerSource, text, toldIn, type Reply } from './replies'
import {
  askedOutside,
  foundInNearest,
  notUnderstood,
  offered,
  refusedPerson,
  saidOutside,
  smallTalk,
  writtenOutside,
  type Resort,
  type Unanswered,
} from './unanswered'
import type { Attempt } from './models/writing'
import type { FlowTurn, Surroundings } from './flow/flowTurn'
import { toldAndAsked } from './flow/askedBack'
import { mayAsk } from '@/cloud/language/words/asking'
import { flowOf } from './flow/following'
import { lineFor } from '@/cloud/language/words/smallTalk'
import { asksForPerson } from '@/cloud/language/words/wishes'

/** Who is asked for their name and says something that is known so well asks for that. */
const SURE_OF_NO_NAME = 0.7

/** What a flow wants to know of the knowledge that answers beside it. */
export const besideFlow = (
  knows: () => Known,
  mode: number,
): Required<Pick<Surroundings, 'isKnown' | 'isAnswered' | 'hasAnswer' | 'sureness'>> => ({
  isKnown: () => knows().isAsked === true,
  isAnswered: () => (knows().nearest?.score ?? 0) >= SURE_OF_NO_NAME,
  hasAnswer: () => knows().sure !== undefined,
  // Where both shall answer the flow gives way to nobody.
  sureness: () => (mode === 0 ? (knows().nearest?.sureness ?? -Infinity) : -Infinity),
})

/** The order in which an AI employee looks for what it says to a text. What comes first and has something to say, says it. */
export function respond(store: Store, robotid: number, asked: Asked, before: Memory, visitor: Visitor): Turn {
  const { mode, showlabel } = readSetting(store, 'dialog_process', robotid)
  let found: Known | undefined
  const knows = () => (found ??= known(store, robotid, asked, visitor.lng))
  const beside = besideFlow(knows, mode)
  const { isKnown } = beside

  // A person, for whom a keyword or the customer calls. Who only leaves a number may be answering the flow.
  // Who is asked something says all kinds of things.
  const want = before.flow?.at === undefined ? knows().want : undefined
  const handover = handoverIn(store, robotid, asked.text, want === 'person')
  // Who is in trouble hears what is known of it meanwhile, unless that stands above.
  const advice = want === 'person' && knows().sure ? [knows().sure!] : []
  const replies = before.told && toldIn(advice) === before.told.id ? [] : advice
  const handedOver = handover && { replies, memory: newMemory(), next: handover.next }
  if (handedOver && !handover.canWait) return handedOver

  // An outside agent that answers everything.
  const outside = outsideOf(store, robotid)
  if (outside?.isFirst) {
    if (handedOver) return handedOver
    const usual = knows().sure ?? knows().list
    if (!usual) return askedOutside(outside.agent, asked.text, before, showlabel)
    const writing = writtenOutside(outside.agent, asked.text, showlabel)
    return { replies: [{ ...usual, writing }], memory: { ...before, misses: 0 } }
  }

  const around = { ...visitor, ...beside, above: asked.above }
  const flow = flowOf(store, robotid, asked.text, before.flow, around)
  const memory = { ...before, isPromised: before.isPromised || handover !== undefined }
  const say = (led?: FlowTurn, above?: Reply): Turn => ({
    replies: [...(above ? [above] : []), ...(led?.replies ?? [])],
    memory: { ...memory, misses: 0, flow: led?.memory ?? memory.flow },
    isTaken: led?.isTaken,
    ...(led && afterFlow(led)),
    doubted: above && doubtedIn(above, memory.misses),
  })

  // Who wants a person gets nothing else for an answer.
  if (asksForPerson(asked.text) && !isKnown()) {
    const led = flow?.ledToPerson()
    return led && leadsOn(led)
      ? say(led)
      : refusedPerson(unanswered(store, robotid, asked.text, memory, visitor))
  }

  // Who answers the open question and asks something that is known gets an answer above the next question.
  const both = before.flow?.at && answeredApart(store, robotid, asked, before, visitor, knows)
  if (both) return both

  // The flow, where the message answers its question or leads elsewhere in it, but for a question chosen from a list.
  const isChosen = (asked.isChosen || asked.faqid !== undefined) && isKnown()
  const led = isChosen ? undefined : flow?.led()
  if (handedOver && !led?.isTaken) return handedOver
  if (led && leadsOn(led)) {
    const isJoined = mode === 1 && (!led.isTaken || isKnown())
    return say(led, isJoined ? knows().sure : undefined)
  }

  // Who gives no answer, or another one than before, has asked nothing either.
  if (led?.isNoted) {
    const line = lineFor('agreed', asked.text, visitor.lng)
    return say(led, text(line, { faqsource: { source: answerSource.phrase } }))
  }

  // An answer of which it is sure, with the open question or the beginning of the flow below.
  const { sure, list, nearest } = knows()
  const isOffered = (flow?.isAsking && nearest) || (flow?.isNew && mayAsk(asked.text))
  const said = sure ?? (isOffered ? list : undefined)
  if (said) return say(led ?? flow?.stayed() ?? flow?.begun(), said)

  // What can be said to a question that nobody answers. It is no answer to the open one, which stays.
  if (!led && flow?.isAskedBack) {
    const turn = resort({ ...unanswered(store, robotid, asked.text, memory, visitor), list: () => list })
    const below = turn.next ? undefined : flow.stayed()
    if (!below) return turn
    const replies = [...turn.replies, ...below.replies]
    return { ...turn, ...afterFlow(below), replies, memory: { ...turn.memory, flow: below.memory } }
  }

  // The flow, as it goes on without an answer or begins.
  const gone = led ?? flow?.didWithout() ?? flow?.begun()
  if (flow?.isTalking || (gone && leadsOn(gone))) return say(gone)

  // All that is left.
  const isTaken = gone?.isTaken
  const then = { ...memory, flow: gone?.memory ?? memory.flow, ...(isTaken && { misses: 0 }) }
  const message = {
    ...unanswered(store, robotid, asked.text, then, visitor),
    isTaken,
    want,
    list: () => list,
  }
  // What answered a question of the flow needs no other answer.
  return { ...(gone && afterFlow(gone)), ...resort(message), ...(isTaken && { open: undefined }) }
}

/** Answers a message that tells and asks something, where the one answers the open question and the other is known. */
function answeredApart(
  store: Store,
  robotid: number,
  asked: Asked,
  before: Memory,
  visitor: Visitor,
  knows: () => Known,
): Turn | undefined {
  const parts = toldAndAsked(asked.text)
  if (!parts.told || !parts.asked || knows().isAsked) return undefined
  if (!flowOf(store, robotid, parts.told, before.flow, visitor)?.isAnswer) return undefined
  const sureness = ({ nearest }: Known) => nearest?.sureness ?? -Infinity
  const [surest] = [known(store, robotid, { ...asked, text: parts.asked }, visitor.lng), knows()]
    .filter(({ sure }) => sure)
    .toSorted((one, other) => sureness(other) - sureness(one))
  const above = surest?.sure
  const turn = above && respond(store, robotid, { ...asked, text: parts.told }, before, visitor)
  if (!turn?.isTaken) return undefined
  return { ...turn, replies: [above!, ...turn.replies], doubted: doubtedIn(above!) }
}

const doubtedIn = ({ writing }: Reply, misses = 0): Turn['doubted'] =>
  writing?.isGiven && { open: writing.asked, misses }

/** The last resorts, in their order. Models and outside agents can fail: then the next is tried. */
const resorts: readonly Resort[] = [smallTalk, foundInNearest, offered, saidOutside]

function resort(message: Unanswered, from = 0): Turn {
  for (const [tried, answer] of resorts.entries()) {
    const turn = tried < from ? undefined : answer(message)
    if (turn) return { ...turn, tried, chat: message.chat }
  }
  return message.isTaken ? { replies: [], memory: message.memory } : notUnderstood(message)
}

/** What becomes of a turn once models and outside agents have written, or failed to. */
export function attempted(
  store: Store,
  robotid: number,
  { doubted, open = doubted?.open, tried = -1, ...turn }: Turn,
  { replies, isMissed, chat = turn.chat, threads }: Attempt,
  before: Memory,
  visitor: Visitor,
): Turn {
  // Another message may have been answered meanwhile.
  const misses = before.misses + (doubted?.misses ?? 0)
  const memory = { ...before, misses, threads: { ...before.threads, ...threads } }
  if (open === undefined) return { ...turn, replies, memory }
  if (!isMissed) return { ...turn, replies, memory: { ...memory, misses: 0 } }
  const instead = resort({ ...unanswered(store, robotid, open, memory, visitor), chat }, tried + 1)
  // What was written beside it is the flow's open question.
  return { ...turn, ...instead, replies: [...instead.replies, ...replies] }
}

function unanswered(
  store: Store,
  robotid: number,
  said: string,
  memory: Memory,
  { lng }: Pick<Visitor, 'lng'>,
): Unanswered {
  const outside = outsideOf(store, robotid)
  const asked = { text: said, contenttype: contentType.txt }
  return {
    store,
    robotid,
    memory,
    said,
    lng,
    outside: outside?.isFirst ? undefined : outside?.agent,
    list: () => known(store, robotid, asked).list,
  }
}

/** Flows can end without a word, as outside the hours they were drawn for. */
const leadsOn = ({ replies, next }: FlowTurn) => replies.length > 0 || next !== undefined

/** What follows from a turn of a flow. */
export const afterFlow = ({ acts, silence, next }: FlowTurn): Pick<Turn, 'acts' | 'silence' | 'next'> => ({
  acts,
  silence,
  next: next?.to === 'agents' ? { ...next, reason: 2 } : next,
})
