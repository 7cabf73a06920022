/*
 * Runs saveDraft against a host of its own: send answers through the published JSFAQ callbacks
 * from one stored entry, which the test changes between saves as somebody else would.
 */
import { beforeAll, expect, it } from 'vitest'
import type { Faq } from '@/contract/knowledge'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/modules/common/requests/api'
import { answerQuestion } from '@/www/shared/prompts'
import { draftOf, saveDraft } from './faqDraft'

beforeAll(() => Main_MultiLang.load('en'))

it('asks before it replaces what somebody else has written meanwhile', async () => {
  const answerWith = (content: string) => JSON.stringify([{ contenttype: '0', content }])
  const seen = { id: 1, question: 'When?', similars: '[]', answer: answerWith('At nine.') } as Faq
  const stored = { ...seen }
  const sent: string[] = []
  useTransport({
    send(_host, operation, { question }: Faq) {
      sent.push(operation)
      // Once the stored question reads 'From when on?', a search for 'When?' finds nothing, so the
      // list is empty.
      const list = stored.question.includes(question) ? [stored] : []
      const page = (globalThis as unknown as { JSFAQ: Record<string, (answer: object) => void> }).JSFAQ
      // Comes a microtask later, after send has returned.
      void Promise.resolve().then(() => page[`${operation}Callback`]!({ code: 1, list, count: list.length }))
    },
  } as Parameters<typeof useTransport>[0])

  expect(await saveDraft(1, draftOf(seen))).toBe(true)
  const changes = [{ answer: answerWith('At ten.') }, { answer: seen.answer, question: 'From when on?' }]
  for (const [change, mayReplace] of changes.flatMap((one) => [
    [one, false] as const,
    [one, true] as const,
  ])) {
    Object.assign(stored, change)
    const saving = saveDraft(1, draftOf(seen))
    // Lets the answers through first, so the question is open when the next line replies to it.
    await new Promise(setImmediate)
    answerQuestion(mayReplace)
    expect(await saving).toBe(mayReplace)
  }
  // One save without a conflict and two agreed replacements; a refusal sends no update.
  expect(sent.filter((operation) => operation === 'updateFAQ')).toHaveLength(3)
})
