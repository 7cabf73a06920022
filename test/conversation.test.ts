/*
 * Plays conversations between a visitor and agents in real browser pages and checks that messages
 * arrive once, in order and in place, even when the service dies or a page is reloaded. Each test
 * signs in and opens its own visitor page, then writes a first line and opens it from the agent's
 * list. From there on, the stream found by messages is what gets compared, by text, position or
 * picture width.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()

const messages = (page: Page) => page.getByRole('log')
const list = (page: Page) => page.getByRole('region').getByRole('listitem')

async function write(page: Page, text: string) {
  await page.locator('textarea').first().fill(text)
  await page.keyboard.press('Enter')
}

it('brings people together until an agent ends it by keys, and keeps all over a reload', async () => {
  const agent = await program.signIn('林晓')
  const visitor = await program.openTab(program.visitor)
  await write(visitor, 'Is the sofa in stock?')
  await list(agent).getByText('Is the sofa in stock?').click()
  await messages(agent).getByText('Is the sofa in stock?').waitFor()

  await write(agent, 'Yes, in grey')
  await visitor.getByText('Yes, in grey').waitFor()
  await messages(agent).getByText('已读').waitFor()

  const colleague = await program.signIn('admin')
  await colleague.getByRole('button', { name: '同事' }).click()
  await list(colleague).getByText('Yes, in grey').click()
  await messages(colleague).getByText('Is the sofa in stock?').waitFor()
  await write(visitor, 'Then I take two')
  // Both must get the new line: the agent who leads the conversation and the colleague who only
  // looks on.
  for (const page of [agent, colleague]) await messages(page).getByText('Then I take two').waitFor()

  await agent.locator('textarea').first().fill('Half an answer')
  await agent.reload()
  await list(agent).getByText('Then I take two').click()
  await messages(agent).getByText('Then I take two').waitFor()
  // The draft was never sent. Polled, because it may be put back a little after the messages show.
  await expect.poll(() => agent.locator('textarea').first().inputValue()).toBe('Half an answer')
  const shown = await messages(agent).innerText()
  const texts = ['Is the sofa in stock?', 'Yes, in grey', 'Then I take two']
  // Splitting at a text that occurs n times gives n + 1 parts, so length - 1 is the number of
  // times it is shown. Once each means the reload doubled nothing.
  expect(texts.map((text) => shown.split(text).length - 1)).toEqual([1, 1, 1])
  // Sorts a copy by position in the stream; if that equals the order of writing, the stream is in
  // order. It relies on the check above, since a missing text would get position -1.
  expect(texts.toSorted((a, b) => shown.indexOf(a) - shown.indexOf(b))).toEqual(texts)

  await agent.keyboard.press('Control+j')
  // Enter goes to whatever has the focus, so the test waits until the confirm button is there and
  // focused.
  await agent.getByRole('button', { name: '确定' }).and(agent.locator(':focus')).waitFor()
  await agent.keyboard.press('Enter')
  await messages(agent).getByText('林晓 结束了本次对话').waitFor()
})

it('keeps a message under the pointer in its place until the agent has gone on', async () => {
  const agent = await program.signIn('林晓')
  const visitor = await program.openTab(program.visitor)
  await write(visitor, 'Order 5')
  await list(agent).getByText('Order 5').click()
  const placeOf = async (text: string) => (await messages(agent).getByText(text).boundingBox())!
  const { x, y } = await placeOf('Order 5')
  await agent.mouse.move(x, y)
  // Not awaited yet, because the pointer has to keep moving over the stream while the message is
  // on its way.
  const written = write(visitor, 'Order 6')
  let step = 0
  await expect
    .poll(async () => {
      // The remainder runs 1, 2, 3, 4, 0, so the pointer shifts by a pixel or so at each look but
      // stays on the message, at the same height.
      await agent.mouse.move(x + (++step % 5), y)
      return messages(agent).getByText('Order 6').count()
    })
    .toBe(1)
  expect((await placeOf('Order 5')).y).toBe(y)
  await agent.mouse.move(0, 0)
  // With the pointer gone the stream may scroll to the new message, which moves the old one up and
  // makes its y smaller.
  await expect.poll(async () => (await placeOf('Order 5')).y).toBeLessThan(y)
  // Awaited at the end so that a failure in writing still fails the test.
  await written
})

it('loses no message when the service dies, and shows none twice', async () => {
  const agent = await program.signIn('林晓')
  const visitor = await program.openTab(program.visitor)
  await write(visitor, 'Do you deliver?')
  await list(agent).getByText('Do you deliver?').click()
  await messages(agent).getByText('Do you deliver?').waitFor()

  program.killService()
  // Written right after the kill from both sides, so neither message can count on a running
  // service.
  await write(agent, 'Everywhere')
  await write(visitor, 'Even to islands?')
  await messages(agent).getByText('Even to islands?').waitFor()
  await visitor.getByText('Everywhere').waitFor()
  // Once nothing is marked unread, the answer has made its way there and back, and a second copy
  // would have had time to appear before the count.
  await messages(agent).getByText('未读').waitFor({ state: 'hidden' })
  for (const text of ['Everywhere', 'Even to islands?'])
    expect(await messages(agent).getByText(text).count()).toBe(1)
})

it('brings all pictures and lines of an outage by itself, in the order in which they were sent', async () => {
  const agent = await program.signIn('林晓')
  const visitor = await program.openTab(program.visitor)
  await write(visitor, 'Which of them?')
  await list(agent).getByText('Which of them?').click()
  await messages(agent).getByText('Which of them?').waitFor()
  // The stream draws what there is room for.
  await agent.setViewportSize({ width: 1440, height: 3_000 })
  // Gives each picture a width of its own, so that the width alone tells later which picture it is
  // and where it stands.
  const draw = (...widths: number[]) =>
    Promise.all(
      widths.map(async (width) => {
        const plain = sharp({ create: { width, height: 40, channels: 3, background: 'teal' } })
        return { name: `${width}.png`, mimeType: 'image/png', buffer: await plain.png().toBuffer() }
      }),
    )
  // The chooser is opened while the service still runs, and the files are handed to it only after
  // the kill.
  const choosing = agent.waitForEvent('filechooser')
  await agent.getByRole('button', { name: '发送图片' }).click()

  program.killService()
  await (await choosing).setFiles(await draw(41, 42, 43))
  await visitor.locator('input[type=file]').setInputFiles(await draw(51, 52, 53))
  // More than are taken at once.
  const lines = Array.from({ length: 24 }, (_, index) => `Line ${index + 1}.`)
  // One after the other: written at the same time, the lines would have no order to check.
  for (const line of lines) await write(visitor, line)

  // Keeps only widths in a narrow range: from 40 it takes 41 to 48, so the agent's pictures pass
  // while the visitor's, which begin at 51, and other images do not.
  const widths = (page: Page, from: number) =>
    messages(page)
      .locator('img')
      .evaluateAll((all) => all.map((picture) => (picture as HTMLImageElement).naturalWidth))
      .then((all) => all.filter((width) => width > from && width < from + 9))
  // Takes all matches in the order shown, so comparing them with the 24 lines finds gaps, doubles
  // and wrong order at once. Before any line is there it gives null, and the poll goes on.
  const texts = async () => (await messages(agent).innerText()).match(/Line \d+\./g)
  await expect.poll(texts, { timeout: 30_000 }).toEqual(lines)
  await expect.poll(() => widths(visitor, 40), { timeout: 30_000 }).toEqual([41, 42, 43])
  await expect.poll(() => widths(agent, 50), { timeout: 30_000 }).toEqual([51, 52, 53])
  expect(await visitor.getByRole('alert').count()).toBe(0)
})

it('keeps the place where the agent reads when the conversation before comes above it', async () => {
  const agent = await program.signIn('林晓')
  const visitor = await program.openTab(program.visitor)
  await write(visitor, 'Are you open today?')
  await list(agent).getByText('Are you open today?').click()
  await messages(agent).getByText('Are you open today?').waitFor()
  await agent.keyboard.press('Control+j')
  await agent.getByRole('button', { name: '确定' }).and(agent.locator(':focus')).waitFor()
  await agent.keyboard.press('Enter')
  await messages(agent).getByText('林晓 结束了本次对话').waitFor()

  // The conversation has been ended, so these lines open a second one, and the first becomes the
  // one before it.
  for (const text of ['And tomorrow?', 'And on Sunday?', 'And on Monday?']) await write(visitor, text)
  // A low window makes even three lines overflow. Without that, Home would not leave the bottom
  // and the button awaited below would not appear.
  await agent.setViewportSize({ width: 1440, height: 500 })
  await agent.reload()
  await list(agent).getByText('And on Monday?').click()
  await messages(agent).getByText('And on Monday?').waitFor()
  // The key scrolls the stream only while the stream has the focus.
  await messages(agent).focus()
  await agent.keyboard.press('Home')
  await agent.getByRole('button', { name: '回到底部' }).waitFor()
  await messages(agent).getByText('查看上一条对话').click()
  await messages(agent).getByText('Are you open today?').waitFor()
  // Measured together, so both boxes belong to the same layout. The older conversation has such a
  // line too, and last() picks the one that opens the newer.
  const [log, line] = await Promise.all([
    messages(agent).boundingBox(),
    messages(agent).getByText('客人主动发起对话').last().boundingBox(),
  ])
  // The line must lie between the top and the bottom of the stream. Had the place not been kept,
  // the older messages put in above could have pushed it out of view.
  expect(line!.y).toBeGreaterThan(log!.y)
  expect(line!.y).toBeLessThan(log!.y + log!.height)
})
