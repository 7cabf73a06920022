/** Keeps what was found in the last texts: the rules for one message ask the same again and again. */
export function remembered<Found>(find: (text: string) => Found, most = 100): (text: string) => Found {
  const found = new Map<string, Found>()
  return (text) => {
    const before = found.get(text)
    if (before !== undefined || found.has(text)) return before as Found
    const now = find(text)
    if (found.size >= most) found.clear()
    found.set(text, now)
    return now
  }
}
