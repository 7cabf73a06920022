/*
 * Draws flat pictures as PNG files without a graphics library: a shape is just a fill and a
 * function that gives the span it covers at a height. drawPng goes down the picture, asks the
 * shapes in their order for their spans at several heights per row and lets paint lay them over
 * each other. The means of these heights become the rows, which are deflated and wrapped in chunks
 * with their checksums.
 */
import { deflateSync } from 'node:zlib'

type Span = [from: number, to: number]

/** A form without dents: each height crosses it once, from one place to another. */
export interface Shape {
  /** "#rrggbb". */
  fill: string
  at(y: number): Span | undefined
}

/** A box whose corners are rounded by `radius`. */
export const box = (
  fill: string,
  left: number,
  top: number,
  width: number,
  height: number,
  radius = 0,
): Shape => ({
  fill,
  at(y) {
    if (y < top || y > top + height) return undefined
    const intoCorner = Math.max(top + radius - y, y - (top + height - radius), 0)
    // Inside the box intoCorner never exceeds the radius, so the root stays real. With radius 5, a
    // height 4 into the corner is inset by 5 - √(25 - 16) = 2.
    const inset = radius - Math.sqrt(radius ** 2 - intoCorner ** 2)
    return [left + inset, left + width - inset]
  },
})

export const disc = (fill: string, cx: number, cy: number, rx: number, ry = rx): Shape => ({
  fill,
  at(y) {
    const part = 1 - ((y - cy) / ry) ** 2
    return part < 0 ? undefined : [cx - rx * Math.sqrt(part), cx + rx * Math.sqrt(part)]
  },
})

/** A stroke with round ends from point to point. */
export const line = (fill: string, width: number, ...points: [x: number, y: number][]): Shape[] =>
  points.slice(1).map((to, index) => stroke(fill, width / 2, points[index]!, to))

function stroke(fill: string, radius: number, [ax, ay]: Span, [bx, by]: Span): Shape {
  const ends = [disc(fill, ax, ay, radius), disc(fill, bx, by, radius)]
  const length = Math.hypot(bx - ax, by - ay)
  // At right angles to the stroke and as long as its radius, so that the corners lie on both sides
  // of each end point.
  const [nx, ny] = [((ay - by) / length) * radius, ((bx - ax) / length) * radius]
  const corners: Span[] = [
    [ax + nx, ay + ny],
    [bx + nx, by + ny],
    [bx - nx, by - ny],
    [ax - nx, ay - ny],
  ]
  return {
    fill,
    at(y) {
      const met = ends.flatMap((end) => end.at(y) ?? [])
      corners.forEach(([x1, y1], index) => {
        const [x2, y2] = corners[(index + 1) % 4]!
        // Just edges with one end on each side of the height count; a level edge never does, so
        // nothing is divided by zero.
        if (y1 > y !== y2 > y) met.push(x1 + ((y - y1) / (y2 - y1)) * (x2 - x1))
      })
      return met.length ? [Math.min(...met), Math.max(...met)] : undefined
    },
  }
}

/** Each row of a picture is the mean of these heights, which smooths its edges. */
const HEIGHTS = [0.125, 0.375, 0.625, 0.875]

/** Draws shapes over each other as a PNG file. */
export function drawPng(width: number, height: number, shapes: readonly Shape[]): Buffer {
  const colours = shapes.map(({ fill }) => Number.parseInt(fill.slice(1), 16))
  const rows = Buffer.alloc(height * (width * 3 + 1))
  // Carried on from height to height without being cleared: the first shape has to cover the whole
  // picture, or colours from further up show through.
  const painted = new Float64Array(width * 3)
  for (let y = 0; y < height; y++) {
    const row = new Float64Array(width * 3)
    for (const part of HEIGHTS) {
      shapes.forEach((shape, index) => {
        const span = shape.at(y + part)
        if (span) paint(painted, span, colours[index]!)
      })
      for (let index = 0; index < row.length; index++) row[index]! += painted[index]! / HEIGHTS.length
    }
    // The byte before each row stays 0, which marks it as unfiltered in PNG. Fractions are cut off
    // as the values become bytes.
    rows.set(row, y * (width * 3 + 1) + 1)
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits per channel, RGB without alpha.
  head.set([8, 2], 8)
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])
  const nothing = Buffer.alloc(0)
  return Buffer.concat([
    signature,
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', nothing),
  ])
}

/** Lays a colour over part of a row; the pixels at its ends take their share. */
function paint(row: Float64Array, [from, to]: Span, colour: number): void {
  const last = Math.min(Math.ceil(to), row.length / 3)
  for (let x = Math.max(Math.floor(from), 0); x < last; x++) {
    // A span from 2.25 to 4.5 takes 0.75 of pixel 2, all of pixel 3 and half of pixel 4.
    const share = Math.min(x + 1, to) - Math.max(x, from)
    for (let part = 0; part < 3; part++) {
      const value = (colour >> (16 - part * 8)) & 255
      row[x * 3 + part]! += (value - row[x * 3 + part]!) * share
    }
  }
}

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data])
  const whole = Buffer.alloc(body.length + 8)
  // The length counts the data alone, the checksum the type as well.
  whole.writeUInt32BE(data.length, 0)
  body.copy(whole, 4)
  whole.writeUInt32BE(crc32(body), body.length + 4)
  return whole
}

function crc32(data: Buffer): number {
  let crc = ~0
  for (const byte of data) {
    crc ^= byte
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0)
  }
  // Bit operations give signed numbers; writeUInt32BE throws on negative ones.
  return ~crc >>> 0
}
