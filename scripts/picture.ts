import { startProgram } from '@/test/support/program'

/** Makes the picture of the README anew, from the sample company in the afternoon of its shop. */
process.env.TZ = 'Asia/Shanghai'
const program = await startProgram()
const main = await program.signIn()

await main.getByText('Somchai P.').first().click()
await main.getByPlaceholder('请输入消息内容').fill('Hello Somchai! About two weeks, by sea.')
await main.getByRole('button', { name: '发送', exact: true }).click()
await main.getByText('王女士').first().click()
await main.getByText('企业回复').click()
await main.getByText('双人沙发介绍').waitFor()
await main.getByText('已读').last().waitFor()
await main.screenshot({ path: 'docs/workbench.png' })
await program.stop()
