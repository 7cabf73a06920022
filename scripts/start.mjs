import { existsSync } from 'node:fs'
import { buildChanged, isBuilt } from './parts/build.mjs'
import { readArguments } from './parts/options.mjs'
import { workHere } from './parts/packages.mjs'
import { root, say } from './parts/steps.mjs'

const args = readArguments()
// The name changes with the build, since a module that was loaded once stays as it is.
const host = (build) => import(`../dist/host.js?${build}`)

const isNewest = isBuilt()
// A build would take pages and packages away from under a program that runs.
const runs =
  !(isNewest && workHere()) &&
  existsSync(`${root}dist/host.js`) &&
  (await (await host('old')).join(args).catch(() => false))
if (runs) {
  if (!isNewest) say('It is older than its sources: end it and start again to have the newest.')
} else {
  await buildChanged()
  await (await host('new')).start(args)
}
