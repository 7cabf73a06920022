import { execFile } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { promisify } from 'node:util'
import { SERVICE_ID } from '@/contract/serviceProcess'

const LOOK = 100
/** A service whose host was killed ends by itself, unless it stands still. */
const TIME_TO_END = 2_000
const TIME_TO_DIE = 1_000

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

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

function leftIn(folder: string): number {
  try {
    return Number(readFileSync(join(folder, SERVICE_ID), 'utf8'))
  } catch {
    return 0
  }
}

async function waitUntil(isOver: () => boolean | Promise<boolean>, longest: number): Promise<void> {
  for (let waited = 0; waited < longest && !(await isOver()); waited += LOOK) await pause(LOOK)
}

/**
 * Ends the service of a host that was killed, where it stands still and never heard of that: it would keep the database
 * and the ports from this start.
 */
export async function endLeftService(dataFolder: string): Promise<void> {
  const folder = join(dataFolder, 'service')
  const pid = leftIn(folder)
  const isThere = async () => (await commandOf(pid)).includes(folder)
  if (!pid || !isAlive(pid) || !(await isThere())) return
  await waitUntil(async () => !(await isThere()), TIME_TO_END)
  if ((await isThere()) && isAlive(pid)) process.kill(pid, 'SIGKILL')
  // Its ports are free once the system has forgotten it.
  await waitUntil(() => !isAlive(pid), TIME_TO_DIE)
}
