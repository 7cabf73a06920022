/*
 * Checks that frames read back as they were, whether `sendable` wrote them whole or record by
 * record, and that the long one alone is packed.
 */
import { inflateRawSync } from 'node:zlib'
import { expect, it } from 'vitest'
import type { FromService } from '@/contract/serviceLink'
import { sendable } from './frame'

it('writes whatever a frame ends with, also what others got before, and packs what is long', () => {
  // Frozen, so `textOf` keeps its bytes and later lists reuse them.
  const shared = Object.freeze({ nickname: '王芳', istop: 0 })
  // At about 32 bytes a record with its comma, this comes to some 32,000 bytes, well over the
  // 16,384 from which frames are packed.
  const long = Array.from({ length: 1_000 }, () => shared)
  const ends = [
    null,
    'text',
    { list: [shared] },
    [],
    [shared],
    [shared, { ...shared, istop: 1 }, shared],
    [1, {}],
    long,
  ]
  for (const end of ends) {
    const frame: FromService = ['push', 7, 'JSChat.initCacheSessions', end]
    const [data, { binary }] = sendable(frame)
    expect(JSON.parse(String(binary ? inflateRawSync(data) : data))).toEqual(frame)
    expect(binary).toBe(end === long)
  }
})
