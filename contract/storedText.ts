/** What visitors' pages need too of settings that hold texts: it stands apart from all that checks requests. */

/** The record that a setting holds as text; an empty one where it can't be read. */
export function jsonRecord(json: unknown): Record<string, unknown> {
  try {
    return Object(JSON.parse(String(json))) as Record<string, unknown>
  } catch {
    return {}
  }
}

/** Whether visitors can be led there: an address of another kind would run in their page. */
export const isWebAddress = (text: string): boolean => /^(?:https?|ftp):\/\//i.test(text)
