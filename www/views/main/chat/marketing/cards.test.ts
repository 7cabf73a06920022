/*
 * Checks that `sentCards` turns the three lists of records into cards of one shape, in the order
 * of the kinds.
 */
import { expect, it } from 'vitest'
import { sentCards } from './cards'

// `likes` must not reach the content, numeric ids become strings, and the content is JSON text
// whose key order counts in this comparison.
it('sends cards of Xiaohongshu with the fields of their kind alone', () => {
  const cards = sentCards({
    list: [{ note_id: 'n1', cover: 'c', title: 'Sofa', header_image: 'h', nickname: 'Mei', likes: 9 }],
    namecard: [{ name_card_id: 5, card_type: 3, image: 'i', title: 'Call us' }],
    trade: [{ card_id: 6, link_platform: 'other', image: 'i', title: 'Shop', sub_title: 's' }],
  })
  expect(cards).toEqual([
    {
      card_type: 0,
      card_id: 'n1',
      content: '{"cover":"c","title":"Sofa","header_image":"h","nickname":"Mei"}',
    },
    { card_type: 2, card_id: '5', content: '{"image":"i","title":"Call us","card_type":3}' },
    {
      card_type: 4,
      card_id: '6',
      content: '{"image":"i","title":"Shop","sub_title":"s","link_platform":"other"}',
    },
  ])
})
