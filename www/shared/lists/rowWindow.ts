/** The rows to draw, from `start` up to `end`, and the room that the others take above and below them. */
export interface RowWindow {
  start: number
  end: number
  above: number
  below: number
}

/**
 * Chooses the rows around a scroll position, so that a list of any length draws only a screenful. `top` beyond the end
 * gives the last rows. `margin` pixels are drawn on both sides, so that fast scrolling meets no gap.
 */
export function rowWindow(
  count: number,
  heightOf: (index: number) => number,
  top: number,
  height: number,
  margin: number,
): RowWindow {
  let total = 0
  for (let index = 0; index < count; index++) total += heightOf(index)

  const from = Math.min(top, total - height) - margin
  const to = Math.max(0, Math.min(top, total - height)) + height + margin
  let start = 0
  let above = 0
  while (start < count - 1 && above + heightOf(start) <= from) above += heightOf(start++)
  let end = start
  let reached = above
  while (end < count && reached < to) reached += heightOf(end++)
  return { start, end, above, below: total - reached }
}
