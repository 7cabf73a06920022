import { contentType } from '@/contract/enums'
import type { MessageContents, MessageExtra } from '@/contract/message'
import type { SettingValue } from '@/contract/settings'
import type { Store } from '../store/store'
import { readSetting } from '../settings/records'
import { anyAnswer, knowledgeOf } from './knowledge'
import { sameText } from './likeness'

/** Where an answer comes from, as agents see it beside a test. */
export const answerSource = { faq: 0, document: 1, flow: 2, outside: 3, phrase: 4, model: 5 } as const

/** What an AI employee says: a message, and where it has it from. */
export interface Reply {
  contenttype: number
  content: object
  extra?: MessageExtra & { faqsource?: { source: number; id?: number }; aigenerated?: 0 | 1 }
}

/** What it keeps in mind of a conversation. */
export interface Memory {
  /** How many questions in a row it didn't understand. */
  misses: number
  /** How many messages it has heard. */
  heard: number
}
export const newMemory = (): Memory => ({ misses: 0, heard: 0 })

export interface Asked {
  /** Empty for anything but text. */
  text: string
  contenttype: number
  /** A question that was chosen from a list. */
  faqid?: number
}

type TransferRule = SettingValue<'reception_transfer'>['keywords'][number]

/** Who goes on when the AI employee doesn't. */
export type Next =
  /** `reason`: 0 not understood several times, 1 a keyword, 2 too many messages. */
  { to: 'agents'; reason: number; rule?: TransferRule } | { to: 'end' }

export interface Turn {
  replies: Reply[]
  memory: Memory
  next?: Next
  /** The message passed the cap, for which visitors can be kept out. */
  isOverLimit?: boolean
}

const text = (content: string, extra?: Reply['extra']): Reply => ({
  contenttype: contentType.txt,
  content: { content } satisfies MessageContents['txt'],
  extra,
})

const oneOf = <Entry>(list: readonly Entry[]) => list[Math.floor(Math.random() * list.length)]

const questions = (content: string, list: readonly { id: number; question: string }[]): Reply => ({
  contenttype: contentType.txtlist,
  content: { content, list: list.map(({ id, question }) => ({ id: String(id), text: question })) },
})

/** How alike questions must be, and how many are offered, as long as nobody has set it. */
const usual = {
  faqscore: 0.6,
  faqclarifyenabled: 1,
  faqclarifyscore: 0.4,
  faqclarifycount: 3,
  faqclarifytip: '请选择您想了解的内容：',
  score: 0.6,
}

/** What an AI employee says before the visitor does. */
export function greet(store: Store, robotid: number): Reply[] {
  const { prologue, showhot, hottype, hottip, hotlist } = readSetting(store, 'dialog_start', robotid)
  const shown = hottype ? hotlist : hotlist.toSorted(() => Math.random() - 0.5).slice(0, 5)
  const list = shown.map(({ id = '0', question }) => ({ id: Number(id), question }))
  return [...(prologue ? [text(prologue)] : []), ...(showhot && list.length ? [questions(hottip, list)] : [])]
}

/** Answers one message of a visitor; test chats and live conversations are answered alike. */
export function answer(store: Store, robotid: number, asked: Asked, before: Memory): Turn {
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

  const rule = transferRule(store, robotid, asked.text)
  if (rule) return { replies: [], memory: newMemory(), next: { to: 'agents', reason: 1, rule } }

  const found = known(store, robotid, asked)
  if (found) return { replies: found, memory: { ...memory, misses: 0 } }
  return notUnderstood(store, robotid, memory)
}

function transferRule(store: Store, robotid: number, asked: string): TransferRule | undefined {
  const said = sameText(asked)
  const { keywords } = readSetting(store, 'reception_transfer', robotid)
  return keywords.find(({ keyword, mode, state }) => {
    const word = sameText(keyword)
    return state && word && (mode ? said === word : said.includes(word))
  })
}

/** What its knowledge says: an answer, questions to choose from, or a passage word for word. */
function known(store: Store, robotid: number, asked: Asked): Reply[] | undefined {
  const { kbs, kbset } = readSetting(store, 'dialog_prepare', robotid)
  const set = { ...usual, ...kbset }
  const { faqs, passages, entries } = knowledgeOf(
    store,
    kbs.map(({ id }) => Number(id)),
  )
  const chosen = asked.faqid ? entries.get(asked.faqid) : undefined
  const found = chosen ? [{ entry: chosen, score: 1 }] : faqs.search(asked.text, 10)
  const [best] = found
  if (best && best.score >= set.faqscore) {
    const given = anyAnswer(best.entry.answer)
    const faqsource = { source: answerSource.faq, id: best.entry.id }
    if (given?.contenttype === '2')
      return [
        {
          contenttype: contentType.img,
          content: { url: given.url, thumburl: given.thumburl },
          extra: { faqsource },
        },
      ]
    if (given) return [text(given.content, { faqsource })]
  }

  const [passage] = passages.search(asked.text, 1)
  if (passage && passage.score >= set.score)
    return [text(passage.entry.text, { faqsource: { source: answerSource.document, id: passage.entry.id } })]

  const near = set.faqclarifyenabled ? found.filter(({ score }) => score >= set.faqclarifyscore) : []
  const offered = near.slice(0, set.faqclarifycount).map(({ entry }) => entry)
  return offered.length ? [questions(set.faqclarifytip, offered)] : undefined
}

function notUnderstood(store: Store, robotid: number, before: Memory): Turn {
  const process = readSetting(store, 'dialog_process', robotid)
  const memory = { ...before, misses: before.misses + 1 }
  const { fallbackenabled, fallbacklimit, fallbackguide, fallbackaction } = process
  if (fallbackenabled && memory.misses >= fallbacklimit)
    return {
      replies: [text(fallbackguide, { faqsource: { source: answerSource.phrase } })],
      memory: { ...memory, misses: 0 },
      next: fallbackaction ? { to: 'end' } : { to: 'agents', reason: 0 },
    }
  const phrase = oneOf(process.msgs)
  return { replies: phrase ? [text(phrase, { faqsource: { source: answerSource.phrase } })] : [], memory }
}
