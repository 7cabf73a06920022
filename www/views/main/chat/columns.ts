import { shallowReactive } from 'vue'

export type Side = 'left' | 'right'

/** Widths of the columns beside the conversation, as the agent drags them; they last as long as the window. */
export const columns = shallowReactive<Record<Side, number>>({ left: 424, right: 316 })

const LEAST = { left: 400, right: 200 }

/** What a column may measure in a window of that width. In narrow windows the left one's share counts more. */
export function allowedWidth(side: Side, width: number, windowWidth: number): number {
  const wide = Math.max(LEAST[side], width)
  return side === 'left' ? Math.min(wide, windowWidth / 3) : wide
}

export const resizeColumn = (side: Side, width: number): void =>
  void (columns[side] = allowedWidth(side, width, window.innerWidth))

/**
 * Folds what takes room in a narrow window, and unfolds it once there is room again. In between the agent's own choice
 * holds: `foldBelow(1_280, (isNarrow) => …)`.
 */
export function foldBelow(width: number, fold: (isNarrow: boolean) => void): void {
  const narrow = matchMedia(`(max-width: ${width - 1}px)`)
  fold(narrow.matches)
  narrow.addEventListener('change', () => fold(narrow.matches))
}
