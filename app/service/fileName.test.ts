/*
 * Checks the names under which files and sounds are saved.
 */
import { expect, it } from 'vitest'
import { safeFileName, titledFileName } from './fileName'

it.each([
  ['', 'https://a.test/%E5%8F%91%E7%A5%A8.pdf', '发票.pdf'],
  ['', 'https://a.test/100%.png', '100%.png'],
  ['', 'https://a.test/', 'file.png'],
  ['', `https://a.test/files/${'0f'.repeat(16)}.jpg`, '2026-03-02 090503.jpg'],
  ['../a:b.txt', 'https://a.test/', 'a_b.txt'],
])('names the file %o of %s %s', (suggested, address, name) => {
  // The fixed date gives the numbered file its name, with the colons of the time left out.
  expect(safeFileName(suggested, address, 1, new Date('2026-03-02T09:05:03'))).toBe(name)
})

it.each([
  ['..\\x', '_x.mp3'],
  ['a/b', 'a_b.mp3'],
  ['Ring.MP3', 'Ring.MP3'],
])('names a sound with the title %o %s', (title, name) => {
  // The address lends its extension only to titles that lack it, in whatever case.
  expect(titledFileName(title, 'https://a.test/0f.mp3')).toBe(name)
})
