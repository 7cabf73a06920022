/*
 * Fills knowledge bases through the admin's page, once with questions and once with a document,
 * and checks what is kept by exporting it or loading the page again. The tests share that page and
 * depend on their order: the one about pictures works in the base that the first one opened. The
 * last one reloads the page and starts over from the list of bases.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { beforeAll, expect, it } from 'vitest'
import { writeWorkbook } from '@/programs/writeWorkbook'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await openBases()
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
const row = (text: string) => admin.getByRole('row').filter({ hasText: text })

async function openBases() {
  await press('AI')
  await press('知识库')
}

/**
 * Leaves the new base open, so that a test can go on inside it at once.
 */
async function addBase(name: string, kind: string) {
  await press('创建知识库')
  await admin.getByRole('radio', { name: kind }).check()
  await admin.getByLabel('名称', { exact: true }).fill(name)
  await press('确定')
  await openBase(name)
}

async function openBase(name: string) {
  const card = admin.getByRole('article', { name })
  await card.hover()
  await card.getByRole('button', { name: '编辑', exact: true }).click()
}

/**
 * Listens for the file chooser before the press that opens it. No type is given with the file, so
 * its name and content have to tell what it is. The last wait is for the button that removes a
 * file, which shows that the upload has been listed.
 */
async function choose(name: string, buffer: Buffer) {
  const choosing = admin.waitForEvent('filechooser')
  await press('点击上传')
  await (await choosing).setFiles({ name, mimeType: '', buffer })
  await admin.getByRole('button', { name: '删除', exact: true }).last().waitFor()
}

it('keeps questions that were typed or imported, and writes them into the workbook that it reads', async () => {
  await addBase('售后', 'FAQ')
  await press('添加FAQ')
  const question = admin.getByLabel('标准问题', { exact: true })
  await question.fill('Do you ship to Canada?')
  await press('大模型生成')
  await admin.getByRole('menuitem', { name: '生成5条相似问题' }).click()
  await admin.getByText('没有找到其他问法').waitFor()
  await question.fill('怎么退货？')
  await press('确定')
  // Nothing that was typed is lost by a refusal.
  await admin.getByText('回答内容至少填写一个').waitFor()
  await press('添加答案')
  await admin.getByRole('menuitem', { name: '纯文本' }).click()
  await admin.getByRole('textbox', { name: '纯文本' }).fill('七天内可以退货。')
  await press('确定')
  await row('怎么退货？').getByText('学习完成').waitFor()

  // The first question exists already with a plain answer, and here comes with another kind of
  // answer. The second looks like a formula and has to stay the text `=1+1`; its kind of answer is
  // left blank.
  const rows = [
    ['标准问题', '相似问题', '答案类型', '回答内容'],
    ['怎么退货？', '退货流程', '富文本', '<p>联系客服</p>'],
    ['=1+1', '', '', '2'],
  ]
  await press('本地导入')
  await choose('faq.xlsx', await writeWorkbook([{ name: 'a', widths: [], rows }]))
  await press('确定')
  await row('=1+1').waitFor()
  const outcome = admin.getByRole('dialog', { name: '导入FAQ' })
  await outcome.getByText('有 1 个问题仍保留原来的回答').waitFor()
  await outcome.getByRole('button', { name: '关闭', exact: true }).click()

  // The box in the heading row chooses all questions for the export.
  await admin.getByRole('row').first().getByRole('checkbox').press('Space')
  await press('导出')
  const { rows: kept } = await exported(admin, () => press('确定'))
  // A question with two answers takes two rows, and its similar question stands in the first one
  // alone. The blank kind has become plain text. Apart from that, what was imported comes out as
  // it went in.
  expect(kept).toEqual([
    rows[0],
    ['怎么退货？', '退货流程', '纯文本', '七天内可以退货。'],
    ['怎么退货？', '', '富文本', '<p>联系客服</p>'],
    ['=1+1', '', '纯文本', '2'],
  ])
})

it('puts pictures where they are dropped into an answer', async () => {
  await press('添加FAQ')
  await press('添加答案')
  await admin.getByRole('menuitem', { name: '富文本' }).click()
  const answer = admin.getByRole('textbox', { name: '请输入内容' })
  await answer.fill('one two')
  const red = sharp({ create: { width: 4, height: 4, channels: 3, background: 'red' } })
  // Plain numbers can be handed to the function that runs in the page, which turns them into bytes
  // again.
  const picture = [...(await red.png().toBuffer())]
  await answer.evaluate((text, bytes) => {
    const dataTransfer = new DataTransfer()
    for (const name of ['a.png', 'b.png'])
      dataTransfer.items.add(new File([new Uint8Array(bytes)], name, { type: 'image/png' }))
    const words = text.querySelector('p')!
    // The drop lands at the left edge of the paragraph, 5 pixels below its top, and so before the
    // first word.
    const { left: clientX, top } = words.getBoundingClientRect()
    const at = { clientX, clientY: top + 5, dataTransfer, bubbles: true, cancelable: true }
    // The event has to bubble, because it is sent to the paragraph while the editor around it may
    // be what listens.
    words.dispatchEvent(new DragEvent('drop', at))
  }, picture)
  await answer.locator('img').nth(1).waitFor()
  // With both pictures put in front, the words are what the paragraph ends with.
  expect(await answer.locator('p').evaluate((line) => line.lastChild!.textContent)).toContain('one two')
  // Cancelling leaves no half-written question behind in the base.
  await press('取消')
})

it('learns a document, refuses the same one again, and shows its passages after a restart of the page', async () => {
  await admin.reload()
  await openBases()
  await addBase('手册', '文档')
  const text = Buffer.from('每周擦拭一次。\n避免阳光直射。')
  // The first round learns the file. The second brings the same bytes under the same name and is
  // stopped at the next step, so there is nothing to confirm.
  for (const isNew of [true, false]) {
    await press('添加文档')
    await choose('保养手册.txt', text)
    await press('下一步')
    if (isNew) await press('确定')
  }
  await admin.getByText('系统内已存在相同内容文件').waitFor()
  await admin.reload()
  await openBases()
  await openBase('手册')
  await admin.getByRole('columnheader', { name: '文件名称' }).waitFor()
  await press('保养手册.txt')
  // Each of the two lines of the text has become a passage of its own.
  await admin.getByText('共2个分段').waitFor()
  await admin.getByText('避免阳光直射。').waitFor()
})
