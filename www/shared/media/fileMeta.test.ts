/*
 * Checks how files are told apart by name and type, and how the list of recent emojis is ordered
 * and cut.
 */
import { beforeEach, expect, it } from 'vitest'
import { emojis } from '@/www/shared/emojis/emojis'
import { fileMeta } from './fileMeta'

// `a.b.avi` shows that the last dot counts, `image` that the type helps out when there is no dot,
// and `notes` that this holds for image types alone.
it.each([
  ['Report.PDF', '', 'pdf', 'PDF', true],
  ['image', 'image/jpeg', 'jpg', 'IMG', true],
  ['a.b.avi', '', 'avi', 'AVI', false],
  ['page.html', 'text/html', 'html', 'FILE', false],
  ['notes', 'text/plain', '', 'FILE', false],
])('knows %s of type "%s" as %s', (name, type, extension, icon, pasted) => {
  expect(fileMeta.getExtByFile({ name, type })).toBe(extension)
  expect(fileMeta.getMetaByExt(extension).icon).toBe(icon)
  expect(fileMeta.isAllowPaste(extension)).toBe(pasted)
})

// Applies to the tests above as well, wherever it stands in the file.
beforeEach(() => localStorage.clear())

it('keeps the latest twenty emojis, each once', () => {
  const usual = [...emojis.recent()]
  emojis.addToRecent('1F602')
  expect(emojis.recent()).toEqual(['1F602', ...usual.filter((code) => code !== '1F602')])
  // Twenty new codes fill the list, so the one added before them has to drop out.
  for (let code = 0; code < 20; code++) emojis.addToRecent(`new ${code}`)
  expect(emojis.recent()).toHaveLength(20)
  expect(emojis.recent()).not.toContain('1F602')
})
