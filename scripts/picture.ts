/*
 * Runs the program with its sample data, signs in as the first agent, sends one customer a
 * message, and stores a screenshot of another customer's conversation.
 */
import { RunningProgram } from '@/test/support/program'

/** Makes the picture of the README anew, from the sample company in the afternoon of its shop. */
process.env.TZ = 'America/Los_Angeles'
const program = new RunningProgram('en')
await program.start()
const main = await program.openLogin()
const { accountid, name, password } = program.agents[0]!
// The login form names its fields like the agent's properties, so each key is also the selector.
for (const [field, value] of Object.entries({ accountid, name, password }))
  await main.locator(`[name=${field}]`).fill(value)
await main.keyboard.press('Enter')
await main.waitForURL('**/views/main/**')

await main.getByText('Somchai P.').first().click()
await main.getByPlaceholder('Please enter message content').fill('Hello Somchai! About two weeks, by sea.')
await main.getByRole('button', { name: 'Send', exact: true }).click()
await main.getByText('Rachel Moore').first().click()
await main.getByText('Enterprise Reply').click()
await main.getByText('About the loveseat').waitFor()
await main.getByText('Read', { exact: true }).last().waitFor()
// The test of the articles uploads the file at this path.
await main.screenshot({ path: 'docs/workbench.png' })
await program.stop()
