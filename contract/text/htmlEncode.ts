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

/** The same for markup that is kept: "'" stays in it, as in all that was kept before and is compared with it. */
export function encodeKept(text: string): string {
  return text.replace(/[&"<>]/g, (character) => references[character]!)
}
