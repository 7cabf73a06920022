/*
 * Follows a company's own work order form from the settings to its use. An administrator makes a
 * choice field with two options, puts it into a template and then creates an order with that
 * template from a customer's conversation. Each stage needs what the one before it saved, and on
 * the way incomplete input has to be refused with a message while the form stays open.
 */
import type { Page } from 'playwright-core'
import { beforeAll, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('设置中心')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const dialog = () => admin.getByRole('dialog')
/**
 * Looks only inside the dialog, and takes another label for dialogs that end with a different
 * button.
 */
const confirm = (name = '确定') => dialog().getByRole('button', { name, exact: true }).click()
const row = (name: string) => admin.getByRole('row', { name })

it('gives agents the form that was put together, with the fields of the company', async () => {
  await press('工单字段')
  await press('添加字段')
  await dialog().getByLabel('Key*').fill('colour')
  await dialog().getByLabel('显示名称*').fill('颜色')
  await dialog().getByRole('combobox', { name: '字段类型*' }).press('Enter')
  // The options are looked up on the whole page, not within the dialog that holds the combobox.
  await admin.getByRole('option', { name: '下拉单选' }).click()
  await confirm()
  await admin.getByText('下拉选项不能为空').waitFor()
  for (const option of ['胡桃木', '白橡木']) {
    await dialog().getByRole('button', { name: '添加选项' }).click()
    // The keys go to whatever has the focus, so adding an option has to put the cursor into its
    // new field.
    await admin.keyboard.type(option)
  }
  await confirm()
  await row('颜色').waitFor()

  await press('工单模板')
  await press('添加模板')
  await press('下一步')
  await admin.getByText('请填写模板名称').waitFor()
  await admin.getByRole('textbox', { name: '模板名称' }).fill('补色')
  // Enter does here what the button for the next step did above, now that the name is filled in.
  await admin.keyboard.press('Enter')
  await press('添加字段')
  // These fields are taken out of the choice before it is saved, while the new colour field stays
  // and has to show up in the preview.
  for (const name of ['受理客服', '抄送客服', '截止时间', '附件', '订单号', '原因', '客人希望', '上门时间'])
    await dialog()
      .getByRole('button', { name: `删除 ${name}` })
      .click()
  await confirm('保存')
  const preview = admin.getByRole('region', { name: '预览' })
  await preview.getByText('颜色*').waitFor()
  // The handle for dragging is worked with the keyboard here.
  await row('颜色').getByRole('button', { name: '拖动排序' }).press('ArrowUp')
  await press('下一步')
  await admin.getByText('自动分配客服').click()
  // Automatic assignment without any agent is refused, so the template is saved with orders going
  // to the unassigned ones instead.
  await press('保存')
  await admin.getByText('请添加客服').waitFor()
  await admin.getByText('直接进入「未分配」').click()
  await press('保存')
  await row('补色').waitFor()

  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('王女士').first().click()
  await admin.getByRole('main').getByRole('button', { name: '更多' }).last().click()
  await admin.getByRole('menuitem', { name: '创建工单' }).click()
  await dialog().getByRole('combobox', { name: '工单模板*' }).press('Enter')
  await admin.getByRole('option', { name: '补色' }).click()
  await dialog().getByRole('combobox', { name: '颜色' }).press('Enter')
  await admin.getByRole('option', { name: '胡桃木' }).click()
  await dialog().getByRole('textbox', { name: '工单描述' }).fill('扶手掉色')
  await confirm()
  await admin.getByText('操作成功').waitFor()
})
