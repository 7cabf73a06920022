/*
 * Drives the running program in a browser and checks that the reply box keeps its text, caret,
 * undo and focus through what an agent does around it, and that files reach the visitor. One
 * signed-in window serves the tests in turn, so a draft or conversation that one leaves behind is
 * still there for the next. Keys mostly go to the window, not to a field, so text landing in the
 * box also proves where the focus is.
 */
import { beforeAll, expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { useProgram } from './support/useProgram'

const program = useProgram()
let main: Page

beforeAll(async () => {
  main = await program.signIn()
})

const box = () => main.getByRole('textbox', { name: '请输入消息内容…' })
const text = (expected: string) => expect.poll(() => box().inputValue()).toBe(expected)

/**
 * Waits for the visitor's name and then for the focus in the reply box: keys sent sooner could
 * land in the conversation just left.
 */
async function open(visitor: string): Promise<void> {
  await main.locator('li').getByRole('button', { name: visitor }).click()
  await main.getByRole('main').getByText(visitor).first().waitFor()
  await box().and(main.locator(':focus')).waitFor()
}

it('keeps drafts, caret and undo apart for each visitor', async () => {
  const keys = main.keyboard
  await open('王女士')
  await keys.type('周六能送')
  await open('陈建平')
  await text('')
  // Undo here must not bring back what was typed for the other visitor.
  await keys.press('Control+z')
  await text('')
  await keys.type('已经寄出')

  await open('王女士')
  await text('周六能送')
  await keys.press('Control+z')
  await text('周六能送')
  // Two steps left in four characters put the caret between 周六 and 能送, where the emoji has to go
  // in.
  await keys.press('ArrowLeft')
  await keys.press('ArrowLeft')
  await main.getByRole('button', { name: '发送表情' }).click()
  await main.getByRole('button', { name: '笑脸' }).first().waitFor()
  await keys.press('ArrowRight')
  await keys.press('Enter')
  await text('周六😃能送')
  await keys.press('Control+z')
  await text('周六能送')
})

it('sends picked, pasted and dropped files to the visitor, also after a look at another conversation', async () => {
  const visitor = await program.openTab(program.visitor)
  await visitor.getByRole('textbox').fill('有照片吗')
  await visitor.keyboard.press('Enter')
  await main.getByRole('button', { name: '有照片吗' }).click()
  await main.getByRole('log').getByText('有照片吗').waitFor()

  // Waiting starts before the click, or the event could pass unheard.
  const choosing = main.waitForEvent('filechooser')
  await main.getByRole('button', { name: '发送文件' }).click()
  // Larger than what travels inside a request.
  const buffer = Buffer.alloc(1024 * 1024, 'a')
  await (await choosing).setFiles([{ name: '安装说明.txt', mimeType: 'text/plain', buffer }])
  await visitor.getByText('安装说明.txt').waitFor()

  await box().evaluate((element) => {
    const clipboardData = new DataTransfer()
    clipboardData.items.add(new File([new Uint8Array(1024 * 1024)], '保修卡.pdf'))
    element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
  })
  await main.getByRole('log').evaluate((element) => {
    const dataTransfer = new DataTransfer()
    dataTransfer.items.add(new File(['1'], '尺寸.pdf'))
    element.dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true }))
  })
  // The visitor's name is read from the chosen entry of the list, to find the way back.
  const name = /访客 \w+/.exec(await main.locator('li [aria-current=true]').innerText())![0]
  await open('王女士')
  // Only once the file has gone from view does its next appearance prove that it was kept.
  await main.getByText('尺寸.pdf').waitFor({ state: 'detached' })
  await open(name)
  await main.getByText('尺寸.pdf').waitFor()
  await box().press('Enter')
  for (const name of ['保修卡.pdf', '尺寸.pdf']) await visitor.getByText(name).waitFor()
})

it('goes on in the reply box after what is done beside it', async () => {
  const keys = main.keyboard
  const dialog = (name: string) => main.getByRole('dialog', { name })
  await open('王女士')
  // Replaces whatever draft an earlier test left for this visitor.
  await keys.press('Control+a')
  await keys.type('1')
  await main.getByRole('tab', { name: '客户信息' }).click()
  await main.getByLabel('地址').fill('苏州')
  await keys.press('Enter')
  await keys.type('2')
  await text('12')

  const end = main.getByRole('button', { name: '结束对话' })
  await end.locator('..').getByRole('button', { name: '更多' }).click()
  await main.getByRole('menuitem', { name: '创建工单' }).click()
  await dialog('创建工单').getByRole('textbox', { name: '工单描述' }).fill('换灯泡')
  await dialog('创建工单').getByRole('button', { name: '确定' }).click()
  await box().and(main.locator(':focus')).waitFor()
  await keys.type('3')

  await end.click()
  await dialog('提示').waitFor()
  // With the question open, these keys must leave conversation and draft alone: after Escape the
  // box still holds 123.
  await keys.press('Control+ArrowDown')
  await keys.press('Escape')
  await text('123')
})
