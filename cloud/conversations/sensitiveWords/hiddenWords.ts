/** What ends nowhere and holds no words. */
const EMPTY = /^(?:br|col|hr|img|source)$/
/** In pixels, or as a part of the size around it. */
const SMALLEST = 4
const SMALLEST_PART = 0.1

/** Whether words with these looks can be read; nothing where the looks don't tell. */
function isSeen(looks: string): boolean | undefined {
  if (/(?<!-)color\s*:\s*(?:transparent|rgba\((?:[^,]*,){3}\s*0\s*\))/i.test(looks)) return false
  const [, size, unit = ''] = /font-size\s*:\s*([\d.]+)([a-z]*)/i.exec(looks) ?? []
  return size === undefined
    ? undefined
    : Number(size) > (/^(?:p[tx])?$/i.test(unit) ? SMALLEST : SMALLEST_PART)
}

/** Markup as `readableBody` gives it, without the words that are too small or too pale to be read. */
export function withoutHidden(markup: string): string {
  const open = [{ name: '', isSeen: true }]
  return markup.replace(
    /<(\/?)([a-z]\w*)([^>]*)>|[^<]+/gi,
    (part, closes?: string, name = '', looks = '') => {
      if (!name) return open.at(-1)!.isSeen ? part : ''
      const begin = closes ? open.findLastIndex((one) => one.name === name) : 0
      if (begin > 0) open.length = begin
      if (!closes && !EMPTY.test(name)) open.push({ name, isSeen: isSeen(looks) ?? open.at(-1)!.isSeen })
      return part
    },
  )
}
