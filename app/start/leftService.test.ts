import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { SERVICE_ID } from '@/contract/serviceProcess'
import { endLeftService } from './leftService'

it('ends the service that a killed host left standing still, and no other program that has its number now', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'left-'))
  const service = join(folder, 'service')
  mkdirSync(service)
  const run = async (argument: string) => {
    const child = spawn(process.execPath, ['-e', 'console.log(); setInterval(() => {}, 1e6)', argument])
    onTestFinished(() => void child.kill('SIGKILL'))
    await once(child.stdout, 'data')
    writeFileSync(join(service, SERVICE_ID), String(child.pid))
    return child
  }
  onTestFinished(() => rmSync(folder, { recursive: true }))

  const other = await run('something else')
  await endLeftService(folder)
  expect(other.killed || other.exitCode !== null || other.signalCode !== null).toBe(false)
  const left = await run(service)
  const end = once(left, 'exit')
  await endLeftService(folder)
  expect(await end).toEqual([null, 'SIGKILL'])
})
