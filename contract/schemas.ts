import { z } from 'zod'
import type { Flag, Id } from './sharedConfig'

/** Forms that many operations take. Bounds keep a broken or hostile page from filling the service. */
export const text = (max = 10_000, min = 0) => z.string().min(min).max(max)
export const id: z.ZodType<Id> = z.union([z.int().nonnegative(), z.string().min(1).max(64)])
export const flag: z.ZodType<Flag> = z.union([z.literal(0), z.literal(1)])
export const count = z.int().nonnegative()
export const code = z.int()
export const url = text(4_000)
