/*
 * Sends every hostile text and file name from the chat page and from a platform, and looks at both
 * the sender's page and the agent's workbench after each text. Script errors and dialogs of all
 * watched pages gather in `errors`, which is never emptied, so a failure in the first run also
 * shows in the second. The workbench is opened once and stays open throughout.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { hostileNames, hostileTexts } from './hostileMessages'
import { useProgram } from './support/useProgram'

const program = useProgram('--empty')
let workbench: Page
const errors: string[] = []

function watch(page: Page): Page {
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('dialog', (dialog) => errors.push(dialog.message()))
  return page
}

beforeAll(async () => {
  workbench = watch(await program.signIn())
})

/** Nothing that a stranger wrote stands in a page as one of these. */
const DANGEROUS = 'iframe, form[action], [onerror], [onload], [onmouseover], a[href^="javascript"]'

const pages = [
  ['the chat page', () => program.visitor],
  ['a platform', () => program.platform({ channel: 113 })],
] as const

it.each(pages)('shows what strangers send from %s as text, to them and to agents', async (name, address) => {
  const page = watch(await program.openTab(address()))
  const box = page.locator('textarea')
  if (name === 'a platform') {
    await page.locator('header input').fill('<img src=x onerror=alert(1)>')
    await page.locator('header input').press('Tab')
  }
  // Each carries a mark of its own, by which both sides are seen to have drawn it.
  const marked = hostileTexts.map((text, place) => [`${name.length}m${place}m`, text] as const)
  // The marks are made of the length of the page's name and the place in the list: `13m0m` to
  // `13m13m` for the chat page, `10m0m` onwards for the platform. The closing `m` keeps `13m1m`
  // from being found within `13m13m`.
  for (const [mark, text] of marked) {
    // The longest text fills 2,000 characters by itself, so with `13m13m ` before it the last 7
    // are cut off.
    await box.fill(`${mark} ${text}`.slice(0, 2_000))
    await box.press('Enter')
    await page.getByText(mark).waitFor()
    // Just the first text opens the conversation; the later ones have to appear in it while it is
    // open.
    if (mark.endsWith('m0m')) await workbench.getByText(mark).first().click()
    await workbench.locator('article', { hasText: mark }).waitFor()
    // Counted after both sides have drawn the mark, so a zero can't come from a message that is
    // still on its way.
    expect([await workbench.locator(DANGEROUS).count(), await page.locator(DANGEROUS).count()]).toEqual([
      0, 0,
    ])
  }
  const files = hostileNames.map((name) => ({ name, mimeType: 'text/plain', buffer: Buffer.from('x') }))
  await page.locator('input[type=file]').setInputFiles(files)
  await workbench.locator('article', { hasText: '.txt' }).nth(3).waitFor()
  expect(`${await workbench.title()} ${await page.title()}`).not.toContain('taken')
  expect(errors).toEqual([])
  await page.close()
})
