/** What was chosen of several, which `text` joins by commas; choices may hold commas themselves. Nothing where it names others. */
export function chosenIn(choices: readonly string[], text: string): string[] | undefined {
  if (!text) return []
  // By how much of the text they make up.
  const found = new Map<number, string[]>([[0, []]])
  for (const choice of choices) {
    const made = [...found]
    for (const [place, before] of made) {
      const next = place + choice.length + 1
      if (!found.has(next) && `${text},`.startsWith(`${choice},`, place)) found.set(next, [...before, choice])
    }
  }
  return found.get(text.length + 1)
}
