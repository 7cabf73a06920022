import { accessSync, chmodSync, constants, existsSync, mkdirSync, readdirSync, statSync } from 'node:fs'
import { homedir } from 'node:os'
import { parse, win32 } from 'node:path'
import { StartError } from '@/contract/startError'

/** What a start puts there before anything else. */
const OWN = ['host.json', 'port', 'machine.json', 'service']

const FOR_OTHERS = 0o077
const SHARED_BY_ALL = 0o1000

/** Makes the data folder where there is none, and shuts it to everybody but its owner. */
export function prepareDataFolder(folder: string): void {
  const { root } = parse(folder)
  if (!existsSync(root))
    throw new StartError(`There is no ${root} on this machine. Choose another folder with --data <folder>.`)
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  accessSync(folder, constants.R_OK | constants.W_OK)
  if (process.platform === 'win32') {
    if (!isInProfile(folder))
      console.log(
        `${folder} lies outside your own profile folder: others on this machine may be able to read it.`,
      )
    return
  }
  const { mode } = statSync(folder)
  if (!(mode & FOR_OTHERS)) return
  const names = readdirSync(folder)
  const isOwn = !names.length || names.some((name) => OWN.includes(name))
  // Shutting a folder that others work in would lock them out.
  if (!isOwn || mode & SHARED_BY_ALL) {
    throw new StartError(`${folder} is shared with others. Choose a folder of its own with --data <folder>.`)
  }
  chmodSync(folder, 0o700)
}

/** Windows shuts a user's profile to others, and hardly any other folder. */
export function isInProfile(folder: string, profiles = [homedir(), process.env.LOCALAPPDATA]): boolean {
  return profiles.some((profile) => {
    const path = profile && win32.relative(profile, folder)
    return path !== undefined && !path.startsWith('..') && !win32.isAbsolute(path)
  })
}
