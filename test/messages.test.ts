/*
 * Draws each hostile text in a browser page wherever the views show a message, and checks that it
 * stays text. One page serves the whole run: the texts are drawn in it one after the other, and
 * page errors gather in one list, so an error fails the case at hand and those after it.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { hostileTexts } from './hostileMessages'
import { openView } from './support/openView'
import type * as messageViews from './support/messageViews'

declare const view: typeof messageViews

let page: Page
const errors: string[] = []
beforeAll(async () => {
  page = await openView('test/support/messageViews.ts')
  page.on('pageerror', (error) => errors.push(String(error)))
})
afterAll(() => page.context().browser()?.close())

/** Where visitors' texts become markup: links and line breaks are all that may come of them. */
const TEXTS = '.bubble :is(.text > span, .translation, p > span)'
const DANGEROUS = 'script, iframe, form, style, [onerror], [onload], [onmouseover], a:not([href^="http"])'

const cases = hostileTexts.map((text) => ({ text, start: text.slice(0, 40) }))

it.each(cases)('shows $start as text wherever a message is drawn', async ({ text }) => {
  await page.evaluate((words) => view.drawEverywhere(words), text)
  const drawn = page.locator('main')
  // Guards the zero counts below, which an empty drawing would pass as well.
  expect(await drawn.locator('article').count()).toBeGreaterThan(15)
  expect(await drawn.locator(`${TEXTS} :not(a, br)`).count()).toBe(0)
  expect(await drawn.locator(DANGEROUS).count()).toBe(0)
  expect(await page.title()).toBe('')
  expect(errors).toEqual([])
})
