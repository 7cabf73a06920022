/*
 * Lets two agents and a visitor share a conversation, hands it back and forth, and then has the
 * agents write to each other. The three pages are opened once in beforeAll and used by both tests,
 * so the second finds them as the first left them. The helpers take the page to act on, which lets
 * the same steps run for either agent.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let manager: Page
let colleague: Page
let visitor: Page

beforeAll(async () => {
  manager = await program.signIn('林晓')
  visitor = await program.openTab(program.visitor)
  await write(visitor, 'The leg is broken')
  // The manager opens the conversation before the colleague signs in, so it is the manager who can
  // hand it over first.
  await list(manager).getByText('The leg is broken').click()
  colleague = await program.signIn('赵敏')
})

const messages = (page: Page) => page.getByRole('log')
const list = (page: Page) => page.getByRole('region').getByRole('listitem')
const confirm = (page: Page) => page.getByRole('dialog').getByRole('button', { name: '确定' }).click()

async function write(page: Page, text: string) {
  await page.locator('textarea').first().fill(text)
  await page.keyboard.press('Enter')
}

async function handOver(page: Page, name: string, note: string) {
  await page.getByRole('button', { name: '转接' }).click()
  await page.getByRole('radio', { name }).check()
  await page.getByRole('button', { name: '添加附言' }).click()
  // Types without choosing a field, so adding a note has to put the cursor into it.
  await page.keyboard.type(note)
  // It asks before it takes the note away.
  await page.keyboard.press('Escape')
  const goOn = page.getByRole('button', { name: '继续编辑' })
  await goOn.click()
  // The question has to be gone before confirming: confirm expects one matching button in a
  // dialog, and a second open dialog could get in its way.
  await goOn.waitFor({ state: 'detached' })
  await confirm(page)
}

it('hands a conversation over with a note, and shows each agent what the rights allow', async () => {
  // Under 全部 the colleague sees the conversation even while it is still the manager's.
  await colleague.getByRole('button', { name: '全部' }).click()
  await list(colleague).getByText('The leg is broken').waitFor()

  await handOver(manager, '赵敏', 'Please send a new one')
  await list(colleague).getByText('访客').click()
  await messages(colleague).getByText('Please send a new one').waitFor()
  // Whoever takes over reads what came before.
  await messages(colleague).getByText('The leg is broken').waitFor()
  // It leaves the manager's list but stays open in the manager's stream, which goes on getting new
  // lines, as the answer below shows.
  await list(manager).getByText('The leg is broken').waitFor({ state: 'detached' })
  await write(colleague, 'It leaves today')
  await visitor.getByText('It leaves today').waitFor()
  await messages(manager).getByText('It leaves today').waitFor()

  await handOver(colleague, '林晓', 'Done')
  await list(manager).getByText('It leaves today').waitFor()
  await messages(colleague).getByText('Done').waitFor()
  // Who only takes part may go on writing, but decides nothing about the conversation of another agent.
  await colleague.getByRole('button', { name: '转接' }).waitFor({ state: 'detached' })
  // count() does not wait. The check means something only because the transfer button has already
  // gone by then.
  expect(await colleague.getByRole('button', { name: '结束对话' }).count()).toBe(0)
})

it('lets agents write to each other', async () => {
  await colleague.getByRole('region').getByRole('button', { name: '更多' }).click()
  await colleague.getByRole('menuitem', { name: '同事对话' }).click()
  await colleague.getByRole('dialog').getByRole('searchbox').fill('林')
  await colleague.getByRole('button', { name: '发起对话 林晓' }).click()
  await colleague.getByText('林晓同事').waitFor()
  // The colleague's window now shows the chat with 林晓, so the same helper writes there instead of
  // to the visitor.
  await write(colleague, 'Lunch at noon?')
  await list(manager).getByText('Lunch at noon?').click()
  await messages(manager).getByText('Lunch at noon?').waitFor()
  await write(manager, 'Gladly')
  await messages(colleague).getByText('Gladly').waitFor()
})
