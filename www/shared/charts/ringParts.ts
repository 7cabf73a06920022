import type { Measure } from './measures'

export interface RingPart {
  name: string
  value: number
  /** For a measure that has its colour everywhere; all others get the ring's, from dark to light. */
  measure?: Measure
}

const COLOURS = 7

export interface ShownPart extends RingPart {
  /** The name of its style variable, without `--chart-`. */
  colour: string
  /** Of all that is shown; empty while it is switched off. */
  share: string
}

/** The parts with their colours, which they keep when others are switched off, and their shares of what is left. */
export function shownParts(parts: readonly RingPart[], hidden: readonly string[]): ShownPart[] {
  const isShown = ({ name }: RingPart) => !hidden.includes(name)
  const whole = parts.filter(isShown).reduce((sum, { value }) => sum + value, 0)
  return parts.map((part, place) => ({
    ...part,
    colour: part.measure ?? `ring-${(place % COLOURS) + 1}`,
    share: isShown(part) ? `${whole ? ((part.value / whole) * 100).toFixed(2) : '0.00'}%` : '',
  }))
}
