/*
 * Draws and edits dialogue flows in the browser and checks that nodes, lines and texts survive a
 * change of screen, storing, a colleague's edits and a new order of rows. The tests share the
 * admin's page, and the later ones start by leaving the flow that the one before had open. Nodes
 * on the drawing are found as articles, and the settings of an opened node as the last
 * complementary region.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { addNode, joinNodes, nodeOf } from './support/drawing'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const dialog = () => admin.getByRole('dialog').last()
const node = (name: string) => nodeOf(admin, name)

async function openFlows() {
  await press('AI')
  await press('流程设计')
}

it('draws a flow that is still there after another screen was needed, and after it was stored', async () => {
  await openFlows()
  await press('创建对话流程')
  await dialog()
    .getByRole('button', { name: /空白流程/ })
    .click()

  await addNode(admin, '结束对话', { x: 800, y: 500 })
  // A text that is marked can be dragged too.
  await admin.evaluate(() => getSelection()!.selectAllChildren(document.body))
  await joinNodes(admin, '开始', '开始', '结束对话')
  const joined = () => node('开始').getByRole('button', { name: '开始 → 结束对话' })
  await joined().waitFor()

  // Goes to another screen before anything was stored. The draft must then be listed as an unsaved
  // flow, with its line still drawn.
  await press('历史')
  await openFlows()
  await press('未保存的新流程')
  await joined().waitFor()
  await press('保存')
  await dialog().getByRole('textbox').fill('告别')
  await dialog().getByRole('button', { name: '确定' }).click()
  await admin.getByRole('heading', { name: '告别' }).waitFor()

  await press('返回')
  const card = admin.getByRole('article', { name: '告别' })
  await card.hover()
  await card.getByRole('button', { name: '编辑', exact: true }).click()
  // The flow is now opened from its stored card, so the line must come from what was saved.
  await joined().waitFor()
  expect(await admin.getByRole('article').count()).toBe(2)
})

it('shows in an open node what a colleague changes in it, so that the next save keeps that', async () => {
  const colleague = await program.signIn('林晓')
  const panel = (page: Page) => page.getByRole('complementary').last()
  // An open panel has a save button of its own with the same name. The first one on the page is
  // taken for the flow, while `change` presses the one within the panel.
  const save = (page: Page) => page.getByRole('button', { name: '保存', exact: true }).first().click()
  const change = async (page: Page, text: string) => {
    await page.getByRole('article').filter({ hasText: '请简单说说' }).click()
    await panel(page).getByRole('textbox', { name: '文本' }).click()
    await page.keyboard.type(text)
    await panel(page).getByRole('button', { name: '保存', exact: true }).click()
    // Waits until the text is gone from the panel, so that the flow is not saved before the node
    // has taken the change.
    await panel(page).getByText(text).waitFor({ state: 'detached' })
  }
  await press('返回')
  await press('创建对话流程')
  await dialog()
    .getByRole('button', { name: /收集投诉/ })
    .click()
  await change(admin, '谢谢！')
  await save(admin)
  await dialog().getByRole('button', { name: '确定' }).click()
  await dialog().waitFor({ state: 'detached' })
  // The admin opens the node again and leaves it open. The colleague's change comes after that, so
  // the panel holds the older text until the admin saves.
  await admin.getByRole('article').filter({ hasText: '请简单说说' }).click()

  await colleague.getByRole('button', { name: 'AI', exact: true }).click()
  await colleague.getByRole('button', { name: '流程设计', exact: true }).click()
  const card = colleague.getByRole('article', { name: '收集投诉' })
  await card.hover()
  await card.getByRole('button', { name: '编辑', exact: true }).click()
  await change(colleague, '辛苦了。')
  await save(colleague)
  await colleague.getByText('保存成功').waitFor()
  // The admin saves last, with nothing newly typed. The colleague's words must then appear in the
  // open panel instead of being overwritten.
  await save(admin)
  await panel(admin).getByText('辛苦了。').waitFor()
})

it('lets lines leave from the rows that they belong to, also after these were reordered', async () => {
  await press('返回')
  const card = admin.getByRole('article', { name: '售后登记' })
  await card.hover()
  await card.getByRole('button', { name: '编辑', exact: true }).click()
  const hello = admin.getByRole('article').filter({ hasText: '先问个问题' })
  await hello.waitFor()
  const dots = await hello.getByRole('button', { name: /→/ }).all()
  // Takes the height 5 pixels below the top of each dot, as a whole number: a dot at 120.4 gives
  // "125". Rounding lets it be compared with the start of a line, which is measured another way.
  const rows = await Promise.all(dots.map(async (dot) => ((await dot.boundingBox())!.y + 5).toFixed()))
  // Where lines begin below each other on the right edge of the card.
  const lines = () =>
    hello.evaluate((element) => {
      // The first point of a path is in the drawing's own coordinates, so its matrix turns it into
      // screen pixels, like those of the card. With a right edge at 500, a start at 480 counts and
      // one at 465 does not.
      const { right, top, bottom } = element.getBoundingClientRect()
      return [...document.querySelectorAll<SVGPathElement>('path.line')]
        .map((line) => line.getPointAtLength(0).matrixTransform(line.getScreenCTM()!))
        .filter(({ x, y }) => x < right && x > right - 30 && y > top && y < bottom)
        .map(({ y }) => y.toFixed())
    })
  const before = await lines()
  expect(before).toEqual(rows)

  await hello.press('Enter')
  await admin.getByRole('button', { name: '拖动排序' }).last().press('ArrowUp')
  await admin.getByRole('complementary').getByRole('button', { name: '保存', exact: true }).click()
  // The lines keep their order in the document while their rows trade places, so heights of "210"
  // and "250" are then read as "250" and "210".
  await expect.poll(lines).toEqual(before.toReversed())
})
