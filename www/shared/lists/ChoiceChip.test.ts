/*
 * Mounts the chip with two chosen ids, then swaps its options for a list that lacks one of them.
 */
import { ElButton } from 'element-plus'
import { expect, it } from 'vitest'
import { createApp, h, nextTick, shallowRef } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import ChoiceChip from './ChoiceChip.vue'

it('names what a list is narrowed by, though somebody deleted it meanwhile', async () => {
  await Main_MultiLang.load('cn')
  const options = shallowRef([
    { id: '1', name: 'Returns' },
    { id: '2', name: 'Repairs' },
  ])
  const app = createApp(() =>
    h(ChoiceChip, { name: 'Template', modelValue: '1,2', options: options.value, multiple: true }),
  )
  app.component('ElButton', ElButton)
  const root = document.body.appendChild(document.createElement('div'))
  app.mount(root)
  // "1" is gone and "2" has a new name: the chip must remember "Returns" yet show "Mending", so
  // old names serve only where the options have none.
  options.value = [{ id: '2', name: 'Mending' }]
  await nextTick()
  expect(root.textContent).toContain('Returns,Mending')
  app.unmount()
})
