/** A line of a table of contents: dots that lead to a page. */
const CONTENTS = /(?:(?:\.\s?){4,}|(?:…\s?){2,}|(?:·\s?){4,})\s*(\d+)\s*$/
/** Texts without pages have at least so many signs for each that their contents tell. */
const LEAST_PAGE = 300

/** Longer lines are text, however they end. */
const LONGEST_HEAD = 200

/** Where dots lead to a greater number than there can be pages, it is a price. */
const isContents = (line: string, pages: number) =>
  line.length <= LONGEST_HEAD && Number(CONTENTS.exec(line)?.[1] ?? Infinity) <= pages

/**
 * By what the same head is known on every page: its text, or its text with a number that grows by one from page to page,
 * which may stand first or last.
 */
function marksOf(line: string, page: number): string[] {
  const text = line.trim()
  if (text.length > LONGEST_HEAD) return []
  const counted = (number: string) => `#${Number(number) - page}`
  return [text, text.replace(/\d+/, counted), text.replace(/\d+(?=\D*$)/, counted)]
}

/** How many lines a head or foot of a page may have. */
const MOST_LINES = 3

/** Takes out contents, and what stands at the edge of many pages: it belongs to none of them. */
export function withoutHeads(pages: readonly string[]): string[] {
  let left = withoutEdges(pages, marksOf)
  // Further lines must be the same letter for letter: clauses count as pages do.
  for (let line = 1; line < MOST_LINES; line++) left = withoutEdges(left, (text) => [text.trim()])
  return left
}

function withoutEdges(pages: readonly string[], marksOf: (line: string, page: number) => string[]): string[] {
  const most = Math.max(pages.length, pages.join('').length / LEAST_PAGE)
  const written = pages.map((page) =>
    page
      .split('\n')
      .filter((line) => !isContents(line, most))
      .join('\n')
      .trim()
      .split('\n'),
  )
  const seen = new Map<string, number>()
  for (const [page, lines] of written.entries()) {
    const edges = [lines[0], lines.at(-1)].flatMap((line) => (line ? marksOf(line, page) : []))
    for (const mark of new Set(edges)) seen.set(mark, (seen.get(mark) ?? 0) + 1)
  }
  const isHead = (line: string | undefined, page: number) =>
    line !== undefined &&
    marksOf(line, page).some((mark) => (seen.get(mark) ?? 0) > Math.max(1, pages.length / 3))
  return written.map((lines, page) => {
    const from = isHead(lines[0], page) ? 1 : 0
    const to = lines.length > from && isHead(lines.at(-1), page) ? -1 : undefined
    return lines.slice(from, to).join('\n')
  })
}

/** One blank or one line break in the place of several. */
export const withoutRuns = (text: string): string => text.replace(/[^\S\n]+/g, ' ').replace(/ ?\n\s*/g, '\n')
