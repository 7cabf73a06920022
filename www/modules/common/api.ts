import type { HostName, Hosts } from '@/contract/hosts'
import type { Operation, PageAnswer, PageArguments } from '@/contract/operation'
import { connect } from './windowLink'

type Named<O, Form extends 'call' | 'send'> = {
  [Name in keyof O]: O[Name] extends Operation<infer _A, infer _R, infer _S, infer F> ? (Form extends F ? Name : never) : never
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

export const api = connect() as Bridge
