const SPACE = 100_000

interface Placed {
  seq: number
}

/**
 * The number of an item that was dropped at a place of its list, between those of its neighbours. The list keeps it as
 * it is; saved is the next whole number, and the service puts the item that moved last before its equals.
 */
export function placeNumber(items: readonly Placed[], at: number): number {
  const seqOf = (place: number) => Math.trunc(items[place]?.seq ?? 0)
  if (at === 0) return seqOf(1) / 2
  return at === items.length - 1 ? seqOf(at - 1) + SPACE : (seqOf(at - 1) + seqOf(at + 1)) / 2
}

/** Whether the next item dropped beside that place would find no number of its own. */
export const isTight = (items: readonly Placed[], at: number): boolean =>
  [at, at + 1].some((place) => items[place] && items[place].seq - (items[place - 1]?.seq ?? 0) < 2)
