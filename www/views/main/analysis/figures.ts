import { convertSecondsToTime } from '@/www/common/util/duration'

/** A share in per cent, 0 without a whole: what rates are sorted by. */
export const share = (part: number, whole: number): number =>
  part > 0 && whole > 0 ? (part / whole) * 100 : 0

/** "30.83%". */
export const rate = (part: number, whole: number): string => `${share(part, whole).toFixed(2)}%`

/** "37 / 30.83%". */
export const countAndRate = (part: number, whole: number): string => `${part} / ${rate(part, whole)}`

/** What a line over the points of a trend holds: `values('chatnum')`. */
export const valuesOf =
  <Field extends string>(points: readonly Record<Field, number>[]) =>
  (field: Field): number[] =>
    points.map((point) => point[field])

/** Whole seconds. */
export const mean = (sum: number, count: number): number =>
  sum > 0 && count > 0 ? Math.floor(sum / count) : 0

/** "30分 46秒". */
export const meanTime = (sum: number, count: number): string => convertSecondsToTime(mean(sum, count))
