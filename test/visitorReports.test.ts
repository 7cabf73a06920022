/*
 * Follows visitors into the agent's reports: a tab opened with known origins, or by someone new,
 * writes a message, and the tables have to show it. One test goes down through the sources to a
 * single link and compares table and export; the other chooses the same days twice and expects
 * fresh figures. Both use one program, so the second compares with what it read itself instead of
 * fixed numbers.
 */
import { expect, it } from 'vitest'
import { exported } from './support/exported'
import { useProgram } from './support/useProgram'

const program = useProgram()

it('shows where visitors came from down to each engine and link, and writes what stands there', async () => {
  const agent = await program.signIn()
  const link = new URL(program.visitor)
  // `tp` turns up in the report as the landing page, `tr` as the link the visitor came from.
  link.searchParams.set('tp', 'https://shop.example/sofa')
  link.searchParams.set('tr', 'https://magazine.example/oak')
  const visitor = await program.openTab(link.href)
  await visitor.getByRole('textbox').last().fill('Is it in stock?')
  await visitor.keyboard.press('Enter')
  await visitor.getByRole('log').getByText('Is it in stock?').waitFor()

  const press = (name: string) => agent.getByRole('button', { name, exact: true }).click()
  const row = (name: string) => agent.getByRole('row', { name })
  await agent.getByRole('navigation').getByRole('button', { name: '报表' }).click()
  await press('网页对话')
  await press('搜索引擎')
  for (const engine of ['百度自然搜索', '百度付费搜索', '360搜索', '神马搜索', '头条搜索'])
    await row(engine).waitFor()
  await press('返回')
  await press('友情链接')
  // One visitor with one conversation gives 1 in each of the six figures.
  await row('https://magazine.example/oak 1 1 1 1 1 1').waitFor()
  const { rows } = await exported(agent, () => press('导出'))
  expect(rows.find(([source]) => source === 'https://magazine.example/oak')).toHaveLength(18)

  await agent.getByRole('tab', { name: '落地页' }).click()
  await row('https://shop.example/sofa').waitFor()
  // The way back leads to all sources, whatever tab is marked; another click on that tab to its pages.
  await press('返回')
  await row('搜索引擎').waitFor()
  // `selected: true` makes sure the tab is still marked while the list shows the sources, so this
  // is a click on a tab that is already chosen.
  await agent.getByRole('tab', { name: '落地页', selected: true }).click()
  await row('https://shop.example/sofa').waitFor()
})

it('reads the figures anew when the days that hold are chosen again', async () => {
  const agent = await program.signIn()
  await agent.getByRole('navigation').getByRole('button', { name: '报表' }).click()
  const chooseToday = async () => {
    await agent.getByRole('button', { name: / ~ / }).click()
    await agent.getByRole('button', { name: '今天', exact: true }).click()
  }
  const total = () => agent.getByRole('row', { name: /^总计/ }).innerText()
  const week = await total()
  await chooseToday()
  // Polled because the table shows the old figures until the new ones arrive. `before` must be
  // read after that, or it would be the total of the week.
  await expect.poll(total).not.toBe(week)
  const before = await total()

  const visitor = await program.openElsewhere(program.visitor)
  await visitor.getByRole('textbox').last().fill('Is it in stock?')
  await visitor.keyboard.press('Enter')
  await visitor.getByRole('log').getByText('Is it in stock?').waitFor()
  // The range stays the same, so the total can change only if choosing it again asks the service
  // anew.
  await chooseToday()
  await expect.poll(total).not.toBe(before)
})
