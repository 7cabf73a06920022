/** A stretch of a line on which others run too. */
export interface SharedWay {
  line: number
  /** The line's turn among those that run there, from 0, and how many they are. */
  turn: number
  of: number
  /** The places at which the line is there; the others are empty. */
  places: Set<number>
}

/** Where lines hide each other, by their heights at each place. The last one is drawn over the others: it isn't told. */
export function sharedWays(lines: readonly (readonly number[])[]): SharedWay[] {
  const ways = new Map<string, SharedWay>()
  for (let to = 1; to < (lines[0]?.length ?? 0); to++)
    for (const [line, heights] of lines.entries()) {
      const together = [...lines.keys()].filter((other) =>
        [to - 1, to].every((place) => lines[other]![place] === heights[place]),
      )
      const turn = together.indexOf(line)
      const of = together.length
      if (turn === of - 1) continue
      const key = [line, turn, of].join()
      if (!ways.has(key)) ways.set(key, { line, turn, of, places: new Set() })
      ways
        .get(key)!
        .places.add(to - 1)
        .add(to)
    }
  return [...ways.values()]
}
