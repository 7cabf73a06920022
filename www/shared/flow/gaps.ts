export type Span = readonly [from: number, till: number]

export const spanOf = (a: number, b: number): Span => [Math.min(a, b), Math.max(a, b)]

export const within = (value: number, [from, till]: Span): number => Math.min(Math.max(value, from), till)

export const meet = (a: Span, b: Span): boolean => a[0] < b[1] && a[1] > b[0]

/** What others leave free of a span. */
export function gapsIn([from, till]: Span, taken: readonly Span[]): Span[] {
  const gaps: Span[] = []
  let at = from
  for (const [begin, end] of taken.toSorted((a, b) => a[0] - b[0])) {
    if (begin >= till) break
    if (begin >= at) gaps.push([at, begin])
    at = Math.max(at, end)
  }
  return at <= till ? [...gaps, [at, till]] : gaps
}

export const nearestTo = (gaps: readonly Span[], wish: number): Span | undefined =>
  gaps.toSorted((a, b) => Math.abs(within(wish, a) - wish) - Math.abs(within(wish, b) - wish))[0]

const WIDTH = 250

/** Entries by the strips in which they lie, so that in drawings of hundreds only those nearby are asked. */
export class Strips<Entry> {
  private readonly strips = new Map<number, Entry[]>()

  constructor(
    entries: readonly Entry[],
    private readonly placeOf: (entry: Entry) => Span,
  ) {
    for (const entry of entries) {
      const [from, till] = placeOf(entry)
      for (let strip = Math.floor(from / WIDTH); strip * WIDTH <= till; strip++) {
        const there = this.strips.get(strip)
        if (there) there.push(entry)
        else this.strips.set(strip, [entry])
      }
    }
  }

  /** All that a span meets; some come several times. */
  meeting(span: Span): Entry[] {
    const found: Entry[] = []
    for (let strip = Math.floor(span[0] / WIDTH); strip * WIDTH <= span[1]; strip++)
      for (const entry of this.strips.get(strip) ?? []) if (meet(this.placeOf(entry), span)) found.push(entry)
    return found
  }
}
