import { homedir } from 'node:os'
import { join, resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { StartError } from '@/contract/startError'
import { APPLICATION_NAME } from '../application'

export interface StartOptions {
  /** Whether to open windows, or only print addresses. */
  window: boolean
  /** Everything that this start keeps lies in here. */
  folder: string
  /** 0 takes a free one; absent: the one of the last start. */
  port?: number
  /** Starts a company without samples. */
  empty: boolean
  /** Callers come through a proxy on this machine, which names their addresses. */
  proxy: boolean
}

const USAGE = `Options: --no-window, --data <folder>, --port <number>, --empty, --proxy`

export function readOptions(args: string[]): StartOptions {
  const given = parse(args)
  const port = given.port === undefined ? undefined : Number(given.port)
  if (port !== undefined && !(Number.isInteger(port) && port >= 0 && port < 65_535)) {
    throw new StartError(`"${given.port}" is no port: it takes a number from 0 to 65534.`)
  }
  return {
    window: !given['no-window'],
    folder: given.data ? resolve(given.data) : dataFolder(),
    port,
    empty: given.empty ?? false,
    proxy: given.proxy ?? false,
  }
}

function parse(args: string[]) {
  try {
    const { values } = parseArgs({
      args,
      options: {
        'no-window': { type: 'boolean' },
        data: { type: 'string' },
        port: { type: 'string' },
        empty: { type: 'boolean' },
        proxy: { type: 'boolean' },
      },
    })
    return values
  } catch (error) {
    throw new StartError(`${(error as Error).message}\n${USAGE}`)
  }
}

/** Where the system keeps the data of applications. */
function dataFolder({ platform, env } = process): string {
  if (platform === 'darwin') return join(homedir(), 'Library/Application Support', APPLICATION_NAME)
  if (platform === 'win32')
    return join(env.LOCALAPPDATA ?? join(homedir(), 'AppData/Local'), APPLICATION_NAME)
  return join(env.XDG_DATA_HOME || join(homedir(), '.local/share'), APPLICATION_NAME.toLowerCase())
}
