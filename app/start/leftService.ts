import { execFile } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { promisify } from 'node:util'
import { SERVICE_ID } from '@/contract/serviceProcess'

const LOOK = 100
/** A service whose host was killed ends by itself, unless it stands still. */
const TIME_TO_END = 2_000
const TIME_TO_DIE = 3_000

const run = promisify(execFile)

/** The command line of a process, which tells whether its number has gone to another program since. */
function commandOf(pid: number): Promise<string> {
  const command = `(Get-CimInstance Win32_Process -Filter ProcessId=${pid}).CommandLine`
  const asked =
    process.platform === 'win32'
      ? run('powershell', ['-NoProfile', '-Command', command])
      : run('ps', ['-o', 'command=', '-p', String(pid)])
  return asked.then(
    ({ stdout }) => stdout,
    () => '',
  )
}

function leftIn(folder: string): number | undefined {
  try {
    const pid = Number(readFileSync(join(folder, SERVICE_ID), 'utf8'))
    process.kill(pid, 0)
    return pid
  } catch {
    return undefined
  }
}

/**
 * Ends the service of a host that was killed, where it stands still and never heard of that: it would keep the database
 * and the ports from this start.
 */
export async function endLeftService(dataFolder: string): Promise<void> {
  const folder = join(dataFolder, 'service')
  const pid = leftIn(folder)
  if (!pid) return
  const isThere = async () => (await commandOf(pid)).includes(folder)
  const isGone = async (within: number) => {
    for (let waited = 0; await isThere(); waited += LOOK) {
      if (waited >= within) return false
      await pause(LOOK)
    }
    return true
  }
  if (await isGone(TIME_TO_END)) return
  process.kill(pid, 'SIGKILL')
  await isGone(TIME_TO_DIE)
}
