import { existsSync } from 'node:fs'
import { buildChanged, isBuilt } from './parts/build.mjs'
import { root, say } from './parts/steps.mjs'

const args = process.argv.slice(2)
// The name changes with the build, since a module that was loaded once stays as it is.
const host = (build) => import(`../dist/host.js?${build}`)

// A build would take the pages away from under a program that runs.
const runs =
  !isBuilt() && existsSync(`${root}dist/host.js`) && (await (await host('old')).join(args).catch(() => false))
if (runs) say('It is older than its sources: end it and start again to have the newest.')
else {
  await buildChanged()
  await (await host('new')).start(args)
}
