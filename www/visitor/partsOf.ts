/** A text in pieces that fit into a message each, parted between lines or words where that is possible. */
export function partsOf(text: string, most: number): string[] {
  const parts = []
  let rest = text
  while (rest.length > most) {
    const piece = rest.slice(0, most + 1)
    const gap = [piece.lastIndexOf('\n'), piece.lastIndexOf(' ')].find((place) => place > most / 2)
    const end = gap ?? (isWhole(rest, most) ? most : most - 1)
    parts.push(rest.slice(0, end))
    rest = rest.slice(gap === undefined ? end : end + 1)
  }
  return [...parts, rest].filter((part) => part.trim())
}

/** Whether no sign, as an emoji, stands on both sides of the place. */
const isWhole = (text: string, place: number) => !/[\uD800-\uDBFF]/.test(text.charAt(place - 1))
