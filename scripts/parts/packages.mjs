import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { uptime } from 'node:os'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { mustWrite, npm, root, run, say, sayHowFar, stop } from './steps.mjs'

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

/** Names the processes that install. What one leaves that was interrupted looks whole, and breaks every later start. */
const INSTALLING = 'node_modules/.installing'
const isInstalling = () => existsSync(join(root, INSTALLING))

const isAlive = (pid) => {
  try {
    return process.kill(pid, 0)
  } catch (error) {
    return error.code === 'EPERM'
  }
}

/** Whether those that the mark names are still at it; others can have their numbers after a new start of the machine. */
function isAtIt() {
  const marked = statSync(join(root, INSTALLING), { throwIfNoEntry: false })?.mtimeMs
  if (!marked || marked < Date.now() - uptime() * 1000) return false
  return read(INSTALLING)
    .split(' ')
    .some((pid) => Number(pid) !== process.pid && isAlive(Number(pid)))
}

/** Waits for another start that installs, and removes what an interrupted one has left. */
async function clearInterrupted() {
  if (!isInstalling()) return
  if (isAtIt()) say('Another start installs the packages. Waiting for it …')
  while (isAtIt()) await pause(LOOK)
  if (!isInstalling()) return
  say('The packages were not installed to the end. Removing them …')
  rmSync(join(root, 'node_modules'), { recursive: true, force: true, maxRetries: 4 })
}

/** Stands there once the database's native code is being compiled, since no ready one fits this system. */
const COMPILING = 'node_modules/better-sqlite3/build/config.gypi'

/** Runs npm, and says what takes it several minutes as soon as that is known. */
async function runNpm(line, onStart) {
  const started = Date.now()
  const timer = setInterval(() => {
    const since = statSync(join(root, COMPILING), { throwIfNoEntry: false })?.mtimeMs ?? 0
    if (since < started) return
    clearInterval(timer)
    sayHowFar('')
    say('The database has no ready part for this system, which is compiled now. This takes some minutes …')
  }, LOOK)
  const code = await npm(line, onStart)
  clearInterval(timer)
  return code
}

async function install() {
  await mustWrite()
  mkdirSync(join(root, 'node_modules'), { recursive: true })
  const mark = (pid) => writeFileSync(join(root, INSTALLING), `${process.pid} ${pid}`)
  const code = await runNpm('install --no-save', mark)
  if (code === 0) rmSync(join(root, INSTALLING))
  return code
}

/** Whether the packages were seen to work with this Node on this system; quick enough for every start. */
export function workHere() {
  try {
    return !isInstalling() && read(MARK) === nativeStamp()
  } catch {
    return false
  }
}

/** Whether a version is in a range like "^20.19 || >=22.12". */
export const isIn = (range, version) =>
  range.split(' || ').some((part) => {
    const [, kind, ...from] = /^(\^|>=)(\d+)\.(\d+)$/.exec(part)
    const [major, minor] = version.split('.').map(Number)
    const [least, leastMinor] = from.map(Number)
    return major === least ? minor >= leastMinor : kind === '>=' && major > least
  })

/** The tools say it less plainly, and only after all is installed. */
function checkNode() {
  const { node } = JSON.parse(read('package.json')).engines
  if (isIn(node, process.versions.node)) return
  const wanted = node
    .split(' || ')
    .map((part) => part.replace(/\^((\d+).*)/, '$1 or a later $2').replace(/>=(.*)/, '$1 or newer'))
  stop(`This program needs Node ${wanted.join(', or ')}; this is ${process.version}.`)
}

/** Packages that came with another Node, or from another machine, hold native code that this one can't load. */
export async function fitPackages() {
  if (workHere()) return
  if (isInstalling()) return installPackages()
  checkNode()
  if (!(await opensDatabase())) {
    say(`Fitting the packages to Node ${process.versions.node}. This can take a minute …`)
    // The first brings what only this system needs, but leaves alone what is there.
    await install()
    await runNpm('rebuild better-sqlite3')
    if (!(await opensDatabase()))
      stop('better-sqlite3 could not be built; the lines above tell why, and the README what helps.')
  }
  try {
    writeFileSync(join(root, MARK), nativeStamp())
  } catch {
    // Where the program belongs to another user each start looks anew, which takes a moment.
  }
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
  await clearInterrupted()
  if (!areInstalled()) {
    say('Installing packages. The first time this takes a minute or two …')
    const end = followInstallation()
    const code = await install()
    end()
    if (code !== 0) stop('The packages could not be installed; the lines above tell why.')
  }
  await fitPackages()
}
