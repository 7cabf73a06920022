import type { HostName, Hosts } from '@/contract/hosts'
import type { Operation, PageAnswer, PageArguments } from '@/contract/operation'
import { sentFor } from '@/contract/requestNames'
import type { PickedFile } from '@/contract/windowLink'
import { handOver as handFileOver } from '@/www/common/shell/files'
import { noteRefusal } from './refusal'
import type { WindowLink } from './windowLink'

type Named<O, Form extends 'call' | 'send'> = {
  [Name in keyof O]: O[Name] extends Operation<infer _A, infer _R, infer _S, infer F>
    ? Form extends F
      ? Name
      : never
    : never
}[keyof O]

/** The only way from a page to the host. */
export interface Bridge {
  /** Asks the host and waits for the answer. */
  invoke<H extends HostName, O extends Named<Hosts[H], 'call'>>(
    object: H,
    operation: O,
    ...args: PageArguments<Hosts[H][O]>
  ): Promise<PageAnswer<Hosts[H][O]>>
  /** Tells the host; an answer, where there is one, arrives at an entry point of a published object. */
  send<H extends HostName, O extends Named<Hosts[H], 'send'>>(
    object: H,
    operation: O,
    ...args: PageArguments<Hosts[H][O]>
  ): void
}

type Transport = Pick<WindowLink, 'invoke' | 'send'> & Partial<Pick<WindowLink, 'secret' | 'latestChange'>>

let transport: Transport | undefined

function connected(): Transport {
  if (!transport) throw new Error('The page has no connection to the host yet')
  return transport
}

export const api = {
  invoke(object, operation, ...args) {
    const answer = connected().invoke(object, ...sentFor(operation as string, args))
    answer.then(noteRefusal, () => {})
    return answer as never
  },
  send: (object, operation, ...args) => connected().send(object, operation as string, ...args),
} satisfies Bridge as Bridge

/** The number of the last change to what several administrators keep. */
export const latestChange = async (): Promise<number | undefined> => transport?.latestChange?.()

/** Gives the host a file that is too large to stand in a request, which then names the answer. */
export const handOver = (file: File): Promise<PickedFile> => handFileOver(file, connected().secret ?? '')

/** Gives the bridge its connection; tests give one that answers by itself. */
export function useTransport(link: Transport): void {
  transport = link
}

/** Makes a screen's object reachable by name, since the host calls its members. */
export function publish<T extends object>(name: string, object: T): T {
  ;(globalThis as Record<string, unknown>)[name] = object
  return object
}
