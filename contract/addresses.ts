/** IPv4 addresses as administrators type them. */
const PART = '(?:\\d{1,2}|1\\d\\d|2[0-4]\\d|25[0-5])'
const ADDRESS = new RegExp(`^${PART}(?:\\.${PART}){3}$`)

export const isAddress = (text: string): boolean => ADDRESS.test(text)

/** The four numbers of an address. */
export const partsOf = (address: string): number[] => address.split('.').map(Number)

/** An address without the zeros that may stand before its numbers. */
export const plainAddress = (address: string): string => partsOf(address).join('.')

/** Whether a range runs upwards and its addresses differ in the last number alone. */
export function isSameSegment(first: string, last: string): boolean {
  const [from, to] = [partsOf(first), partsOf(last)]
  return from.slice(0, 3).join() === to.slice(0, 3).join() && from[3]! <= to[3]!
}

const numberOf = (address: string) => partsOf(address).reduce((sum, part) => sum * 256 + part, 0)

/** Whether an address lies between two others, whichever of them comes first. */
export function liesBetween(address: string, one: string, other: string): boolean {
  const [number, ...ends] = [address, one, other].map(numberOf) as [number, number, number]
  return Math.min(...ends) <= number && number <= Math.max(...ends)
}
