import { mkdtempSync, rmSync } from 'node:fs'
import { createServer, type Server } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { StartError } from '@/contract/startError'
import { choosePorts } from './ports'

let folder: string
let other: Server | undefined

const take = (port: number) =>
  new Promise<void>((resolve) => {
    other = createServer().listen(port, '127.0.0.1', resolve)
  })

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'ports-'))
})
afterEach(() => {
  other?.close()
  rmSync(folder, { recursive: true })
})

it('keeps its port between starts and gives way when another program took it', async () => {
  const first = await choosePorts(folder)
  expect(await choosePorts(folder)).toEqual(first)
  await take(first.service)
  const next = await choosePorts(folder)
  expect(next.workbench).toBeGreaterThan(first.service)
  expect(await choosePorts(folder)).toEqual(next)
})

it('says that a port is taken that was asked for', async () => {
  const { workbench } = await choosePorts(folder)
  await take(workbench)
  await expect(choosePorts(folder, workbench)).rejects.toThrow(StartError)
})
