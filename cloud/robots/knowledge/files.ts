import type { LearntFile, SameFile } from '@/contract/knowledge'
import type { Store } from '@/cloud/ground/store/store'

const KILO = 1024

/** How large a file is, in any language. */
function sizeText(length: number): string {
  if (length < KILO) return `${length}B`
  return length < KILO * KILO ? `${Math.round(length / KILO)}K` : `${(length / KILO / KILO).toFixed(1)}MB`
}

/** A row of a list as pages show it. */
export const withSize = <Row extends Omit<LearntFile, 'filesize'>>({
  length,
  ...row
}: Row & { length: number }) => ({ ...row, filesize: sizeText(length) })

/** The document or table that has a value already, wherever it stands. */
function findSame(store: Store, table: string, column: string, value: string): SameFile | undefined {
  const found = store
    .statement(`SELECT displayname, length FROM ${table} WHERE ${column} = ? LIMIT 1`)
    .get(value) as { displayname: string; length: number } | undefined
  return found && { displayname: found.displayname, filesize: sizeText(found.length) }
}

export const namedAlike = (
  store: Store,
  table: 'knowledge_documents' | 'knowledge_tables',
  displayname: string,
): SameFile | undefined => findSame(store, table, 'displayname', displayname)

export const sameDocument = (store: Store, hash: string): SameFile =>
  findSame(store, 'knowledge_documents', 'hash', hash) ?? {}
