import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { hasChanged, keepStamp, stampOf } from './changes.mjs'
import { keepOneOlderBuild } from './older.mjs'
import { fitPackages, installPackages } from './packages.mjs'
import { mustWrite, root, say, stop } from './steps.mjs'

const dist = join(root, 'dist')

const shared = ['contract', 'scripts/parts/build.mjs', 'package.json', 'package-lock.json', 'tsconfig.json']

/** What is built, and from what. */
const parts = {
  pages: { from: ['www', 'vite.config.ts', ...shared], build: buildPages },
  programs: { from: ['app', 'cloud', 'programs', ...shared], build: buildPrograms },
}

export const pagesOptions = {
  root: join(root, 'www'),
  configFile: join(root, 'vite.config.ts'),
  logLevel: 'warn',
}

async function buildPages() {
  const { build } = await import('vite')
  const { output } = await build(pagesOptions)
  const names = output.map(({ fileName }) => basename(fileName))
  keepOneOlderBuild(join(dist, 'www/assets'), join(dist, 'pages.older'), (name) => name.includes('.'), names)
}

/** A number for what host and service say to each other: the same on every system, whatever its line ends. */
function contractVersion() {
  const folder = join(root, 'contract')
  const names = readdirSync(folder, { recursive: true }).map((name) => name.replaceAll('\\', '/'))
  const hash = createHash('sha1')
  for (const name of names.sort()) {
    if (!/\.(ts|json)$/.test(name) || name.endsWith('.test.ts')) continue
    hash.update(`${name}\n${readFileSync(join(folder, name), 'utf8').replaceAll('\r\n', '\n')}\n`)
  }
  return hash.digest('hex').slice(0, 16)
}

/** The host, the service, and each `*.worker.ts` of theirs, side by side under their file's own name. */
export function programOptions() {
  const workers = ['app', 'cloud']
    .flatMap((folder) =>
      readdirSync(join(root, folder), { recursive: true }).map((path) => join(root, folder, path)),
    )
    .filter((path) => path.endsWith('.worker.ts'))
    .map((path) => ({ in: path, out: basename(path, '.ts') }))
  return {
    absWorkingDir: root,
    entryPoints: [
      { in: 'app/main.ts', out: 'host' },
      { in: 'cloud/main.ts', out: 'cloud' },
      ...workers,
      // What words mean is read from beside the service.
      { in: 'cloud/language/words/meaning/learnt.bin', out: 'learnt' },
      { in: 'cloud/language/words/meaning/prices.bin', out: 'prices' },
    ],
    loader: { '.bin': 'copy' },
    outdir: 'dist',
    bundle: true,
    platform: 'node',
    format: 'esm',
    target: 'node20',
    define: { CONTRACT_VERSION: JSON.stringify(contractVersion()) },
    // Packages are built in, since reading their many files takes most of a start; these hold native code or data.
    external: ['better-sqlite3', 'ip2region', 'sharp', 'tinyld', 'bufferutil', 'utf-8-validate'],
    banner: {
      js: [
        // Some of them still ask for Node's own modules with `require`.
        "import { createRequire as requireFrom } from 'node:module'",
        'globalThis.require ??= requireFrom(import.meta.url)',
        // What others use of Node that is out of date is nothing for the terminal of an agent.
        'process.noDeprecation = true',
      ].join('\n'),
    },
    // What a module imports only when it needs it stays apart, beside the others.
    splitting: true,
    sourcemap: true,
    logLevel: 'warning',
  }
}

async function buildPrograms() {
  const { build } = await import('esbuild')
  const { metafile } = await build({ ...programOptions(), metafile: true })
  const names = Object.keys(metafile.outputs).map((path) => basename(path))
  keepOneOlderBuild(dist, join(dist, 'programs.older'), (name) => /\.js(\.map)?$/.test(name), names)
}

/** Builds the parts whose sources have changed since they were built, and sees to the packages. */
export async function buildChanged() {
  const changed = Object.entries(parts).filter(([name, { from }]) => hasChanged(name, from))
  if (!changed.length) return fitPackages()
  await mustWrite()
  await installPackages()
  say(`Building ${changed.map(([name]) => name).join(' and ')} …`)
  const built = changed.map(async ([name, { from, build }]) => {
    // Taken before, so that what changes during the build is built the next time.
    const stamp = stampOf(from)
    await build()
    keepStamp(name, stamp)
  })
  await Promise.all(built).catch((error) => stop(error.message))
}

export const isBuilt = () => Object.entries(parts).every(([name, { from }]) => !hasChanged(name, from))
