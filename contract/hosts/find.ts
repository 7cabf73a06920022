import type { HostObject, Operation } from '../operation'
import { ServiceError } from '../serviceError'
import { hostSelf } from './hostSelf'
import { hosts, windowHosts } from './index'

const declared: Record<string, HostObject> = { ...hosts, ...windowHosts, hostSelf }

/** The declaration of an operation; inherited members and misspelt names have none. */
export function findOperation(object: string, name: string): Operation | undefined {
  const operations = Object.hasOwn(declared, object) ? declared[object]! : {}
  return Object.hasOwn(operations, name) ? operations[name] : undefined
}

export function checkedArguments({ takes }: Operation, args: unknown[]): unknown[] {
  if (!takes) return args
  const read = takes.safeParse(args)
  if (!read.success) throw new ServiceError('param_error')
  return read.data as unknown[]
}
