import type { Id } from '@/contract/sharedConfig'

/** Ids are compared as text: some records carry them as numbers, others as text. */
export function sameId(a: Id | null | undefined, b: Id | null | undefined): boolean {
  return String(a ?? '') === String(b ?? '')
}

export function findById<T extends { id: Id }>(
  list: T[] | undefined,
  id: Id | null | undefined,
): T | undefined {
  return list?.find((entry) => sameId(entry.id, id))
}
