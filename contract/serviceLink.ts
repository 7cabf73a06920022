import { z } from 'zod'
import { text } from './schemas'
import type { Id } from './sharedConfig'

/**
 * Frames between host and service, JSON lists over one WebSocket for each sign-in. The host begins with
 * `signIn` or `resume`; from then on it names operations. Pushes and the answers of operations are numbered in one row,
 * so that a host that lost its connection gets what it missed, in its order.
 */
export type ToService =
  | [number: number, kind: 'signIn', request: SignInRequest]
  | [number: number, kind: 'resume', secret: string, lastPush: number]
  | [number: number, kind: 'signOut']
  | [number: number, object: string, operation: string, ...args: unknown[]]

/** The number of the request, 0 with its result, or the code of a refusal with its details. */
export type Answer = [request: number, code: number, result: unknown]

export type FromService =
  [kind: 'answer', ...Answer] | [kind: 'push', number: number, entryPoint: string, ...args: unknown[]]

/** Stands for the entry point where a push is the `Answer` of an operation. */
export const ANSWER = 'answer'

/** What takes longer to look at is no password of anybody. */
export const LONGEST_PASSWORD = 100

export const signInRequest = z.object({
  accountid: z.int(),
  name: text(100),
  password: text(LONGEST_PASSWORD),
  /** Whose remembered sign-in it is: they may have another name since. */
  operatorid: z.int().optional(),
})
export type SignInRequest = z.infer<typeof signInRequest>

export interface SignedIn {
  /** Takes up a lost line. It never leaves the host. */
  secret: string
  /** Lets pages and downloads reach files. */
  sid: string
  accountid: number
  operatorid: Id
  /** What the agent is called now. */
  name: string
  /** The time of the service when it answered. */
  now: number
  /** Its time zone, by which the company's days begin. */
  zone: string
  /** True when pushes were lost for good: the window must be brought up to date as a whole. */
  stale: boolean
  /** The last operation that came; the host asks again for those after it. */
  heard: number
}
