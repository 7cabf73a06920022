import { inBothScripts } from '../languages/simplified'

// Patterns for what people write, which can be read: wordings of one kind stand in a line.

type Source = (lines: TemplateStringsArray, ...pieces: readonly string[]) => string

/** A piece of a pattern that finds what any of its lines tells. */
export const anyOf: Source = (lines, ...pieces) =>
  `(?:${String.raw(lines, ...pieces)
    .trim()
    .split(/\s*\n\s*/)
    .join('|')})`

/** The same, but only whole words, in languages that part them. */
export const anyWord: Source = (lines, ...pieces) =>
  String.raw`\b${anyOf(lines, ...pieces)}(?![\p{Script=Latin}\d])`

/** Chinese stands in patterns in simplified characters, and is found in traditional ones too. */
export const pattern = (source: string, flags = ''): RegExp => new RegExp(inBothScripts(source), `iu${flags}`)

/** For whoever says this and nothing else. */
export const whole = (source: string, flags?: string): RegExp => pattern(`^${source}$`, flags)
