import { APPLICATION_NAME } from '../application'
import { browserProfile } from './browserProfile'
import { Chromium } from './chromium'
import { findBrowser } from './findBrowser'

/** Starts the browser for the windows of a data folder; `port` is that of the pages. */
export function startBrowser(folder: string, port: number): Chromium {
  const executable = findBrowser()
  if (!executable) throw new Error('There is no browser to start')
  const browser = new Chromium({
    executable,
    profile: browserProfile(executable, folder),
    openingPage: `http://127.0.0.1:${port}/views/common/opening`,
    name: APPLICATION_NAME,
  })
  browser.start()
  return browser
}
