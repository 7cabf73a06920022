/** One measured figure, beside the bound that it should keep where there is one. */
export interface Measurement {
  name: string
  value: number
  unit: 'ms' | 'kB' | 'times' | '%'
  atMost?: number
  atLeast?: number
}

/** The value that the given part of all values stays below; the middle one unless told otherwise. */
export const percentile = (values: readonly number[], part = 0.5): number =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length * part)]!

/** The middle one of several runs: a single slow run says nothing. */
export async function median(runs: number, measure: () => Promise<number>): Promise<number> {
  const values: number[] = []
  for (let run = 0; run < runs; run++) values.push(await measure())
  return percentile(values)
}

/** The time that something takes, in milliseconds. */
export async function timed(run: () => unknown): Promise<number> {
  const started = performance.now()
  await run()
  return performance.now() - started
}

const RUNS = 50

/** What a page of a long list takes, also as a multiple of the shortest query that finds the same. */
export async function besideBare(
  name: string,
  find: () => unknown,
  findBare: () => unknown,
): Promise<Measurement[]> {
  const times: [page: number, least: number][] = []
  // In turn, so that other work on the machine slows both.
  for (let run = 0; run < RUNS; run++) times.push([await timed(find), await timed(findBare)])
  const page = percentile(times.map(([time]) => time))
  const least = percentile(times.map(([, time]) => time))
  return [
    { name, value: page, unit: 'ms', atMost: 100 },
    { name: `  to the bare query of ${least.toFixed(1)} ms`, value: page / least, unit: 'times', atMost: 2 },
  ]
}
