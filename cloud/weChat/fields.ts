/** What a pushed message tells, by the platform's own names. */
export type Fields = Record<string, string | undefined>

const entities: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" }

/** Reads the fields of a pushed message, which is a flat list in XML or, where the owner chose so, in JSON. */
export function readFields(text: string): Fields {
  return text.trimStart().startsWith('{') ? fromJson(text) : fromXml(text)
}

function fromJson(text: string): Fields {
  try {
    const fields = Object.entries(JSON.parse(text) as object)
    return Object.fromEntries(fields.map(([name, value]) => [name, String(value)]))
  } catch {
    return {}
  }
}

/** Goes through the text once, whatever a stranger puts into it. */
function fromXml(text: string): Fields {
  const fields = new Map<string, string>()
  const opening = /<(\w+)>(<!\[CDATA\[)?/g
  for (let tag = opening.exec(text); tag; tag = opening.exec(text)) {
    const [, name, quoted] = tag
    const end = text.indexOf(quoted ? ']]>' : '<', opening.lastIndex)
    if (end < 0) break
    const value = text.slice(opening.lastIndex, end)
    fields.set(
      name!,
      quoted ? value : value.replace(/&(\w+);/g, (whole, entity: string) => entities[entity] ?? whole),
    )
    opening.lastIndex = end
  }
  return Object.fromEntries(fields)
}
