import * as z from 'zod/mini'
import type { Right } from '../operation'

/** What pages may do with a setting. Without a right it is no page's business. */
interface Traits {
  /** For reading and saving it. */
  right?: Right
  /** Anyone may read it. */
  open?: true
  /** Only the service makes it. */
  fixed?: true
  /** Its text is the value itself instead of JSON. */
  plain?: true
}

export interface Setting<Value = unknown, Preset = unknown> extends Traits {
  readonly form: z.ZodMiniType<Value>
  /** What holds as long as nothing readable is stored. A stored record takes the members that it lacks from here. */
  readonly preset: Preset
}

/** Declares a setting: its form and, where there is one, the default that pages show and the service goes by. */
export function setting<Value>(
  form: z.ZodMiniType<Value>,
  preset: NoInfer<Value>,
  traits?: Traits,
): Setting<Value, Value>
export function setting<Value>(form: z.ZodMiniType<Value>): Setting<Value, undefined>
export function setting(form: z.ZodMiniType, preset?: unknown, traits?: Traits): Setting {
  return { form, preset, ...traits }
}

/** Gives the settings of a screen the right that it needs. */
export const withRight = <Settings extends Record<string, Setting>>(
  right: Right,
  settings: Settings,
): Settings =>
  Object.fromEntries(Object.entries(settings).map(([name, one]) => [name, { ...one, right }])) as Settings

const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/** What a text holds, as it was given. Some screens save a list without entries as an empty text. */
function given({ preset, plain }: Setting, text: string): unknown {
  if (plain) return text
  if (text === '' && Array.isArray(preset)) return []
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Whether a page may save the text: the whole of what is declared, in its form. */
export const isWhole = (declared: Setting, text: string): boolean =>
  declared.form.safeParse(given(declared, text)).success

/** Reads a stored text; undefined when it has another form. */
export function readText<Value>(declared: Setting<Value>, text: string): Value | undefined {
  const { form, preset } = declared
  const value = given(declared, text)
  const read = form.safeParse(
    isRecord(value) && isRecord(preset) ? { ...Object(preset), ...Object(value) } : value,
  )
  return read.success ? read.data : undefined
}

/** The text in which a value is stored, in the form that the declaration has for it. */
export function textOf({ form, plain }: Setting, value: unknown): string {
  const encoded = plain ? undefined : z.safeEncode(form, value)
  // A value that doesn't fit goes as it is, to be refused.
  const stored = encoded?.success ? encoded.data : value
  return typeof stored === 'string' ? stored : JSON.stringify(stored)
}

/** The default as pages get it that count on every name; empty where there is none. */
export const presetText = (declared: Setting): string =>
  declared.preset === undefined ? '' : textOf(declared, declared.preset)
