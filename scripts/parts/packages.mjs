import { existsSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { npm, root, run, say, sayHowFar, stop } from './steps.mjs'

const OLDEST_NODE = 20
const LOOK = 500

const read = (file) => readFileSync(join(root, file), 'utf8')

const versionsIn = (file) => {
  try {
    return JSON.parse(read(file)).packages
  } catch {
    return {}
  }
}

/** Whether node_modules holds what the lock file asks for; packages for other systems may be missing. */
function areInstalled() {
  const installed = versionsIn('node_modules/.package-lock.json')
  return Object.entries(versionsIn('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  )
}

/** Holds where the database's native code was last seen to work. */
const MARK = 'node_modules/.works-on'

/** That code as it lies there, and all that it must have been built for. */
function nativeStamp() {
  const binary = join(root, 'node_modules/better-sqlite3/build/Release/better_sqlite3.node')
  const { size, mtimeMs } = statSync(binary, { throwIfNoEntry: false }) ?? {}
  const { platform, arch, versions } = process
  return [platform, arch, versions.modules, size, mtimeMs].join(' ')
}

/** Tried by a process of its own: one that has loaded the wrong code never gets rid of it. */
async function opensDatabase() {
  const { code } = await run(process.execPath, ['-e', "new (require('better-sqlite3'))(':memory:')"], {
    quiet: true,
  })
  return code === 0
}

/** Whether the packages were seen to work with this Node on this system; quick enough for every start. */
export function workHere() {
  try {
    return read(MARK) === nativeStamp()
  } catch {
    return false
  }
}

function checkNode() {
  if (Number.parseInt(process.versions.node, 10) < OLDEST_NODE)
    stop(`This program needs Node ${OLDEST_NODE} or newer; this is ${process.version}.`)
}

/** Packages that came with another Node, or from another machine, hold native code that this one can't load. */
export async function fitPackages() {
  if (workHere()) return
  checkNode()
  if (!(await opensDatabase())) {
    say(`Fitting the packages to Node ${process.versions.node}. This can take a minute …`)
    // The first brings what only this system needs, but leaves alone what is there.
    await npm('install --no-save')
    await npm('rebuild better-sqlite3')
    if (!(await opensDatabase()))
      stop('better-sqlite3 could not be built; the lines above tell why, and the README what helps.')
  }
  writeFileSync(join(root, MARK), nativeStamp())
}

/** Tells how many packages have arrived, until the function that it gives is called. */
function followInstallation() {
  const wanted = Object.entries(versionsIn('package-lock.json'))
    .filter(([path, { optional }]) => path && !optional)
    .map(([path]) => join(root, path, 'package.json'))
  const timer = setInterval(() => {
    const there = wanted.filter((file) => existsSync(file)).length
    sayHowFar(
      there < wanted.length ? `${there} of ${wanted.length}` : 'All are here, the database is prepared …',
    )
  }, LOOK)
  return () => {
    clearInterval(timer)
    sayHowFar('')
  }
}

export async function installPackages() {
  checkNode()
  if (!areInstalled()) {
    say('Installing packages. The first time this takes a minute or two …')
    const end = followInstallation()
    const code = await npm('install --no-save')
    end()
    if (code !== 0) stop('The packages could not be installed; the lines above tell why.')
  }
  await fitPackages()
}
