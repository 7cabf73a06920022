import { decoded } from '@/contract/text/markupWords'
import { readJson } from '@/cloud/ground/gate/json'

/**
 * What a pushed message tells, by the platform's own names. Its channels write them in several ways, `FromUserName`,
 * `from_user_name` or `fromusername`: here all are the last.
 */
export type Fields = Record<string, string | undefined>

const plainName = (name: string) => name.replaceAll('_', '').toLowerCase()

/** Reads the fields of a pushed message in XML or, where the owner chose so, in JSON; also those that stand in others. */
export function readFields(text: string): Fields {
  return text.trimStart().startsWith('{') ? fromJson(text) : fromXml(text)
}

function fromJson(text: string): Fields {
  const fields = new Map<string, string>()
  const add = (record: object) => {
    for (const [name, value] of Object.entries(record) as [string, unknown][]) {
      if (value && typeof value === 'object') add(value)
      else fields.set(plainName(name), String(value))
    }
  }
  try {
    // A stranger may have written it: the signature covers what is read here.
    add(readJson(text) as object)
  } catch {
    return {}
  }
  return Object.fromEntries(fields)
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
    fields.set(plainName(name!), quoted ? value : decoded(value))
    opening.lastIndex = end
  }
  return Object.fromEntries(fields)
}
