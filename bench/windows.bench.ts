import { ProgramWindows } from '@/test/support/windows'
import { median, timed, type Measurement } from './measure'

/** What an agent waits for each morning. */
export default async function (): Promise<Measurement[]> {
  const program = new ProgramWindows()
  await program.start()
  await program.end()
  const signIns: number[] = []
  const start = await median(5, async () => {
    const started = await timed(() => program.start())
    signIns.push(await timed(() => program.signIn()))
    await program.end()
    return started
  })
  await program.stop()
  return [
    { name: 'Warm start to usable login window', value: start, unit: 'ms', atMost: 1000 },
    {
      name: 'Sign-in to usable main window',
      value: await median(signIns.length, async () => signIns.pop()!),
      unit: 'ms',
      atMost: 1000,
    },
  ]
}
