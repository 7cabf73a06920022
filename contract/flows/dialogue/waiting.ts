/** What every node that waits for the visitor does when nothing comes. */
export interface Waiting {
  silentprobe: 0 | 1
  silentopensecond: number
  nonpush: 0 | 1
  /** Where a silence leads, once the node runs. */
  silenttarget?: string | null
}
