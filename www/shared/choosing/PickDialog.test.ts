/*
 * Mounts the dialog with two chosen ids, of which only one still has an entry, and saves without
 * changing the choice.
 */
import ElementPlus from 'element-plus'
import { expect, it } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import PickDialog from './PickDialog.vue'

it('takes nothing that was deleted since it was chosen, which nobody sees there', async () => {
  // The button is found by its Chinese label further down, so the texts have to be loaded before
  // the dialog is mounted.
  await Main_MultiLang.load('cn')
  const saved: string[][] = []
  const app = createApp(() =>
    h(PickDialog, {
      title: 'Intents',
      modelValue: true,
      entries: [{ id: '2', name: 'Repairs' }],
      chosen: ['1', '2'],
      onSave: (ids: string[]) => saved.push(ids),
    }),
  )
  app.use(ElementPlus).mount(document.body.appendChild(document.createElement('div')))
  await nextTick()
  const confirm = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '保存')
  confirm!.click()
  expect(saved).toEqual([['2']])
  app.unmount()
})
