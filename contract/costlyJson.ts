const DEEPEST = 100
/** More than the longest flow has. Millions of values take a second to read, a text of the same length takes none. */
const MOST_VALUES = 500_000
/** Records of one kind share their names; each new one makes reading slower. */
const MOST_NAMES = 10_000

/** Whether reading a text as JSON would hold up everybody: by its depth, its values or the names of these. */
export function isCostly(text: string): boolean {
  const names = new Set<string>()
  let depth = 0
  let values = 0
  /** Where the last text began, as long as it can be a name. */
  let quoted = -1
  for (let at = 0; at < text.length; at++) {
    switch (text[at]) {
      case '"':
        quoted = at
        // Signs within quotes are text.
        while (++at < text.length && text[at] !== '"') if (text[at] === '\\') at++
        break
      case ':':
        // Without a name before it this is no JSON. To look for one further back again and again would take long by itself.
        if (quoted < 0 || names.add(text.slice(quoted, at)).size > MOST_NAMES) return true
        quoted = -1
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
