import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'

/**
 * No offers to save passwords or addresses, nor to translate, and a question where each download goes. The browser's own
 * list of downloads stays shut: without a toolbar it would hang half outside the window.
 */
const PREFERENCES = {
  credentials_enable_service: false,
  profile: { password_manager_enabled: false },
  autofill: { profile_enabled: false, credit_card_enabled: false },
  translate: { enabled: false },
  download: { prompt_for_download: true },
  download_bubble: { partial_view_enabled: false },
}

/** The browser's profile for a data folder, made before the first start. */
export function browserProfile(browser: string, dataFolder: string): string {
  let profile = join(dataFolder, 'browser')
  if (browser.includes('chromium') && existsSync('/snap/bin/chromium')) {
    // A browser from a snap reads no hidden folders, and the data folder usually lies in one.
    const name = createHash('sha1').update(dataFolder).digest('hex').slice(0, 12)
    profile = join(homedir(), 'snap/chromium/common', `quorvanta-${name}`)
  }
  const preferences = join(profile, 'Default', 'Preferences')
  if (!existsSync(preferences)) {
    mkdirSync(join(profile, 'Default'), { recursive: true, mode: 0o700 })
    writeFileSync(preferences, JSON.stringify(PREFERENCES))
  }
  return profile
}
