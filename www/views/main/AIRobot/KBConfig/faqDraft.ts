/*
 * Turns a stored FAQ entry into a draft for its form and back again. `draftOf` unpacks the JSON
 * texts of an entry, and `saveDraft` checks the draft, drops what is blank and packs the rest for
 * `saveFaq`. `openFaq` ties both to a record that can look up the stored entry before it is
 * replaced, and `generateSimilars` fills the same draft with further wordings.
 */
import { LONGEST_ANSWER, MOST_SIMILARS, type Faq, type FaqAnswer } from '@/contract/knowledge'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { htmlToPlain } from '@/www/common/util/plainText'
import { openRecord, placeAmong } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { otherWordings } from '../otherWordings'
import { basesOf } from '../knowledgeBase'
import { findFaq, saveFaq } from './faq'

const { getLngStr } = Knowledge_MultiLang

/** So many at once. */
const GENERATED = 5

export interface AnswerDraft {
  /**
   * Tells the answers of a form apart; it is counted up in this module and is not stored.
   */
  key: number
  kind: FaqAnswer['contenttype']
  content: string
  picture?: { url: string; thumburl?: string }
}

export interface FaqDraft {
  /** None for a new one. */
  id?: number
  question: string
  similars: string[]
  answers: AnswerDraft[]
}

let lastKey = 0
export const newAnswer = (kind: AnswerDraft['kind'], given: Partial<AnswerDraft> = {}): AnswerDraft => ({
  key: ++lastKey,
  kind,
  content: '',
  ...given,
})

export const newFaq = (): FaqDraft => ({ question: '', similars: [], answers: [] })

export const draftOf = ({ id, question, similars, answer }: Faq): FaqDraft => ({
  id,
  question,
  similars: JSON.parse(similars) as string[],
  answers: (JSON.parse(answer) as FaqAnswer[]).map((one) =>
    one.contenttype === '2'
      ? newAnswer('2', { picture: { url: one.url, thumburl: one.thumburl } })
      : newAnswer(one.contenttype, { content: one.content }),
  ),
})

/** An answer as it is stored; nothing for one that says nothing. A picture says something without any words. */
function answerOf({ kind, content, picture }: AnswerDraft): FaqAnswer | undefined {
  if (kind === '2') return picture && { contenttype: '2', url: picture.url, thumburl: picture.thumburl ?? '' }
  // Markup alone is no content: '<p> </p>' counts as blank, while an image tag without any words
  // counts as filled.
  const isFilled = kind === '0' ? content.trim() : htmlToPlain(content).trim() || /<img\b/i.test(content)
  return isFilled ? { contenttype: kind, content } : undefined
}

/**
 * Only this kind is measured, and by its plain text, so tags don't use up the limit.
 */
const isLong = ({ kind, content }: AnswerDraft) =>
  kind === '1' && htmlToPlain(content).length > LONGEST_ANSWER

/**
 * Gives a refusal with the field to mark before anything is sent; otherwise the result of
 * `saveFaq`. Blank answers are dropped first, so a draft that holds only blank ones is refused as
 * having none.
 */
export async function saveDraft(rbid: number, draft: FaqDraft): Promise<boolean | Refusal> {
  const { id, question, answers } = draft
  if (!question) return { field: 'question', error: getLngStr('question_missing') }
  if (answers.some(isLong)) return { field: 'answers', text: getLngStr('answer_long') }
  const answer = answers.flatMap((one) => answerOf(one) ?? [])
  if (!answer.length) return { field: 'answers', text: getLngStr('answer_missing') }
  const similars = draft.similars.flatMap((similar) => similar.trim() || [])
  return saveFaq({ rbid, question, similars: JSON.stringify(similars), answer: JSON.stringify(answer) }, id)
}

/** An entry in its panel, which colleagues may change meanwhile, or delete with its base. */
export function openFaq(rbid: number, draft: FaqDraft) {
  // The base that holds the entry now. `otherPlace` may change it, and `find` and `save` read it
  // at each call, so both follow the entry to its new base.
  let place = rbid
  return openRecord(draft, {
    id: draft.id,
    find: (id) => findFaq(place, id),
    draftOf,
    otherPlace: async () => placeAmong(await basesOf(0), place, (id) => (place = id)),
    save: (id) => saveDraft(place, { ...draft, id }),
  })
}

/** Adds other ways to ask the question to those that are there, as long as `isWanted` says so. */
export async function generateSimilars(draft: FaqDraft, isWanted: () => boolean): Promise<void> {
  // Blank wordings count as taken here, although they are dropped further down.
  const room = Math.min(GENERATED, MOST_SIMILARS - draft.similars.length)
  if (room <= 0) return
  const found = await otherWordings(draft.question, GENERATED, isWanted)
  if (!found.length) return
  const there = draft.similars.filter((similar) => similar.trim())
  const added = found.filter((similar) => !there.includes(similar))
  // With two places left, `room` is 2 and only the first two of five new wordings are added.
  // `room` was counted before the wait, and the agent may have typed more since, so the last slice
  // keeps the whole list within the limit.
  draft.similars = [...there, ...added.slice(0, room)].slice(0, MOST_SIMILARS)
}
