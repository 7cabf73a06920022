import { inflateRawSync } from 'node:zlib'

const END = 0x06054b50

/**
 * Goes through the parts of a zip and refuses one that unpacks to more than `most` bytes. Sizes in its directory may be
 * made up, so everything is unpacked once; a broken one fails as well.
 */
export function* unzipWithin(zip: Buffer, most: number): Generator<Buffer> {
  let end = zip.length - 22
  while (zip.readUInt32LE(end) !== END) end--
  let entry = zip.readUInt32LE(end + 16)
  let left = most
  for (let count = zip.readUInt16LE(end + 10); count > 0; count--) {
    const isPacked = zip.readUInt16LE(entry + 10) !== 0
    const size = zip.readUInt32LE(entry + 20)
    const local = zip.readUInt32LE(entry + 42)
    const start = local + 30 + zip.readUInt16LE(local + 26) + zip.readUInt16LE(local + 28)
    const data = zip.subarray(start, start + size)
    const part = isPacked && size ? inflateRawSync(data, { maxOutputLength: Math.max(left, 1) }) : data
    left -= isPacked ? part.length : size
    if (left < 0) throw new RangeError('The zip unpacks to too much')
    yield part
    entry += 46 + zip.readUInt16LE(entry + 28) + zip.readUInt16LE(entry + 30) + zip.readUInt16LE(entry + 32)
  }
}
