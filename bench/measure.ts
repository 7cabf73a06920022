/** One measured figure, beside the bound that it should keep where there is one. */
export interface Measurement {
  name: string
  value: number
  unit: 'ms' | 'kB' | 'times' | '%'
  atMost?: number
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
