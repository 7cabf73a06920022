/*
 * Checks `place` with a panel of 200 by 300 in a window of 1000 by 600, one named case for each
 * way the panel can turn or be moved in.
 */
import { expect, it } from 'vitest'
import { place, type Placement } from './place'

const room = { width: 1000, height: 600 }
const panel = { width: 200, height: 300 }
const button = (left: number, top: number) => ({ left, top, right: left + 80, bottom: top + 30 })

// In the last case neither side holds the 312 needed (300 plus gap 4 and margin 8). Below has more
// room, 290 against 280, so the top would be 314 and is pulled back to 600 - 300 - 8 = 292.
it.each<[string, ReturnType<typeof button>, Placement, { left: number; top: number }]>([
  ['below its anchor', button(100, 100), 'bottom-start', { left: 100, top: 134 }],
  ['with right edges in line', button(400, 100), 'bottom-end', { left: 280, top: 134 }],
  ['above when there is no room below', button(100, 500), 'bottom-start', { left: 100, top: 196 }],
  ['below when there is no room above', button(100, 50), 'top-start', { left: 100, top: 84 }],
  ['left when there is no room on the right', button(900, 100), 'right-start', { left: 696, top: 100 }],
  ['moved in from the right edge', button(900, 100), 'bottom-start', { left: 792, top: 134 }],
  ['moved in from the left edge', button(0, 100), 'bottom-end', { left: 8, top: 134 }],
  ['inside the window when neither side has room', button(100, 280), 'bottom-start', { left: 100, top: 292 }],
])('opens %s', (_case, anchor, placement, expected) => {
  expect(place(anchor, panel, room, placement)).toEqual(expected)
})
