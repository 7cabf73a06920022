/*
 * Draws flat shapes into an RGB picture and encodes it as PNG bytes. The shape makers return a
 * colour, bounds and a covers test. The drawing loop goes row by row, uses the bounds to skip
 * shapes cheaply and covers to decide, and blends colours where a pixel is not uniform. The
 * finished rows are compressed and wrapped, with a header, in PNG chunks that carry their own
 * length and checksum.
 */
import { deflateSync } from 'node:zlib'

export interface Shape {
  /** "#rrggbb". */
  fill: string
  /** The box around it. */
  left: number
  right: number
  top: number
  bottom: number
  /** Whether a point of that box belongs to it. */
  covers(x: number, y: number): boolean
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
  left,
  right: left + width,
  top,
  bottom: top + height,
  covers(x, y) {
    // How far the point lies beyond the inner box that is `radius` smaller on each side; 0 between
    // its edges. With left and top 0 and radius 2, the point (0.5, 0.5) gives 1.5 and 1.5, and 4.5
    // > 4 leaves it outside the rounded corner.
    const dx = Math.max(left + radius - x, x - (left + width - radius), 0)
    const dy = Math.max(top + radius - y, y - (top + height - radius), 0)
    return dx * dx + dy * dy <= radius * radius
  },
})

export const disc = (fill: string, cx: number, cy: number, rx: number, ry = rx): Shape => ({
  fill,
  left: cx - rx,
  right: cx + rx,
  top: cy - ry,
  bottom: cy + ry,
  covers: (x, y) => ((x - cx) / rx) ** 2 + ((y - cy) / ry) ** 2 <= 1,
})

/** A stroke from point to point. */
export const line = (fill: string, width: number, ...points: [number, number][]): Shape => ({
  fill,
  left: Math.min(...points.map(([x]) => x)) - width / 2,
  right: Math.max(...points.map(([x]) => x)) + width / 2,
  top: Math.min(...points.map(([, y]) => y)) - width / 2,
  bottom: Math.max(...points.map(([, y]) => y)) + width / 2,
  covers: (x, y) =>
    points.some((to, index) => index > 0 && distance(x, y, points[index - 1]!, to) <= width / 2),
})

function distance(x: number, y: number, [ax, ay]: [number, number], [bx, by]: [number, number]): number {
  // The projection onto the segment, 0 at its start and 1 at its end. When both points coincide
  // the divisor would be 0, so 1 replaces it and the result is the distance to that point.
  const along = ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2 || 1)
  const share = Math.min(1, Math.max(0, along))
  return Math.hypot(x - ax - share * (bx - ax), y - ay - share * (by - ay))
}

/** Draws shapes over each other, with smooth edges, as a PNG file. */
export function drawPng(width: number, height: number, shapes: readonly Shape[]): Buffer {
  const rows = Buffer.alloc(height * (width * 3 + 1))
  let at = 0
  for (let y = 0; y < height; y++) {
    // Reversed so that the shape given last is found first and lies on top. filter returns a new
    // array, so the caller's list keeps its order.
    const near = shapes.filter(({ top, bottom }) => top <= y + 1 && bottom >= y).reverse()
    const colours = near.map(({ fill }) => Number.parseInt(fill.slice(1), 16))
    const colourAt = (px: number, dy: number) => {
      for (let index = 0; index < near.length; index++) {
        const shape = near[index]!
        if (px >= shape.left && px <= shape.right && shape.covers(px, y + dy)) return colours[index]!
      }
      return 0
    }

    rows[at++] = 0
    // Colours at the pixel's corners. The right-hand pair becomes the next pixel's left-hand pair,
    // which saves two lookups per pixel.
    let [topLeft, bottomLeft] = [colourAt(0, 0), colourAt(0, 1)]
    for (let x = 0; x < width; x++) {
      const [topRight, bottomRight] = [colourAt(x + 1, 0), colourAt(x + 1, 1)]
      const isInside = topLeft === bottomLeft && topLeft === topRight && topLeft === bottomRight
      // Only where shapes meet a closer look changes anything.
      const seen = isInside
        ? [topLeft]
        : [0.2, 0.5, 0.8].flatMap((dy) => [0.2, 0.5, 0.8].map((dx) => colourAt(x + dx, dy)))
      for (const shift of [16, 8, 0]) {
        // The mean of one or nine samples per channel; storing it in the buffer cuts off the
        // fraction.
        rows[at++] = seen.reduce((sum, colour) => sum + ((colour >> shift) & 255), 0) / seen.length
      }
      ;[topLeft, bottomLeft] = [topRight, bottomRight]
    }
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits per channel and colour type 2, plain RGB, which is why a row takes one filter byte
  // plus three bytes per pixel. The last three header bytes stay 0.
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

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data])
  const whole = Buffer.alloc(body.length + 8)
  // The length counts the data alone, while the checksum also covers the type. A 13-byte header
  // thus gives a 17-byte body and a 25-byte chunk.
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
  // The shift makes the result unsigned; writeUInt32BE throws on a negative number.
  return ~crc >>> 0
}
