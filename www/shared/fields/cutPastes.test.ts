/*
 * Sends made-up paste events to a limited and an unlimited field and looks at whether a toast
 * appears.
 */
import { expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { prompts } from '@/www/shared/prompts'
import { tellCutPastes } from './cutPastes'

it('tells when a field cuts what is pasted, and only then', async () => {
  await Main_MultiLang.load('cn')
  tellCutPastes()
  document.body.innerHTML = '<textarea maxlength="10">12345</textarea><input value="12345" />'
  const [short, endless] = document.querySelectorAll<HTMLTextAreaElement>('textarea, input')
  const isTold = (field: HTMLElement, text: string) => {
    prompts.toast = undefined
    const event = new Event('paste', { bubbles: true, cancelable: true })
    field.dispatchEvent(Object.assign(event, { clipboardData: { getData: () => text } }))
    return prompts.toast !== undefined
  }
  // With the caret at the end all 5 characters stay: 5 + 5 fits into 10 once the line break is
  // dropped, 5 + 6 doesn't.
  short!.setSelectionRange(5, 5)
  expect([isTold(short!, '67890\r\n'), isTold(short!, '678901'), isTold(endless!, '678901')]).toEqual([
    false,
    true,
    false,
  ])
  // One selected character is replaced, so 4 + 6 = 10 still fits.
  short!.setSelectionRange(4, 5)
  expect(isTold(short!, '567890')).toBe(false)
  // The field's own listener runs before the one on the document, which then finds the paste
  // prevented.
  short!.addEventListener('paste', (event) => event.preventDefault())
  expect(isTold(short!, '67890123')).toBe(false)
})
