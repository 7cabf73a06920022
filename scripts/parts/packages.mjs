import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root, run, say, stop } from './steps.mjs'

const OLDEST_NODE = 20

const versionsIn = (file) => {
  try {
    return JSON.parse(readFileSync(join(root, file), 'utf8')).packages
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

export async function installPackages() {
  if (Number.parseInt(process.versions.node, 10) < OLDEST_NODE) {
    stop(`This program needs Node ${OLDEST_NODE} or newer; this is ${process.version}.`)
  }
  if (areInstalled()) return
  say('Installing packages. The first time this takes a minute or two …')
  const { code } = await run('npm', ['install', '--no-save', '--no-audit', '--no-fund', '--loglevel=error'])
  if (code !== 0) stop('The packages could not be installed; the lines above tell why.')
}
