import { z } from 'zod'
import { errorCodeAndData, type AnswerForm, type ErrorCodeAndData } from './answers'
import { called, type Operation, type Right } from './operation'
import type { PassedRequest } from './requestNames'
import { text } from './schemas'

const request = z.object({
  api: text(500, 1),
  data: z.unknown().optional(),
  route: text(64).optional(),
}) satisfies z.ZodType<PassedRequest>

/**
 * `post`, `get` or `post_withauth` of a host object. Pages name the declared request instead:
 * `api.invoke('hostRobotFlow', 'post appstore/apps', { apptype: 2 })`.
 */
export const passesOn = called({
  takes: [request],
  answers: errorCodeAndData<unknown>(),
}) as Operation<[never], unknown, [ErrorCodeAndData<unknown>], 'call', undefined, [PassedRequest]>

interface Declaration<A, Data> {
  /** The data, where the request has any. */
  takes?: A
  answers?: AnswerForm<Data, [ErrorCodeAndData<Data>]>
  right?: Right
}

/** A request that a host object passes on, named as `requestNames.ts` tells. */
export const passed = <const A extends [] | [z.ZodType] = [], Data = void>(
  declaration: Declaration<A, Data>,
) => called({ answers: errorCodeAndData<Data>(), ...declaration })
