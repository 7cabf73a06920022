import { spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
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

/** Runs a program and resolves with its exit code and, where asked for, all it printed. */
export function run(command, args, { quiet = false, env = {}, shell = false } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ['ignore', quiet ? 'pipe' : 'inherit', quiet ? 'pipe' : 'inherit'],
      shell,
    })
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
export async function npm(line) {
  const folder = dirname(process.execPath)
  const home = dirname(folder)
  // Native code is built for the Node that runs npm, which must be this one, and with the headers that lie beside it.
  const env = { PATH: `${folder}${delimiter}${process.env.PATH}` }
  if (existsSync(join(home, 'include/node/node.h'))) env.npm_config_nodedir = home
  const { code, output } = await run(`npm ${line} --no-audit --no-fund --no-progress --loglevel=error`, [], {
    quiet: true,
    shell: true,
    env,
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
