const DEEPEST = 100
/** More than the longest flow has. Millions of values take a second to read, a text of the same length takes none. */
const MOST_VALUES = 500_000

/** Whether reading a text as JSON would hold up everybody: it is nested deeply, or has more values than anything here. */
export function isCostly(text: string): boolean {
  let depth = 0
  let values = 0
  for (let at = 0; at < text.length; at++) {
    switch (text[at]) {
      case '"':
        // Signs within quotes are text.
        while (++at < text.length && text[at] !== '"') if (text[at] === '\\') at++
        break
      case '[':
      case '{':
        if (++depth > DEEPEST) return true
        break
      case ']':
      case '}':
        depth--
        break
      case ',':
        if (++values > MOST_VALUES) return true
    }
  }
  return false
}
