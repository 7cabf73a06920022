/** A line of a table of contents: dots that lead to a page. */
const CONTENTS = /(?:\.\s?){4,}\s*\d+\s*$|(?:…\s?){2,}\s*\d+\s*$|·{4,}\s*\d+\s*$/
const PAGE_NUMBER = /^[-–—\s]*(?:第\s*)?\d+(?:\s*[/／]\s*\d+)?(?:\s*页)?[-–—\s]*$|^page \d+(?: of \d+)?$/i

/** Lines that differ in their numbers alone are the same head. */
const likeness = (line: string) => line.trim().replace(/\d+/g, '#')

const isWritten = (line: string) => line.trim() !== ''

/** What stands at the edge of most pages belongs to none of them. */
export function withoutHeads(pages: readonly string[]): string[] {
  const written = pages.map((page) =>
    page.split('\n').filter((line) => isWritten(line) && !CONTENTS.test(line)),
  )
  const seen = new Map<string, number>()
  for (const lines of written)
    for (const edge of new Set([lines[0], lines.at(-1)].map((line = '') => likeness(line))))
      seen.set(edge, (seen.get(edge) ?? 0) + 1)
  const isHead = (line = '') =>
    pages.length > 1 &&
    (PAGE_NUMBER.test(line.trim()) || (seen.get(likeness(line)) ?? 0) > Math.max(1, pages.length / 2))
  return written.map((lines) => {
    const from = isHead(lines[0]) ? 1 : 0
    const to = lines.length > from && isHead(lines.at(-1)) ? -1 : undefined
    return lines.slice(from, to).join('\n')
  })
}

/** One blank or one line break in the place of several. */
export const withoutRuns = (text: string): string => text.replace(/[^\S\n]+/g, ' ').replace(/ ?\n\s*/g, '\n')
