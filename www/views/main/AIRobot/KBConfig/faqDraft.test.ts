/*
 * Plays a save against a stored entry that changes meanwhile, with a transport that answers in
 * place of the host. Changes to different fields are saved without a question; a change to the
 * same field needs the agent's consent.
 */
import { beforeAll, expect, it } from 'vitest'
import type { Faq } from '@/contract/knowledge'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/common/requests/api'
import { answerQuestion } from '@/www/shared/prompts'
import { draftOf, openFaq } from './faqDraft'

beforeAll(() => Main_MultiLang.load('en'))

it('asks before it replaces what somebody else has written meanwhile', async () => {
  const answerWith = (content: string) => JSON.stringify([{ contenttype: '0', content }])
  const seen = { id: 1, question: 'When?', similars: '[]', answer: answerWith('At nine.') } as Faq
  const stored = { ...seen }
  const sent: string[] = []
  useTransport({
    send(_host, operation) {
      sent.push(operation)
      const list = operation === 'getFAQList' ? [stored] : [{ id: 1, name: 'Base' }]
      const page = (globalThis as unknown as { JSFAQ: Record<string, (answer: object) => void> }).JSFAQ
      // Answers one microtask later, so that `send` has returned before the callback runs, as with
      // a real host.
      void Promise.resolve().then(() => page[`${operation}Callback`]!({ code: 1, list, count: list.length }))
    },
  } as Parameters<typeof useTransport>[0])

  const save = (question: string) => {
    const draft = draftOf(seen)
    const record = openFaq(1, draft)
    draft.question = question
    return record.save()
  }
  expect(await save('Since when?')).toBe(true)
  // Somebody else changed the answer while the draft changes the question, so nothing collides.
  Object.assign(stored, { answer: answerWith('At ten.') })
  expect(await save('Since when?')).toBe(true)
  Object.assign(stored, { question: 'From when on?' })
  for (const mayReplace of [false, true]) {
    const saving = save('Since when?')
    // Lets the waiting requests finish, so that the question is open before it is answered.
    await new Promise(setImmediate)
    answerQuestion(mayReplace)
    expect(await saving).toBe(mayReplace)
  }
  // Two saves without a question and the one that was allowed make three; the one that was
  // declined sent no update.
  expect(sent.filter((operation) => operation === 'updateFAQ')).toHaveLength(3)
})
