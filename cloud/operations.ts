import { checkedArguments, findOperation } from '@/contract/hosts/find'
import { hostSelf } from '@/contract/hosts/hostSelf'
import type { Operation } from '@/contract/operation'
import { passesOn } from '@/contract/passing'
import { nameOf, type PassedRequest } from '@/contract/requestNames'
import { ServiceError } from '@/contract/serviceError'
import type { Area } from './area'
import { InTurn } from '@/programs/inTurn'
import type { Desk } from './office'
import { holds } from '@/cloud/ground/rights'

type Handler = (desk: Desk, ...args: unknown[]) => unknown

/** Finds the function behind an operation and calls it, once sign-in, right and arguments are in order. */
export class Operations {
  private readonly handlers = new Map<string, Handler>()
  private readonly answersInTurn = new InTurn()

  constructor(areas: readonly Area[]) {
    for (const { object, handlers } of areas.flatMap((area) => area.answers ?? [])) {
      for (const [name, handler] of Object.entries(handlers)) {
        const key = `${object}.${name}`
        if (this.handlers.has(key)) throw new Error(`${key} is answered twice`)
        this.handlers.set(key, handler as Handler)
      }
    }
    this.handlers.set('hostSelf.permit', (desk, object, name) => {
      const operation = findOperation(String(object), String(name))
      if (!operation || !hasRight(desk, operation)) throw new ServiceError('authorize_error')
    })
  }

  isAnswered(object: string, name: string): boolean {
    return this.handlers.has(`${object}.${name}`)
  }

  /** Runs an operation for a desk. Answers of one operation leave in the order of their requests. */
  async call(desk: Desk | undefined, object: string, name: string, args: unknown[]): Promise<unknown> {
    const operation = findOperation(object, name)
    if (!operation) throw new ServiceError('param_error')
    if (!desk) throw new ServiceError('client_sid_error')
    if (!hasRight(desk, operation)) throw new ServiceError('authorize_error')
    if (operation === passesOn) {
      const [request] = checkedArguments(operation, args) as [PassedRequest]
      return this.call(desk, object, ...requested(object, name, request))
    }
    if (operation === hostSelf.joined) {
      const [since, ...request] = checkedArguments(operation, args) as [number, string, string, unknown[]]
      return this.call({ ...desk, since }, ...request)
    }
    const handler = this.handlers.get(`${object}.${name}`)
    if (!handler) throw new ServiceError('server_error')
    const run = () => handler(desk, ...checkedArguments(operation, args))
    // What is refused as outdated leaves nothing behind.
    const result = desk.since === undefined ? run() : desk.store.write(run)
    return result instanceof Promise
      ? this.answersInTurn.run(`${desk.agent.sid}.${object}.${name}`, () => result)
      : result
  }
}

/** The declared request behind one that is passed on. Where it has no data, screens send null or an empty record. */
function requested(object: string, passing: string, request: PassedRequest): [name: string, args: unknown[]] {
  const [name, data] = nameOf(passing, request)
  return [name, [data].slice(0, findOperation(object, name)?.takes.def.items.length)]
}

const hasRight = (desk: Desk, { right }: Operation): boolean => right === undefined || holds(desk, right)
