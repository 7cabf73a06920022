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
  await joinNodes(admin, '开始', '开始', '结束对话')
  const joined = () => node('开始').getByRole('button', { name: '开始 → 结束对话' })
  await joined().waitFor()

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
  await joined().waitFor()
  expect(await admin.getByRole('article').count()).toBe(2)
})
