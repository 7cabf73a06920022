import { z } from 'zod'
import { numeric, text } from './schemas'

/** A message of a test chat with an AI employee. */
export interface TestMessage {
  /** 2 the tester, 17 what is said by itself, 18 the AI employee. */
  msgtype: number
  clientmsgid: string
  /** `TestContent` as JSON text. */
  content: string
}

export interface TestContent {
  content: string
  contenttype: number
  /** `TestExtra` as JSON text. */
  extra?: string
  list?: { id: string; text: string }[]
  url?: string
}

export interface TestExtra {
  prologue?: 1
  hot?: 1
  faqsource?: { source: number; id?: number }
  aigenerated?: 0 | 1
  showailabel?: 0 | 1
  /** In the place of a text: a visitor would get a person now, or the conversation would end. */
  next?: 'agents' | 'end'
  /** Below an answer of a flow; pressing one of "send" says its content, or else its title. */
  buttons?: { title: string; acttype?: string; content?: string }[]
}

export const testQuestion = z.object({
  robotid: numeric,
  clientmsgid: z.union([z.number(), text(40, 1)]).transform(String),
  contenttype: z.literal(0),
  content: text(2_000, 1),
  /** `{ faqid }` as JSON text, for a question that was chosen. */
  extra: text(200).optional(),
})
