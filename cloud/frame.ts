import { deflateRawSync } from 'node:zlib'
import type { FromService } from '@/contract/serviceLink'

/** Longer frames go out packed: a list of some hundred conversations would fill a slow line for half a minute. */
const PACKED_FROM = 16_384

const COMMA = Buffer.from(',')
const END = Buffer.from(']]')
const texts = new WeakMap<object, Buffer>()

/** A record that can't change any more is written once, however many get it. */
function textOf(record: object): Buffer {
  const known = texts.get(record)
  if (known) return known
  const text = Buffer.from(JSON.stringify(record))
  if (Object.isFrozen(record)) texts.set(record, text)
  return text
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null

function written(frame: FromService): Buffer {
  const list: unknown = frame.at(-1)
  if (!Array.isArray(list) || !list.length || !list.every(isRecord)) return Buffer.from(JSON.stringify(frame))
  const around = JSON.stringify([...frame.slice(0, -1), []])
  const records = list.flatMap((record: object, place) => (place ? [COMMA, textOf(record)] : textOf(record)))
  return Buffer.concat([Buffer.from(around.slice(0, -END.length)), ...records, END])
}

/** A frame as it goes out to a host: bytes are packed, text isn't. */
export function sendable(frame: FromService): [data: Buffer, kind: { binary: boolean }] {
  const text = written(frame)
  const binary = text.length > PACKED_FROM
  return [binary ? deflateRawSync(text, { level: 1 }) : text, { binary }]
}
