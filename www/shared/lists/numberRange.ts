/** Numbers as a filter holds them. Types: 0 no limit, 1 from `start` to `end`, 2 more than `start`, 3 less than it. */
export interface NumberRange {
  type: string
  start: string
  end: string
}

export const emptyRange = (type: string): NumberRange => ({ type, start: '', end: '' })
