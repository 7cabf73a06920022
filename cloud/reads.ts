import { writeExport } from './history/export/writeExport'
import { findPage } from './history/search'
import type { Store } from './store/store'

/**
 * Reads that take long on a large company: lists over the whole history, exports, reports. `office.reader` runs them
 * beside the service, so that live messages never wait. What they take and give travels between threads.
 */
export const reads = {
  findHistory: findPage,
  exportHistory: writeExport,
} satisfies Record<string, (store: Store, ...args: never[]) => unknown>

export type Reads = typeof reads

export const perform = (store: Store, name: keyof Reads, args: readonly unknown[]): unknown =>
  (reads[name] as (store: Store, ...args: readonly unknown[]) => unknown)(store, ...args)
