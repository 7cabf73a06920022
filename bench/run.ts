import { readdirSync } from 'node:fs'
import type { Measurement } from './measure'

/** Runs each measurement of this folder, one after another, and prints what they found. */
const files = readdirSync(import.meta.dirname).filter((name) => name.endsWith('.bench.ts'))
const rows: Measurement[] = []
for (const file of files.sort()) {
  console.log(`Measuring ${file.replace('.bench.ts', '')} …`)
  const { default: measure } = (await import(`./${file}`)) as { default: () => Promise<Measurement[]> }
  rows.push(...(await measure()))
}

const width = Math.max(...rows.map(({ name }) => name.length))
console.log()
for (const { name, value, unit, atMost } of rows) {
  const figure = `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.padStart(12)
  console.log(
    `${name.padEnd(width)}${figure}   at most ${atMost} ${unit}   ${value <= atMost ? 'kept' : 'MISSED'}`,
  )
}
process.exit()
