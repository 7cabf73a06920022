/** One column of a list. Its cells are drawn by the slot of its name; without one, the row's value of that name shows. */
export interface Column<Field extends string = string> {
  field: Field
  title: string
  /** In pixels; the agent can make it wider or narrower. Without one, the column is as wide as the `RowLinks` in it. */
  width?: number
  /** Takes all room that is left, where otherwise each column takes its share. */
  grows?: boolean
  /**
   * What it does where there is little room, if not as the others: it keeps its width, since its texts would be cut off, or
   * breaks even short words, as keys that nobody reads.
   */
  room?: 'keeps' | 'breaks'
  /** To this width it yields after all others, so that they needn't wait behind an edge. */
  least?: number
  /** Stays in sight while the others scroll sideways: at the start, or with "end" what can be done with a row. */
  fixed?: boolean | 'end'
}
