import { readFileSync } from 'node:fs'
import { placeOf } from './learnt'

/** What tells that somebody wants a price, as `npm run learn` has written it: a number for each part, then for each sign. */
interface Prices {
  parts: Float32Array
  sought: Float32Array
  ofSign: (sign: string) => number | undefined
}

let learnt: Prices | undefined

function read(): Prices {
  const { buffer, byteOffset } = readFileSync(new URL('./prices.bin', import.meta.url))
  const [parts = 0, size = 0] = new Uint32Array(buffer.slice(byteOffset, byteOffset + 8))
  const from = byteOffset + 8
  // Copied, since they may lie at any byte.
  const numbers = new Float32Array(buffer.slice(from, from + 4 * (parts + size + 1)))
  const signs = new Int8Array(buffer, from + 4 * numbers.length)
  const step = numbers.at(-1)!
  return {
    parts: numbers.subarray(0, parts),
    sought: numbers.subarray(parts, parts + size),
    ofSign: (sign) => {
      const place = placeOf(sign)
      return place === undefined ? undefined : step * signs[place]!
    },
  }
}

export const prices = (): Prices => (learnt ??= read())
