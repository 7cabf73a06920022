import type { Locator, Page } from 'playwright-core'

/** Drags with the mouse, as palettes, cards and lines of a flow want it. */
async function drag(page: Page, from: Locator, to: Locator | { x: number; y: number }): Promise<void> {
  const start = (await from.boundingBox())!
  const end = 'x' in to ? to : (await to.boundingBox())!
  await page.mouse.move(start.x + 5, start.y + 5)
  await page.mouse.down()
  await page.mouse.move(end.x + 20, end.y + 20, { steps: 3 })
  await page.mouse.up()
}

/** A node of the open flow, by its title. */
export const nodeOf = (page: Page, name: string): Locator => page.getByRole('article', { name, exact: true })

/** Brings a node onto the canvas. */
export const addNode = (page: Page, name: string, at: { x: number; y: number }): Promise<void> =>
  drag(page, page.getByRole('button', { name, exact: true }).first(), at)

/** Draws a line from an output, the node's own or one of its branches, to another node. */
export const joinNodes = (page: Page, from: string, output: string, to: string): Promise<void> =>
  drag(page, nodeOf(page, from).getByRole('button', { name: output, exact: true }), nodeOf(page, to))
