import { contentType, msgType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import type { ModelChoice } from '@/contract/settings/robots'
import type { Flag } from '@/contract/sharedConfig'
import { linesOf } from '@/contract/text/markupWords'
import { askAt, connectedPlace, marked, withoutThoughts, type Said } from '@/cloud/language/models/asking'
import { withoutUsual } from '@/cloud/language/models/texts'
import { markdownAsMarkup } from '@/cloud/language/models/markdown'
import type { Office } from '../../../office'
import type { Store } from '@/cloud/ground/store/store'
import { inventsDetail, saysTheSame, type Source } from '@/cloud/language/models/keepingTo'
import { newMemory, remember, type Memory } from '../memory'
import { askOutside, type Outside } from './outside'
import { answerSource, formatted, type Reply } from '../replies'

/** What a large model may say in the place of a reply, where the company has an account for it. */
export interface Writing {
  choice?: ModelChoice
  /** An outside agent that answers instead of a model. */
  outside?: Outside
  /** Its instruction, with what was found. */
  system: string
  asked: string
  /** How many earlier questions with their answers it gets. */
  rounds: number
  /** Where the answer comes from, when the model has written it. */
  source: number
  /** How many milliseconds it gets, where there is a good answer without it. */
  longest?: number
  /** The company's own answer, which stays where the model says something else. */
  told?: string
  /** The reply is what it was given to answer from. That is said where it refuses: then it marks nothing. */
  isGiven?: true
  /** Where it fails nothing was found that could be said instead. */
  isOnly?: boolean
  /** How many texts it gets in which the answer may stand; it marks whether it does. */
  references?: number
  showailabel: Flag
}

/** How long a model gets where something good can be said without it. */
export const LONGEST_WITHOUT_NEED = 5_000

const MOST_REMEMBERED = 60

/** Whether somebody shall write; what only others can say has to be tried even where nobody is connected. */
export const canWrite = (office: Office, replies: readonly Reply[]): boolean =>
  replies.some(
    ({ writing }) => writing && (writing.isOnly || writing.outside || connectedPlace(office, writing.choice)),
  )

export interface Attempt {
  replies: Reply[]
  /** Nobody has written what only others could answer. */
  isMissed: boolean
  /** What a model said that found no answer. */
  chat?: Reply
  /** What outside agents have called this conversation now, by their apps. */
  threads: Record<string, string>
}

/** The replies as models write them. Where one is slow, refuses or fails, the reply stays as it was found. */
export async function written(
  office: Office,
  replies: readonly Reply[],
  said: readonly Said[],
  signal: AbortSignal,
  before: Memory,
  /** How many milliseconds the visitor has waited already. */
  waited = 0,
): Promise<Attempt> {
  let chat: Reply | undefined
  const threads: Attempt['threads'] = {}
  const attempts = await Promise.all(
    replies.map(async ({ writing, ...reply }): Promise<Reply | undefined> => {
      const place = writing && connectedPlace(office, writing.choice)
      if (!writing || !(place || writing.outside)) return writing?.isOnly ? undefined : reply
      const {
        system,
        asked,
        rounds,
        source,
        showailabel,
        outside,
        longest,
        isOnly,
        references,
        told,
        isGiven,
      } = writing
      const earlier = rounds ? said.slice(-2 * rounds) : []
      const messages: Said[] = [
        ...(system ? [{ role: 'system' as const, content: system }] : []),
        ...earlier,
        { role: 'user', content: asked },
      ]
      try {
        const toldBy = async (agent: Outside) => {
          const { appid } = agent
          const { text, thread } = await askOutside(office, agent, messages, signal, before.threads?.[appid])
          if (thread) threads[appid] = thread
          return withoutThoughts(text)
        }
        const content = await (outside ? toldBy(outside) : askAt(place!, messages, signal, longest, waited))
        // Elsewhere such a sign is one of its own words.
        const marks = told || isGiven || references
        const { mark, words } = marks ? marked(content) : { mark: undefined, words: content }
        const isMissing = references === 0 || (!told && mark === '0')
        const isElse =
          (told && !saysTheSame(told, words)) ||
          (isGiven && !mark) ||
          (!outside && inventsDetail(words, sourceOf(messages)))
        if (!words || isElse) return isOnly || isMissing ? undefined : reply
        const faqsource = isMissing ? { source: answerSource.model } : { ...reply.extra?.faqsource, source }
        const extra = { ...reply.extra, faqsource, aigenerated: 1 as const, showailabel }
        const written = formatted(markdownAsMarkup(words, outside !== undefined), extra)
        if (!isMissing) return written
        chat = written
        return undefined
      } catch (error) {
        office.log.error('the model of an AI employee', error)
        return isOnly ? undefined : reply
      }
    }),
  )
  const there = attempts.filter((reply) => reply !== undefined)
  return { replies: there, isMissed: there.length < attempts.length, chat, threads }
}

/** What the company has told a model, and what it heard. */
export const sourceOf = (messages: readonly Said[]): Source => ({
  texts: messages.flatMap(({ role, content }) => (role === 'user' ? [] : withoutUsual(content))),
  heard: messages.flatMap(({ role, content }) => (role === 'user' ? content : [])),
})

const EARLIER = `SELECT id, msgtype, content FROM messages WHERE sessionid = ? AND id < ?
  AND contenttype IN (${contentType.txt}, ${contentType.img}, ${contentType.voice})
  AND msgtype IN (${msgType.visitormsg}, ${msgType.robotmsg}) ORDER BY id DESC LIMIT ${MOST_REMEMBERED}`

const EARLIER_IN_TEST = `SELECT id, msgtype, content FROM robot_test_messages WHERE robotid = ? AND id < ?
  AND msgtype IN (${msgType.visitormsg}, ${msgType.robotmsg}) ORDER BY id DESC LIMIT ${MOST_REMEMBERED}`

interface Earlier {
  id: number
  msgtype: number
  content: string
}

/** What nobody could put into words is left out. */
const toSaid = (rows: Earlier[], { understood = {} }: Memory): Said[] =>
  rows.reverse().flatMap(({ id, msgtype, content }): Said[] => {
    const text = understood[id] ?? (JSON.parse(content) as Partial<MessageContents['txt']>).content
    if (!text) return []
    if (msgtype === msgType.visitormsg) return [{ role: 'user', content: text }]
    return [{ role: 'assistant', content: linesOf(text, '[IMG]') }]
  })

/** What was said in a conversation, or before one of its messages. */
export const saidIn = (store: Store, sessionid: string, before = Number.MAX_SAFE_INTEGER): Said[] =>
  toSaid(store.statement(EARLIER).all(sessionid, before) as Earlier[], remember(store, sessionid))

export const saidInTest = (store: Store, robotid: number, question: number): Said[] =>
  toSaid(store.statement(EARLIER_IN_TEST).all(robotid, question) as Earlier[], newMemory())
