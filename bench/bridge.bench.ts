import type { Page } from 'playwright-core'
import { startProgram } from '@/test/support/program'
import { echoTime, openEcho } from './echo'
import { percentile, type Measurement } from './measure'

/** The page's own way to the host. */
declare const api: { invoke(object: string, operation: string): Promise<unknown> }

const CALLS = 300
const ROUNDS = 9

/** What a click costs on its way to the service and back, and what the main window loads before the first one. */
export default async function (): Promise<Measurement[]> {
  const program = await startProgram()
  const main = await program.signIn()
  await main.waitForLoadState('networkidle')
  const loaded = await main.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map((entry) => entry as PerformanceResourceTiming)
      // A customer who writes just then is heard, by a sound that the first screen doesn't need.
      .filter(({ name, initiatorType }) => name.startsWith(location.origin) && initiatorType !== 'audio')
      .reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0),
  )

  const echo = await openEcho()
  const blank = await program.openTab(echo.address)
  const ratios: number[] = []
  // One after the other, so that what else the machine does slows both.
  for (let round = 0; round < ROUNDS; round++) {
    const bare = await echoTime(blank, '["call",1,"hostChat","statisticUnreadData"]', CALLS)
    ratios.push((await callTime(main)) / bare)
  }
  echo.close()
  await program.stop()
  return [
    {
      name: 'A call to the service and back, to a bare echo',
      value: percentile(ratios),
      unit: 'times',
      atMost: 3,
    },
    { name: 'First load of the main window', value: loaded / 1024, unit: 'kB', atMost: 750 },
  ]
}

const callTime = (page: Page) =>
  page.evaluate(async (calls) => {
    const started = performance.now()
    for (let call = 0; call < calls; call++) await api.invoke('hostChat', 'statisticUnreadData')
    return (performance.now() - started) / calls
  }, CALLS)
