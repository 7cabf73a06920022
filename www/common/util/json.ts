import { isEmpty } from './values'

/** Builds a forest from a flat list; elements whose parent is not in the list become roots. */
export function toTreeData<T extends object>(
  list: readonly T[] | null | undefined,
  idField: keyof T,
  parentField: keyof T,
  childrenField: string,
): T[] {
  const elements = list ?? []
  const byId = new Map(elements.map((element) => [String(element[idField]), element]))
  return elements.filter((element) => {
    const parentId = element[parentField]
    const parent = isEmpty(parentId) ? undefined : byId.get(String(parentId))
    if (!parent) return true
    const fields = parent as Record<string, T[]>
    ;(fields[childrenField] ??= []).push(element)
    return false
  })
}
