import { startErrorOf } from '@/contract/startError'
import type { Host } from './host'
import { log } from './log'
import { whyNoWindow } from './shell/findBrowser'
import { startBrowser } from './shell/startBrowser'
import { prepareDataFolder } from './start/dataFolder'
import { isInstallerEvent } from './start/installerEvents'
import { endLeftService } from './start/leftService'
import { mustBeFirst, readOptions, settle, type Settled, type StartOptions } from './start/options'
import { choosePorts, servicePort } from './start/ports'
import { joinOrBecomeHost, joinRunningHost, type JoinRequest } from './start/runningHost'
import type { ServiceAlone } from './start/serviceAlone'

const ECHO = 300
/** How often a start chooses ports anew when others take them first. */
const MOST_CHOICES = 5

/** Starts the program, or has the one that runs already open another login. */
export async function start(args: string[]): Promise<void> {
  if (isInstallerEvent(args)) return
  let folder = ''
  try {
    const options = readOptions(args)
    folder = options.folder
    await run(options)
  } catch (error) {
    const problem = startErrorOf(error, folder)
    if (problem) console.error(problem.message)
    else log.error('The program could not start', error)
    process.exit(1)
  }
}

/** Has a running program open another login; false when none runs. */
export async function join(args: string[]): Promise<boolean> {
  const options = readOptions(args)
  const lines = await joinRunningHost(options.folder, requestOf(options))
  if (lines) tellJoined(options, lines)
  return lines !== undefined
}

/** A start that wants another service than the running program has opens no window there. */
const requestOf = (options: StartOptions): JoinRequest => ({
  window: options.window && !mustBeFirst(options),
})

function tellJoined(options: StartOptions, lines: string[]): void {
  if (!mustBeFirst(options)) return lines.forEach((line) => console.log(line))
  console.error('The program runs already on this data folder. End it, then start again with these options.')
  process.exitCode = 1
}

async function run(given: StartOptions): Promise<void> {
  const { folder } = given
  prepareDataFolder(folder)
  let host: Promise<Host | ServiceAlone> | undefined
  const onJoin = async (request: JoinRequest) => (await host!).join(request)
  const claim = await joinOrBecomeHost(folder, requestOf(given), onJoin)
  if ('joined' in claim) return tellJoined(given, claim.joined)

  process.once('exit', claim.release)
  const options = settle(given)

  let ending = false
  let askedAt = 0
  const quit = async () => {
    if (ending) return
    ending = true
    try {
      await (await host)?.end()
    } catch (error) {
      log.error('Something was left behind at the end', error)
    } finally {
      process.exit()
    }
  }
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
    process.on(signal, () => {
      // npm sends on what the terminal has sent to all already.
      const isEcho = performance.now() - askedAt < ECHO
      askedAt = performance.now()
      if (!ending) void quit()
      // Whoever asks a second time doesn't want to wait.
      else if (!isEcho) process.exit(1)
    })
  }
  for (let choices = 1; ; choices++) {
    try {
      host = load(options)
      if (process.env.NODE_ENV === 'development') followBuilds(await host)
      await (await host).start(() => void quit())
      break
    } catch (error) {
      // Its windows close with it, which is no reason to leave without a word.
      ending = true
      await host?.then((started) => started.end()).catch(() => undefined)
      const lostPort = !options.port && startErrorOf(error, folder)?.code === 'EADDRINUSE'
      if (!lostPort || choices === MOST_CHOICES) throw error
      ending = false
    }
  }
  // Agents are at work now: what goes wrong in one place must not close every window.
  process.on('uncaughtException', (error) => log.error('Something unexpected went wrong', error))
}

async function load(options: Settled): Promise<Host | ServiceAlone> {
  await endLeftService(options.folder)
  if (!options.serve) return loadHost(options)
  const { ServiceAlone } = await import('./start/serviceAlone')
  return new ServiceAlone(options, await servicePort(options.folder, options.port))
}

/** The browser takes longest to start, so it does that while the rest of the program is still being read. */
async function loadHost(options: Settled): Promise<Host> {
  const ports = await choosePorts(options.folder, options.port, Boolean(options.address))
  const problem = options.window ? whyNoWindow() : undefined
  if (problem) console.log(`${problem} Any browser on this machine can open the workbench address.`)
  const opensWindow = options.window && !problem
  const browser = opensWindow ? startBrowser(options.folder, ports.workbench) : undefined
  const { Host } = await import('./host')
  return new Host(options, ports, browser)
}

/** The development command tells what it has built anew. */
function followBuilds(host: Host | ServiceAlone): void {
  process.on('message', (built) => {
    if (built !== 'pages') host.service?.restart()
    else if ('program' in host) host.program.server.reloadPages()
  })
}
