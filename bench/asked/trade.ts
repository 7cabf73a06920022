/** What a company of some trade has written down, and how its customers ask for it. */
export interface Trade {
  /** Each entry by its question: its answer first, then customers' own words for it. */
  known: Record<string, readonly [answer: string, ...asked: string[]]>
  /** What customers ask as well, and no entry knows. */
  unknown: readonly string[]
}
