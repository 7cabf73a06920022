/*
 * Loads the names in six languages, then in one that falls back to English.
 */
import { expect, it } from 'vitest'
import { loadTimezone } from './index'

it.each(['cn', 'big5', 'en', 'kr', 'th', 'vi'])('names every time zone in %s', async (lng) => {
  const timezone = await loadTimezone(lng)
  // Names and offsets pair by position, so a 48th name would have no offset.
  expect(timezone).toHaveLength(47)
  expect(timezone.every(({ name, utc_offset }) => name && /^[+-]\d\d:\d\d$/.test(utc_offset))).toBe(true)
})

it('falls back to English', async () => {
  expect((await loadTimezone('ja'))[11]).toEqual({
    id: 12,
    name: 'Asia/Beijing (China)',
    utc_offset: '+08:00',
  })
})
