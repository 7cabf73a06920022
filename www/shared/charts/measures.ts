/** A measure by its colour, `--chart-<measure>` of the style variables; it is the same on every page. */
export type Measure =
  | 'conversations'
  | 'valid'
  | 'messages'
  | 'visitors'
  | 'views'
  | 'leads'
  | 'further'
  | 'satisfied'
  | 'dissatisfied'
  // What AI employees did.
  | 'received'
  | 'solved'
  | 'replies'
  | 'people'
  | 'passed'
  // Work orders and left messages: all that were made, and by how far they are.
  | 'made'
  | 'unassigned'
  | 'waiting'
  | 'working'
  | 'done'
  | 'undone'
  | 'needless'
  | 'overdue'

/** The dots of lines, which tell these apart without their colours: as the chart library names them, and as paths. */
export const dots = [
  { symbol: 'circle', path: 'M12 2a3 3 0 1 0 0 6 3 3 0 1 0 0-6z' },
  { symbol: 'emptyCircle', path: 'M12 2a3 3 0 1 0 0 6 3 3 0 1 0 0-6z', hollow: true },
  { symbol: 'diamond', path: 'M12 1l4 4-4 4-4-4z' },
  { symbol: 'emptyDiamond', path: 'M12 1l4 4-4 4-4-4z', hollow: true },
  { symbol: 'triangle', path: 'M12 1l4 7H8z' },
] as const
export type Dot = (typeof dots)[number]

export const dotAt = (place: number): Dot => dots[place % dots.length]!
