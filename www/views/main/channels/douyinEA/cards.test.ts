/*
 * Checks how the draft of a card becomes the content that is sent, and which gap in a draft is
 * reported first.
 */
import { expect, it } from 'vitest'
import { contentFor, draftOf, missingIn } from './cards'

/**
 * The content is stored as JSON text, because draftOf and contentFor parse it.
 */
const stored = (card_type: number, content: object) => ({
  id: 'a',
  title: '',
  look: { title: '' },
  sent: { card_type, card_id: 'a', content: JSON.stringify(content) },
})

it('writes a card in the form of its type, with what Douyin gave for its picture', () => {
  const applet = stored(1, {
    src: 'p.png',
    title: 'Shop',
    content: 'Come in',
    app_id: 'tt1',
    media_id: 'm1',
    app_icon_url: 'i.png',
    name: 'Oak',
  })
  const form = stored(0, { src: 'q.png', title: 'Call', components: [1], media_id: 'm2' })
  // The form stands first, so the right card has to be found by its picture and not by its place.
  const cards = [form, applet]
  const draft = draftOf(applet)
  // Compared as text, so that the order of the fields counts too.
  expect(JSON.stringify(contentFor({ ...draft, title: 'Our shop' }, cards))).toBe(
    '{"src":"p.png","title":"Our shop","content":"Come in","app_id":"tt1","media_id":"m1","app_icon_url":"i.png","name":"Oak"}',
  )
  // The picture is that of a form, which has neither icon nor name.
  expect(contentFor({ ...draft, cover: { url: 'q.png' } }, cards)).toMatchObject({
    media_id: 'm2',
    app_icon_url: '',
    name: '',
  })
  // No stored card has this picture, so media_id is empty; the components come out sorted, [4, 1]
  // as [1, 4].
  expect(
    contentFor({ ...draft, card_type: 0, cover: { url: 'new.png' }, components: [4, 1] }, cards),
  ).toEqual({
    src: 'new.png',
    title: 'Shop',
    components: [1, 4],
    media_id: '',
  })
})

it('names the first thing that a card lacks', () => {
  const cover = { url: 'p.png' }
  // A single space passes as a title, so fieldOf({}) gets as far as 'components'; the change is
  // spread last and replaces these defaults.
  const fieldOf = (change: object) => missingIn({ ...draftOf(), cover, title: ' ', ...change })?.field
  expect(fieldOf({ cover: undefined, title: '' })).toBe('cover')
  expect(fieldOf({ title: '' })).toBe('title')
  expect(fieldOf({})).toBe('components')
  expect(fieldOf({ components: [2] })).toBeUndefined()
  expect(fieldOf({ card_type: 1 })).toBe('content')
  expect(fieldOf({ card_type: 1, content: 'Come in' })).toBe('app_id')
})
