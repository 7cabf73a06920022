import { z } from 'zod'
import type { AnswerForm } from './answers'

/**
 * Where a notification names the entry point that takes its answer: its first or last argument, the property
 * `callback` of its record, or a fixed one such as `JSQuickReply.loadreplySuccess`. With `JSDialogueLables.*` the
 * record's `callback` holds a member's bare name. Without any of these it has no answer.
 */
type CallbackPlace = 'first' | 'last' | 'record' | `JS${string}.${string}`

/** One role permission, or several of which one is enough. */
export type Right = string | readonly string[]

type Schemas = readonly z.core.$ZodType[]
type Passed<A extends Schemas> = z.input<z.ZodTuple<A, null>>
type Checked<A extends Schemas> = z.output<z.ZodTuple<A, null>>
type ResultOf<F> = F extends AnswerForm<infer Result, infer _Sent> ? Result : never
type SentOf<F> = F extends AnswerForm<infer _Result, infer Sent> ? Sent : never

export interface Operation<
  Args extends unknown[] = unknown[],
  Result = unknown,
  Sent extends unknown[] = unknown[],
  Form extends 'call' | 'send' = 'call' | 'send',
  Callback extends CallbackPlace | undefined = CallbackPlace | undefined,
  Taken extends unknown[] = unknown[],
> {
  readonly form: Form
  readonly callback: Callback
  /** The arguments, the name of the entry point left out. */
  readonly takes: z.ZodTuple
  readonly answers?: AnswerForm
  /** The role permission that the service asks for. */
  readonly right?: Right
  /** The host answers itself (windows, files, the clipboard) instead of asking the service. */
  readonly byHost: boolean
  /**
   * Asking twice does no more than asking once, so the host asks again when the answer was lost on its way, and waits a
   * minute for a broken line instead of some seconds. Reads need it whose failure looks like an empty answer.
   */
  readonly repeatable: boolean
  /** Pages do it by themselves, so that nobody is told when it fails. */
  readonly quiet: boolean
  /** Only in types. */
  readonly types?: { args: Args; taken: Taken; result: Result; sent: Sent }
}

interface Declaration<A extends Schemas, F> {
  /** The arguments, the name of the entry point left out. */
  takes?: A
  answers?: F
  right?: Right
  byHost?: boolean
  repeatable?: boolean
  quiet?: boolean
}

function declare(
  form: 'call' | 'send',
  declaration: Declaration<Schemas, AnswerForm> & { callback?: CallbackPlace },
): Operation {
  const {
    takes = [],
    callback,
    answers,
    right,
    byHost = false,
    repeatable = false,
    quiet = false,
  } = declaration
  return {
    form,
    callback,
    takes: z.tuple(takes as unknown as [z.ZodType]),
    answers,
    right,
    byHost,
    repeatable,
    quiet,
  }
}

/** An operation whose result the page waits for. */
export function called<const A extends Schemas = [], F = AnswerForm<void, [void]>>(
  declaration: Declaration<A, F> = {},
): Operation<Passed<A>, ResultOf<F>, SentOf<F>, 'call', undefined, Checked<A>> {
  return declare('call', declaration as Declaration<Schemas, AnswerForm>) as never
}

/** A notification: without answer, or answered at the entry point that `callback` tells. */
export function sent<
  const A extends Schemas = [],
  F = AnswerForm<void, [void]>,
  const C extends CallbackPlace | undefined = undefined,
>(
  declaration: Declaration<A, F> & { callback?: C } = {},
): Operation<Passed<A>, ResultOf<F>, SentOf<F>, 'send', C, Checked<A>> {
  return declare('send', declaration as Declaration<Schemas, AnswerForm>) as never
}

export type HostObject = Record<string, Operation>

type ArgumentsOf<O> = O extends { types?: { args: infer Args extends unknown[] } } ? Args : never
type Called<Request> =
  Request extends Record<string, never> ? { callback: string } : Request & { callback: string }
type WithCallback<Args> = Args extends [infer Request] ? [request: Called<Request>] : unknown[]

/** What the page passes: the arguments, with the entry point's name where the operation wants it. */
export type PageArguments<O> = O extends { callback: infer Place }
  ? Place extends 'first'
    ? [entryPoint: string, ...ArgumentsOf<O>]
    : Place extends 'last'
      ? [...ArgumentsOf<O>, entryPoint: string]
      : Place extends 'record' | `${string}.*`
        ? WithCallback<ArgumentsOf<O>>
        : ArgumentsOf<O>
  : never

/** What a call resolves with. */
export type PageAnswer<O> = O extends { types?: { sent: infer Sent extends unknown[] } } ? Sent[0] : never

/** What the function behind an operation takes after its context, and what it returns. */
export type HandlerArguments<O> = O extends { types?: { taken: infer Taken extends unknown[] } }
  ? Taken
  : never
export type HandlerResult<O> = O extends { types?: { result: infer Result } } ? Result : never
