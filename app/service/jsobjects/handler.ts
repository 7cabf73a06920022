import type { Hosts } from '@/contract/hosts'
import type { HandlerArguments, HandlerResult } from '@/contract/operation'
import type { PageWindow } from '../../bridge/pageWindow'
import type { MainWindowContext } from '../../context'

/** What an operation returns that leaves its entry point uncalled, as after a cancelled dialog. */
export const noAnswer = Symbol('no answer')

/** Where a request comes from. */
export interface Caller {
  context: MainWindowContext
  window: PageWindow
}

type HostHandlers<Object> = {
  [Name in keyof Object]?: (
    caller: Caller,
    ...args: HandlerArguments<Object[Name]>
  ) => Returned<HandlerResult<Object[Name]>> | Promise<Returned<HandlerResult<Object[Name]>>>
}

type Returned<Result> = Result | typeof noAnswer

export type JsObject = Record<string, (caller: Caller, ...args: unknown[]) => unknown>

/** The operations of one host object that the host answers itself, with windows, files or the clipboard. */
export const jsobject = <Name extends keyof Hosts>(
  _name: Name,
  handlers: HostHandlers<Hosts[Name]>,
): JsObject => handlers as unknown as JsObject
