/*
 * Keeps the dialog's open state beside the visitors concerned; `single` replaces them with one.
 */
import { shallowReactive } from 'vue'

/** Hands conversations to a colleague. */
export const transfer = shallowReactive({
  open: false,
  visitorids: [] as string[],

  single({ visitorid }: { visitorid: string }): void {
    transfer.visitorids = [visitorid]
    transfer.open = true
  },
})
