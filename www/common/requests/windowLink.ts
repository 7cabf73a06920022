import { bytesAsText } from '@/contract/bytes'
import { enumErrorCode } from '@/contract/enums'
import type { HostFrame, PageFrame, PageRequest, ShellCommand, ShellEvent } from '@/contract/windowLink'
import { goOnAfter, Outdated, restOf } from './joined'
import { noteRefusal } from './refusal'
import { answerTo, noteSent } from './requestNumbers'

const SECRET = 'window'
const RETRY = 300
const REFUSED = 1008

/** The host would not even begin with a call. */
export class RefusedCall extends Error {}

type Waiting = { resolve: (value: unknown) => void; reject: (error: Error) => void }

/** The page's one connection to the host: requests, answers, pushes, and what the shell and the page agree on. */
export interface WindowLink {
  invoke(object: string, operation: string, ...args: unknown[]): Promise<unknown>
  send(object: string, operation: string, ...args: unknown[]): void
  latestChange(): Promise<number | undefined>
  /** From now on pushes reach the published objects; earlier ones waited. */
  start(): void
  onCommand(listener: (command: ShellCommand) => void): void
  /** The host doesn't know this window, as in a copied tab or after a new start of the program. */
  onRefused(listener: () => void): void
  /** The host has gone, or is back. */
  onConnection(listener: (connected: boolean) => void): void
  report(event: ShellEvent): void
  /** Proves to the host that a file handed to it comes from this window. */
  readonly secret: string
}

/** The window's secret stands in the fragment of its first address and then only in this tab's own storage. */
function takeSecret(): string {
  const fragment = location.hash.slice(1)
  if (fragment) {
    sessionStorage.setItem(SECRET, fragment)
    history.replaceState(null, '', location.pathname + location.search)
  }
  return sessionStorage.getItem(SECRET) ?? ''
}

/** Calls a function by its dotted path from the global scope; each part must be the object's own. */
function callEntryPoint(path: string, args: unknown[]): void {
  const parts = path.split('.')
  const name = parts.pop()!
  let target: unknown = globalThis
  for (const part of parts) {
    if (target === null || typeof target !== 'object' || !Object.hasOwn(target, part)) return
    target = (target as Record<string, unknown>)[part]
  }
  if (target === null || typeof target !== 'object' || !Object.hasOwn(target, name)) return
  const entryPoint = (target as Record<string, unknown>)[name]
  if (typeof entryPoint === 'function') entryPoint.apply(target, args)
}

export function connect(): WindowLink {
  const secret = takeSecret()
  const waiting = new Map<number, Waiting>()
  const commandListeners = new Set<(command: ShellCommand) => void>()
  const refusalListeners = new Set<() => void>()
  const connectionListeners = new Set<(connected: boolean) => void>()
  let unsent: PageFrame[] = []
  let early: HostFrame[] | undefined = []
  let socket: WebSocket
  // A page that was loaded anew must not take the answers of the one before it.
  let number = Math.floor(performance.timeOrigin)
  let again = false

  const transmit = (frame: PageFrame) => {
    if (socket.readyState === WebSocket.OPEN) socket.send(JSON.stringify(frame, bytesAsText))
    else unsent.push(frame)
  }

  const ask = (...request: PageRequest) => {
    const since = restOf(request[1])
    transmit(since === undefined ? request : ['joined', since, ...request])
  }

  const receive = (frame: HostFrame) => {
    if (frame[0] === 'push') callEntryPoint(frame[1], frame.slice(2))
    else if (frame[0] === 'ended') {
      const [, sent, entryPoint, ...args] = frame
      goOnAfter(sent)
      noteRefusal(...args)
      answerTo(sent, entryPoint === undefined ? undefined : () => callEntryPoint(entryPoint, args))
    } else if (frame[0] === 'shell') for (const listener of commandListeners) listener(frame[1])
    else {
      const request = waiting.get(frame[1])
      waiting.delete(frame[1])
      goOnAfter(frame[1])
      if (frame[0] === 'answer') return request?.resolve(frame[2])
      const isOutdated = frame[2] === enumErrorCode.outdated_error
      const error = isOutdated ? new Outdated() : new RefusedCall(`The host refused the call (${frame[2]})`)
      if (request) request.reject(error)
      else answerTo(frame[1], undefined, error)
    }
  }

  const open = () => {
    socket = new WebSocket(`${location.origin.replace(/^http/, 'ws')}/bridge`)
    socket.addEventListener('open', () => {
      const frames: PageFrame[] = [['hello', secret, again], ...unsent]
      unsent = []
      again = true
      for (const frame of frames) transmit(frame)
      for (const listener of connectionListeners) listener(true)
    })
    socket.addEventListener('message', ({ data }) => {
      const frame = JSON.parse(data as string) as HostFrame
      if (early && (frame[0] === 'push' || frame[0] === 'ended')) early.push(frame)
      else receive(frame)
    })
    socket.addEventListener('close', ({ code }) => {
      for (const listener of connectionListeners) listener(false)
      if (code !== REFUSED) setTimeout(open, RETRY)
      else for (const listener of refusalListeners) listener()
    })
  }
  open()

  const invoke: WindowLink['invoke'] = (object, operation, ...args) =>
    new Promise((resolve, reject) => {
      waiting.set(++number, { resolve, reject })
      ask('call', number, object, operation, ...args)
    })

  return {
    secret,
    invoke,
    latestChange: async () => ((await invoke('hostMain', 'latestChange')) as number | null) ?? undefined,
    send(object, operation, ...args) {
      noteSent(++number)
      ask('send', number, object, operation, ...args)
    },
    start() {
      const frames = early ?? []
      early = undefined
      for (const frame of frames) receive(frame)
    },
    onCommand: (listener) => void commandListeners.add(listener),
    onRefused: (listener) => void refusalListeners.add(listener),
    onConnection: (listener) => void connectionListeners.add(listener),
    report: (event) => transmit(['shell', event]),
  }
}
