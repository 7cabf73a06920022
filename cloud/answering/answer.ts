import { contentType } from '@/contract/enums'
import { readPrompt } from '@/contract/models'
import { usualAnswering } from '@/contract/robots'
import type { Flag } from '@/contract/sharedConfig'
import { chatPrompt, referencePrompt } from '../models/prompts'
import type { Store } from '../store/store'
import { readSetting } from '../settings/records'
import { sensitiveWordsOf } from '../robotResources/wordRules'
import { WordFinder } from '../sensitiveWords/wordFinder'
import { chosenBy, offeredIn } from './choosing'
import { followFlow, goOnAfterSilence } from './flow'
import {
  newFlowMemory,
  type Act,
  type FlowMemory,
  type FlowNode,
  type FlowTurn,
  type Surroundings,
} from './flowRun'
import { entityIn, intentsIn, variableNamed } from './intents'
import { hotEntry, known, nearestTo, type Asked } from './known'
import { outsideOf, type Outside } from './outside'
import { answerSource, oneOf, questions, text, type Reply } from './replies'
import { lineFor, smallTalkIn } from './smallTalk'
import { sameText } from './tokens'
import { wantsPerson } from './wishes'
import type { Attempt, Writing } from './writing'

/** What it keeps in mind of a conversation. */
export interface Memory {
  flow?: FlowMemory
  /** How many questions in a row it didn't understand. */
  misses: number
  /** How many messages it has heard. */
  heard: number
  /** It has asked once more, as the visitor didn't reply. */
  hasAsked?: boolean
  /** The questions of the list that it offered last. */
  offered?: string[]
  /** What pictures and voice messages said, and messages with stars, by their ids. */
  understood?: Record<string, string>
  /** How many details of the customer are known to the group that gets them, and which ones this conversation told. */
  leads?: { robotid: number; told: number; own?: Record<string, string> }
}
export const newMemory = (): Memory => ({ misses: 0, heard: 0 })

/** To whom a conversation goes: `targets` with `allot` 1, and what happens when none of them is free. */
export interface TransferRule {
  allot: number
  targets: string
  unmatch: number
}

/** Who goes on when the AI employee doesn't. */
export type Next =
  /** `reason`: 0 not understood several times, 1 a keyword, 2 too many messages. */
  { to: 'agents'; reason: number; rule?: TransferRule; agents?: number[] } | { to: 'end' }

export interface Turn {
  replies: Reply[]
  /** The visitor's message that is answered, where there is one. */
  questionid?: number
  memory: Memory
  /** What it answers to, as far as words let it through; a model may hear more in it. */
  heard?: string
  next?: Next
  /** A question to which it knows nothing: it counts as not understood unless somebody else writes an answer. */
  open?: string
  /** The message passed the cap, for which visitors can be kept out. */
  isOverLimit?: boolean
  /** What a flow does beside talking, and where it goes when nothing is said. */
  acts?: Act[]
  silence?: FlowTurn['silence']
}

/** What can be asked of whoever writes. */
export type Visitor = Pick<Surroundings, 'now' | 'visitor' | 'fields' | 'isTalking'> & { lng?: string }

/** What an AI employee says before the visitor does. */
export function greet(store: Store, robotid: number): Reply[] {
  const { prologue, showhot, hottype, hottip, hotlist } = readSetting(store, 'dialog_start', robotid)
  const known = hottype ? hotlist : hotlist.filter((hot) => hotEntry(store, hot))
  const shown = hottype ? known : known.toSorted(() => Math.random() - 0.5).slice(0, 5)
  const list = shown.map(({ id = '0', question }) => ({ id: Number(id), question }))
  return [...(prologue ? [text(prologue)] : []), ...(showhot && list.length ? [questions(hottip, list)] : [])]
}

/** Answers one message of a visitor; test chats and live conversations are answered alike. */
export function answer(store: Store, robotid: number, asked: Asked, before: Memory, visitor: Visitor): Turn {
  const memory = { ...before, heard: before.heard + 1 }
  const limit = readSetting(store, 'rate_limit', robotid)
  if (limit.enable && memory.heard > limit.maxnum)
    return {
      replies: [text(limit.reply)],
      memory,
      next: limit.action ? { to: 'agents', reason: 2 } : { to: 'end' },
      isOverLimit: true,
    }

  const process = readSetting(store, 'dialog_process', robotid)
  if (asked.contenttype === contentType.img)
    return { replies: [text(process.imgenabled ? process.imgfailreply : process.imgoffreply)], memory }
  if (asked.contenttype === contentType.voice)
    return { replies: [text(process.voiceenabled ? process.voicefailreply : process.voiceoffreply)], memory }
  if (asked.contenttype !== contentType.txt) return { replies: [], memory }

  const checked = checkWords(store, robotid, asked.text)
  if (!checked.text) return { replies: checked.replies, memory }

  const next = handoverIn(store, robotid, checked.text)
  if (next) return { replies: checked.replies, memory: newMemory(), next }

  const said = chosenBy(before, checked.text) ?? checked.text
  const turn = respond(store, robotid, { ...asked, text: said }, memory, visitor)
  // What it offers first stands just above its first answer, and a "Thanks" takes no list away.
  const isStillThere = memory.heard === 1 || smallTalkIn(said)
  return {
    ...turn,
    replies: [...checked.replies, ...turn.replies],
    memory: {
      ...turn.memory,
      offered: offeredIn(turn.replies) ?? (isStillThere ? before.offered : undefined),
    },
    heard: checked.text,
  }
}

