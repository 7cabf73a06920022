/**
 * Finds one named stream in a compound file and puts its scattered pieces together. The header
 * leads to the sector table, the table to the directory, and the directory entry to the stream's
 * first piece and size. Numbers from `END` up name no sector, so they finish a chain.
 */
const END = 0xfffffffa
const ENTRY = 128

/** The stream of that name in a compound file, the container of older office documents. */
export function readStream(file: Buffer, names: readonly string[]): Buffer {
  // Sizes are stored as powers of two: 9 gives 512 bytes.
  const sectorSize = 1 << file.readUInt16LE(30)
  const miniSize = 1 << file.readUInt16LE(32)
  const smallest = file.readUInt32LE(56)
  // The header takes the first place, so with 512-byte sectors number 0 begins at byte 512.
  const sector = (number: number) => file.subarray((number + 1) * sectorSize, (number + 2) * sectorSize)
  const numbers = (bytes: Buffer) =>
    Array.from({ length: Math.floor(bytes.length / 4) }, (_, index) => bytes.readUInt32LE(index * 4))

  /** Joins the pieces of a chain; one longer than the file goes round in a circle. */
  const follow = (table: readonly number[], first: number, piece: (number: number) => Buffer): Buffer => {
    const pieces: Buffer[] = []
    for (let number = first; number < END; number = table[number] ?? END) {
      if (pieces.length > file.length / miniSize) throw new RangeError('The chain has no end')
      pieces.push(piece(number))
    }
    return Buffer.concat(pieces)
  }

  const tableSectors = numbers(file.subarray(76, 512))
  for (let next = file.readUInt32LE(68); next < END;) {
    const more = numbers(sector(next))
    // The last number in such a sector names the next one, not a table sector.
    next = more.pop() ?? END
    tableSectors.push(...more)
    if (tableSectors.length * sectorSize > file.length * 2) throw new RangeError('The table has no end')
  }
  const table = tableSectors.filter((number) => number < END).flatMap((number) => numbers(sector(number)))
  const directory = follow(table, file.readUInt32LE(48), sector)

  const entries = Array.from({ length: Math.floor(directory.length / ENTRY) }, (_, index) => {
    const entry = directory.subarray(index * ENTRY, (index + 1) * ENTRY)
    // The stored length counts bytes with the two-byte terminator: "Book" has 10, of which 8 are
    // read.
    return {
      name: entry.toString('utf16le', 0, Math.max(0, entry.readUInt16LE(64) - 2)),
      first: entry.readUInt32LE(116),
      size: entry.readUInt32LE(120),
    }
  })
  // The first match in the directory's order wins, whatever the order of `names`.
  const found = entries.find(({ name }) => names.includes(name))
  if (!found) throw new RangeError('The file has no such stream')
  if (found.size >= smallest) return follow(table, found.first, sector).subarray(0, found.size)

  // Streams below `smallest` lie in small pieces inside the first entry's stream, chained by a
  // table of their own.
  const small = follow(table, entries[0]!.first, sector)
  const smallTable = numbers(follow(table, file.readUInt32LE(60), sector))
  const piece = (number: number) => small.subarray(number * miniSize, (number + 1) * miniSize)
  return follow(smallTable, found.first, piece).subarray(0, found.size)
}
