import { contentType } from '@/contract/enums'
import type { MessageContents, MessageExtra } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import type { Writing } from './models/writing'

/** Where an answer comes from, as agents see it beside a test. */
export const answerSource = { faq: 0, document: 1, flow: 2, outside: 3, phrase: 4, model: 5 } as const

/** What an AI employee says: a message, and where it has it from. */
export interface Reply {
  contenttype: number
  content: object
  extra?: MessageExtra & { faqsource?: { source: number; id?: number }; aigenerated?: 0 | 1 }
  /** The goods of which it tells. */
  goods?: string[]
  /** What a large model may say instead. */
  writing?: Writing
  /** Seconds after what was said before. */
  delay?: number
  /** Stays unsaid when the visitor has written meanwhile. */
  onlyUnasked?: boolean
}

/** The entry whose answer is among replies. */
export const toldIn = (replies: readonly Reply[]): number | undefined =>
  replies.find(({ extra }) => extra?.faqsource?.source === answerSource.faq)?.extra?.faqsource?.id

export const formatted = (content: string, extra?: Reply['extra']): Reply => ({
  contenttype: contentType.txt,
  content: { content } satisfies MessageContents['txt'],
  extra,
})

/** Plain text: what looks like markup in it is shown as it was written. */
export const text = (content: string, extra?: Reply['extra']): Reply =>
  formatted(plainAsMarkup(content), extra)

export const oneOf = <Entry>(list: readonly Entry[]) => list[Math.floor(Math.random() * list.length)]

export const questions = (content: string, list: readonly { id: number; question: string }[]): Reply => ({
  contenttype: contentType.txtlist,
  content: { content, list: list.map(({ id, question }) => ({ id: String(id), text: question })) },
})
