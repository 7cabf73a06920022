import { z } from 'zod'
import { id, jsonText, numeric } from './schemas'

/** Whose messages a rule is for: 0 visitors', 1 agents'. */
export const sensitiveKind = numeric.pipe(z.literal([0, 1]))

const common = {
  kind: sensitiveKind,
  accessway: jsonText(
    z
      .array(z.string().regex(/^\d{1,3}$/))
      .min(1)
      .max(50),
  ),
}
const ownWord = z.string().regex(/^[^\s$^*()+?{}.[\]|]{1,30}$/)
export const sensitiveRule = z.union([
  z.object({
    ...common,
    ruletype: numeric.pipe(z.literal(0)),
    word: jsonText(z.array(ownWord).min(1).max(10)),
  }),
  z.object({
    ...common,
    ruletype: numeric.pipe(z.literal(1)),
    word: jsonText(
      z
        .array(z.enum(['phone', 'email']))
        .min(1)
        .max(2),
    ),
  }),
])
export type SensitiveRule = z.output<typeof sensitiveRule>

export const changedSensitiveRule = z.object({ id }).and(sensitiveRule)

/** A rule as it is stored, with its lists as JSON text. */
export interface StoredSensitiveRule {
  id: number
  kind: number
  /** 0 words of the company's own, 1 kinds of private data. */
  ruletype: number
  word: string
  accessway: string
  updatetime: number
}
