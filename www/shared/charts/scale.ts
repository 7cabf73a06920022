/** Both axes of a chart have as many steps, so that one grid serves them. */
const STEPS = 5

export interface Scale {
  max: number
  interval: number
}

/** An axis from 0 for whole numbers, with steps that are easy to read: 1, 2 or 5, or tens of these. */
export function scaleFor(values: readonly number[]): Scale {
  const least = Math.max(1, Math.max(0, ...values) / STEPS)
  const power = 10 ** Math.floor(Math.log10(least))
  const interval = [1, 2, 5, 10].find((step) => step * power >= least)! * power
  return { max: interval * STEPS, interval }
}

/** The axes of both sides: one scale where all lines reach its first step, so that 51 doesn't stand below 48. */
export function scalesFor(sides: readonly (readonly number[])[]): Scale[] {
  const scales = sides.map(scaleFor)
  const widest = scales.reduce((one, other) => (other.max > one.max ? other : one))
  const isShared = sides.every((values) => !values.length || Math.max(...values) >= widest.interval)
  return isShared ? scales.map(() => widest) : scales
}
