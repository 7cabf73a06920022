/*
 * Loads each chosen `*.bench.ts` beside it, awaits its default export and gathers the rows that it
 * returns, then prints them as a table with their bounds. Nothing is printed of the figures until
 * the last measurement is through. The exit code is 1 if a row misses its bound and 0 otherwise.
 */
import { readdirSync } from 'node:fs'
import { availableParallelism, loadavg } from 'node:os'
import type { Measurement } from './measure'

/** Runs the measurements of this folder one after another, all or those named, and prints what they found. */
const wanted = process.argv.slice(2)
const names = readdirSync(import.meta.dirname)
  .filter((file) => file.endsWith('.bench.ts'))
  .map((file) => file.replace('.bench.ts', ''))
  .filter((name) => !wanted.length || wanted.includes(name))

/**
 * The first figure is the average of the last minute. With 8 processors, a load above 4 brings the
 * notice.
 */
const [load] = loadavg() as [number]
if (load > availableParallelism() / 2)
  console.log(
    `This machine is busy with other work (load ${load.toFixed(1)}): it will seem slower than it is.`,
  )

const rows: Measurement[] = []
for (const name of names.sort()) {
  console.log(`Measuring ${name} …`)
  const { default: measure } = (await import(`./${name}.bench.ts`)) as {
    default: () => Promise<Measurement[]>
  }
  rows.push(...(await measure()))
}

/**
 * Written as a negation so that NaN, for which both comparisons are false, counts as missed.
 */
const isMissed = ({ value, atMost = Infinity, atLeast = -Infinity }: Measurement) =>
  !(value <= atMost && value >= atLeast)
const width = Math.max(...rows.map(({ name }) => name.length))
console.log()
for (const row of rows) {
  const { name, value, unit, atMost, atLeast } = row
  const figure = `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.padStart(12)
  const limit = atMost === undefined ? atLeast && `at least ${atLeast}` : `at most ${atMost}`
  const bound = limit && `   ${limit} ${unit}`.padEnd(22) + (isMissed(row) ? 'MISSED' : 'kept')
  console.log(`${name.padEnd(width)}${figure}${bound ?? ''}`)
}
// Ends the process even if a measurement has left a timer or a connection open.
process.exit(rows.some(isMissed) ? 1 : 0)
