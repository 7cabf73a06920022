/*
 * Drives a real menu through clicks, key presses and pointer events on a button in the document.
 * Each test starts with the menu open and ends with Escape, which closes what is still open.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { openMenu } from './menu'

const run = vi.fn()
const button = document.createElement('button')
/**
 * The disabled entry stands in the middle, so that the arrow keys have something to skip.
 */
const items = [
  { text: 'Copy', run },
  { text: 'Edit', disabled: true, run },
  { text: 'Delete', run },
]

button.addEventListener('click', (event) => openMenu(event, items))

const entries = () => [...document.querySelectorAll<HTMLElement>('[role=menuitem]')]

async function press(key: string) {
  // Keys go to whatever has the focus and bubble up from there, as real ones do.
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  await nextTick()
}

beforeEach(async () => {
  document.body.append(button)
  button.focus()
  button.click()
  await nextTick()
  await nextTick()
})

afterEach(async () => {
  await press('Escape')
  // Clears the recorded calls but keeps the implementation, so tests that care about it set their
  // own.
  run.mockClear()
})

it('moves with the arrow keys past what can’t be chosen, and hands the focus back', async () => {
  await press('ArrowDown')
  expect(document.activeElement?.textContent).toBe('Delete')
  await press('ArrowDown')
  expect(document.activeElement?.textContent).toBe('Copy')
  await press('Escape')
  expect(entries()).toHaveLength(0)
  expect(document.activeElement).toBe(button)
})

it('closes before it runs the chosen entry', () => {
  // The check runs inside the callback because after the click the menu would be gone in either
  // order.
  run.mockImplementation(() => expect(entries()).toHaveLength(0))
  entries()[2]!.click()
  expect(run).toHaveBeenCalledOnce()
})

it('leads into the field that the chosen entry adds beside its button', async () => {
  const field = document.createElement('textarea')
  run.mockImplementation(() => button.before(field))
  entries()[2]!.click()
  await nextTick()
  expect(document.activeElement).toBe(field)
  field.remove()
  // Removing the field drops the focus, which goes back to the button before the next key press.
  button.focus()
})

it('closes on a second click on its button and on a click elsewhere', async () => {
  // `click()` sends no pointerdown, so the press that comes before a real click is sent by hand.
  const pressOn = (element: Element) => element.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  pressOn(button)
  button.click()
  expect(entries()).toHaveLength(0)

  button.click()
  await nextTick()
  pressOn(entries()[0]!)
  // A press inside the menu must not count as one elsewhere.
  expect(entries()).toHaveLength(3)
  pressOn(document.body)
  expect(entries()).toHaveLength(0)
})
