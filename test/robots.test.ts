/*
 * Makes an AI employee, puts a question to another one and sets that one's working hours, all from
 * the administrator's page. The tests share this page and run in order: the first ends with a
 * dialog open, which the second closes before it goes on.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
/**
 * Looks anew at each use and takes the last dialog in the document.
 */
const dialog = () => admin.getByRole('dialog').last()

it('makes an AI employee, and lets one be asked that knows the company’s answers', async () => {
  await press('AI')
  await press('创建AI员工')
  // This name is taken, so the dialog must refuse it and stay open for another.
  await dialog().getByRole('textbox', { name: '名称' }).fill('小Q')
  await dialog().getByRole('button', { name: '确定' }).click()
  await dialog().getByText('名称已存在').waitFor()
  await dialog().getByRole('textbox', { name: '名称' }).fill('小晴')
  await dialog().getByRole('button', { name: '确定' }).click()
  await admin.getByRole('article', { name: '小晴' }).waitFor()

  const known = admin.getByRole('article', { name: '小Q' })
  await known.getByRole('button', { name: 'AI员工测试' }).click()
  const question = dialog().getByRole('textbox')
  await dialog().getByText('大家常问').waitFor()
  await question.fill('几天能送到')
  await admin.keyboard.press('Enter')
  await dialog().getByText('现货 3 天内发出').waitFor()
  expect(await dialog().getByText('来自知识库-FAQ').count()).toBe(1)
})

it('takes the hours of an AI employee as they are typed, one after the other, and refuses what is no time', async () => {
  await admin.keyboard.press('Escape')
  await admin.getByRole('article', { name: '小Q' }).getByRole('button', { name: '配置' }).click()
  await press('接待配置')
  await admin.getByText('工作时间', { exact: true }).waitFor()
  await admin.getByRole('button', { name: '编辑' }).first().click()
  await admin.getByText('按周设置', { exact: true }).click()
  await admin.getByRole('checkbox', { name: '周一' }).locator('..').click()
  await press('添加')
  const end = admin.getByRole('combobox', { name: '结束时间' })
  await end.click()
  // Pairs what is typed with what the field must show after Enter. `1745` becomes `17:45`, while
  // `25:99` is no time and leaves `20:15`, the value before it. The field is not clicked again
  // between the rounds, so it has to keep the focus.
  for (const [typed, taken] of [
    ['1745', '17:45'],
    ['20:15', '20:15'],
    ['25:99', '20:15'],
  ] as const) {
    await admin.keyboard.press('ControlOrMeta+A')
    await admin.keyboard.type(typed)
    await admin.keyboard.press('Enter')
    await expect.poll(() => end.inputValue()).toBe(taken)
  }
  await admin.getByText('“25:99”不是有效的时间').waitFor()

  // "Save" keeps no older time in its place.
  await admin.keyboard.press('ControlOrMeta+A')
  await admin.keyboard.type('25:99')
  await press('保存')
  await admin.getByText('自定义时间', { exact: true }).click()
  await press('添加时间')
  // Here a date comes before the time, and three digits are enough: `930` gives `09:30:00`. Tab
  // ends the typing this time, so leaving the field must take the value as Enter does above.
  for (const [field, typed, taken] of [
    ['开始时间', '2027-01-21 930', '2027-01-21 09:30:00'],
    ['结束时间', '2027-01-22 1745', '2027-01-22 17:45:00'],
  ] as const) {
    const moment = admin.locator('.el-range-editor').getByPlaceholder(field)
    await moment.click()
    await admin.keyboard.type(typed)
    await admin.keyboard.press('Tab')
    await expect.poll(() => moment.inputValue()).toBe(taken)
  }
})
