/*
 * Follows messages left for the company from the form or a platform to the agent who handles them.
 * The first test checks what the visitor, the customer and the agent each get to see, including a
 * picture in both directions. The second has two agents looking at the same list and checks that
 * one sees what the other settles. It relies on messages that the program holds from the start.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { useProgram } from './support/useProgram'

const program = useProgram()

it('lets visitors leave a message while nobody is there, and customers have their answer on the platform', async () => {
  // The agent signs in only further down, so the visitor meets the form instead of a chat.
  await program.restRobot()
  const visitor = await program.openTab(program.visitor)
  // Sent empty on purpose, to see that a phone number is asked for.
  await visitor.getByRole('button', { name: '提交' }).click()
  await visitor.getByText('请填写电话').waitFor()
  await visitor.getByRole('textbox', { name: '电话' }).fill('13800001234')
  const text = visitor.getByLabel('留言内容')
  await text.fill('Do you deliver on Sundays?')
  const red = sharp({ create: { width: 4, height: 4, channels: 3, background: 'red' } })
  const picture = { name: 'red.png', mimeType: 'image/png', buffer: await red.png().toBuffer() }
  await visitor.locator('input[type=file]').setInputFiles(picture)
  // A picture loses its `waiting` mark once it has been taken in. Only then may the page be
  // reloaded, because the draft has to come back with the picture in it.
  await visitor.locator('form span:not(.waiting) > img').waitFor()
  await visitor.reload()
  await visitor.locator('form span > img').waitFor()
  // Without a network the sending can't finish, which holds the form in that state long enough to
  // look at it.
  await visitor.context().setOffline(true)
  await visitor.getByRole('button', { name: '提交' }).click()
  await visitor.getByRole('button', { name: '发送中' }).waitFor()
  // What is added now wouldn't be sent.
  expect(await text.isDisabled()).toBe(true)
  await visitor.context().setOffline(false)
  // Nobody presses the button again: the message goes out by itself when the network is back.
  await visitor.getByText('已收到您的留言').waitFor()

  const customer = await program.openTab(program.platform({ channel: accessway.line }))
  await customer.getByRole('textbox').last().fill('Is the walnut shelf back?')
  await customer.keyboard.press('Enter')
  await customer.getByRole('article').getByText('Is the walnut shelf back?').waitFor()

  const agent = await program.signIn()
  await agent.getByRole('navigation').getByRole('button', { name: '留言' }).click()
  await agent.getByRole('button', { name: 'Do you deliver on Sundays?' }).click()
  await agent.getByRole('log').getByText('13800001234').waitFor()
  await agent.getByRole('log').getByRole('article').locator('img[src*="/files/"]').first().waitFor()
  // A visitor who used the form can't be answered here, unlike the customer on the platform below.
  // `count()` doesn't wait, so it comes after the message has been drawn.
  expect(await agent.getByRole('tab', { name: '回复', exact: true }).count()).toBe(0)

  await agent.getByRole('button', { name: 'Is the walnut shelf back?' }).click()
  await agent.getByRole('tab', { name: '内部回复' }).click()
  await agent.locator('textarea').fill('Asked twice before')
  await agent.keyboard.press('Enter')
  await agent.getByRole('log').getByText('Asked twice before').waitFor()
  await agent.getByRole('tab', { name: '回复', exact: true }).click()
  await agent.locator('textarea').fill('From Monday on')
  // The paste is made within the page, since the picture isn't on any clipboard. It joins the text
  // already typed, and one press of Enter sends both.
  await agent.locator('textarea').evaluate(
    (element, bytes) => {
      const clipboardData = new DataTransfer()
      clipboardData.items.add(new File([new Uint8Array(bytes)], 'shelf.png', { type: 'image/png' }))
      element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
    },
    [...picture.buffer],
  )
  await agent.keyboard.press('Enter')
  await customer.getByText('From Monday on').waitFor()
  await customer.locator('article img[src*="/files/"]').waitFor()
  // The note for colleagues was written before the answer. As the answer and its picture have
  // arrived by now, a note that leaked would be there too.
  expect(await customer.getByText('Asked twice before').count()).toBe(0)

  await agent.getByRole('button', { name: '设为已处理' }).click()
  await agent.getByRole('button', { name: '重新打开' }).waitFor()
  // With the keyboard the agent goes on to the next one from there.
  const entry = agent.getByRole('button', { name: 'Is the walnut shelf back?' })
  await expect.poll(() => entry.evaluate((item) => item === document.activeElement)).toBe(true)
  // The settled message has left the list it was in and has to be found among the handled ones.
  await agent.getByRole('button', { name: '已处理', exact: true }).click()
  await agent.getByRole('button', { name: 'Is the walnut shelf back?' }).waitFor()
})

it('keeps a filter, settles several at once and tells colleagues at once', async () => {
  // The colleague's list is open before anything changes and is never reloaded, so the new state
  // has to be pushed to it.
  const colleague = await program.signIn('林晓')
  await colleague.getByRole('navigation').getByRole('button', { name: '留言' }).click()
  await colleague.getByRole('button', { name: 'Omar' }).getByText('待处理').waitFor()

  const agent = await program.signIn()
  await agent.getByRole('navigation').getByRole('button', { name: '留言' }).click()
  await agent.getByRole('button', { name: '筛选', exact: true }).click()
  await agent.getByRole('group', { name: '渠道' }).getByText('请选择').click()
  await agent.getByRole('option', { name: 'Telegram' }).click()
  // Closes the list of options, which would otherwise lie over the button that saves the filter.
  await agent.keyboard.press('Escape')
  await agent.getByRole('button', { name: '保存筛选条件' }).click()
  await agent.getByRole('dialog').getByRole('textbox').fill('From Telegram')
  await agent.keyboard.press('Enter')
  // The batch below takes in whatever the list shows, so the filter must have narrowed it to the
  // one message from Telegram first.
  await agent.getByText('共 1 条').waitFor()

  await agent.getByRole('button', { name: '批量处理' }).click()
  await agent.getByText('已选 0').click()
  await agent.getByRole('button', { name: '选择操作' }).click()
  await agent.getByRole('menuitem', { name: '无需处理' }).click()
  await agent.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await colleague.getByRole('button', { name: 'Omar' }).getByText('无需处理').waitFor()
})
