type Entry = Record<string, unknown>

/** What an edit and what was saved meanwhile come to. */
export interface Joined<Value> {
  value: Value
  /** Both changed the same, so that one of them gives way: the edit stays. */
  clashes: boolean
}

/** Drafts number their rows by a `key`, anew each time they are read. */
const textOf = (value: unknown) =>
  JSON.stringify(value, (name, part: unknown) =>
    name === 'key' && typeof part === 'number' ? undefined : part,
  )
const isSame = (one: unknown, other: unknown) => textOf(one) === textOf(other)

const isRecord = (value: unknown): value is Entry =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * A list with another entry in place of an opened one, or without it: `withEntry(tags, opened, edited)`. It is found again by
 * what it holds, since colleagues change lists while a dialog or question is open. What is gone by then, or is new, comes
 * last.
 */
export function withEntry<Item>(list: readonly Item[], opened: Item | undefined, edited?: Item): Item[] {
  const place = opened === undefined ? -1 : list.findIndex((entry) => isSame(entry, opened))
  const kept = edited === undefined ? [] : [edited]
  return place < 0 ? [...list, ...kept] : list.toSpliced(place, 1, ...kept)
}

/** What tells an entry from others whatever it says; most texts and some records have nothing like it. */
const ownKey = (entry: unknown) => {
  const { id, field, name } = (entry ?? {}) as Entry
  return id ?? field ?? name
}

/** Entries by their own keys, or else by all they hold. */
function byKey(list: readonly unknown[]): Map<string, unknown> {
  const found = new Map<string, unknown>()
  for (const entry of list) {
    const key = textOf(ownKey(entry) ?? entry)
    let place = 0
    while (found.has(`${place} ${key}`)) place++
    found.set(`${place} ${key}`, entry)
  }
  return found
}

/** Nothing stands for an entry that is gone. What a colleague deletes while it is edited comes back with the edit. */
function joinedEntry(mine: unknown, old: unknown, now: unknown): Joined<unknown> {
  if (isSame(mine, old)) return { value: now, clashes: false }
  return { value: mine, clashes: now !== undefined && !isSame(old, now) && !isSame(mine, now) }
}

/** Keys that are only in the second list stand behind the same neighbour as there, the last ones at the end. */
function inOneOrder(first: readonly string[], second: readonly string[]): string[] {
  const keys = [...first]
  const last = second.findLastIndex((key) => first.includes(key))
  for (const [place, key] of second.entries()) {
    if (keys.includes(key)) continue
    let at = place > last ? keys.length : keys.indexOf(second[place - 1]!) + 1
    // An entry without a key of its own that was edited stands behind what it was.
    if (place) while (at < keys.length && !second.includes(keys[at]!)) at++
    keys.splice(at, 0, key)
  }
  return keys
}

/** Entries that the edit has left alone follow what was saved meanwhile. */
function joinedList(mine: unknown[], old: unknown[], now: unknown[]): Joined<unknown[]> {
  const [edited, known, saved] = [byKey(mine), byKey(old), byKey(now)]
  const keysOf = (list: typeof known) => [...list.keys()]
  const hasNew = (list: typeof known) => keysOf(list).some((key) => !known.has(key))
  const isEditedTwice = [...known].some(
    ([key, entry]) => isRecord(entry) && ownKey(entry) === undefined && !edited.has(key) && !saved.has(key),
  )
  if (isEditedTwice && hasNew(edited) && hasNew(saved)) return { value: mine, clashes: !isSame(mine, now) }

  const isMoved = (list: typeof known) => {
    const inBoth = (one: typeof known, other: typeof known) => keysOf(one).filter((key) => other.has(key))
    return !isSame(inBoth(list, known), inBoth(known, list))
  }
  const [first, second] = isMoved(saved) && !isMoved(edited) ? [saved, edited] : [edited, saved]
  const keys = inOneOrder(inOneOrder(keysOf(first), keysOf(known)), keysOf(second))
  const joined = keys.map((key) => joinedEntry(edited.get(key), known.get(key), saved.get(key)))
  return {
    value: joined.flatMap(({ value }) => (value === undefined ? [] : [value])),
    clashes: joined.some(({ clashes }) => clashes),
  }
}

