/** A list with one of its items at another place; nothing where there is no such item or place. */
export function moved<Item>(items: readonly Item[], from: number, to: number): Item[] | undefined {
  if (!(from in items) || !(to in items)) return undefined
  return items.toSpliced(from, 1).toSpliced(to, 0, items[from]!)
}
