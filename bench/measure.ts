/** One measured figure beside the bound that it should keep. */
export interface Measurement {
  name: string
  value: number
  unit: 'ms' | 'kB' | 'times'
  atMost: number
}

/** The middle one of several runs: a single slow run says nothing. */
export async function median(runs: number, measure: () => Promise<number>): Promise<number> {
  const values: number[] = []
  for (let run = 0; run < runs; run++) values.push(await measure())
  return values.sort((a, b) => a - b)[Math.floor(runs / 2)]!
}

/** The time that something takes, in milliseconds. */
export async function timed(run: () => Promise<unknown>): Promise<number> {
  const started = performance.now()
  await run()
  return performance.now() - started
}
