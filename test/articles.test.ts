/*
 * Writes two articles in one dialog, publishes them together, and opens the first as its readers
 * get it. The way leads from the drafts through the choice of a mini program and of covers to the
 * published articles, and each step needs the one before. Dialogs lie on top of each other, so the
 * helpers find them by their exact titles.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let main: Page

beforeAll(async () => {
  main = await program.signIn()
  await press('接入')
  await main.getByRole('button', { name: /^微信公众号/ }).click()
  await main.getByRole('row', { name: '晴川家居' }).getByRole('button', { name: '管理' }).click()
  await press('草稿箱')
})

const press = (name: string) => main.getByRole('button', { name, exact: true }).click()
const dialog = (name: string) => main.getByRole('dialog', { name, exact: true })
const confirm = (name: string) => dialog(name).getByRole('button', { name: '确定' }).click()
/**
 * A card is known by its checkbox, which bears the titles of its articles.
 */
const card = (title: string) =>
  main.getByRole('listitem').filter({ has: main.getByRole('checkbox', { name: title }) })

async function choosePicture(title: string): Promise<void> {
  // Forced, so that the radio is checked even where something else covers it and would take the
  // click.
  await dialog('选择图片').getByRole('radio', { name: title }).check({ force: true })
  await confirm('选择图片')
}

it('writes articles with a link to a mini program, publishes them, and shows them as readers will see them', async () => {
  await press('新建图文')
  await main.getByRole('menuitem', { name: '新写图文' }).click()
  const editor = dialog('新写图文')
  const body = editor.getByRole('textbox', { name: '正文*' })
  // Confirming the empty form must be refused, and the dialog stays open for what follows.
  await confirm('新写图文')
  await main.getByText('标题不能为空').waitFor()

  await editor.getByRole('textbox', { name: '标题*' }).fill('春节营业时间')
  await body.click()
  await main.keyboard.type('初一至初三休息')
  await press('插入小程序')
  await dialog('选择小程序').getByText('会员中心').click()
  await press('下一步')
  await dialog('选择小程序').locator('[name=path]').fill('pages/index')
  await dialog('选择小程序').locator('[name=text]').fill('预约')
  await confirm('选择小程序')
  await editor.getByRole('button', { name: '选择封面' }).click()
  await choosePicture('橡木餐桌 1.6 米')

  // Adds a second article to the same dialog. The locators of title and body are looked up anew at
  // each use, so from here on they find the fields of the second one.
  await editor.getByRole('button', { name: '新建图文' }).click()
  await editor.getByRole('textbox', { name: '标题*' }).fill('预约安装')
  await body.click()
  await main.keyboard.type('提前一天')
  await confirm('新写图文')
  // Only the second article still lacks its cover.
  await main.getByText('封面不能为空').waitFor()
  await editor.getByRole('button', { name: '选择封面' }).click()
  // A picture that isn't there yet is added without leaving the article.
  await dialog('选择图片').getByRole('button', { name: '上传图片' }).click()
  // Listening begins before the click, or the event of the file chooser could be missed.
  const choosing = main.waitForEvent('filechooser')
  await dialog('上传图片').getByRole('button', { name: '上传图片' }).click()
  await (await choosing).setFiles('docs/workbench.png')
  await dialog('上传图片').locator('[name=title]').fill('上门安装')
  await confirm('上传图片')
  await choosePicture('上门安装')
  await confirm('新写图文')

  // Both articles share one card, whose name joins their titles with a comma.
  const written = card('春节营业时间,预约安装')
  await written.hover()
  await written.getByRole('button', { name: '发表' }).click()
  await press('确定')
  await written.waitFor({ state: 'detached' })
  await press('已发布图文')
  await written.hover()
  await written.getByRole('button', { name: '预览' }).click()
  // The link that ends in 1 leads to the first article.
  const link = await dialog('预览')
    .getByText(/articles.*1$/)
    .innerText()
  const reader = await program.openTab(link)
  // The whole content is compared: the link has a paragraph of its own, shows the text 预约 and
  // carries the path of the mini program in its title.
  expect(await reader.locator('article').innerHTML()).toBe(
    '<p>初一至初三休息</p><p><a class="mini" title="pages/index">预约</a></p>',
  )
  await reader.close()
})
