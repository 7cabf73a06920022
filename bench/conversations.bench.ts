import { setTimeout as pause } from 'node:timers/promises'
import { chromium } from 'playwright-core'
import { findBrowser } from '@/app/shell/findBrowser'
import { echoTime, openEcho } from './echo'
import { longestFrame, prepare, scrollBackTo, shareOfCore, untilShown } from './inPage'
import { beginChat, letWrite, startLive, talk } from './liveCompany'
import { percentile, type Measurement } from './measure'

const PRESSES = 60
const LONG = 10_000
const WATCHED = 10_000
const longTalks = ['Long talk A', 'Long talk B']

/** An agent at work: 500 live conversations, in which visitors write 50 messages a second. */
export default async function (): Promise<Measurement[]> {
  const { program, tokens } = await startLive(500, (service) => {
    for (const name of longTalks) talk(service, beginChat(service, name).session, LONG)
  })
  const agent = await program.signIn()
  // A tab behind another one draws nothing, so the visitor has a browser of their own.
  const elsewhere = await chromium.launch({ executablePath: findBrowser() })
  const visitor = await elsewhere.newPage()
  await visitor.goto(program.visitor)
  for (const page of [agent, visitor]) await prepare(page)

  const write = async (text: string) => {
    await visitor.locator('textarea').first().fill(text)
    await visitor.keyboard.press('Enter')
  }
  await agent.getByRole('button', { name: '全部' }).click()
  await write('The first words')
  await agent.getByRole('listitem').getByText('The first words').click()
  await agent.getByRole('log').getByText('The first words').waitFor()
  const stopWriting = await letWrite(program.visitor, tokens, 50)
  await pause(1_000)
  const share = await shareOfCore(agent, () => pause(WATCHED))

  const answers: number[] = []
  for (let press = 0; press < PRESSES; press++) {
    const text = `Question ${press}.`
    answers.push(await untilShown({ acting: visitor, showing: agent }, text, () => write(text)))
    // Nobody may write more than one message a second for long.
    await pause(press < 15 ? 200 : 1_000)
  }
  const echo = await openEcho()
  await visitor.goto(echo.address)
  const bare = await echoTime(visitor, JSON.stringify({ kind: 'send', text: 'Question' }))
  echo.close()

  await agent.getByLabel('搜索').first().fill('Long talk')
  const openings: number[] = []
  for (let opening = 0; opening < 10; opening++) {
    const name = longTalks[opening % 2]!
    const item = agent.getByRole('listitem').getByText(name, { exact: true })
    openings.push(await untilShown({ acting: agent, showing: agent }, `${name} ${LONG}.`, () => item.click()))
    await pause(300)
  }
  const frame = await longestFrame(agent, () => scrollBackTo(agent, `${longTalks[1]} 1.`, 800))

  stopWriting()
  await elsewhere.close()
  await program.stop()
  const key = 'Key press of the visitor to the drawn bubble'
  return [
    { name: 'Share of a core that the page takes meanwhile', value: share, unit: '%', atMost: 20 },
    { name: `${key}, half of them`, value: percentile(answers), unit: 'ms', atMost: 30 },
    { name: `${key}, 95 of 100`, value: percentile(answers, 0.95), unit: 'ms', atMost: 60 },
    {
      name: 'Share of it that is a bare WebSocket echo',
      value: (bare / percentile(answers)) * 100,
      unit: '%',
    },
    {
      name: 'Opening a conversation of 10,000 messages',
      value: percentile(openings),
      unit: 'ms',
      atMost: 100,
    },
    // From there on a person notices.
    { name: 'Scrolling back through it, longest frame', value: frame, unit: 'ms', atMost: 50 },
  ]
}
