import { mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { joinOrBecomeHost, joinRunningHost, type JoinRequest } from './runningHost'

let folder: string
const releases: (() => void)[] = []
const answer = async ({ window }: JoinRequest) => [window ? 'a window' : 'an address']

const start = async (window = true) => {
  const claim = await joinOrBecomeHost(folder, { window }, answer)
  if ('joined' in claim) return claim.joined
  releases.push(claim.release)
  return 'host'
}

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'host-'))
})
afterEach(() => {
  for (const release of releases.splice(0)) release()
  rmSync(folder, { recursive: true })
})

it('lets one start be the host, even of several at once, and answers the others', async () => {
  const claims = await Promise.all([start(), start(), start(false)])
  expect(claims.filter((claim) => claim === 'host')).toHaveLength(1)
  expect(await start(false)).toEqual(['an address'])
  releases.splice(0).forEach((release) => release())
  expect(await start()).toBe('host')
})

it.each([
  ['of a host that died', () => JSON.stringify({ port: 1, key: 'old' })],
  ['that was cut off', () => '{"po'],
  ['that is empty', () => ''],
])('takes the place of a note %s', async (_kind, note) => {
  writeFileSync(join(folder, 'host.json'), note())
  expect(await start()).toBe('host')
  expect(await start()).toEqual(['a window'])
})

it('answers nobody without the key, which only the owner can read', async () => {
  await start()
  const file = join(folder, 'host.json')
  expect(statSync(file).mode & 0o077).toBe(0)
  writeFileSync(file, JSON.stringify({ ...JSON.parse(readFileSync(file, 'utf8')), key: 'guessed' }))
  expect(await joinRunningHost(folder, { window: true })).toBeUndefined()
})
