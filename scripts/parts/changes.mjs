import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { root } from './steps.mjs'

const stampFile = (part) => join(root, 'dist', `${part}.stamp`)

const stamps = new Map()

/**
 * Size and time of a file or of every file below a folder, read once: reading all contents would slow each start. The
 * program's own folder may be moved once it is built.
 */
function stampOfOne(path) {
  if (stamps.has(path)) return stamps.get(path)
  const hash = createHash('sha1')
  const add = (file) => {
    const { size, mtimeMs } = statSync(file)
    hash.update(`${relative(root, file)} ${size} ${mtimeMs}\n`)
  }
  const start = join(root, path)
  if (!statSync(start).isDirectory()) add(start)
  else
    for (const entry of readdirSync(start, { withFileTypes: true, recursive: true })) {
      if (entry.isFile() && !entry.name.endsWith('.test.ts'))
        add(join(entry.parentPath ?? entry.path, entry.name))
    }
  const stamp = hash.digest('hex')
  stamps.set(path, stamp)
  return stamp
}

export const stampOf = (paths) => paths.map(stampOfOne).join('\n')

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
