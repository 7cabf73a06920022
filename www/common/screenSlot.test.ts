/*
 * Takes one slot through losing, regaining and leaving a screen with unsaved text, checking the
 * shown state after each showIf.
 */
import { expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { ScreenSlot } from './screenSlot'

it('keeps a screen on which the agent writes when the right to it goes, until they leave it', async () => {
  await Main_MultiLang.load('cn')
  const [written, other] = ['views/main/leavemessage/index', 'views/main/history/index']
  const slot = new ScreenSlot()
  await slot.showIf(true, written)
  const { opening } = slot.shown
  slot.holdsText = () => true
  await slot.showIf(false, written)
  expect(slot.shown).toMatchObject({ address: written, isLost: true })
  // Still the chosen screen and not failed, so show returns at once; the same opening means that
  // what was typed isn't drawn over.
  await slot.showIf(true, written)
  expect(slot.shown).toMatchObject({ address: written, isLost: false, opening })
  await slot.showIf(false, other)
  expect(slot.shown).toMatchObject({ address: 'views/main/noPermission', isLost: false })
})
