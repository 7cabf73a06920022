import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/**
 * Programs that run load some of their files only when they need them. So those of the build before stay beside the new
 * ones, whose names differ, and go with the next build. `list` is where their names are kept.
 */
export function keepOneOlderBuild(folder, list, isBuilt, files) {
  const newest = new Set(files)
  const oldest = existsSync(list) ? readFileSync(list, 'utf8').split('\n').filter(Boolean) : []
  for (const name of oldest) if (!newest.has(name)) rmSync(join(folder, name), { force: true })
  const older = readdirSync(folder).filter((name) => isBuilt(name) && !newest.has(name))
  writeFileSync(list, older.join('\n'))
}
