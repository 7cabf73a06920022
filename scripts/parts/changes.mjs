import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { root } from './steps.mjs'

const stampFile = (part) => join(root, 'dist', `${part}.stamp`)

/** Size and time of every file below: reading all contents would cost each start a tenth of a second. */
export function stampOf(paths) {
  const hash = createHash('sha1')
  const add = (path) => {
    const { size, mtimeMs } = statSync(join(root, path))
    hash.update(`${path} ${size} ${mtimeMs}\n`)
  }
  for (const path of paths) {
    if (!statSync(join(root, path)).isDirectory()) add(path)
    else
      for (const entry of readdirSync(join(root, path), { withFileTypes: true, recursive: true })) {
        if (entry.isFile() && !entry.name.endsWith('.test.ts'))
          add(join((entry.parentPath ?? entry.path).slice(root.length), entry.name))
      }
  }
  return hash.digest('hex')
}

export function hasChanged(part, paths) {
  try {
    return readFileSync(stampFile(part), 'utf8') !== stampOf(paths)
  } catch {
    return true
  }
}

export function keepStamp(part, stamp) {
  mkdirSync(dirname(stampFile(part)), { recursive: true })
  writeFileSync(stampFile(part), stamp)
}

/** What was built for development is no build to start from. */
export const forgetStamp = (part) => rmSync(stampFile(part), { force: true })
