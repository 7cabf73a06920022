import { BRANCH_LEFT, CARD_WIDTH, PORT_TOP } from '@/contract/flows/document'
import { gapsIn, meet, nearestTo, spanOf, Strips, within, type Span } from './gaps'

export interface Point {
  x: number
  y: number
}

interface Card extends Point {
  id: string
  height: number
}

export interface Line {
  id: string
  from: Card
  /** Where it leaves its card, below the card's top. */
  top: number
  isBranch: boolean
  to: Card
}

/** Lines end at the edge of the dot, so that their arrow is seen. */
const DOT = 5
/** How far lines run before they turn. */
const STUB = 18
/** How near they come to cards where it is narrow. */
const CLEAR = DOT + 1
/** Between lines that run beside each other; where many do, they come closer. */
const LANE = 14
const GAPS = [LANE, LANE / 2, LANE / 4]

interface Lane {
  at: number
  from: number
  till: number
  to: string
}

/** Where lines run beside each other, upright or level. Only those that end at the same card share a place. */
class Lanes {
  private readonly taken: Lane[] = []

  /** The free place for a line from `a` to `b` that is nearest to `first`, on the way to `last`. */
  find(to: string, [from, till]: Span, first: number, last: number): number {
    const [near, far] = [Math.min(first, last) - LANE, Math.max(first, last) + LANE]
    const beside = this.taken.filter(
      (one) => one.at > near && one.at < far && one.from < till + 8 && one.till > from - 8 && one.to !== to,
    )
    return this.freePlace(beside, first, last) ?? last
  }

  keep(to: string, [from, till]: Span, at: number): void {
    this.taken.push({ at, from, till, to })
  }

  private freePlace(beside: readonly Lane[], first: number, last: number): number | undefined {
    const direction = Math.sign(last - first) || 1
    for (const gap of GAPS)
      for (let at = first; (last - at) * direction >= 0; at += gap * direction)
        if (!beside.some((one) => Math.abs(one.at - at) < gap - 1)) return at
    return undefined
  }
}

/** How far a card keeps lines away, across and along. */
interface Kept {
  id: string
  across: Span
  along: Span
}
const keptBy = ({ id, x, y, height }: Card): Kept => ({
  id,
  across: [x - CLEAR, x + CARD_WIDTH + CLEAR],
  along: [y - CLEAR, y + height + CLEAR],
})
const acrossOf = ({ across }: Kept) => across
const alongOf = ({ along }: Kept) => along

/** Cards, and the lines that have found their way around them. */
class Room {
  readonly upright = new Lanes()
  readonly level = new Lanes()
  private readonly rows: Strips<Kept>
  private readonly columns: Strips<Kept>

  constructor(cards: readonly Card[]) {
    const kept = cards.map(keptBy)
    this.rows = new Strips(kept, alongOf)
    this.columns = new Strips(kept, acrossOf)
  }

  /** Where an upright line from one height to another passes no card, within a reach. */
  besideCards(heights: Span, reach: Span): Span[] {
    const isBeside = ({ along }: Kept) => meet(along, heights)
    return gapsIn(reach, this.columns.meeting(reach).filter(isBeside).map(acrossOf))
  }

  /** Where a level line passes no card. */
  betweenCards(reach: Span): Span[] {
    return gapsIn([-Infinity, Infinity], this.columns.meeting(reach).map(alongOf))
  }

  isFree(y: number, reach: Span): boolean {
    return !this.rows.meeting([y, y]).some(({ across }) => meet(across, reach))
  }

  /** How far back from its end, and how far on from its start, a line can run level until it meets a card. */
  reachOf({ from, to }: Line, start: Point, end: Point): Span {
    let [back, on] = [-Infinity, Infinity]
    for (const { id, across } of this.rows.meeting([end.y, end.y]))
      if (id !== to.id && across[0] < end.x) back = Math.max(back, across[1])
    for (const { id, across } of this.rows.meeting([start.y, start.y]))
      if (id !== from.id && across[0] > from.x) on = Math.min(on, across[0])
    return [back, on]
  }
}

/** The place in a gap that is nearest to a wished one, with some room to both sides where there is any. */
function placeIn([from, till]: Span, wish: number): number {
  const room = Math.min(STUB - CLEAR, (till - from) / 2)
  return within(wish, [from + room, till - room])
}

/** That place, or one beside it where others run already: up to `most` further, or back where the gap ends. */
function findIn(
  gap: Span,
  wish: number,
  most: number,
  find: (first: number, last: number) => number,
): number {
  const first = placeIn(gap, wish)
  const last = within(first + most, gap)
  return find(first, Math.abs(last - first) < LANE ? within(first - most, gap) : last)
}

/** To a card further on, with one turn up or down; nothing where cards leave no room for that. */
function onwards(line: Line, start: Point, end: Point, room: Room): Point[] | undefined {
  const edge = line.from.x + CARD_WIDTH
  if (end.x - edge < LANE) return undefined
  const [back, on] = room.reachOf(line, start, end)
  if (Math.abs(start.y - end.y) < 1) return on > end.x ? [start, end] : undefined
  const heights = spanOf(start.y, end.y)
  const middle = (edge + end.x) / 2
  const late = Math.max(end.x - STUB, middle)
  const wish = late < on ? late : Math.min(edge + 4 * LANE, middle)
  const gap = nearestTo(room.besideCards(heights, [Math.max(edge, back), Math.min(end.x, on)]), wish)
  if (!gap) return undefined
  const x = findIn(gap, wish, -8 * LANE, (...places) => room.upright.find(line.to.id, heights, ...places))
  return [start, { x, y: start.y }, { x, y: end.y }, end]
}

