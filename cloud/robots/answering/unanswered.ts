import { contactsIn } from '@/contract/contacts'
import { usualAnswering } from '@/contract/robots'
import { readPrompt } from '@/contract/models'
import type { Flag } from '@/contract/sharedConfig'
import { chatPrompt, referencePrompt } from '@/cloud/language/models/prompts'
import { phraseFor } from '../aiEmployees/phrases'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import type { Turn } from './answer'
import { offeredIn } from './choosing'
import { nearestTo } from './lookup/known'
import type { Want } from '@/cloud/language/words/meaning/learnt'
import type { Memory } from './memory'
import type { Outside } from './models/outside'
import { answerSource, oneOf, text, type Reply } from './replies'
import { LONGEST_WITHOUT_NEED, type Writing } from './models/writing'
import { asksSomething, mayAsk } from '@/cloud/language/words/asking'
import { languageOf, lineFor, localNumberIn, smallTalkIn } from '@/cloud/language/words/smallTalk'

/** A message to which neither the flow nor the knowledge has a sure answer. */
export interface Unanswered {
  store: Store
  robotid: number
  memory: Memory
  said: string
  lng?: string
  /** An outside agent that is still to be asked. */
  outside?: Outside
  /** A flow has taken it for the answer to its question. */
  isTaken?: boolean
  /** What a model said that found no answer. */
  chat?: Reply
  /** What is wanted that no company writes down. */
  want?: Want
  /** Questions that come near. */
  list: () => Reply | undefined
}

/** What can be said to it, if anything. */
export type Resort = (message: Unanswered) => Turn | undefined

/** How it shall go on, with its phrases as this visitor reads them. */
function processOf({ store, robotid, said, lng }: Unanswered) {
  const process = readSetting(store, 'dialog_process', robotid)
  const language = languageOf(said, lng)
  return {
    ...process,
    msgs: process.msgs.map((phrase) => phraseFor(phrase, language)),
    fallbackguide: phraseFor(process.fallbackguide, language),
  }
}

export const writtenOutside = (outside: Outside, asked: string, showailabel: Flag): Writing => ({
  outside,
  system: '',
  asked,
  rounds: usualAnswering.contextrounds,
  source: answerSource.outside,
  showailabel,
})

export const askedOutside = (agent: Outside, asked: string, memory: Memory, showailabel: Flag): Turn => ({
  replies: [{ ...text(''), writing: { ...writtenOutside(agent, asked, showailabel), isOnly: true } }],
  memory,
  open: asked,
})

const saidTo = { person: undefined, nothing: 'agreed', hearing: 'agreed', greeting: 'greeting' } as const

/** A greeting, thanks and the like need no answer that is known. */
export const smallTalk: Resort = (message) => {
  const { said, lng, memory, outside } = message
  const { nomatch, fallbackguide, showlabel } = processOf(message)
  const isQuestion = message.want === 'hearing' && (mayAsk(said) || message.list())
  const isMeant = message.want && !leavesContact(said) && !isQuestion
  const talk = smallTalkIn(said) ?? (isMeant ? saidTo[message.want!] : undefined)
  if (!talk) return undefined
  const line = (talk === 'greeting' && fallbackguide) || lineFor(talk, said, lng)
  const writing = outside
    ? writtenOutside(outside, said, showlabel)
    : nomatch
      ? { ...chatting(message), longest: LONGEST_WITHOUT_NEED }
      : undefined
  return { replies: [{ ...text(line, { faqsource: { source: answerSource.phrase } }), writing }], memory }
}

/** A model may find the answer in the nearest entries. */
export const foundInNearest: Resort = (message) => {
  const { store, robotid, said, memory, outside } = message
  if (!processOf(message).nomatch) return undefined
  const references = nearestTo(store, robotid, said)
  // Where there is nothing to search it would only chat.
  if (!references.length && outside) return undefined
  const writing = { ...chatting(message, references), isOnly: true }
  return { replies: [{ ...text(''), writing }], memory, open: said }
}

/** A list of questions counts as a miss until one of them is chosen. */
export const offered: Resort = (message) => {
  const { memory } = message
  const { fallbackenabled, fallbacklimit } = processOf(message)
  const list = fallbackenabled && memory.misses >= fallbacklimit ? undefined : message.list()
  return (
    list && {
      replies: [list],
      memory: { ...memory, misses: memory.misses + 1, ...offeredIn([list]) },
    }
  )
}

export const saidOutside: Resort = (message) =>
  message.outside && askedOutside(message.outside, message.said, message.memory, processOf(message).showlabel)

/** Whether somebody leaves a number or an address beside what they want. Who asks something waits for more than thanks. */
const leavesContact = (said: string): boolean =>
  !asksSomething(said) && (contactsIn(said).length > 0 || localNumberIn(said) !== undefined)

/** Nobody has an answer: after several in a row it gives up. Until then it says what a model said, or a phrase. */
export const notUnderstood = (message: Unanswered): Turn => {
  const { memory: before, chat } = message
  const process = processOf(message)
  const { fallbackenabled, fallbacklimit, fallbackguide, fallbackaction } = process
  const memory = { ...before, misses: before.misses + 1 }
  if (fallbackenabled && memory.misses >= fallbacklimit)
    return {
      replies: [text(fallbackguide, { faqsource: { source: answerSource.phrase } })],
      memory: { ...memory, misses: 0 },
      next: fallbackaction ? { to: 'end' } : { to: 'agents', reason: 0 },
    }
  if (chat) return { replies: [chat], memory }
  const phrase = leavesContact(message.said)
    ? lineFor('contact', message.said, message.lng)
    : (oneOf(process.msgs) ?? (process.nomatch ? fallbackguide : ''))
  return {
    replies: phrase ? [text(phrase, { faqsource: { source: answerSource.phrase } })] : [],
    memory,
  }
}

/** Somebody wants a person, and it isn't told to hand over for that: it counts like what it doesn't understand. */
export const refusedPerson = (message: Unanswered): Turn => {
  const { fallbackguide } = processOf(message)
  const guide = text(fallbackguide, { faqsource: { source: answerSource.phrase } })
  return notUnderstood({ ...message, chat: fallbackguide ? guide : undefined })
}

/** What a model says where it may chat; with references it answers from them, as far as they hold the answer. */
function chatting(message: Unanswered, references?: readonly string[]): Writing {
  const { store, robotid, said } = message
  const process = processOf(message)
  const { contextrounds = usualAnswering.contextrounds } = readSetting(store, 'dialog_prepare', robotid).kbset
  const system = [
    readPrompt(process.prompt ?? chatPrompt),
    ...(references?.length ? [referencePrompt, '参考资料：', ...references] : []),
  ]
  return {
    choice: process.aiset,
    system: system.join('\n\n'),
    asked: said,
    rounds: contextrounds,
    source: answerSource.model,
    showailabel: process.showlabel,
    ...(references && { references: references.length }),
  }
}
