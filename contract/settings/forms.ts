import * as z from 'zod/mini'
import type { Flag } from '../sharedConfig'
import { visitorLanguages, type MultiLanguageText, type VisitorLanguage } from '../visitorLanguages'

/**
 * The forms of settings. Pages load them too, which is why they are built on the small edition of the library.
 * Screens store numbers and switches as numbers or as texts of digits; whoever reads them gets numbers.
 */
export const number = z.pipe(
  z.union([z.number(), z.string().check(z.regex(/^-?\d{1,15}$/))]),
  z.transform((given) => Number(given)),
)

export const whole = (least: number, most: number) =>
  z.pipe(number, z.int().check(z.minimum(least), z.maximum(most)))

export const choice = <const Numbers extends readonly number[]>(...numbers: Numbers) =>
  z.pipe(number, z.literal([...numbers]) as z.ZodMiniType<Numbers[number], number>)

export const flag: z.ZodMiniType<Flag> = choice(0, 1)

/** The number of an agent, a group or another record. */
export const idNumber = whole(-1, Number.MAX_SAFE_INTEGER)

export const text = (most: number, least = 0) => z.string().check(z.minLength(least), z.maxLength(most))

export const list = <Entry extends z.ZodMiniType>(entry: Entry, most = 1_000) =>
  z.array(entry).check(z.maxLength(most))

/** A list that some screens store as an empty text when it has no entries. */
export const listOrBlank = <Entry extends z.ZodMiniType>(entry: Entry) =>
  z.union([
    list(entry),
    z.pipe(
      z.literal(''),
      z.transform((): z.output<Entry>[] => []),
    ),
  ])

export const record = z.object

/** A member that may be missing. */
export const maybe = z.optional

const translation = maybe(text(200))
const translations = Object.fromEntries(visitorLanguages.map((language) => [language, translation]))

/** A text of at most 200 characters with its translations for visitors. */
export const translated: z.ZodMiniType<MultiLanguageText> = record({
  ...(translations as Record<VisitorLanguage, typeof translation>),
  default: text(200, 1),
})
