const references: Record<string, string> = {
  '&': '&amp;',
  '"': '&quot;',
  "'": '&#039;',
  '<': '&lt;',
  '>': '&gt;',
}

/** Makes any text safe inside markup and inside a quoted attribute. */
export function htmlEncode(text: string): string {
  return text.replace(/[&"'<>]/g, (character) => references[character]!)
}
