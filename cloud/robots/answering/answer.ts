import { contentType } from '@/contract/enums'
import { phraseFor } from '../aiEmployees/phrases'
import { checkWords } from '@/cloud/conversations/sensitiveWords/forRobots'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { chosenBy, offeredIn } from './choosing'
import { handoverIn } from './handingOver'
import { goodsNamed, hotEntry, type Asked } from './lookup/known'
import type { Memory } from './memory'
import { afterFlow, respond } from './order'
import { oneOf, questions, text, toldIn, type Reply } from './replies'
import type { Act, FlowTurn, Surroundings } from './flow/flowTurn'
import { afterSilence, flowOf } from './flow/following'
import { isNumber } from '@/cloud/language/words/places'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'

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
  /** The open question of a flow has taken the message for its answer. */
  isTaken?: boolean
  /** A question to which it knows nothing: unless somebody else writes an answer, it goes on after what it has tried. */
  open?: string
  tried?: number
  /** The same where it has a document that a model reads first: the answer may not be there. With what was missed before. */
  doubted?: { open: string; misses: number }
  /** What a model said that found no answer. */
  chat?: Reply
  /** The message passed the cap, for which visitors can be kept out. */
  isOverLimit?: boolean
  /** What a flow does beside talking, and where it goes when nothing is said. */
  acts?: Act[]
  silence?: FlowTurn['silence']
}

/** What can be asked of whoever writes. */
export type Visitor = Pick<Surroundings, 'now' | 'visitor' | 'fields' | 'filledIn' | 'isTalking'> & {
  lng?: string
}

const MOST_ENTRIES = 5

/** As many as visitors are shown, by chance where there are more. */
function someOf<Entry>(list: readonly Entry[]): readonly Entry[] {
  if (list.length <= MOST_ENTRIES) return list
  const places = Array.from(list, (_, place) => ({ place, by: Math.random() })).sort((a, b) => a.by - b.by)
  return places.slice(0, MOST_ENTRIES).map(({ place }) => list[place]!)
}

/** What an AI employee says before the visitor does. */
export function greet(store: Store, robotid: number): Reply[] {
  const { prologue, showhot, hottype, hottip, hotlist } = readSetting(store, 'dialog_start', robotid)
  const known = hottype ? hotlist : hotlist.filter((hot) => hotEntry(store, hot))
  const list = (hottype ? known : someOf(known)).map(({ id = '0', question }) => ({
    id: Number(id),
    question,
  }))
  return [...(prologue ? [text(prologue)] : []), ...(showhot && list.length ? [questions(hottip, list)] : [])]
}

/** Answers one message of a visitor; test chats and live conversations are answered alike. */
export function answer(store: Store, robotid: number, asked: Asked, before: Memory, visitor: Visitor): Turn {
  const memory = { ...before, heard: before.heard + 1 }
  const limit = readSetting(store, 'rate_limit', robotid)
  if (limit.enable && memory.heard > limit.maxnum)
    return {
      replies: [text(phraseFor(limit.reply, visitor.lng))],
      memory,
      next: limit.action ? { to: 'agents', reason: 2 } : { to: 'end' },
      isOverLimit: true,
    }

  const process = readSetting(store, 'dialog_process', robotid)
  const say = (phrase: string) => ({ replies: [text(phraseFor(phrase, visitor.lng))], memory })
  if (asked.contenttype === contentType.img)
    return say(process.imgenabled ? process.imgfailreply : process.imgoffreply)
  if (asked.contenttype === contentType.voice)
    return say(process.voiceenabled ? process.voicefailreply : process.voiceoffreply)
  // Films, files, links and cards are for people.
  if (asked.contenttype !== contentType.txt) return { replies: [], memory, next: { to: 'agents', reason: 0 } }

  const checked = checkWords(store, robotid, asked.text)
  const phrase = oneOf(checked.phrases)
  const replies = phrase ? [text(phrase)] : []
  // It gets no answer, but nobody's wish for a person goes unheard.
  if (!checked.text) return { replies, memory, next: handoverIn(store, robotid, asked.text)?.next }

  const isForFlow =
    isNumber(checked.text) && flowOf(store, robotid, checked.text, before.flow, visitor)?.takesNumber
  const chosen = isForFlow ? undefined : chosenBy(before, checked.text)
  const heard = { ...asked, before, text: checked.text, ...chosen, isChosen: chosen !== undefined }
  const turn = respond(store, robotid, heard, memory, visitor)
  // What it offers first stands just above its first answer, and a "Thanks" takes no list away; a question of the flow does.
  const hasAsked = turn.memory.flow?.at !== undefined && turn.memory.flow.at !== before.flow?.at
  const isStillThere = !hasAsked && (memory.heard === 1 || smallTalkIn(heard.text))
  const list = offeredIn(turn.replies)
  const { offered, offeredids } = list ?? (isStillThere ? before : {})
  const id = toldIn(turn.replies)
  const times = id === before.told?.id ? (before.told?.times ?? 0) + 1 : 1
  const told = id === undefined ? undefined : { id, times }
  const goods =
    turn.replies.find((reply) => reply.goods)?.goods ?? goodsNamed(store, robotid, heard.text) ?? before.goods
  const about = id ?? list?.offeredids?.[0] ?? before.about
  return {
    ...turn,
    replies: [...replies, ...turn.replies],
    memory: { ...turn.memory, offered, offeredids, said: checked.text, about, told, goods },
    heard: checked.text,
  }
}

/** Goes on by itself where a flow was told to when nothing is said. */
export function breakSilence(
  store: Store,
  robotid: number,
  target: string,
  before: Memory,
  visitor: Visitor,
): Turn {
  const turn = afterSilence(store, robotid, target, before.flow, visitor)
  return { replies: turn.replies, memory: { ...before, flow: turn.memory }, ...afterFlow(turn) }
}
