/*
 * Drives the dropdown inside the document: a small host app hands it a tree of two groups, writes
 * its choice back into `chosen` and collects its change reports in `reports`. The tests find
 * buttons by their text, send DOM events and wait a tick for Vue to redraw before they look at the
 * menu, the choice or the reports. `chosen` and `reports` are shared, so both are reset before
 * each test, and the app is torn down after it.
 */
import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest'
import { createApp, h, nextTick, ref, type App } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import CascadingDropDown, { type ChoiceReport } from './CascadingDropDown.vue'
import type { ChosenItem } from './choice'

const agents = [{ id: 5, operatorname: 'Mia' }]
const sourceData = [
  { id: 1, name: 'Sales', children: agents },
  { id: 2, name: 'Idle' },
]

let app: App
/**
 * The host reads this ref while it renders, so a new choice flows back into the dropdown. A test
 * that begins with a choice sets it before `mount()`.
 */
const chosen = ref<ChosenItem[]>([])
let reports: ChoiceReport[]

function mount(options: { multiple?: boolean; isParent?: boolean; staysOpen?: boolean } = {}) {
  app = createApp(() =>
    h(CascadingDropDown, {
      ...options,
      sourceData,
      modelValue: chosen.value,
      'onUpdate:modelValue': (choice: ChosenItem[]) => (chosen.value = choice),
      onChange: (report: ChoiceReport) => reports.push(report),
    }),
  )
  app.mount(document.body.appendChild(document.createElement('div')))
}

/**
 * The whole text has to match. The button that opens the menu shows the chosen names, so '请选择'
 * finds it only while nothing is chosen.
 */
const button = (text: string) =>
  [...document.querySelectorAll('button')].find((element) => element.textContent === text)
const isOpen = () => document.querySelector('[role=menu]') !== null

async function click(text: string) {
  button(text)!.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  button(text)!.click()
  await nextTick()
}

async function showChildrenOf(name: string) {
  button(name)!.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }))
  await nextTick()
}

async function clickElsewhere() {
  document.body.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  await nextTick()
}

beforeAll(() => Main_MultiLang.load('cn'))
beforeEach(() => {
  chosen.value = []
  reports = []
})
afterEach(() => {
  app.unmount()
  document.body.replaceChildren()
})

it('reports each click, and once more when it closes over another choice', async () => {
  mount()
  await click('请选择')
  await click('Sales')
  await click('Idle')
  expect(reports.at(-1)).toMatchObject({ type: 'click', selectedContent: 'Sales,Idle', level1: ['1', '2'] })

  await clickElsewhere()
  expect(reports.map((report) => report.type)).toEqual(['click', 'click', 'blur'])
  expect(reports.at(-1)).toMatchObject({ level2: ['5'] })

  // Opened and closed again with the same choice: no second blur is reported, and the count stays
  // at three.
  await click('Sales,Idle')
  expect(isOpen()).toBe(true)
  await clickElsewhere()
  expect(reports).toHaveLength(3)
})

it('shows the agents of a group at the first tap of a finger', async () => {
  mount({ multiple: false, isParent: false })
  await click('请选择')
  for (const name of ['Sales', 'Mia']) {
    // A plain `Event` has no `pointerType`, so it is added by hand. The first round brings up
    // Mia's button; without that the second would find no button and throw.
    const finger = Object.assign(new Event('pointerdown', { bubbles: true }), { pointerType: 'touch' })
    button(name)!.dispatchEvent(finger)
    button(name)!.click()
    await nextTick()
  }
  expect(reports.at(-1)).toMatchObject({ selectedContent: 'Mia', level2: ['5'] })
  expect(isOpen()).toBe(false)
})

it('closes with a single choice and tells the group it was made in', async () => {
  mount({ multiple: false })
  await click('请选择')
  await showChildrenOf('Sales')
  await click('Mia')
  expect(isOpen()).toBe(false)
  // `toMatchObject` also compares the length of arrays, so this proves that closing adds no report
  // to the one for the click.
  expect(reports).toMatchObject([{ selectedContent: 'Mia', level1: ['1'], level2: ['5'] }])
  expect(button('Mia')).toBeDefined()
})

it.each([false, true])(
  'chooses no first-level item where none can be chosen (stays open: %s)',
  async (staysOpen) => {
    mount({ isParent: false, multiple: false, staysOpen })
    await click('请选择')
    await click('Sales')
    expect(isOpen()).toBe(staysOpen)
    expect(chosen.value).toEqual([])
  },
)

it('clears without a report', async () => {
  chosen.value = [{ id: 2, name: 'Idle' }]
  mount()
  await click('Idle')
  document.querySelector<HTMLElement>('[aria-label="清空"]')!.click()
  await nextTick()
  expect(chosen.value).toEqual([])
  expect(isOpen()).toBe(false)
  expect(reports).toEqual([])
})
