import { openSample } from './sample'
import { playPast } from './sample/playPast'
import { serve } from './server'
import { openService } from './service'

/** By then the first window is open and leaves the processor to others. */
const AFTER_START = 3_000

/**
 * The service as a process of its own: `cloud <data folder> <port> [--empty]`. It tells its parent the
 * sign-ins of a new company and that it is ready, and ends when the parent is gone.
 */
async function main([folder, port, ...options]: string[]): Promise<void> {
  if (!folder || !port) throw new Error('The service needs a data folder and a port.')
  let end: () => void = () => process.exit(0)
  // The parent may be gone before this module was even read.
  if (process.connected === false) return end()
  process.on('disconnect', () => end())
  process.on('SIGTERM', () => end())
  process.on('SIGINT', () => undefined) // Ctrl+C reaches the whole group; the host ends the service itself.

  const service = openService({ folder, address: `http://127.0.0.1:${port}/` })
  const signIns = await openSample(service.office, { samples: !options.includes('--empty') })
  const stop = await serve(service, Number(port))
  let isOpen = true
  end = () => {
    isOpen = false
    void stop().then(() => {
      service.close()
      process.exit(0)
    })
  }
  process.send?.({ kind: 'ready', signIns })
  setTimeout(() => service.office.reader.prepare(), AFTER_START).unref()
  playPast(service.office, () => isOpen).catch((error: unknown) => console.error('sample', error))
}

process.on('uncaughtException', (error) => console.error('uncaught', error))
process.on('unhandledRejection', (error) => console.error('unhandled', error))

main(process.argv.slice(2)).catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
})
