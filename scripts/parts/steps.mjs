import { spawn, spawnSync } from 'node:child_process'
import { accessSync, constants as access, existsSync, statSync } from 'node:fs'
import { constants } from 'node:os'
import { delimiter, dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('../..', import.meta.url))

/** Says what takes time, so that nobody wonders whether something still happens. */
export const say = (text) => console.log(text)

/** Ends the script with a reason that a reader can act on. */
export function stop(reason) {
  console.error(`\n${reason}`)
  process.exit(1)
}

const isWindows = process.platform === 'win32'

/** Ends a program with this script, and all that it has started: by itself it would go on, or take a minute to tidy up. */
function endTogether(child) {
  const end = (signal) => {
    if (isWindows) spawnSync('taskkill', ['/pid', child.pid, '/t', '/f'])
    else process.kill(-child.pid, 'SIGKILL')
    process.exit(128 + constants.signals[signal])
  }
  const signals = ['SIGINT', 'SIGTERM', 'SIGHUP']
  for (const signal of signals) process.on(signal, end)
  child.once('close', () => signals.forEach((signal) => process.off(signal, end)))
}

/**
 * Runs a program and resolves with its exit code and, where asked for, all it printed. `onStart` gets the number of a
 * process that ends with this one.
 */
export function run(command, args, { quiet = false, env = {}, shell = false, onStart } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ['ignore', quiet ? 'pipe' : 'inherit', quiet ? 'pipe' : 'inherit'],
      shell,
      // A group of its own, which can be ended as a whole.
      detached: Boolean(onStart) && !isWindows,
    })
    if (onStart) {
      endTogether(child)
      onStart(child.pid)
    }
    let output = ''
    child.stdout?.on('data', (data) => (output += data))
    child.stderr?.on('data', (data) => (output += data))
    child.on('error', (error) => resolve({ code: 127, output: error.message }))
    child.on('close', (code) => resolve({ code: code ?? 1, output }))
  })
}

/** Says over the last line how far something is, where the terminal can; elsewhere the line before it has to do. */
export function sayHowFar(text) {
  if (process.stdout.isTTY) process.stdout.write(`\r\x1B[K${text}`)
}

/** Runs npm: `npm('install --no-save')`. On Windows it is a command file, which only a shell can start. */
export async function npm(line, onStart = () => undefined) {
  const folder = dirname(process.execPath)
  const home = dirname(folder)
  // Native code is built for the Node that runs npm, which must be this one, and with the headers that lie beside it.
  const env = { PATH: `${folder}${delimiter}${process.env.PATH}` }
  if (existsSync(join(home, 'include/node/node.h'))) env.npm_config_nodedir = home
  const { code, output } = await run(`npm ${line} --no-audit --no-fund --no-progress --loglevel=error`, [], {
    quiet: true,
    shell: true,
    env,
    onStart,
  })
  if (code !== 0) console.error(`\n${output.trim()}`)
  return code
}

/** Runs a tool of the installed packages. */
export const tool = (name, args, options) =>
  run(
    process.execPath,
    [fileURLToPath(new URL(`../../node_modules/${name}`, import.meta.url)), ...args],
    options,
  )

const isWritable = (path) => {
  try {
    accessSync(path, access.W_OK)
    return true
  } catch {
    return false
  }
}

/** Ends what installs or builds where this user may not write, and says who may. */
export async function mustWrite() {
  const places = [root, join(root, 'dist'), join(root, 'node_modules')]
  const refused = places.find((path) => existsSync(path) && !isWritable(path))
  if (!refused) return
  const { code, output } = await run('id', ['-nu', String(statSync(refused).uid)], { quiet: true })
  const owner = code === 0 ? `the user ${output.trim()}` : 'its owner'
  stop(`Something has to be built first, and ${refused} belongs to ${owner}, who should run "npm run build".`)
}
