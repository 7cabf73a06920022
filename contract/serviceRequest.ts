import { z } from 'zod'
import { text } from './schemas'

/** A request that areas send through one general operation: the path, its data, and the area it belongs to. */
export const serviceRequest = z.object({
  api: text(500, 1),
  data: z.unknown().optional(),
  route: text(64).optional(),
})
export type ServiceRequest = z.infer<typeof serviceRequest>
