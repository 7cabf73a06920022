import { open, type FileHandle } from 'node:fs/promises'

/** A browser needs four bytes for each point, and all of them to draw a picture however small. */
export const MOST_POINTS = 50_000_000

const HEAD = 32
const latin = (bytes: Buffer, from: number, to: number) => bytes.toString('latin1', from, to)

type Size = [width: number, height: number]

/** Where each kind tells its width and height; pictures made by other programs than cameras tell it at once. */
function sizeInHead(head: Buffer): Size | undefined {
  if (latin(head, 0, 16) === '\x89PNG\r\n\x1A\n\0\0\0\rIHDR')
    return [head.readUInt32BE(16), head.readUInt32BE(20)]
  if (latin(head, 0, 2) === 'BM') {
    if (head.readUInt32LE(14) === 12) return [head.readUInt16LE(18), head.readUInt16LE(20)]
    return [Math.abs(head.readInt32LE(18)), Math.abs(head.readInt32LE(22))]
  }
  if (latin(head, 0, 4) !== 'RIFF' || latin(head, 8, 12) !== 'WEBP') return undefined
  switch (latin(head, 12, 16)) {
    case 'VP8X':
      return [head.readUIntLE(24, 3) + 1, head.readUIntLE(27, 3) + 1]
    case 'VP8L': {
      const bits = head.readUInt32LE(21)
      return [(bits & 0x3fff) + 1, ((bits >> 14) & 0x3fff) + 1]
    }
    case 'VP8 ':
      return [head.readUInt16LE(26) & 0x3fff, head.readUInt16LE(28) & 0x3fff]
  }
}

/** More than any camera writes before the picture. */
const MOST_PARTS = 500

/** JPEG tells it behind whatever the camera wrote down: each part gives its length. */
async function sizeInJpeg(file: FileHandle): Promise<Size | undefined> {
  const part = Buffer.alloc(9)
  let at = 2
  for (let count = 0; count < MOST_PARTS; count++) {
    const { bytesRead } = await file.read(part, 0, part.length, at)
    if (bytesRead < part.length || part[0] !== 0xff) return undefined
    const kind = part[1]!
    // The frame, of whichever coding; the three others in that row are tables.
    if (kind >= 0xc0 && kind <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(kind))
      return [part.readUInt16BE(7), part.readUInt16BE(5)]
    // These have no length, and nothing behind them.
    const isBare = kind <= 0x01 || (kind >= 0xd0 && kind <= 0xd7)
    if (kind === 0xff) at += 1
    else at += isBare ? 2 : 2 + part.readUInt16BE(2)
  }
}

/** GIF tells it at once, but browsers believe the first frame where that one is larger. */
async function sizeInGif(file: FileHandle, head: Buffer): Promise<Size | undefined> {
  const flags = head[10]!
  let at = 13 + (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0)
  let isInNote = false
  const part = Buffer.alloc(9)
  for (let count = 0; count < MOST_PARTS; count++) {
    const { bytesRead } = await file.read(part, 0, part.length, at)
    if (!bytesRead) return undefined
    const first = part[0]!
    if (isInNote) {
      at += 1 + first
      isInNote = first > 0
    } else if (first === 0x21) {
      at += 2
      isInNote = true
    } else if (first === 0x2c) {
      const sideOf = (place: number) =>
        Math.max(head.readUInt16LE(5 + place), part.readUInt16LE(place) + part.readUInt16LE(place + 4))
      return [sideOf(1), sideOf(3)]
    } else return undefined
  }
}

function sizeIn(file: FileHandle, head: Buffer) {
  if (latin(head, 0, 3) === '\xFF\xD8\xFF') return sizeInJpeg(file)
  return /^GIF8[79]a/.test(latin(head, 0, 6)) ? sizeInGif(file, head) : sizeInHead(head)
}

/** How many points a picture has. One that hides it has endless ones, since a browser might find them all the same. */
export async function pointsOf(path: string): Promise<number> {
  const file = await open(path)
  try {
    const { buffer: head } = await file.read(Buffer.alloc(HEAD), 0, HEAD, 0)
    const size = await sizeIn(file, head)
    return size ? size[0] * size[1] : Infinity
  } finally {
    await file.close()
  }
}
