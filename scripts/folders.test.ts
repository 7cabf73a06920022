/*
 * Fails when folders of `cloud` and `www` import each other in a circle. `importsOf` reads the
 * sources into a graph of folders, and `ringIn` searches it depth first. The test does both for
 * each grain, and a failure shows the imports that close the ring.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { expect, it } from 'vitest'

const root = join(import.meta.dirname, '..')
/** Types are no part of the running program. */
const IMPORT = /(?:^(?:import|export)(?! type)[^'"]*?from |\bimport\()'([^']+)'/gm

/**
 * For cloud/language/words/a.ts the room is cloud/language and the subject cloud/language/words.
 */
const grains = {
  rooms: /^(?:cloud|www)\/[^/.]+/,
  /** Subjects of the service, and shared pieces of pages. */
  subjects: /^(?:cloud\/[^/.]+\/|cloud\/|www\/shared\/|www\/)[^/.]+/,
}

/** For each folder those that it imports, with the place where it does. */
function importsOf(grain: RegExp) {
  const below = new Map<string, Map<string, string>>()
  for (const part of ['cloud', 'www'])
    for (const name of readdirSync(join(root, part), { recursive: true, encoding: 'utf8' })) {
      const path = `${part}/${name.replaceAll('\\', '/')}`
      if (!/(?<!\.test)\.(ts|vue)$/.test(path)) continue
      const folder = grain.exec(path)![0]
      if (!below.has(folder)) below.set(folder, new Map())
      for (const [, from = ''] of readFileSync(join(root, path), 'utf8').matchAll(IMPORT)) {
        // Both forms become a path from the root, as the grains expect; packages match no grain
        // and drop out below.
        const to = from.startsWith('.') ? posix.join(posix.dirname(path), from) : from.replace('@/', '')
        const other = grain.exec(to)?.[0]
        if (other && other !== folder) below.get(folder)!.set(other, `${path} imports ${to}`)
      }
    }
  return below
}

function ringIn(below: ReturnType<typeof importsOf>): string[] | undefined {
  const clear = new Set<string>()
  const ringFrom = (folder: string, way = new Map<string, string>()): string[] | undefined => {
    // Cuts off the way that led to the ring: A, B, C and back to B gives the imports of B and C.
    if (way.has(folder)) return [...way.values()].slice([...way.keys()].indexOf(folder))
    if (clear.has(folder)) return undefined
    for (const [next, why] of below.get(folder) ?? []) {
      const ring = ringFrom(next, new Map([...way, [folder, why]]))
      if (ring) return ring
    }
    // No way from here ends in a ring, so later searches can skip this folder.
    clear.add(folder)
    return undefined
  }
  return [...below.keys()].map((folder) => ringFrom(folder)).find(Boolean)
}

it.each(Object.entries(grains))(
  'lets %s import each other in one direction, so that each is understood with those below it alone',
  (_name, grain) => {
    expect(ringIn(importsOf(grain))).toBeUndefined()
  },
)
