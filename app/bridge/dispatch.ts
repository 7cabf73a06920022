/*
 * Turns a frame from a page into work and an answer. The operation is looked up by what this kind
 * of window may reach and by the form it is declared for, then performed by a handler in the host
 * or by the service, and its own `answers` shape the result. Calls are answered by their number;
 * sends are ended by it, through an entry point if one was named. `perform` turns failures into
 * the same shapes, except for an outdated joined request, which it throws on to the 'joined'
 * branch.
 */
import { checkedArguments, findOperation } from '@/contract/hosts/find'
import { enumErrorCode } from '@/contract/enums'
import { hosts } from '@/contract/hosts'
import type { Operation } from '@/contract/operation'
import { ServiceError } from '@/contract/serviceError'
import type { PageFrame } from '@/contract/windowLink'
import type { MainWindowContext } from '../context'
import { log } from '../log'
import { joinedSince } from '../service/joinedSince'
import { textInTurn } from '../service/chatOrder'
import { jsobjects } from '../service/jsobjects/main'
import { noAnswer } from '../service/jsobjects/handler'
import type { WindowKind } from '../shell/shell'
import type { PageWindow } from './pageWindow'

/** The login window reaches its own host object alone, the about box likewise. */
const reachable: Record<WindowKind, (object: string) => boolean> = {
  login: (object) => object === 'hostLogin',
  about: (object) => object === 'hostAbout',
  // Own keys only: an inherited name such as 'constructor' must not pass for a host object.
  main: (object) => Object.hasOwn(hosts, object),
}

const { outdated_error } = enumErrorCode
const isOutdated = (error: unknown) => error instanceof ServiceError && error.code === outdated_error

/** Carries a page's request to the function behind it and the answer back, in the operation's own form. */
export async function dispatch(
  frame: PageFrame,
  window: PageWindow,
  context: MainWindowContext,
): Promise<void> {
  if (frame[0] === 'joined') {
    // The inner frame follows `since`: from ['joined', since, 'call', 7, ...] the request is
    // ['call', 7, ...], so `request[1]` below is 7, the number that the page waits for.
    const [, since, ...request] = frame
    const answering = joinedSince.run(since, () => dispatch(request, window, context))
    return answering.catch((error: unknown) => {
      if (!isOutdated(error)) throw error
      window.answer(['failed', request[1], outdated_error])
    })
  }
  if (frame[0] === 'call') {
    const [, number, object, name, ...args] = frame
    const operation = declaredFor(window.kind, object, name)
    // Unknown, out of reach or declared for another form: the page gets a failure all the same, so
    // that its call doesn't hang.
    if (operation?.form !== 'call') return window.answer(['failed', number, 1001])
    const answer = await perform(operation, object, name, args, window, context)
    window.answer(['answer', number, answer?.[0]])
  } else if (frame[0] === 'send') {
    const [, number, object, name, ...args] = frame
    const operation = declaredFor(window.kind, object, name)
    if (operation?.form !== 'send') return window.end(number)
    // Must come before `perform`: it shifts or pops the name off `args` in place, and the checks
    // and the service are to see the arguments without it.
    const entryPoint = takeEntryPoint(operation, args)
    const answer = await perform(operation, object, name, args, window, context)
    if (entryPoint && answer) window.end(number, entryPoint, ...answer)
    else if (operation.callback) window.end(number)
  }
}

function declaredFor(kind: WindowKind, object: unknown, name: unknown): Operation | undefined {
  if (typeof object !== 'string' || typeof name !== 'string' || !reachable[kind](object)) return undefined
  return findOperation(object, name)
}

/** Takes the entry point's name out of the arguments, from the place that the operation has for it. */
function takeEntryPoint({ callback }: Operation, args: unknown[]): string | undefined {
  const inRecord = (args[0] as { callback?: unknown } | null | undefined)?.callback
  // A name that is none of the special places is itself the entry point. For 'JSPage.*' and a
  // record with callback 'done' it becomes 'JSPage.done'; the replacement is a function so that a
  // `$` in the page's text stays plain text.
  let name: unknown = callback
  if (callback === 'first') name = args.shift()
  else if (callback === 'last') name = args.pop()
  else if (callback === 'record') name = inRecord
  else if (callback?.endsWith('.*')) name = callback.replace('*', () => String(inRecord))
  return typeof name === 'string' && name ? name : undefined
}

async function perform(
  operation: Operation,
  object: string,
  name: string,
  args: unknown[],
  window: PageWindow,
  context: MainWindowContext,
): Promise<unknown[] | undefined> {
  try {
    // A host operation with a right asks the service first; a refusal throws, and the handler
    // never runs.
    if (operation.byHost && operation.right) await context.callService('hostSelf', 'permit', [object, name])
    const result = operation.byHost
      ? await hostHandler(object, name)({ context, window }, ...checkedArguments(operation, args))
      : await askService(operation, object, name, args, context)
    // Undefined and an empty list differ: after `noAnswer` a send ends without its entry point,
    // while an operation without `answers` still has it called, with no arguments.
    return result === noAnswer ? undefined : (operation.answers?.ok(result, args) ?? [])
  } catch (error) {
    // Whatever isn't a ServiceError reaches the page as 'server_error' only; what really happened
    // goes to the log.
    const known = error instanceof ServiceError ? error : new ServiceError('server_error')
    // No answer for the screen: its saving piece joins the edit anew.
    if (isOutdated(known) && joinedSince.getStore() !== undefined) throw known
    // Names only: arguments may hold passwords or what customers wrote.
    if (known !== error) log.error(`${object}.${name}`, error)
    if (operation.answers) return operation.answers.failed(known.code, known.details, args)
    if (!operation.quiet && window.kind === 'main') window.push('JSMain.showFailed')
    return []
  }
}

/** What may have to wait for files to the same visitor. */
const messages: readonly Operation[] = [hosts.hostChat.sendText, hosts.hostChat.sendMsg]

function askService(
  operation: Operation,
  object: string,
  name: string,
  args: unknown[],
  context: MainWindowContext,
): Promise<unknown> {
  const ask = (behind?: () => Promise<void>) =>
    context.callService(object, name, args, operation.repeatable, behind)
  // Compared by identity, so this holds as long as `findOperation` gives the very records that
  // stand in `hosts`.
  if (!messages.includes(operation)) return ask()
  const [message] = args as [{ visitorid?: unknown } | undefined]
  return textInTurn(context, String(message?.visitorid), ask)
}

function hostHandler(object: string, name: string) {
  const handler = jsobjects[object]?.[name]
  // Thrown inside the `try` of `perform`, so a missing handler is told like any other failure.
  if (!handler) throw new ServiceError('server_error')
  return handler
}
