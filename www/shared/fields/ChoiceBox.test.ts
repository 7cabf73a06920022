import { expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, ref } from 'vue'
import ChoiceBox from './ChoiceBox.vue'

/** Stands in for the library's list, whose events a test can't bring about without a browser. */
let list: { value: unknown; emit(event: string, value?: unknown): void }
const ElSelect = defineComponent({
  inheritAttrs: false,
  props: ['modelValue'],
  emits: ['update:modelValue', 'clear', 'visibleChange'],
  setup(props, { emit, slots, expose }) {
    // Each mounting replaces `list`, so a test talks to the box that it opened last. The getter
    // reads the prop anew each time; a copied value would go stale.
    list = {
      get value() {
        return props.modelValue as unknown
      },
      emit: emit as never,
    }
    // The button in the footer closes the list through `blur`, so here `blur` has to report the
    // closing, or `confirm` would change nothing.
    expose({ blur: () => emit('visibleChange', false) })
    return () => slots.footer?.()
  },
})
const ElOption = defineComponent({ render: () => undefined })
const ElButton = defineComponent({
  setup:
    (_, { slots }) =>
    () =>
      h('button', slots.default?.()),
})

/**
 * `props` are spread last, so a test can replace the options or any handler given here.
 */
function open(first: string, props: object) {
  const chosen = ref(first)
  const clear = vi.fn()
  const options = ['1', '2', '3'].map((id) => ({ id, name: `option ${id}` }))
  const update = (value: string) => (chosen.value = value)
  const box = () =>
    h(ChoiceBox, {
      modelValue: chosen.value,
      options,
      onClear: clear,
      'onUpdate:modelValue': update,
      ...props,
    })
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(box)
  Object.entries({ ElSelect, ElOption, ElButton }).forEach(([name, part]) => app.component(name, part))
  app.mount(place)
  return { chosen, clear, confirm: () => place.querySelector('button')!.click() }
}

it('takes several once their list closes, by its button or a click elsewhere, in the order of the list', async () => {
  const { chosen, confirm } = open('3', { multiple: true })
  list.emit('visibleChange', true)
  // Ticked in the order 3, 1 while the list is open: the parent still has '3'. Closing sorts by
  // the options and joins them to '1,3'.
  list.emit('update:modelValue', ['3', '1'])
  await nextTick()
  expect([list.value, chosen.value]).toEqual([['3', '1'], '3'])
  list.emit('visibleChange', false)
  await nextTick()
  expect([list.value, chosen.value]).toEqual([['1', '3'], '1,3'])

  list.emit('visibleChange', true)
  list.emit('update:modelValue', ['2'])
  await nextTick()
  // The choice reaches the parent during the click itself, so no tick is awaited before the check.
  confirm()
  expect(chosen.value).toBe('2')
})

it.each([
  [false, ''],
  [true, '2'],
])(
  'shows nothing once it is cleared; with keepOnClear %s the choice is then "%s"',
  async (keepOnClear, kept) => {
    const { chosen, clear } = open('2', { keepOnClear })
    // The library tells both.
    list.emit('update:modelValue', '')
    // Two events arrive for one clearing, yet the parent must hear `clear` once.
    list.emit('clear')
    await nextTick()
    expect([list.value, chosen.value, clear.mock.calls.length]).toEqual(['', kept, 1])
  },
)

it('shows chosen options that hold commas', () => {
  // Splitting at each comma would give 'red', ' blue' and 'green'. The option 'red, blue' has to
  // be found whole, 'blue' must not be ticked, and the result follows the order of the options.
  open('red, blue,green', { multiple: true, options: ['green', 'red, blue', 'blue'] })
  expect(list.value).toEqual(['green', 'red, blue'])
})