/** To whom a message leads by itself: by a keyword of the company's, or by a sign at which a person shall go on. */
export function handoverIn(store: Store, robotid: number, asked: string): Next | undefined {
  const rule = transferRule(store, robotid, asked)
  if (rule) return { to: 'agents', reason: 1, rule }
  const wish = wantsPerson(store, robotid, asked)
  return wish && { to: 'agents', reason: 2, rule: wish }
}

function respond(store: Store, robotid: number, asked: Asked, memory: Memory, visitor: Visitor): Turn {
  const process = readSetting(store, 'dialog_process', robotid)
  const outside = outsideOf(store, robotid)
  if (outside?.isFirst) {
    const [usual] = known(store, robotid, asked) ?? []
    if (!usual) return askedOutside(outside.agent, asked.text, memory, process.showlabel)
    const writing = writtenOutside(outside.agent, asked.text, process.showlabel)
    return { replies: [{ ...usual, writing }], memory: { ...memory, misses: 0 } }
  }

  // A question that was chosen from a list is answered, whatever the flow waits for.
  const led = asked.faqid ? undefined : followed(store, robotid, asked.text, memory.flow, visitor)
  const says = led && (led.replies.length > 0 || led.next !== undefined)
  const isLeading = says && (process.mode === 0 || led.next)
  const found = isLeading ? undefined : known(store, robotid, asked)
  const then = { ...memory, flow: led?.memory ?? memory.flow, ...(led?.isTaken && { misses: 0 }) }
  // Its question is still to come.
  if (led && !says && !found && visitor.isTalking) return { replies: [], memory: then }
  // Flows can end without a word, as outside the hours they were drawn for.
  if (!says && !found) {
    const turn = outside
      ? askedOutside(outside.agent, asked.text, then, process.showlabel)
      : unanswered(store, robotid, then, { said: asked.text, lng: visitor.lng, isTaken: led?.isTaken })
    // What answered a question of the flow needs no other answer.
    return { ...(led && afterFlow(led)), ...turn, ...(led?.isTaken && { open: undefined }) }
  }
  return {
    replies: [...(led?.replies ?? []), ...(found ?? [])],
    memory: { ...then, misses: 0 },
    ...(led && afterFlow(led)),
  }
}

/** What follows from a turn of a flow. */
export const afterFlow = ({ acts, silence, next }: FlowTurn): Pick<Turn, 'acts' | 'silence' | 'next'> => ({
  acts,
  silence,
  next: next?.to === 'agents' ? { ...next, reason: 2 } : next,
})

const around = (store: Store, visitor: Visitor): Surroundings => ({
  ...visitor,
  intentsIn: (said, isBreakingIn) => intentsIn(store, said, isBreakingIn),
  entityIn: (entityid, said) => entityIn(store, entityid, said),
  variableNamed: (name) => variableNamed(store, name),
})

function nodesOf(store: Store, robotid: number): FlowNode[] {
  const { fid } = readSetting(store, 'dialog_prepare', robotid)
  const flow = store.statement(`SELECT flow_data FROM flows WHERE id = ? AND owner = 'robots'`).get(fid) as
    { flow_data: string } | undefined
  return flow ? (JSON.parse(flow.flow_data) as FlowNode[]) : []
}

function followed(store: Store, robotid: number, said: string, before = newFlowMemory(), visitor: Visitor) {
  const nodes = nodesOf(store, robotid)
  return nodes.length ? followFlow(nodes, before, said, around(store, visitor)) : undefined
}

/** Goes on by itself where a flow was told to when nothing is said. */
export function breakSilence(
  store: Store,
  robotid: number,
  target: string,
  before: Memory,
  visitor: Visitor,
): Turn {
  const flow = before.flow ?? newFlowMemory()
  const turn = goOnAfterSilence(nodesOf(store, robotid), flow, target, around(store, visitor))
  return { replies: turn.replies, memory: { ...before, flow: turn.memory }, ...afterFlow(turn) }
}

