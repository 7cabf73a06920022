import * as z from 'zod/mini'
import type { Flag } from '../sharedConfig'
import { visitorLanguages, type MultiLanguageText } from '../visitorLanguages'

/**
 * The forms of settings. Pages load them too, which is why they are built on the small edition of the library. Members
 * are stored in the order in which they are declared.
 */
const digits = z.string().check(z.regex(/^-?\d{1,15}$/))
const stored = z.union([z.number(), digits])

/** Earlier versions and other screens may have stored a number as text; whoever reads it gets the number. */
export const number = z.codec(stored, z.number(), { decode: Number, encode: (value) => value })

/** A number that is stored as text; `shown` is its form. */
export const asText = <Value extends number>(shown: z.ZodMiniType<Value, number | string>) =>
  z.codec(stored, shown, { decode: (given) => given, encode: String })

export const whole = (least: number, most: number) =>
  z.pipe(number, z.int().check(z.minimum(least), z.maximum(most)))

export const choice = <const Numbers extends readonly number[]>(...numbers: Numbers) =>
  z.pipe(number, z.literal([...numbers]) as z.ZodMiniType<Numbers[number], number>)

export const flag: z.ZodMiniType<Flag, number | string> = choice(0, 1)

/** The number of an agent, a group or another record. */
export const idNumber = whole(-1, Number.MAX_SAFE_INTEGER)

export const text = (most: number, least = 0) => z.string().check(z.minLength(least), z.maxLength(most))

export const list = <Entry extends z.ZodMiniType>(entry: Entry, most = 1_000) =>
  z.array(entry).check(z.maxLength(most))

/** A list that is stored as an empty text when it has no entries. */
export const listOrBlank = <Entry extends z.ZodMiniType>(entry: Entry) =>
  z.codec(
    z.union([z.array(z.unknown()), z.literal('')]),
    list(entry) as z.ZodMiniType<z.output<Entry>[], unknown[]>,
    {
      decode: (given) => given || [],
      encode: (entries) => (entries.length ? entries : ''),
    },
  )

export const record = z.object

/** A member that may be missing. */
export const maybe = z.optional

/** A text of at most 200 characters with its translations for visitors, in the order in which they were added. */
export const translated = z
  .partialRecord(z.enum(['default', ...visitorLanguages]), text(200))
  .check(z.refine((texts) => Boolean(texts.default?.trim()))) as unknown as z.ZodMiniType<MultiLanguageText>
