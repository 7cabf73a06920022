import { z } from 'zod'
import { accessway } from './enums'
import { programLanguages, type ProgramLanguage } from './programLanguages'
import type { Flag, Id } from './sharedConfig'

/** Forms that many operations take. Bounds keep a broken or hostile page from filling the service. */
export const text = (max = 10_000, min = 0) => z.string().min(min).max(max)
export const id: z.ZodType<Id, Id> = z.union([z.int().nonnegative(), z.string().min(1).max(64)])
export const flag: z.ZodType<Flag, Flag> = z.union([z.literal(0), z.literal(1)])
export const count = z.int().nonnegative()
export const code = z.int()
export const url = text(4_000)
export const visitorid = text(64, 1)
export const sessionid = text(64, 1)
/** A record as JSON text, the way it travels inside other records. */
export const json = text(200_000)
/** Milliseconds since 1970. */
export const time = count
/**
 * The first and last day of a period, beside its moments: the company's own days are meant, which begin at other moments
 * where an agent sits in another time zone.
 */
export const namedDays = { timebeginString: z.iso.date().optional(), timeendString: z.iso.date().optional() }
export const channel = z.literal(Object.values(accessway))
export const programLanguage = z.enum(Object.keys(programLanguages) as ProgramLanguage[])
/** A whole number that some screens keep as text. */
export const numeric = z.union([z.int(), z.string().regex(/^-?\d{1,15}$/)]).transform(Number)

/** What is new: pages send an empty id with it, which says nothing. */
export const unnumbered = <None extends 0 | '', Form extends z.ZodType>(none: None, form: Form) =>
  form.and(z.object({ id: z.literal(none).optional() }).transform(() => ({})))

/** A record that pages pass as JSON text; handlers get the record itself. */
export const jsonText = <Schema extends z.ZodType>(schema: Schema, longest = json) =>
  longest
    .transform((value, context): unknown => {
      try {
        return JSON.parse(value)
      } catch {
        context.addIssue({ code: 'custom', message: 'no JSON text' })
        return z.NEVER
      }
    })
    .pipe(schema as z.ZodType<z.output<Schema>, unknown>)
