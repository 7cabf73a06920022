import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { createInterface } from 'node:readline'

const host = resolve(import.meta.dirname, '../../scripts/parts/host.mjs')

export interface StartedHost {
  process: ChildProcess
  /** What it printed until it was ready, or had done all it was started for. */
  lines: string[]
}

/** A data folder whose program speaks a language, whatever the machine speaks. */
export function newFolder(name: string, language = 'cn'): string {
  const folder = mkdtempSync(join(tmpdir(), `${name}-`))
  writeFileSync(join(folder, 'machine.json'), JSON.stringify({ language }))
  return folder
}

/** Runs the built program on a data folder. */
export async function runHost(
  folder: string,
  options: string[],
  env: NodeJS.ProcessEnv = {},
): Promise<StartedHost> {
  const child = spawn(process.execPath, [host, '--data', folder, ...options], {
    stdio: ['ignore', 'pipe', 'inherit'],
    env: { ...process.env, ...env },
  })
  // A test that fails before it ends its program must not leave it running.
  const kill = () => child.kill('SIGKILL')
  process.once('exit', kill)
  child.once('exit', () => process.off('exit', kill))
  const lines: string[] = []
  for await (const line of createInterface(child.stdout)) {
    lines.push(line)
    if (/^(Platforms|Service|Each desk)/.test(line)) break
  }
  return { process: child, lines }
}

/** Ends a host as Ctrl+C does; gives its exit code. */
export async function endHost({ process }: StartedHost): Promise<number | null> {
  if (process.exitCode !== null) return process.exitCode
  const gone = once(process, 'exit') as Promise<[number | null]>
  process.kill('SIGINT')
  const [code] = await gone
  return code
}
