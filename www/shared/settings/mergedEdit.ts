type Entry = Record<string, unknown>

/** What tells entries of a list apart: their own key, or else all they hold. */
const keyOf = (entry: unknown): string => {
  const { id, field, name } = (entry ?? {}) as Entry
  return JSON.stringify(id ?? field ?? name ?? entry)
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** Entries that the edit has left alone follow what was saved meanwhile; new ones join them at the end. */
function mergedList(shown: unknown[], before: unknown[], now: unknown[]): unknown[] {
  const [known, saved] = [before, now].map((list) => new Map(list.map((entry) => [keyOf(entry), entry])))
  const followed = shown.flatMap((entry) => {
    const key = keyOf(entry)
    if (!isSame(entry, known!.get(key))) return [entry]
    return saved!.has(key) ? [saved!.get(key)] : []
  })
  const there = new Set([...known!.keys(), ...shown.map(keyOf)])
  return [...followed, ...now.filter((entry) => !there.has(keyOf(entry)))]
}

/**
 * What an open edit shows once somebody else has saved: what was changed in it stays, all else is as it is kept `now`, so
 * that a save doesn't undo what it never touched.
 */
export function mergedEdit<Values extends object>(shown: Values, before: Values, now: Values): Values {
  const merged = Object.entries(now).map(([field, saved]: [string, unknown]) => {
    const [mine, old] = [shown, before].map((values) => (values as Entry)[field])
    if (isSame(mine, old)) return [field, saved]
    const areLists = [mine, old, saved].every(Array.isArray)
    return [field, areLists ? mergedList(mine as unknown[], old as unknown[], saved as unknown[]) : mine]
  })
  return { ...shown, ...Object.fromEntries(merged) } as Values
}
