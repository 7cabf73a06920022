/*
 * Exercises the article draft and the saving of articles around it. The draft's list and its shown
 * place must stay in step through moves, removals and a stored set that shrank; other cases cover
 * what is cleaned, checked or asked before anything is saved.
 */
import { expect, it } from 'vitest'
import { EMPTY_BODY, type Article } from '@/contract/articles'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { useTransport } from '@/www/common/requests/api'
import { openRecord } from '@/www/shared/formDialogs/openRecord'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { articleDraft } from './articleDraft'
import { summaryOf } from '@/www/shared/materials/articleSummary'
import { articleChanges } from './articles'

const article = (title: string, fields: Partial<Article> = {}) =>
  ({ title, content: '<p>x</p>', cover_url: 'a.png', ...fields }) as Article

/**
 * With one-letter titles the joined string reads as the order of the articles; a blank one adds
 * nothing to it.
 */
const open = (...titles: string[]) => {
  const draft = articleDraft(titles.map((title) => article(title)))
  return { draft, shown: () => [draft.state.articles.map(({ title }) => title).join(''), draft.state.place] }
}

it('shows an article where it was moved to, and its neighbour once it is gone', () => {
  const { draft, shown } = open('a', 'b', 'c')
  draft.move(1, -1)
  expect(shown()).toEqual(['bac', 0])
  // Neither the first article going up nor the last going down has a neighbour, so order and shown
  // place both stay.
  draft.move(0, -1)
  draft.move(2, 1)
  expect(shown()).toEqual(['bac', 0])
  draft.remove(0)
  expect(shown()).toEqual(['ac', 0])
  draft.remove(1)
  expect(shown()).toEqual(['a', 0])
  draft.remove(0)
  expect(shown()).toEqual(['', 0])
})

it('takes eight articles', () => {
  const { draft, shown } = open(...'abcdefg')
  draft.add()
  draft.add()
  // The first add makes the eighth article, blank and shown at place 7; the second finds the list
  // full and changes nothing.
  expect(shown()).toEqual(['abcdefg', 7])
  expect(draft.finished().map(({ seq }) => seq)).toEqual([0, 1, 2, 3, 4, 5, 6, 7])
})

it('saves a body that nobody touched as it came, with what the editor doesn’t know', () => {
  const voice = '<p>x</p><mpvoice name="a"></mpvoice>'
  const draft = articleDraft([article('a', { content: voice }), article('b', { content: voice })])
  draft.state.articles[1]!.content = `${voice}<p>y</p>`
  // The first body still equals one that was opened, so it skips cleaning. The second was edited,
  // so it is cleaned and loses its voice element.
  expect(draft.finished().map(({ content }) => content)).toEqual([voice, '<p>x</p><p>y</p>'])
})

it.each([
  [article(''), 'title'],
  [article('a', { content: EMPTY_BODY, cover_url: '' }), 'content'],
  [article('a', { cover_url: '' }), 'cover'],
])('shows the article that can not be saved yet: %o', (broken, field) => {
  const draft = articleDraft([article('a'), broken, article('')])
  // The third article lacks a title too, but the check stops at the first one that fails, and
  // names only its first missing field.
  expect(draft.check()).toMatchObject({ field })
  expect(draft.state.place).toBe(1)
})

it('gives customers the beginning of the body where an article has no summary', () => {
  const content =
    '<style>p { margin: 0 }</style><p>R&amp;D &mdash; &lt;L&gt;&nbsp;宽<b>&lt;2米</b></p><p>Oak</p>'
  expect(summaryOf(article('a', { content }))).toBe('R&D — <L> 宽<2米 Oak')
})

it('shows another article where a colleague has deleted the one that was shown', async () => {
  const { draft } = open('a', 'b')
  draft.state.place = 1
  const record = openRecord(draft.state, {
    id: 1,
    find: async () => [article('a')],
    // Place 1 is kept although one article comes back; the draft's watcher then moves it to 0 at
    // once.
    draftOf: (stored) => ({ articles: draft.opened(stored), place: draft.state.place }),
    save: async () => true,
  })
  draft.state.articles[0]!.title = 'mine'
  await record.save()
  expect(draft.shown.value).toMatchObject({ title: 'mine' })
})

it('asks before changes of what was published meanwhile become a new draft', async () => {
  await WechatOA_MultiLang.load('en')
  let sent = 0
  useTransport({ invoke: async () => ({ code: ++sent }), send: () => {} })
  for (const isWanted of [false, true]) {
    const saving = articleChanges('a').save([article('a')], { id: 1, media_id: 'm', article_id: 'p' })
    // The article_id marks the draft as published, so the question is already up before save first
    // waits.
    expect(prompts.question).toBeTruthy()
    answerQuestion(isWanted)
    await saving
    // A refusal returns before any request, leaving the count at 0; the agreement then sends
    // exactly one.
    expect(sent).toBe(Number(isWanted))
  }
})
