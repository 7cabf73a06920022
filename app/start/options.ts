import { homedir } from 'node:os'
import { join, resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { isOwnMachine } from '@/contract/ownMachine'
import { StartError } from '@/contract/startError'
import { APPLICATION_NAME } from '../application'
import { keep, kept } from './kept'
import { isRefused } from './ports'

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
  /** Starts the service alone, for workbenches at other desks. */
  serve: boolean
  /** By which others reach the service, ending in "/"; '' forgets the kept one, absent: the kept one. */
  address?: string
  /** The service that the workbench uses, ending in "/"; '' is one of its own, absent: the kept one. */
  service?: string
  /** Has somebody play customers of platforms though others can reach the service. */
  play: boolean
}

/** What a start goes by, once it is known what earlier ones have kept. */
export type Settled = StartOptions & Required<Pick<StartOptions, 'address' | 'service'>>

export function readOptions(args: string[]): StartOptions {
  const given = parse(args)
  const port = given.port === undefined ? undefined : Number(given.port)
  if (port !== undefined && !(Number.isInteger(port) && port >= 0 && port < 65_535)) {
    throw new StartError(`"${given.port}" is no port: it takes a number from 0 to 65534.`)
  }
  // The service takes the port above; alone it takes the one that was given.
  const refused = port && [port, ...(given.serve ? [] : [port + 1])].find((one) => isRefused(one))
  if (refused) {
    throw new StartError(`Browsers open nothing on port ${refused}. Choose another with --port <number>.`)
  }
  const address = given.address === undefined ? undefined : publicAddress(given.address)
  const service = given.service === undefined ? undefined : serviceAddress(given.service)
  if (service && (given.serve || address)) {
    throw new StartError(
      `--service uses a service that runs elsewhere; ${given.serve ? '--serve' : '--address'} is for the one that runs here.`,
    )
  }
  return {
    window: !given['no-window'],
    folder: given.data ? resolve(given.data) : dataFolder(),
    port,
    empty: given.empty ?? false,
    proxy: given.proxy ?? false,
    serve: given.serve ?? false,
    address,
    service,
    play: given.play ?? false,
  }
}

/** Whether the options say which service there is, or how it is reached: that holds from a program's start to its end. */
export const mustBeFirst = ({ serve, address, service }: StartOptions): boolean =>
  serve || address !== undefined || service !== undefined

/** Keeps the addresses that were given, and takes the kept ones for those that weren't. */
export function settle(options: StartOptions): Settled {
  const { folder, serve } = options
  const address = options.address ?? kept(folder, 'address')
  const service = options.service ?? kept(folder, 'workbench-service')
  if (service && options.address && !serve) {
    throw new StartError(
      `This workbench uses the service at ${service}, so it has none of its own to reach by --address. "--service none" gives it one again.`,
    )
  }
  keep(folder, 'address', address)
  keep(folder, 'workbench-service', service)
  const used = serve ? '' : service
  return { ...options, address: used ? '' : address, service: used }
}

const NONE = 'none'

/** An address without a path, ending in "/"; nothing where it is none. */
function originIn(text: string): URL | undefined {
  const url = URL.canParse(text) ? new URL(text) : undefined
  return url && url.href === `${url.origin}/` ? url : undefined
}

function publicAddress(text: string): string {
  if (text === NONE) return ''
  const url = originIn(text)
  if (url?.protocol === 'https:') return url.href
  throw new StartError(
    `--address takes an address that begins with https:// and has no path, as https://desk.example/, or "none": "${text}" is neither.`,
  )
}

/** Passwords travel to it, so only a service on this machine may do without encryption. */
function serviceAddress(text: string): string {
  if (text === NONE) return ''
  const url = originIn(text)
  const isHere = url?.protocol === 'http:' && isOwnMachine(url.hostname)
  if (url?.protocol === 'https:' || isHere) return url!.href
  throw new StartError(
    `--service takes the address of a service, as https://desk.example/, or "none". It has no path, and begins with https:// unless the service runs on this machine: "${text}" doesn't.`,
  )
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
        serve: { type: 'boolean' },
        address: { type: 'string' },
        service: { type: 'string' },
        play: { type: 'boolean' },
      },
    })
    return values
  } catch (error) {
    throw new StartError(`${(error as Error).message}\n--help tells the options there are.`)
  }
}

/** Where the system keeps the data of applications. */
function dataFolder({ platform, env } = process): string {
  if (platform === 'darwin') return join(homedir(), 'Library/Application Support', APPLICATION_NAME)
  if (platform === 'win32')
    return join(env.LOCALAPPDATA ?? join(homedir(), 'AppData/Local'), APPLICATION_NAME)
  return join(env.XDG_DATA_HOME || join(homedir(), '.local/share'), APPLICATION_NAME.toLowerCase())
}
