/** A number as its cell shows it: one with the format of a percentage is stored as a part of 1. */
export function asShown(value: number, format = ''): string {
  // What stands in quotation marks is only written beside it.
  const isPart = format.replace(/"[^"]*"|\\./g, '').includes('%')
  return isPart ? `${Number((value * 100).toPrecision(12))}%` : String(value)
}
