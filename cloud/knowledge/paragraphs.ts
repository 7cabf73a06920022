/** What headings of one level begin with. */
const NUMBERED = [
  /^第[一二三四五六七八九十百\d]+[章篇部][\s、.:：]*/,
  /^第[一二三四五六七八九十百\d]+[节条][\s、.:：]*/,
  /^#{1,6}\s+/,
  /^[一二三四五六七八九十]+[、.．]\s*/,
  /^[（(][一二三四五六七八九十]+[)）]\s*/,
  /^\d{1,2}(?:\.\d{1,2})+[.、\s]\s*/,
  /^\d{1,2}[.、．]\s*/,
  /^(?:chapter|section|part)\s+\w+[.:\s]*/i,
]
const ITEM = /^(?:[-*•·●○◆▪]|\d{1,2}[.、)）．]|[（(]\d{1,2}[)）]|[①-⑳]|[a-z][.)])\s*/i
const ENDS_SENTENCE = /[。！？!?…；;.][”’"'」』）)]*$/
const ANNOUNCES = /[：:]$/
const LONGEST_HEADING = 40
/** Lines that belong together, as those of a list, stay together up to here. */
const LONGEST_LIST = 300

const levelOf = (line: string) => NUMBERED.findIndex((mark) => mark.test(line))

/** A short line that no sentence ends, above text that belongs to it. */
function isHeading(line: string, next: string | undefined): boolean {
  if (!next || line.length > LONGEST_HEADING || ENDS_SENTENCE.test(line) || /[，,]$/.test(line)) return false
  const level = levelOf(line)
  // The entries of a list have the same mark.
  if (level >= 0) return levelOf(next) !== level || ANNOUNCES.test(line)
  return (
    !ITEM.test(line) &&
    !ANNOUNCES.test(line) &&
    (ENDS_SENTENCE.test(next) || levelOf(next) >= 0) &&
    next.length > line.length
  )
}

const titleOf = (line: string) =>
  line
    .replace(NUMBERED[levelOf(line)] ?? '', '')
    .replace(ANNOUNCES, '')
    .trim() || line

/** The paragraphs of a text, each below the headings that it stands under. */
export function paragraphsOf(text: string): string[] {
  const lines = text.split('\n').map((line) => line.replace(/\s+/g, ' ').trim())
  const first = lines.findIndex(Boolean)
  const headings: { level: number; place: number; title: string }[] = []
  const found: string[] = []
  let open: string[] = []
  const close = () => {
    if (open.length)
      found.push([headings.map(({ title }) => title).join(' · '), ...open].filter(Boolean).join('\n'))
    open = []
  }
  for (const [place, line] of lines.entries()) {
    if (!line) {
      // What was announced may stand below a blank line.
      if (!ANNOUNCES.test(open.at(-1) ?? '')) close()
      continue
    }
    const next = lines.slice(place + 1, place + 5).find(Boolean)
    const isListed = ITEM.test(line) && open.some((one) => ANNOUNCES.test(one))
    if (!isListed && isHeading(line, next)) {
      close()
      const level = levelOf(line)
      // The title of the whole, which stands first, tells nothing of its parts.
      const same = headings[0]?.place === first ? 0 : headings.findIndex((one) => one.level === level)
      if (same >= 0) headings.splice(same)
      headings.push({ level, place, title: titleOf(line) })
      continue
    }
    const length = open.join('\n').length + line.length
    const goesOn = isListed || !ENDS_SENTENCE.test(open.at(-1) ?? '')
    if (!goesOn || length > LONGEST_LIST) close()
    open.push(line)
  }
  close()
  return found
}
