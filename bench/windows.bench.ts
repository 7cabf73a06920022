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
    // On the port of the last start, as for any agent: what the browser keeps hangs on it.
    const browser = await program.launch([])
    const login = await runIn(browser, '/login/', whenDrawn('form'))
    const click = await runIn(browser, '/login/', `document.forms[0].requestSubmit(), Date.now()`)
    // With the conversations that wait for the agent.
    const main = await runIn(browser, '/main/', whenDrawn('li button'))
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
