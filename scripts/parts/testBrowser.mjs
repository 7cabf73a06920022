import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run, say, stop } from './steps.mjs'

const commands = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge']

const hasBrowser = () =>
  Boolean(process.env.QUORVANTA_BROWSER) ||
  process.platform !== 'linux' ||
  process.env.PATH.split(delimiter).some((folder) => commands.some((name) => existsSync(join(folder, name))))

/** Without one, Chinese texts are boxes of one width, and measures in a page come out wrong. */
const hasChineseFont = async () =>
  process.platform !== 'linux' || (await run('fc-list', [':lang=zh'], { quiet: true })).output.trim() !== ''

/** The browser tests need a browser and a Chinese font; on Debian root can have them installed. */
export async function installTestBrowser() {
  const missing = []
  if (!hasBrowser()) missing.push('chromium')
  if (!(await hasChineseFont())) missing.push('fonts-noto-cjk')
  if (!missing.length) return
  const names = missing.join(' and ')
  if (!existsSync('/etc/debian_version') || process.getuid() !== 0) {
    stop(`The browser tests need ${names}. Install them, or name a browser in QUORVANTA_BROWSER.`)
  }
  say(`Installing ${names} …`)
  const env = { DEBIAN_FRONTEND: 'noninteractive' }
  await run('apt-get', ['update', '-qq'], { env })
  const { code } = await run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...missing], {
    env,
  })
  if (code !== 0) stop(`${names} could not be installed; the lines above tell why.`)
}
