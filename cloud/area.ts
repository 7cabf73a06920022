import type { Hosts } from '@/contract/hosts'
import type { hostSelf } from '@/contract/hosts/hostSelf'
import type { HandlerArguments, HandlerResult } from '@/contract/operation'
import type { SharedConfig } from '@/contract/sharedConfig'
import type { FastifyInstance } from 'fastify'
import type { Round } from '@/cloud/ground/background'
import type { RoutingSteps } from '@/cloud/conversations/chat/routing/step'
import type { Listeners } from './events'
import type { SocketRoutes } from '@/cloud/ground/gate/sockets'
import type { JobKind } from '@/cloud/ground/jobs/job'
import type { Desk, Office } from './office'
import type { Migration } from '@/cloud/ground/store/store'

type Answerable = Hosts & { hostSelf: typeof hostSelf }

export type Handlers<Object> = {
  [Name in keyof Object]?: (
    desk: Desk,
    ...args: HandlerArguments<Object[Name]>
  ) => HandlerResult<Object[Name]> | Promise<HandlerResult<Object[Name]>>
}

export interface Answers {
  object: keyof Answerable
  handlers: Record<string, (desk: Desk, ...args: never[]) => unknown>
}

/** The functions behind operations of one host object; several areas may answer parts of the same object. */
export function answers<Name extends keyof Answerable>(
  object: Name,
  handlers: Handlers<Answerable[Name]>,
): Answers {
  return { object, handlers: handlers as unknown as Answers['handlers'] }
}

/** Gathers keys of the shared configuration, for the agent it goes to. */
type ConfigSource = (desk: Desk) => Partial<SharedConfig>

/** A subject of the service: its tables, what it answers, and what it does by itself. */
export interface Area {
  migrations?: readonly Migration[]
  answers?: readonly Answers[]
  config?: ConfigSource
  /** What it does later or again until it succeeds; ordered with `office.jobs.add`. */
  jobs?: readonly JobKind[]
  /** Who gets a new conversation: steps at their places in `chat/routing/order.ts`. */
  routing?: RoutingSteps
  /** Hear what happened, once it is stored. A failure is logged and hurts nobody. */
  hears?: Listeners
  /** Write down, in the change that makes it happen, what must not be missed: as a rule they order a job. */
  records?: Listeners
  /** Rules that take effect with time, looked after again and again. */
  rounds?: readonly Round[]
  /** What the subject serves over HTTP and sockets, to visitors and to hosts; `cloud/ground/gate/` keeps strangers within bounds. */
  routes?(http: FastifyInstance, office: Office, sockets: SocketRoutes): void
  /** Runs once at the start of the service; returns what ends it. */
  start?(office: Office): (() => void) | void
  /** Whether an agent may open a visitor by what the subject keeps of them. */
  opens?(desk: Desk, visitorid: string): boolean
  /** Brings a window up to date whose connection was lost for longer than pushes are kept. */
  refresh?(desk: Desk): void
}
