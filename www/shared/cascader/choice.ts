import type { Id } from '@/contract/sharedConfig'
import { _util } from '@/www/common/util'

export interface SourceItem {
  id?: Id
  name?: string
  /** The name of agents. */
  operatorname?: string
  /** What is shown in place of a name that has to be kept as it is. */
  label?: string
  children?: readonly SourceItem[]
}

/** A chosen item. Without children it stands for the item with all that it holds. */
export interface ChosenItem {
  id?: Id
  name: string
  children?: ChosenItem[]
}

export type Mark = 'all' | 'some' | 'none'

export interface NameStrategy {
  /** "parent": a first-level name stands for its children when all are chosen; "child": the chosen ends are named. */
  showCheckedStrategy?: 'parent' | 'child'
  /** With "child", false also names chosen first-level items that have no children, before the others. */
  onlyExistChildStrategy?: boolean
}

/** Ids are compared as text; the name is the key of items without id, such as places. */
export const keyOf = ({ id, name }: SourceItem) => (_util.isEmpty(id) ? (name ?? '') : String(id))

export const nameOf = ({ name, operatorname }: SourceItem) => name || operatorname || ''

export const labelOf = (item: SourceItem) => item.label ?? nameOf(item)

/** The labels of all items that have one, by their names. */
export const labelsIn = (items: readonly SourceItem[]): Map<string, string> =>
  new Map(
    items.flatMap((item) => [
      ...(item.label ? [[nameOf(item), item.label] as const] : []),
      ...labelsIn(item.children ?? []),
    ]),
  )

/** Looks on one level only: a group and an agent may have the same id. */
export function findItemById<T extends SourceItem>(level: readonly T[] | undefined, key: Id): T | undefined {
  return level?.find((item) => keyOf(item) === String(key))
}

export const hasChildren = <T extends SourceItem>(
  item: T,
): item is T & { children: NonNullable<T['children']> } => !!item.children?.length

export function depthOf(items: readonly SourceItem[]): number {
  return 1 + Math.max(0, ...items.filter(hasChildren).map((item) => depthOf(item.children)))
}

const whole = (item: SourceItem): ChosenItem => chosenItem(item, item.children?.map(whole))

/** All items, or none where they were all chosen before. */
export const toggleAll = (chosen: readonly ChosenItem[], items: readonly SourceItem[]): ChosenItem[] =>
  markOfAll(chosen, items) === 'all' ? [] : items.map(whole)

export function markOfAll(chosen: readonly ChosenItem[], items: readonly SourceItem[]): Mark {
  const entries = new Map(chosen.map((entry) => [keyOf(entry), entry]))
  const marks = new Set(items.map((item) => markOf(item, entries.get(keyOf(item)))))
  return marks.size === 1 ? [...marks][0]! : marks.size ? 'some' : 'none'
}

const chosenItem = (item: SourceItem, children: ChosenItem[] = []): ChosenItem => ({
  id: keyOf(item),
  name: nameOf(item),
  ...(children.length > 0 && { children }),
})

/** What is chosen among the children of an item. */
export function chosenChildren(item: SourceItem, entry: ChosenItem | undefined): ChosenItem[] {
  return (entry && (hasChildren(entry) ? entry : whole(item)).children) ?? []
}

export function markOf(item: SourceItem, entry: ChosenItem | undefined): Mark {
  if (!entry) return 'none'
  if (!hasChildren(item) || !hasChildren(entry)) return 'all'
  const entries = new Map(entry.children.map((child) => [keyOf(child), child]))
  return item.children.every((child) => markOf(child, entries.get(keyOf(child))) === 'all') ? 'all' : 'some'
}

