import { expect, it } from 'vitest'
import { safeFileName } from './fileName'

it.each([
  ['', 'https://a.test/%E5%8F%91%E7%A5%A8.pdf', '发票.pdf'],
  ['', 'https://a.test/100%.png', '100%.png'],
  ['', 'https://a.test/', 'file.png'],
  ['../a:b.txt', 'https://a.test/', 'a_b.txt'],
])('names the file %o of %s %s', (suggested, address, name) => {
  expect(safeFileName(suggested, address, 1)).toBe(name)
})
