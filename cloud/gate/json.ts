const DEEPEST = 100

/** Reads what strangers may send. A text that is nested deeply takes so long that it is refused before it is parsed. */
export function readJson(text: string): unknown {
  if (isNestedDeeply(text)) throw new SyntaxError('The JSON is nested too deeply')
  return JSON.parse(text)
}

export function isNestedDeeply(text: string): boolean {
  let depth = 0
  for (let at = 0; at < text.length; at++) {
    switch (text[at]) {
      case '"':
        // Brackets within quotes are no nesting.
        while (++at < text.length && text[at] !== '"') if (text[at] === '\\') at++
        break
      case '[':
      case '{':
        if (++depth > DEEPEST) return true
        break
      case ']':
      case '}':
        depth--
    }
  }
  return false
}