/** What is left of a text with sensitive words, and what is said about them; nothing where it is stopped. */
function checkWords(store: Store, robotid: number, asked: string): { text: string; replies: Reply[] } {
  const { enabled, mode, msgs } = readSetting(store, 'reception_senrule', robotid)
  const finder = new WordFinder(enabled ? sensitiveWordsOf(store, robotid) : [])
  const places = [...finder.find(asked)]
  if (!places.length) return { text: asked, replies: [] }
  const reply = oneOf(msgs)
  const signs = Array.from({ length: asked.length }, (_, place) => asked[place]!)
  if (mode === 1) for (const [from, to] of places) signs.fill('*', from, to)
  return { text: mode === 0 ? '' : signs.join(''), replies: reply ? [text(reply)] : [] }
}

function transferRule(store: Store, robotid: number, asked: string): TransferRule | undefined {
  const said = sameText(asked)
  const { keywords } = readSetting(store, 'reception_transfer', robotid)
  return keywords.find(({ keyword, mode, state }) => {
    const word = sameText(keyword)
    return state && word && (mode ? said === word : said.includes(word))
  })
}

const writtenOutside = (outside: Outside, asked: string, showailabel: Flag): Writing => ({
  outside,
  system: '',
  asked,
  rounds: usualAnswering.contextrounds,
  source: answerSource.outside,
  showailabel,
})

const askedOutside = (agent: Outside, asked: string, memory: Memory, showailabel: Flag): Turn => ({
  replies: [{ ...text(''), writing: { ...writtenOutside(agent, asked, showailabel), isOnly: true } }],
  memory,
  open: asked,
})

/** What becomes of a turn once models and outside agents have written, or failed to. */
export function attempted(
  store: Store,
  robotid: number,
  { open, ...turn }: Turn,
  { replies, isMissed, chat }: Attempt,
  memory: Memory,
  visitor: Visitor,
): Turn {
  if (open === undefined) return { ...turn, replies, memory }
  if (!isMissed) return { ...turn, replies, memory: { ...memory, misses: 0 } }
  const wasOutside = turn.replies.some(({ writing }) => writing?.outside)
  const instead = wasOutside
    ? unanswered(store, robotid, memory, { said: open, lng: visitor.lng })
    : notUnderstood(store, robotid, memory, chat)
  return { ...turn, ...instead, replies: [...replies, ...instead.replies] }
}

/** Its knowledge has no sure answer. Small talk needs none; for all else a model may find one in what is nearest. */
function unanswered(
  store: Store,
  robotid: number,
  memory: Memory,
  { said, lng, isTaken }: { said: string; lng?: string; isTaken?: boolean },
): Turn {
  const { nomatch, fallbackguide } = readSetting(store, 'dialog_process', robotid)
  const talk = smallTalkIn(said)
  if (talk) {
    const line = (talk === 'greeting' && fallbackguide) || lineFor(talk, said, lng)
    const reply = text(line, { faqsource: { source: answerSource.phrase } })
    return { replies: [{ ...reply, ...(nomatch && { writing: chatting(store, robotid, said) }) }], memory }
  }
  if (!nomatch) return isTaken ? { replies: [], memory } : notUnderstood(store, robotid, memory)
  const references = nearestTo(store, robotid, said)
  const writing = { ...chatting(store, robotid, said, references), isOnly: true }
  return { replies: [{ ...text(''), writing }], memory, open: said }
}

/** Nobody has an answer: after several in a row it gives up. Until then it says a phrase, or what a model said. */
function notUnderstood(store: Store, robotid: number, before: Memory, chat?: Reply): Turn {
  const process = readSetting(store, 'dialog_process', robotid)
  const { fallbackenabled, fallbacklimit, fallbackguide, fallbackaction } = process
  const memory = { ...before, misses: before.misses + 1 }
  if (fallbackenabled && memory.misses >= fallbacklimit)
    return {
      replies: [text(fallbackguide, { faqsource: { source: answerSource.phrase } })],
      memory: { ...memory, misses: 0 },
      next: fallbackaction ? { to: 'end' } : { to: 'agents', reason: 0 },
    }
  if (chat) return { replies: [chat], memory }
  const phrase = oneOf(process.msgs) ?? (process.nomatch ? fallbackguide : '')
  return {
    replies: phrase ? [text(phrase, { faqsource: { source: answerSource.phrase } })] : [],
    memory,
  }
}

/** What a model says where it may chat; with references it answers from them, as far as they hold the answer. */
function chatting(store: Store, robotid: number, asked: string, references?: readonly string[]): Writing {
  const process = readSetting(store, 'dialog_process', robotid)
  const { contextrounds = usualAnswering.contextrounds } = readSetting(store, 'dialog_prepare', robotid).kbset
  const system = [
    readPrompt(process.prompt ?? chatPrompt),
    ...(references?.length ? [referencePrompt, '参考资料：', ...references] : []),
  ]
  return {
    choice: process.aiset,
    system: system.join('\n\n'),
    asked,
    rounds: contextrounds,
    source: answerSource.model,
    showailabel: process.showlabel,
    ...(references && { references: references.length }),
  }
}
