import { BRANCH_LEFT, CARD_WIDTH, PORT_TOP } from '@/contract/flows/document'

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
/** Between lines that run beside each other; where many do, they come closer. */
const LANE = 14
const GAPS = [LANE, LANE / 2, LANE / 4]

const between = (value: number, a: number, b: number) => value > Math.min(a, b) && value < Math.max(a, b)

/** How many other cards a level line runs behind. */
function cardsBehind(
  cards: readonly Card[],
  { from, to }: Line,
  y: number,
  left: number,
  right: number,
): number {
  let count = 0
  for (const card of cards)
    if (
      card.x < right &&
      card.x + CARD_WIDTH > left &&
      between(y, card.y, card.y + card.height) &&
      card.id !== from.id &&
      card.id !== to.id
    )
      count++
  return count
}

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
  take(to: string, [a, b]: readonly [number, number], first: number, last: number): number {
    const [from, till] = [Math.min(a, b) - 4, Math.max(a, b) + 4]
    const [near, far] = [Math.min(first, last) - LANE, Math.max(first, last) + LANE]
    const beside = this.taken.filter(
      (one) => one.at > near && one.at < far && one.from < till && one.till > from && one.to !== to,
    )
    const at = this.freePlace(beside, first, last) ?? last
    this.taken.push({ at, from, till, to })
    return at
  }

  private freePlace(beside: readonly Lane[], first: number, last: number): number | undefined {
    const direction = Math.sign(last - first) || 1
    for (const gap of GAPS)
      for (let at = first; (last - at) * direction >= 0; at += gap * direction)
        if (!beside.some((one) => Math.abs(one.at - at) < gap - 1)) return at
    return undefined
  }
}

interface Room {
  cards: readonly Card[]
  upright: Lanes
  level: Lanes
}

/** Runs back to a card on the left: between both cards where there is room, otherwise below them. */
function backwards(line: Line, start: Point, end: Point, { cards, upright, level }: Room): Point[] {
  const { from, to } = line
  const gap = [
    [from.y + from.height, to.y],
    [to.y + to.height, from.y],
  ].find(([bottom, top]) => top! - bottom! >= LANE)
  const edge = from.x + CARD_WIDTH
  const [right, left] = [edge + STUB, end.x - STUB]
  const [above = 0, below = 0] = gap ?? []
  const lowest = Math.max(from.y + from.height, to.y + to.height) + 24
  const ways = gap
    ? [
        [(above + below) / 2, below - DOT],
        [below - LANE, above + DOT],
        [above + LANE, below - DOT],
      ]
    : [[lowest, lowest + 8 * LANE]]
  const [best] = ways
    .map(([first, last]) => ({
      first: first!,
      last: last!,
      behind: cardsBehind(cards, line, first!, left, right),
    }))
    .toSorted((a, b) => a.behind - b.behind)
  const y = level.take(to.id, [left, right], best!.first, best!.last)
  const x = upright.take(to.id, [start.y, y], right, right + 3 * LANE)
  const back = upright.take(to.id, [y, end.y], left, left - 3 * LANE)
  return [start, { x, y: start.y }, { x, y }, { x: back, y }, { x: back, y: end.y }, end]
}

/** Lines that turn in this order don't cross: of those that go down the upper ones first, of those that go up the lower ones. */
const turnOf = ({ from, top, to }: Line): number => {
  const y = from.y + top
  return to.y + PORT_TOP > y ? y : -y
}

/** The way of each line, at right angles and apart from the others: the corners from its start to its end. */
export function routesOf(lines: readonly Line[], cards: readonly Card[]): Map<string, Point[]> {
  const routes = new Map<string, Point[]>()
  const room = { cards, upright: new Lanes(), level: new Lanes() }
  for (const line of lines.toSorted((a, b) => turnOf(a) - turnOf(b))) {
    const { from, to, top, isBranch } = line
    const edge = from.x + CARD_WIDTH
    const start = { x: isBranch ? from.x + BRANCH_LEFT : edge, y: from.y + top }
    const end = { x: to.x - DOT, y: to.y + PORT_TOP }
    if (end.x - edge < LANE) {
      routes.set(line.id, backwards(line, start, end, room))
    } else if (Math.abs(start.y - end.y) < 1) {
      routes.set(line.id, [start, end])
    } else {
      // Near its end, unless it would then run behind more cards than near its start.
      const turnsLate =
        end.x - edge < CARD_WIDTH ||
        cardsBehind(cards, line, start.y, edge, end.x) <= cardsBehind(cards, line, end.y, edge, end.x)
      const middle = (edge + end.x) / 2
      const first = turnsLate ? Math.max(end.x - STUB, middle) : Math.min(edge + 4 * LANE, middle)
      const last = Math.max(edge + DOT + 1, first - 8 * LANE)
      const x = room.upright.take(to.id, [start.y, end.y], first, last)
      routes.set(line.id, [start, { x, y: start.y }, { x, y: end.y }, end])
    }
  }
  return routes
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
