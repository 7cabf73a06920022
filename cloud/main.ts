import { once } from 'node:events'
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { SERVICE_ID, type FromServiceProcess, type ToServiceProcess } from '@/contract/serviceProcess'
import { startErrorOf } from '@/contract/startError'
import { passwordMarks } from '@/cloud/company/agents/passwords'
import { databaseIn, markFounded } from './openStore'
import { toldPlayKey } from '@/cloud/platforms/playPage/playKey'
import { openSample } from '@/cloud/sample'
import { playPast } from '@/cloud/sample/playPast'
import { serve } from './server'
import { openService } from './service'

/** By then the first window is open and leaves the processor to others. */
const AFTER_START = 3_000

/** The host's patience is some seconds longer. */
const SIGN_OF_WORK = 1_000

/** A parent that has just ended hears nothing; the broken line tells that it is gone. */
const tell = (message: FromServiceProcess) => process.send?.(message, () => undefined)

let toldAt = 0

/**
 * The host ends a service that stands still. Its ping waits for all that came before, which takes long when thousands come at
 * once: so it also hears whenever the next of them has its turn.
 */
function atWork(): void {
  if (performance.now() < toldAt + SIGN_OF_WORK) return
  toldAt = performance.now()
  tell({ kind: 'alive' })
}

const OPTIONS = {
  /** By which others reach it. */
  address: { type: 'string' },
  empty: { type: 'boolean' },
  english: { type: 'boolean' },
  proxy: { type: 'boolean' },
  'no-play': { type: 'boolean' },
} as const

/**
 * The service as a process of its own: `cloud <data folder> <port>`, and what its parent wants of it. It tells that parent
 * the sign-ins of a new company and that it is ready, and ends when the parent is gone.
 */
async function main(args: string[]): Promise<void> {
  const { positionals, values: options } = parseArgs({ args, allowPositionals: true, options: OPTIONS })
  const [folder, port] = positionals
  if (!folder || !port) throw new Error('The service needs a data folder and a port.')
  let end: () => void = () => process.exit(0)
  // The parent may be gone before this module was even read.
  if (process.connected === false) return end()
  process.on('disconnect', () => end())
  process.on('SIGTERM', () => end())
  process.on('SIGINT', () => undefined) // Ctrl+C reaches the whole group; the host ends the service itself.
  process.on('message', ({ kind }: ToServiceProcess) => {
    if (kind === 'ping') tell({ kind: 'alive' })
    if (kind === 'passwords') tell({ kind, passwords: passwordMarks(service.office.store) })
  })

  mkdirSync(folder, { recursive: true, mode: 0o700 })
  writeFileSync(join(folder, SERVICE_ID), String(process.pid))
  const service = openService({
    folder,
    address: options.address ?? `http://127.0.0.1:${port}/`,
    plays: !options['no-play'],
  })
  await openSample(service.office, {
    samples: !options.empty,
    language: options.english ? 'en' : 'cn',
    tell: async (signIns) => tell({ kind: 'founding', signIns }) && once(process, 'message'),
  })
  const stop = await serve(service, Number(port), { proxy: options.proxy, atWork })
  // A start that never got so far is still the first.
  markFounded(folder)
  let isOpen = true
  end = () => {
    isOpen = false
    void stop().then(() => {
      service.close()
      process.exit(0)
    })
  }
  tell({
    kind: 'ready',
    passwords: passwordMarks(service.office.store),
    playKey: toldPlayKey(service.office),
  })
  setTimeout(() => service.office.reader.prepare(), AFTER_START).unref()
  playPast(service.office, () => isOpen).catch((error: unknown) => console.error('sample', error))
}

/** Tells in a sentence why the service can't start; only what nobody foresaw is shown with its stack. */
function fail(error: unknown): void {
  const [folder = ''] = process.argv.slice(2)
  const problem = startErrorOf(error, folder, databaseIn(folder))
  if (!problem || !process.send) console.error(problem?.message ?? error)
  if (problem && process.send)
    process.send({ kind: 'failed', reason: problem.message, code: problem.code }, () => process.exit(1))
  else process.exit(1)
}

process.on('uncaughtException', (error) => console.error('uncaught', error))
process.on('unhandledRejection', (error) => console.error('unhandled', error))

main(process.argv.slice(2)).catch(fail)
