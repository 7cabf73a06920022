import { shallowReactive, shallowRef } from 'vue'
import type { FlowDocument } from '@/contract/flows/document'
import { storage } from '@/www/shared/config/storage'

/** A drawing that was left without saving it, as when a visitor had to be answered. */
export interface FlowDraft {
  /** Of the stored flow; below 1 for one that was never saved. */
  id: number
  name: string
  flow: FlowDocument
  /** The `flow_info` on which it was drawn: a colleague may have stored another one since. */
  seen?: string
  /** When that was saved. */
  seentime?: string
}

/** The drafts of a designer, kept for the agent on this machine: `flowDrafts('automation_drafts')`. */
export function flowDrafts(key: string) {
  const list = shallowReactive<FlowDraft[]>([])
  /** Unknown until all were listed. */
  const stored = shallowRef<ReadonlySet<number>>()
  const read = () => {
    const stored = storage.get<FlowDraft[]>(key)
    list.splice(0, list.length, ...(Array.isArray(stored) ? stored : []))
  }
  const change = (id: number, draft?: FlowDraft) => {
    read()
    const place = list.findIndex((one) => one.id === id)
    if (place < 0 && !draft) return true
    if (place >= 0) list.splice(place, 1)
    if (draft) list.push(draft)
    return storage.set(key, list)
  }
  return {
    list,
    read,
    keep: (draft: FlowDraft): boolean => change(draft.id, draft),
    drop: (id: number): boolean => change(id),
    of: (id: number): FlowDraft | undefined => list.find((one) => one.id === id),
    /** Hears of every flow that is stored. */
    compare: (flows: readonly { id: number }[]): void =>
      void (stored.value = new Set(flows.map(({ id }) => id))),
    /** Those without a flow to be found by: it was never saved, or a colleague has deleted it. */
    alone: (): FlowDraft[] => list.filter(({ id }) => id < 1 || (stored.value && !stored.value.has(id))),
  }
}

export type FlowDrafts = ReturnType<typeof flowDrafts>