/** So many ways around cards are tried, which leave their column at most so far beside it. */
const MOST_TRIED = 20
const ASIDE = 2 * CARD_WIDTH

/** Around cards: up or down beside the first one, on above or below all others, and up or down before the last one. */
function around(line: Line, start: Point, end: Point, room: Room): Point[] {
  const { from, to } = line
  const [back, on] = room.reachOf(line, start, end)
  const edge = from.x + CARD_WIDTH
  const [out, into] = [edge + STUB, end.x - STUB]
  const detour = (y: number) => Math.abs(start.y - y) + Math.abs(end.y - y)
  const ways = room
    .betweenCards(spanOf(out, into))
    .map((gap) => ({ gap, y: placeIn(gap, (start.y + end.y) / 2) }))
    .toSorted((a, b) => detour(a.y) - detour(b.y))
    .slice(0, MOST_TRIED)
  const besides = (y: number) => [
    nearestTo(room.besideCards(spanOf(start.y, y), [edge, Math.min(on, edge + ASIDE)]), out),
    nearestTo(room.besideCards(spanOf(y, end.y), [Math.max(back, end.x - ASIDE), end.x]), into),
  ]
  const isFree = ({ y }: { y: number }) => {
    const [first, last] = besides(y)
    const reach = first && last && spanOf(placeIn(first, out), placeIn(last, into))
    return reach && room.isFree(y, reach)
  }
  const { gap, y: wish } = ways.find(isFree) ?? ways[0]!
  const [first, last] = besides(wish)
  const isDown = wish >= (start.y + end.y) / 2
  const y = findIn(gap, wish, (isDown ? 8 : -8) * LANE, (...places) =>
    room.level.find(to.id, spanOf(out + 3 * LANE, into - 3 * LANE), ...places),
  )
  const x = findIn(first ?? [out, out + 3 * LANE], out, 3 * LANE, (...places) =>
    room.upright.find(to.id, spanOf(start.y, y), ...places),
  )
  const before = findIn(last ?? [into - 3 * LANE, into], into, -3 * LANE, (...places) =>
    room.upright.find(to.id, spanOf(y, end.y), ...places),
  )
  return [start, { x, y: start.y }, { x, y }, { x: before, y }, { x: before, y: end.y }, end]
}

/** Lines that turn in this order don't cross: of those that go down the upper ones first, of those that go up the lower ones. */
const turnOf = ({ from, top, to }: Line): number => {
  const y = from.y + top
  return to.y + PORT_TOP > y ? y : -y
}

function keep({ to }: Line, way: readonly Point[], { upright, level }: Room): void {
  for (const [place, end] of way.slice(1).entries()) {
    const start = way[place]!
    if (start.x === end.x) upright.keep(to.id, spanOf(start.y, end.y), end.x)
    else level.keep(to.id, spanOf(start.x, end.x), end.y)
  }
}

/** The way of each line, at right angles, around cards and apart from the others: the corners from its start to its end. */
export function routesOf(lines: readonly Line[], cards: readonly Card[]): Map<string, Point[]> {
  const room = new Room(cards)
  const inOrder = lines.toSorted((a, b) => turnOf(a) - turnOf(b))
  return new Map(
    inOrder.map((line) => {
      const { from, to, top, isBranch } = line
      const start = { x: from.x + (isBranch ? BRANCH_LEFT : CARD_WIDTH), y: from.y + top }
      const end = { x: to.x - DOT, y: to.y + PORT_TOP }
      const way = onwards(line, start, end, room) ?? around(line, start, end, room)
      keep(line, way, room)
      return [line.id, way]
    }),
  )
}

const RADIUS = 6

const towards = (from: Point, to: Point, length: number): Point => {
  const distance = Math.hypot(to.x - from.x, to.y - from.y) || 1
  const share = Math.min(length, distance / 2) / distance
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
}

/** The same as a path with round corners. */
export function pathOf(points: readonly Point[]): string {
  const [start, ...rest] = points
  if (!start) return ''
  const corners = rest.slice(0, -1).map((corner, place) => {
    const into = towards(corner, points[place]!, RADIUS)
    const out = towards(corner, points[place + 2]!, RADIUS)
    return `L${into.x} ${into.y}Q${corner.x} ${corner.y} ${out.x} ${out.y}`
  })
  const end = rest.at(-1) ?? start
  return `M${start.x} ${start.y}${corners.join('')}L${end.x} ${end.y}`
}

/** The middle of a way, where its button stands. */
export function middleOf(points: readonly Point[]): Point {
  const lengths = points
    .slice(1)
    .map(({ x, y }, place) => Math.abs(x - points[place]!.x) + Math.abs(y - points[place]!.y))
  let rest = lengths.reduce((sum, one) => sum + one, 0) / 2
  for (const [place, length] of lengths.entries()) {
    if (rest <= length && length > 0) {
      const [a, b] = [points[place]!, points[place + 1]!]
      return { x: a.x + ((b.x - a.x) * rest) / length, y: a.y + ((b.y - a.y) * rest) / length }
    }
    rest -= length
  }
  return points[0]!
}
