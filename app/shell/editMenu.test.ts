/*
 * Checks which items editMenu offers for typical sets of flags and where its separators fall, by
 * flattening each menu into a line of text.
 */
import { expect, it } from 'vitest'
import type { EditFlags } from '@/contract/windowLink'
import { hostText } from '../texts/hostText'
import { editMenu } from './editMenu'

/**
 * A flag is true when its name occurs in the string, so whatever a case leaves out is false.
 */
const allowed = (flags: string): EditFlags => ({
  isEditable: flags.includes('editable'),
  canUndo: flags.includes('undo'),
  canCut: flags.includes('cut'),
  canCopy: flags.includes('copy'),
  canPaste: flags.includes('paste'),
  canDelete: flags.includes('delete'),
  canSelectAll: flags.includes('selectAll'),
})

it.each([
  ['selected page text', 'copy', 'Copy'],
  ['plain page text', 'selectAll', ''],
  ['an empty field', 'editable paste', 'Paste'],
  ['a filled field', 'editable paste selectAll', 'Paste | Select All'],
  ['a field after typing', 'editable undo selectAll', 'Undo | Select All'],
  ['a field where only undo is left', 'editable undo', 'Undo'],
  [
    'selected text in a field',
    'editable undo cut copy paste delete selectAll',
    'Undo | Cut Copy Paste Delete | Select All',
  ],
])('offers for %s what it allows', (_place, flags, menu) => {
  const shown = (development: boolean) =>
    editMenu(allowed(flags), hostText('en'), development)
      .map((item) => ('label' in item ? item.label : '|'))
      .join(' ')
  expect(shown(false)).toBe(menu)
  // Where only undo is left, two separators meet before the tools and the second is dropped, which
  // leaves one bar. An empty menu gets no leading bar.
  expect(shown(true)).toBe(menu ? `${menu} | 开发者工具` : '开发者工具')
})
