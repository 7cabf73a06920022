import { spawnSync } from 'node:child_process'
import { APPLICATION_NAME } from '../application'
import { browserProfile } from './browserProfile'
import { Chromium } from './chromium'
import { findBrowser } from './findBrowser'

/** Where the system's language knows no other letters than English ones, folders that have some would freeze the windows. */
function environment(): NodeJS.ProcessEnv {
  const { env, platform } = process
  const letters = platform === 'linux' && spawnSync('locale', ['charmap'], { encoding: 'utf8' }).stdout
  return letters && letters.trim() !== 'UTF-8' ? { ...env, LC_ALL: 'C.UTF-8' } : env
}

/** Starts the browser for the windows of a data folder; `port` is that of the pages. */
export function startBrowser(folder: string, port: number): Chromium {
  const executable = findBrowser()
  if (!executable) throw new Error('There is no browser to start')
  const browser = new Chromium({
    executable,
    profile: browserProfile(executable, folder),
    openingPage: `http://127.0.0.1:${port}/views/common/opening`,
    name: APPLICATION_NAME,
    env: environment(),
  })
  browser.start()
  return browser
}
