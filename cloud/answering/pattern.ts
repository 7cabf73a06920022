import { runInNewContext } from 'node:vm'

/** A pattern that somebody typed may take for ever on a text that somebody else typed. */
const LONGEST = 50

/** What a stored pattern finds in a text; nothing when it doesn't fit, isn't one, or takes too long. */
export function matchPattern(pattern: string, text: string): string | undefined {
  try {
    const found = runInNewContext(
      'new RegExp(pattern).exec(text)?.[0]',
      { pattern, text },
      { timeout: LONGEST },
    )
    return found as string | undefined
  } catch {
    return undefined
  }
}
