/*
 * Keeps two watching builds, Vite's for the pages and esbuild's for the programs, around one
 * forked host process. The pages must have been through their first build before the programs are
 * watched, and the first program build without errors starts the host. Later builds send it a
 * message, or replace the process when dist/host.js differs from the text in `running`.
 */
import { fork } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { pagesOptions, programOptions } from './parts/build.mjs'
import { forgetStamp } from './parts/changes.mjs'
import { readArguments } from './parts/options.mjs'
import { installPackages } from './parts/packages.mjs'
import { root, say } from './parts/steps.mjs'

/**
 * Runs the program and builds what changes. New pages reload in their windows; a new service or host starts again.
 */
const args = readArguments()
await installPackages()
process.env.NODE_ENV = 'development'
forgetStamp('pages')
const { build } = await import('vite')
const { context } = await import('esbuild')

const hostCode = () => readFileSync(join(root, 'dist/host.js'), 'utf8')
let host
let running

function startHost() {
  running = hostCode()
  const started = fork(join(root, 'scripts/parts/host.mjs'), args)
  host = started
  // The agent closed the last window, or the host replaces itself.
  started.on('exit', (code) => host === started && process.exit(code ?? 0))
}

function restartHost() {
  const old = host
  // Cleared before the kill, so that the exit handler no longer sees its own process in `host` and
  // leaves this script running. A build that ends meanwhile finds no host and returns; `startHost`
  // reads the newest code anyway.
  host = undefined
  old.once('exit', startHost)
  old.kill('SIGTERM')
}

const buildsPages = await build({ ...pagesOptions, build: { watch: {} } })
await new Promise((resolve) => {
  buildsPages.on('event', ({ code, result }) => {
    if (code === 'BUNDLE_END') void result.close()
    if (code !== 'END') return
    resolve()
    if (!host) return
    say('The pages are new.')
    host.send('pages')
  })
})

const programs = await context({
  ...programOptions(),
  plugins: [
    {
      name: 'run',
      setup: ({ onEnd }) =>
        onEnd(({ errors }) => {
          if (errors.length) return
          if (!running) return startHost()
          if (!host) return
          const isHost = hostCode() !== running
          say(isHost ? 'The host is new and starts again.' : 'The service is new and starts again.')
          if (isHost) restartHost()
          else host.send('service')
        }),
    },
  ],
})
await programs.watch()
