/** One column of a list. Its cells are drawn by the slot of its name; without one, the row's value of that name shows. */
export interface Column<Field extends string = string> {
  field: Field
  title: string
  /** In pixels; the agent can make it wider or narrower. Without one, the column is as wide as the `RowLinks` in it. */
  width?: number
  /** Takes all room that is left, where otherwise each column takes its share. */
  grows?: boolean
  /**
   * What it does where there is little room, if not as the others: it keeps its width, since its texts would be cut off,
   * breaks even short words, as keys that nobody reads, or has its longest text in one line, unless the table would scroll
   * sideways for it.
   */
  room?: 'keeps' | 'breaks' | 'line'
  /** To this width it yields, so that others needn't wait behind an edge; after all others where it keeps its width. */
  least?: number
  /** Stays in sight while the others scroll sideways: at the start, or with "end" what can be done with a row. */
  fixed?: boolean | 'end'
}
