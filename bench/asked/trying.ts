import { answer } from '@/cloud/robots/answering/answer'
import { newMemory } from '@/cloud/robots/answering/memory'
import { answerSource } from '@/cloud/robots/answering/replies'
import { addFaq } from '@/cloud/robots/knowledge/faqs'
import type { Office } from '@/cloud/office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { contentType } from '@/contract/enums'
import type { Trade } from './trade'

/** What a visitor got: the answer, a list that has its question, the answer to something else, a list without it, or nothing. */
export type Outcome = 'answered' | 'offered' | 'wrong' | 'others' | 'unknown'

export interface Tried {
  asked: string
  /** The question of its entry; nothing where none knows it. */
  entry?: string
  outcome: Outcome
  got: string
}

/** Lets an AI employee with the usual settings, who knows a trade's entries and has no model, answer its customers. */
export function tryTrade(office: Office, { known, unknown }: Trade): Tried[] {
  const { store } = office
  const base = { name: 'known', btype: 0 as const, updateby: 1, updatetime: '' }
  const { id } = store.run(store.query.insertInto('knowledge_bases').values(base))
  const robot = { name: 'Robot', state: 0 as const, updatetime: '' }
  const { id: robotid } = store.run(store.query.insertInto('robots').values(robot))
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: String(id), btype: '0' }], fid: 0 }, robotid)
  store.write(() => {
    for (const [question, [content]] of Object.entries(known))
      addFaq(office, id, { question, similars: [], answer: [{ contenttype: '0', content }] })
  })

  const nobody = { now: new Date(), visitor: {}, fields: {} }
  const tried = (asked: string, entry?: string): Tried => {
    const message = { text: asked, contenttype: contentType.txt }
    const { replies } = answer(store, robotid, message, newMemory(), nobody)
    const [reply] = replies
    const { content = '', list } = (reply?.content ?? {}) as { content?: string; list?: { text: string }[] }
    const got = list ? list.map(({ text }) => text).join(' / ') : content
    if (list)
      return { asked, entry, got, outcome: list.some(({ text }) => text === entry) ? 'offered' : 'others' }
    if (reply?.extra?.faqsource?.source !== answerSource.faq) return { asked, entry, got, outcome: 'unknown' }
    const isRight = entry !== undefined && known[entry]![0] === content
    return { asked, entry, got, outcome: isRight ? 'answered' : 'wrong' }
  }
  return [
    ...Object.entries(known).flatMap(([entry, [, ...asked]]) => asked.map((text) => tried(text, entry))),
    ...unknown.map((text) => tried(text)),
  ]
}