/** The choice after a click on the last item of a path: chosen whole, or not at all when it was whole before. */
export function toggle(chosen: ChosenItem[], path: readonly SourceItem[]): ChosenItem[] {
  const [item, ...below] = path as [SourceItem, ...SourceItem[]]
  const entry = findItemById(chosen, keyOf(item))
  const after = below.length
    ? withChildren(item, toggle(chosenChildren(item, entry), below))
    : markOf(item, entry) !== 'all' && whole(item)

  if (!after) return chosen.filter((other) => other !== entry)
  return entry ? chosen.map((other) => (other === entry ? after : other)) : [...chosen, after]
}

const withChildren = (item: SourceItem, children: ChosenItem[]) =>
  children.length > 0 && chosenItem(item, children)

/** The single choice of the last item of a path, below the items that it was chosen under. */
export function choosePath([item, ...below]: readonly SourceItem[]): ChosenItem[] {
  return item ? [chosenItem(item, choosePath(below))] : []
}

/**
 * Rebuilds a choice from kept ids, comma-joined for each level; ids that are gone are left out. An agent who has moved to
 * another group is chosen there, and never stands for the whole group of before.
 */
export function buildLevel(
  level1: string,
  level2: string,
  level3: string,
  sourceData: readonly SourceItem[],
): ChosenItem[] {
  const keys = [level1, level2, level3].map((level) =>
    level
      .split(',')
      .map((key) => key.trim())
      .filter(Boolean),
  )
  const restore = (items: readonly SourceItem[], depth: number): ChosenItem[] =>
    [...new Set(keys[depth])].flatMap((key) => {
      const item = findItemById(items, key)
      if (!item) return []
      const children = restore(item.children ?? [], depth + 1)
      const isPartOnly = hasChildren(item) && keys[depth + 1]?.length
      return isPartOnly && !children.length ? [] : [chosenItem(item, children)]
    })
  const chosen = restore(sourceData, 0)
  const found = new Set(chosen.flatMap((item) => (item.children ?? []).map(keyOf)))
  const moved = keys[1]!.flatMap((key) => {
    const parent = found.has(key) ? undefined : sourceData.find((item) => findItemById(item.children, key))
    return parent ? { parent, child: chosenItem(findItemById(parent.children, key)!) } : []
  })
  // Whoever has moved may have left their group empty, which then looks as if it was chosen whole.
  const stayed = moved.length ? chosen.filter(hasChildren) : chosen
  return moved.reduce((restored, { parent, child }) => {
    const entry = findItemById(restored, keyOf(parent))
    if (!entry) return [...restored, chosenItem(parent, [child])]
    const grown = chosenItem(parent, [...(entry.children ?? []), child])
    return restored.map((other) => (other === entry ? grown : other))
  }, stayed)
}

/** The ids of each level of a choice, as a page sends or keeps them. */
export function get_id_groups(chosen: readonly ChosenItem[]) {
  const second = chosen.flatMap((item) => item.children ?? [])
  const third = second.flatMap((item) => item.children ?? [])
  return {
    level_1_ids: chosen.map(keyOf),
    level_2_ids: second.map(keyOf),
    level_3_ids: third.map(keyOf),
  }
}

export function shownNames(
  chosen: readonly ChosenItem[],
  sourceData: readonly SourceItem[],
  { showCheckedStrategy = 'parent', onlyExistChildStrategy = true }: NameStrategy = {},
): string[] {
  if (showCheckedStrategy === 'child') {
    const childless = onlyExistChildStrategy ? [] : chosen.filter((item) => !hasChildren(item))
    const ends = chosen
      .flatMap((item) => item.children ?? [])
      .flatMap((item) => (hasChildren(item) ? item.children : [item]))
    return [...childless, ...ends].map(nameOf)
  }
  return wholeOnes(chosen, sourceData).map(nameOf)
}

/** Each item that is chosen with all it holds; of the others, what is chosen in them. */
const wholeOnes = (chosen: readonly ChosenItem[], items: readonly SourceItem[]): ChosenItem[] =>
  chosen.flatMap((entry) => {
    const item = findItemById(items, keyOf(entry))
    if (!item || markOf(item, entry) === 'all') return [entry]
    return wholeOnes(entry.children ?? [], item.children ?? [])
  })
