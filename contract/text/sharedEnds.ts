/** How many signs, or words, two texts share at their beginning and at their end: what lies between was changed. */
export function sharedEnds(
  one: ArrayLike<unknown>,
  other: ArrayLike<unknown>,
): [before: number, behind: number] {
  const most = Math.min(one.length, other.length)
  let before = 0
  while (before < most && one[before] === other[before]) before++
  let behind = 0
  while (behind < most - before && one[one.length - 1 - behind] === other[other.length - 1 - behind]) behind++
  return [before, behind]
}
