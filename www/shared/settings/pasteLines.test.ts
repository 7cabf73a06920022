import { expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { pasteLines } from './pasteLines'

it('makes a text of each pasted line, as far as there is room', async () => {
  await Main_MultiLang.load('cn')
  const paste = (text: string, ...others: [string[], object?]) => {
    const event = { clipboardData: { getData: () => text }, preventDefault: () => {} }
    return pasteLines(event as unknown as ClipboardEvent, ...others)
  }
  expect(paste('one line\n', ['a'])).toBeUndefined()
  // The blank line vanishes in the split. The inner '' keeps its place between 'a' and 'x', while
  // the trailing one gives way to the pasted lines.
  expect(paste('b\r\n\r\n c d \r\n', ['a', '', 'x', ''])).toEqual(['a', '', 'x', 'b', 'c d'])
  expect(paste('bbb\nc\nd', ['a'], { most: 3, maxlength: 2 })).toEqual(['a', 'bb', 'c'])
})
