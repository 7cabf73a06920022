/** Edges in window coordinates; a point has no width and no height. */
export interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

export interface Size {
  width: number
  height: number
}

export type Placement = `${'top' | 'bottom' | 'left' | 'right'}-${'start' | 'end'}`

const gap = 4
const margin = 8

/** Where a panel of this size stands beside its anchor: on the wished side, or opposite where that has more room. */
export function place(anchor: Box, panel: Size, room: Size, placement: Placement = 'bottom-start') {
  const [side, align] = placement.split('-')
  const across = { start: anchor.left, end: anchor.right, length: panel.width, room: room.width }
  const down = { start: anchor.top, end: anchor.bottom, length: panel.height, room: room.height }
  const atEnd = align === 'end'
  return side === 'top' || side === 'bottom'
    ? { left: alongside(across, atEnd), top: beyond(down, side === 'top') }
    : { left: beyond(across, side === 'left'), top: alongside(down, atEnd) }
}

interface Line {
  start: number
  end: number
  length: number
  room: number
}

function beyond(line: Line, wishedBefore: boolean): number {
  const needed = line.length + gap + margin
  const roomBefore = line.start
  const roomAfter = line.room - line.end
  const before = wishedBefore
    ? roomBefore >= needed || roomBefore > roomAfter
    : roomAfter < needed && roomBefore > roomAfter
  return inside(before ? line.start - gap - line.length : line.end + gap, line)
}

const alongside = (line: Line, atEnd: boolean) => inside(atEnd ? line.end - line.length : line.start, line)

const inside = (position: number, { length, room }: Line) =>
  Math.max(margin, Math.min(position, room - length - margin))