/** `mergedList(ticked, offered, now)`: what was added to a list, changed or taken out of it, done to the list of by now. */
export const mergedList = <Item>(mine: readonly Item[], old: readonly Item[], now: readonly Item[]): Item[] =>
  joinedList([...mine], [...old], [...now]).value as Item[]

/**
 * A model belongs to its platform, and what a record says to its kind: half of each would say something else. What is
 * turned off hides the fields below.
 */
const isWhole = (field: string, versions: readonly Entry[]) =>
  field === 'aiset' ||
  ['kind', 'type', 'mode', 'enabled'].some((name) => versions.some((one) => one[name] !== versions[0]![name]))

function joinedField(
  field: string,
  mine: unknown,
  old: unknown,
  now: unknown,
  level: number,
): Joined<unknown> {
  if (isSame(old, now)) return { value: mine, clashes: false }
  if (isSame(mine, old)) return { value: now, clashes: false }
  const versions = [mine, old, now]
  if (versions.every(Array.isArray)) return joinedList(mine as unknown[], old as unknown[], now as unknown[])
  if (level && versions.every(isRecord) && !isWhole(field, versions))
    return joinedRecord(mine as Entry, old as Entry, now as Entry, [], level - 1)
  return { value: mine, clashes: !isSame(mine, now) }
}

function joinedRecord(
  mine: Entry,
  old: Entry,
  now: Entry,
  together: Together<Entry>,
  level = 1,
): Joined<Entry> {
  const bound = together.filter(
    ([first]) => !isSame(mine[first], old[first]) || !isSame(old[first], now[first]),
  )
  const alone = Object.keys({ ...now, ...mine }).filter((field) => !bound.some((one) => one.includes(field)))
  const part = (from: Entry, fields: readonly string[]) => fields.map((field) => from[field])
  const joined = [
    ...alone.map((field) => {
      const { value, clashes } = joinedField(field, mine[field], old[field], now[field], level)
      return { fields: [[field, value] as const], clashes }
    }),
    ...bound.map((fields) => {
      const { value, clashes } = joinedEntry(part(mine, fields), part(old, fields), part(now, fields))
      return { fields: fields.map((field, at) => [field, (value as unknown[])[at]] as const), clashes }
    }),
  ]
  return {
    value: Object.fromEntries(joined.flatMap(({ fields }) => fields)),
    clashes: joined.some(({ clashes }) => clashes),
  }
}

/**
 * Fields that mean nothing without each other: a kind with its values, the two ends of a range. Once the first of them has
 * changed, they count as one.
 */
export type Together<Values> = readonly (readonly (keyof Values & string)[])[]

/**
 * An open edit with what somebody else has saved since: what was changed in it stays, all else is as it is kept `now`, so
 * that a save doesn't undo what it never touched. `clashes` where both changed the same field.
 */
export function mergedEdit<Values extends object>(
  shown: Values,
  before: Values,
  now: Values,
  together: Together<Values> = [],
): Joined<Values> {
  return joinedRecord(shown as Entry, before as Entry, now as Entry, together) as Joined<Values>
}

/**
 * Lists of records of which two can change different parts: `mergedRecords(mine, old, now, mergedEdit)`. Elsewhere an entry
 * stays whole, as half of a condition and half of another would be a third one.
 */
export function mergedRecords<Item extends object>(
  mine: readonly Item[],
  old: readonly Item[],
  now: readonly Item[],
  merge: (mine: Item, old: Item, now: Item) => Joined<Item>,
): Joined<Item[]> {
  const [edited, known, saved] = [byKey(mine), byKey(old), byKey(now)] as [
    Map<string, Item>,
    Map<string, Item>,
    Map<string, Item>,
  ]
  const merged = [...edited].map(([key, entry]): Joined<Item> => {
    const [before, latest] = [known.get(key), saved.get(key)]
    return before && latest ? merge(entry, before, latest) : { value: entry, clashes: false }
  })
  // What is merged already goes over what was saved.
  const seen = [...known].map(([key, entry]) => (edited.has(key) && saved.get(key)) || entry)
  const list = joinedList(
    merged.map(({ value }) => value),
    seen,
    [...now],
  )
  return {
    value: list.value as Item[],
    clashes: list.clashes || merged.some(({ clashes }) => clashes),
  }
}
