const plain = (text: string) => text.trim().toLowerCase().replace(/\/$/, '')

/**
 * Whether a text is what a pattern says, in which "*" stands for anything. Addresses are typed with and without
 * "https://". It takes no longer than reading the text a few times.
 */
export function fitsPattern(pattern: string, text: string): boolean {
  const parts = plain(pattern).split('*')
  const whole = plain(text)
  return fits(parts, whole) || fits(parts, whole.replace(/^https?:\/\//, ''))
}

function fits([first = '', ...parts]: readonly string[], text: string): boolean {
  const last = parts.pop()
  if (last === undefined) return text === first
  if (!text.startsWith(first)) return false
  let from = first.length
  for (const part of parts) {
    const place = text.indexOf(part, from)
    if (place < 0) return false
    from = place + part.length
  }
  return text.length - last.length >= from && text.endsWith(last)
}
