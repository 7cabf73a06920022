import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished, vi } from 'vitest'
import { log } from '../log'
import { ServiceProcess } from './serviceProcess'

/** A service that gets ready and does what the code says from then on. */
function prepare(code: string) {
  const folder = mkdtempSync(join(tmpdir(), 'process-'))
  const program = join(folder, 'service.mjs')
  writeFileSync(program, `process.on('disconnect', () => process.exit())\n${code}`)
  const onFounding = vi.fn(async () => undefined)
  const service = new ServiceProcess({ program, args: [], onFounding })
  onTestFinished(async () => {
    await service.stop()
    rmSync(folder, { recursive: true })
  })
  return { service, onFounding }
}

it('starts a service anew that no longer answers', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const told = vi.spyOn(log, 'error').mockImplementation(() => undefined)
  const { service, onFounding } = prepare(`
    process.send({ kind: 'founding', signIns: [] })
    process.send({ kind: 'ready', passwords: [] })
    process.on('message', () => {})
  `)
  await service.start()
  vi.advanceTimersByTime(60_000)
  await vi.waitFor(() => expect(onFounding).toHaveBeenCalledTimes(2), 10_000)
  expect(told).toHaveBeenCalledOnce()
})

it('tells which passwords hold now, unless the service can’t answer', async () => {
  const { service } = prepare(`
    process.send({ kind: 'ready', passwords: [] })
    process.once('message', ({ kind }) => process.send({ kind, passwords: [{ name: 'mia', mark: 'new' }] }))
  `)
  await service.start()
  expect(await service.passwords()).toEqual([{ name: 'mia', mark: 'new' }])
  expect(await service.passwords()).toBeUndefined()
  await service.stop()
  expect(await service.passwords()).toBeUndefined()
})

it('fails with the reason that the service gave', async () => {
  const { service } = prepare(`process.send({ kind: 'failed', reason: 'No room' }, () => process.exit(1))`)
  await expect(service.start()).rejects.toThrow('No room')
})
