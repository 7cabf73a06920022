/** The labels of conversations, in groups. */
export interface SessionTagGroup {
  id: number
  name: string
  seq: number
}

export interface SessionTag extends SessionTagGroup {
  /** The group. */
  pid: number
  /** The colour as "#rrggbb". */
  op: string
}

export interface SessionTags {
  group: SessionTagGroup[]
  tags: SessionTag[]
}

/** The most characters of a name. */
export const longestName = { group: 100, tag: 50 } as const
