/*
 * Checks that raw platform records become cards with the right list and kind, and that what is
 * sent keeps the form its platform expects.
 */
import { expect, it } from 'vitest'
import { douyinCards, kuaishouCards, xiaohongshuCards } from './cards'

it('offers each platform’s cards in their lists and sends them in its form', () => {
  // The note's likes are not among the copied fields, so they must not turn up in content;
  // comparing strings also pins the order of the keys.
  const [note, name, trade] = xiaohongshuCards({
    list: [{ note_id: 'n1', cover: 'c', title: 'Sofa', header_image: 'h', nickname: 'Mei', likes: 9 }],
    namecard: [{ name_card_id: 5, card_type: 3, image: 'i', title: 'Call us' }],
    trade: [{ card_id: 6, link_platform: 'other', image: 'i', title: 'Shop', sub_title: 's' }],
  })
  expect(note!.sent).toEqual({
    card_type: 0,
    card_id: 'n1',
    content: '{"cover":"c","title":"Sofa","header_image":"h","nickname":"Mei"}',
  })
  expect(name).toMatchObject({
    list: 'visiting',
    kind: 'phone_card',
    sent: { card_type: 2, card_id: '5', content: '{"image":"i","title":"Call us","card_type":3}' },
  })
  expect(trade).toMatchObject({ list: 'trading', kind: 'c_applet', sent: { card_type: 4 } })

  const store = { card_type: 2, card_id: 's', content: '{"title":"Shop"}' }
  // Type 9 belongs to no list, so of these two cards only the one of type 2 comes back.
  expect(kuaishouCards([store, { ...store, card_type: 9 }])).toEqual([
    { list: 'store', title: 'Shop', sent: store },
  ])
  const form = { card_type: 0, card_id: 'f', content: '{"src":"p","title":"Form","components":[1,4]}' }
  expect(douyinCards([form])).toMatchObject([
    { list: 'leaving', fields: ['dymsgcard_tip1', 'dymsgcard_tip4'], sent: form },
  ])
})
