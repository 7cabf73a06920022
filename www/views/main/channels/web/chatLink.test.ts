/*
 * Checks how the choices for a chat link become query parameters, for the hosted chat page and for
 * a page of the company's own.
 */
import { expect, it } from 'vitest'
import { JSConfig } from '@/www/shared/config/config'
import { chatLink, newCodeChoices, ownLink } from './chatLink'

it('puts what is chosen into links, in a fixed order and nothing of blanks', () => {
  JSConfig.WebURL = 'https://chat.test/'
  const { link } = newCodeChoices()
  expect(chatLink('a1', link)).toBe('https://chat.test/chat?appid=a1')

  const said = {
    ...link,
    lng: 'kr',
    receivers: [{ gid: '3', oid: '7' }],
    page: ' ',
    remark: ' 沙发 & more? ',
  }
  // The agent's `oid` displaces the group's `gid`, the blank page leaves no `tp`, and the remark
  // is trimmed before it is encoded.
  const text = 'lng=kr&oid=7&ce=%E6%B2%99%E5%8F%91%20%26%20more%3F'
  expect(chatLink('a1', said)).toBe(`https://chat.test/chat?appid=a1&${text}`)
  expect(ownLink(' https://shop.test/chat.html ', said)).toBe(`https://shop.test/chat.html?${text}`)
  // An address that already has a query is continued with "&" and not a second "?"; with no agent,
  // the group is named.
  expect(ownLink('https://shop.test/?p=1', { ...link, receivers: [{ gid: '3', oid: '' }] })).toBe(
    'https://shop.test/?p=1&gid=3',
  )
  expect(ownLink('https://shop.test/', link)).toBe('https://shop.test/')
  expect(ownLink(' ', said)).toBe('')
})
