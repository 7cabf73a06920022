import type { z } from 'zod'
import type { Right } from '@/contract/operation'
import { ServiceError } from '@/contract/serviceError'
import type { ServiceRequest } from '@/contract/serviceRequest'
import type { Desk } from './office'

/** What stands behind a path that pages reach through a general operation. */
export interface RequestHandler {
  right?: Right
  run(desk: Desk, data: unknown): unknown
}

/** Paths by name, under the route of their subject. */
export type RequestRoutes = Record<string, Record<string, RequestHandler>>

/** A handler whose data is checked before it runs. */
export const request = <Schema extends z.ZodType>(
  schema: Schema,
  run: (desk: Desk, data: z.output<Schema>) => unknown,
  right?: Right,
): RequestHandler => ({
  right,
  run(desk, data) {
    const read = schema.safeParse(data)
    if (!read.success) throw new ServiceError('param_error')
    return run(desk, read.data)
  },
})

/** Answers a request, once the agent's right for its path is tested. */
export function answerRequest(
  desk: Desk,
  routes: RequestRoutes,
  { api, route = '', data }: ServiceRequest,
): unknown {
  const handlers = Object.hasOwn(routes, route) ? routes[route]! : {}
  const handler = Object.hasOwn(handlers, api) ? handlers[api] : undefined
  if (!handler) throw new ServiceError('param_error')
  const rights = [handler.right ?? []].flat()
  if (rights.length && !rights.some((right) => desk.agent.may(right))) {
    throw new ServiceError('authorize_error')
  }
  return handler.run(desk, data)
}
