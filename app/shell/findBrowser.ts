import { accessSync, constants, statSync } from 'node:fs'
import { homedir } from 'node:os'
import { delimiter, join } from 'node:path'

const COMMANDS = [
  'google-chrome-stable',
  'google-chrome',
  'chromium',
  'chromium-browser',
  'microsoft-edge-stable',
  'microsoft-edge',
]

const MAC_PROGRAMS = ['Google Chrome', 'Microsoft Edge', 'Chromium']
const WINDOWS_PROGRAMS = [
  'Google\\Chrome\\Application\\chrome.exe',
  'Microsoft\\Edge\\Application\\msedge.exe',
  'Chromium\\Application\\chrome.exe',
]

/** Where each system keeps browsers that no command leads to. */
function usualPlaces(platform: NodeJS.Platform, env: NodeJS.ProcessEnv): string[] {
  if (platform === 'darwin') {
    return MAC_PROGRAMS.flatMap((name) =>
      ['/Applications', join(homedir(), 'Applications')].map(
        (folder) => `${folder}/${name}.app/Contents/MacOS/${name}`,
      ),
    )
  }
  if (platform === 'win32') {
    const folders = [env.ProgramFiles, env['ProgramFiles(x86)'], env.LOCALAPPDATA].filter(
      (folder) => folder !== undefined,
    )
    return WINDOWS_PROGRAMS.flatMap((program) => folders.map((folder) => `${folder}\\${program}`))
  }
  return ['/opt/google/chrome/chrome', '/snap/bin/chromium']
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return statSync(path).isFile()
  } catch {
    return false
  }
}

/** The browser that QUORVANTA_BROWSER names, by path or command, or else an installed Chrome, Edge or Chromium. */
export function findBrowser(env = process.env, platform = process.platform): string | undefined {
  const onPath = (command: string) =>
    (env.PATH ?? '')
      .split(delimiter)
      .map((folder) => join(folder, command))
      .find(isProgram)
  const wished = env.QUORVANTA_BROWSER
  if (wished) return isProgram(wished) ? wished : onPath(wished)
  for (const command of COMMANDS) {
    const path = onPath(command)
    if (path) return path
  }
  return usualPlaces(platform, env).find(isProgram)
}

/** The reason why this machine can't show windows, if there is one. */
export function whyNoWindow(): string | undefined {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env
  if (process.platform === 'linux' && !DISPLAY && !WAYLAND_DISPLAY) return 'There is no screen for a window.'
  if (findBrowser()) return undefined
  return 'No Chrome, Edge or Chromium was found. Install one, or name yours in QUORVANTA_BROWSER.'
}
