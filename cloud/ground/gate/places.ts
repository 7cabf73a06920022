/**
 * How many may be inside at once. As with a `Share`, each limit bounds more people than the one before, the last of
 * them all together: of its places nobody gets more than are left for everybody else.
 */
export class Places {
  private readonly taken = new Map<string, number>()
  private readonly limits: readonly number[]

  constructor(...limits: number[]) {
    this.limits = limits
  }

  /** `keys` name who comes, for every limit but the last. Gives what ends the stay; nothing when there is no place left. */
  enter(keys: readonly string[]): (() => void) | undefined {
    const places = this.limits.map((_, level) => `${level} ${keys[level] ?? ''}`)
    const counts = places.map((place) => this.count(place))
    const mine = counts.at(-2) ?? 0
    counts[counts.length - 1]! += mine
    if (counts.some((count, level) => count >= this.limits[level]!)) return undefined
    for (const place of places) this.taken.set(place, this.count(place) + 1)
    let isInside = true
    return () => {
      if (!isInside) return
      isInside = false
      for (const place of places) {
        const left = this.count(place) - 1
        if (left) this.taken.set(place, left)
        else this.taken.delete(place)
      }
    }
  }

  private count(place: string): number {
    return this.taken.get(place) ?? 0
  }
}
