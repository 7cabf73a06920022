import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** What a start keeps for later ones, each in a file of the data folder that anybody can read and mend. */
type Kept = 'port' | 'address' | 'workbench-service' | 'time-zone'

export function kept(folder: string, name: Kept): string {
  try {
    return readFileSync(join(folder, name), 'utf8').trim()
  } catch {
    return ''
  }
}

/** An empty value is forgotten. */
export function keep(folder: string, name: Kept, value: string): void {
  if (value) writeFileSync(join(folder, name), value)
  else rmSync(join(folder, name), { force: true })
}
