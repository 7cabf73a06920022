import { runInNewContext } from 'node:vm'
import { RE2JS } from 're2js'

/** What isn't found by then counts as not there. */
const LONGEST = 50
const MOST_KEPT = 500

type Find = (text: string) => string | undefined

/** Those of Chinese texts are wide. */
const BLANKS = String.raw`\s\v\x{a0}\x{1680}\x{2000}-\x{200a}\x{2028}\x{2029}\x{202f}\x{205f}\x{3000}\x{feff}`

/** Signs mean what they mean to everybody who writes patterns for pages; the other search has some of its own. */
function asUsual(pattern: string): string {
  let isInList = false
  return pattern.replace(/\\[^]|[[\]]/g, (sign) => {
    if (sign === '[' || sign === ']') isInList = sign === '['
    if (sign === String.raw`\s`) return isInList ? BLANKS : `[${BLANKS}]`
    if (sign === String.raw`\S`) {
      if (isInList) throw new SyntaxError('A list can’t hold all but blanks')
      return `[^${BLANKS}]`
    }
    return /^\\[aeg-jlmoqyzACE-OQRTUVX-Z]$/.test(sign) ? sign[1]! : sign
  })
}

/** Takes a time that grows with the text alone, whatever somebody typed as a pattern and somebody else as a text. */
function steady(pattern: string): Find {
  const compiled = RE2JS.compile(asUsual(RE2JS.translateRegExp(pattern)))
  return (text) => {
    const matcher = compiled.matcher(text)
    return matcher.find() ? (matcher.group() ?? undefined) : undefined
  }
}

/** For what only a search that tries everything can do, such as looking ahead. One that took too long is over for good. */
function trying(pattern: string): Find {
  let isOver = false
  return (text) => {
    if (isOver) return undefined
    try {
      const search = 'new RegExp(pattern).exec(text)?.[0]'
      return runInNewContext(search, { pattern, text }, { timeout: LONGEST }) as string | undefined
    } catch {
      isOver = true
      return undefined
    }
  }
}

function finderOf(pattern: string): Find {
  try {
    return steady(pattern)
  } catch {
    return trying(pattern)
  }
}

const finders = new Map<string, Find>()

/** What a stored pattern finds in a text; nothing when it doesn't fit, isn't one, or takes too long. */
export function matchPattern(pattern: string, text: string): string | undefined {
  let find = finders.get(pattern)
  if (!find) {
    if (finders.size >= MOST_KEPT) finders.clear()
    find = finderOf(pattern)
    finders.set(pattern, find)
  }
  return find(text)
}
