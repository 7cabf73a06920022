/*
 * Packs a learnt model into one buffer: the header's length, a JSON header filled up with blanks,
 * the scales and the layer's values as little-endian floats, then the sign vectors and sign tones
 * as single bytes. Rows are matched to `signs` by position, so the caller must pass the signs in
 * the order the model was built with.
 */
import { type Model, PARTS } from './model'

const floats = (values: Float32Array) => {
  const bytes = Buffer.alloc(values.length * 4)
  for (const [at, value] of values.entries()) bytes.writeFloatLE(value, at * 4)
  return bytes
}

/** What was learnt, with each sign's vector in bytes and a scale. Its reader stands in `cloud/language/words/meaning/`. */
export function fileOf(model: Model, signs: string[]): Buffer {
  const { size, hidden, vectors, weights, modes } = model
  const modeWeights = Array.from({ length: modes.length / PARTS }, (_, mode) => [
    ...modes.values.subarray(mode * PARTS, (mode + 1) * PARTS),
  ])
  const loudest = model.signTones.values.reduce((most, value) => Math.max(most, Math.abs(value)), 0)
  const ofTalks = {
    share: Math.exp(model.share.values[0]!),
    shifts: [...model.toneShift.values],
    loudness: loudest / 127,
  }
  const header = Buffer.from(
    JSON.stringify({ size, hidden, signs: signs.join('\n'), weights: modeWeights, ...ofTalks }),
  )
  // Fills the header up to a multiple of four, so that the floats behind it start at one, too: 13
  // bytes get -13 & 3 = 3 blanks.
  const blanks = Buffer.alloc(-header.length & 3, ' ')
  const length = Buffer.alloc(4)
  length.writeUInt32LE(header.length + blanks.length)
  const scales = new Float32Array(signs.length)
  const bytes = new Int8Array(signs.length * size)
  for (const row of signs.keys()) {
    const weight = Math.exp(weights.values[row]!)
    const vector = vectors.values.subarray(row * size, (row + 1) * size)
    const largest = vector.reduce((most, value) => Math.max(most, Math.abs(value)), 0)
    // The sign's weight goes into the scale, so a byte times its scale gives the weighted value.
    // With a largest of 0.5, a value of 0.25 becomes the byte 64.
    scales[row] = (largest * weight) / 127
    for (const [at, value] of vector.entries()) bytes[row * size + at] = Math.round((value / largest) * 127)
  }
  const tones = Int8Array.from(model.signTones.values, (value) => Math.round((value / loudest) * 127))
  const layer = [model.inner, model.innerShift, model.outer, model.outerShift, model.tones]
  const numbers = [scales, ...layer.map(({ values }) => values)].map(floats)
  return Buffer.concat([
    length,
    header,
    blanks,
    ...numbers,
    Buffer.from(bytes.buffer),
    Buffer.from(tones.buffer),
  ])
}
