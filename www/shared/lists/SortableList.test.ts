/*
 * Plays the part of Sortable on a mounted list: it calls the handlers the list gave to Sortable
 * and moves the element between them, as a real drag would. After each drop, the order in the
 * model and in the DOM has to agree.
 */
import Sortable from 'sortablejs'
import { expect, it } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import SortableList from './SortableList.vue'

it('keeps its rows in order after the last one was dropped at its own place', async () => {
  const items = ref(['a', 'b', 'c'])
  const root = document.createElement('div')
  const view = () =>
    h(
      SortableList<string>,
      {
        modelValue: items.value,
        'onUpdate:modelValue': (moved) => (items.value = moved),
        itemKey: (item) => item,
      },
      { default: ({ item }: { item: string }) => item },
    )
  const app = createApp(view)
  app.mount(root)
  await nextTick()
  const list = root.querySelector('ul')!
  const { options } = Sortable.get(list)!
  const shown = () => [...list.children].map(({ textContent }) => textContent)

  const drag = async (name: string, to: number) => {
    const from = shown().indexOf(name)
    const item = list.children[from] as HTMLElement
    options.onStart!({ item } as never)
    item.remove()
    // Without an element at that place, null puts the row at the very end, behind any text node
    // that Vue may keep there as an anchor.
    list.insertBefore(item, list.children[to] ?? null)
    options.onEnd!({ item, from: list, oldDraggableIndex: from, newDraggableIndex: to } as never)
    await nextTick()
  }
  await drag('c', 2)
  // A new row shows whether Vue still finds the right place after a drop that changed no order.
  items.value = [...items.value, 'd']
  await nextTick()
  expect(shown()).toEqual(['a', 'b', 'c', 'd'])
  await drag('c', 0)
  expect([items.value, shown()]).toEqual([
    ['c', 'a', 'b', 'd'],
    ['c', 'a', 'b', 'd'],
  ])
  app.unmount()
})
