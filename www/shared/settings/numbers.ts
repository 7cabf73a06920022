import type { Refusal } from './editBlock'

/** Refuses a number that isn't whole, or outside its limits: `refuseOutside(values.time, 'time', [10, 720], text)`. */
export const refuseOutside = (
  number: number,
  field: string,
  [least, most]: readonly [number, number],
  text: string,
): Refusal | undefined =>
  Number.isInteger(number) && number >= least && number <= most ? undefined : { field, text }
