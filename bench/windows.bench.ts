import { ProgramWindows } from '@/test/support/windows'
import { percentile, type Measurement } from './measure'
import { runIn, whenDrawn } from './openWindow'

const STARTS = 7

/** What an agent waits for each morning. */
export default async function (): Promise<Measurement[]> {
  const program = new ProgramWindows()
  const starts: number[] = []
  const signIns: number[] = []
  // The first start founds the company.
  for (let start = 0; start <= STARTS; start++) {
    const begin = Date.now()
    const browser = await program.launch()
    const login = await runIn(browser, '/login/', whenDrawn('form'))
    const click = await runIn(browser, '/login/', `document.forms[0].requestSubmit(), Date.now()`)
    const main = await runIn(browser, '/main/', whenDrawn('[aria-current]'))
    await program.end()
    if (!start) continue
    starts.push(login - begin)
    signIns.push(main - click)
  }
  await program.stop()
  return [
    { name: 'Warm start to usable login window', value: percentile(starts), unit: 'ms', atMost: 1000 },
    { name: 'Sign-in to usable main window', value: percentile(signIns), unit: 'ms', atMost: 1000 },
  ]
}
