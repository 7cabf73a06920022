import type { ListItem } from './items'

type Items = readonly Pick<ListItem, 'session'>[]

const isPinned = ({ session }: Items[number]) => session.istop > 0

const belowLast = (items: Items, matches: (item: Items[number]) => boolean) =>
  items.findLastIndex(matches) + 1

/** Among the pinned items: below the last one with a greater key. */
export const pinnedPlace = (items: Items, istop: number): number =>
  belowLast(items, ({ session }) => session.istop > istop)

/** Above the first item that isn't pinned. */
export function unpinnedPlace(items: Items): number {
  const first = items.findIndex((item) => !isPinned(item))
  return first < 0 ? items.length : first
}

export const belowPinned = (items: Items): number => belowLast(items, isPinned)
