import { BRANCH_LEFT, CARD_WIDTH, PORT_TOP } from './document'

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
/** Between lines that run beside each other. */
const LANE = 14
const LANES = 8

interface Lane {
  x: number
  top: number
  bottom: number
  to: string
}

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

/** The upright part of a line that runs to the right: beside others, unless they end at the same card. */
function laneFor(lanes: Lane[], first: number, least: number, to: string, a: number, b: number): number {
  const [top, bottom] = [Math.min(a, b) - 4, Math.max(a, b) + 4]
  const isTaken = (x: number) =>
    lanes.some(
      (one) => one.to !== to && Math.abs(one.x - x) < LANE - 2 && one.top < bottom && one.bottom > top,
    )
  let x = first
  for (let tries = 0; tries < LANES && isTaken(x); tries++) x -= LANE
  x = Math.max(x, least)
  lanes.push({ x, top, bottom, to })
  return x
}

/** Runs back to a card on the left: between both cards where there is room, otherwise below them. */
function backwards(line: Line, start: Point, end: Point, cards: readonly Card[]): Point[] {
  const { from, to } = line
  const gap = [
    [from.y + from.height, to.y],
    [to.y + to.height, from.y],
  ].find(([bottom, top]) => top! - bottom! >= LANE)
  const [right, left] = [from.x + CARD_WIDTH + STUB, end.x - STUB]
  const [above = 0, below = 0] = gap ?? []
  const levels = gap
    ? [(above + below) / 2, below - LANE, above + LANE]
    : [Math.max(from.y + from.height, to.y + to.height) + 24]
  const { level } = levels
    .map((level) => ({ level, behind: cardsBehind(cards, line, level, left, right) }))
    .toSorted((a, b) => a.behind - b.behind)[0]!
  return [
    start,
    { x: right, y: start.y },
    { x: right, y: level },
    { x: left, y: level },
    { x: left, y: end.y },
    end,
  ]
}

/** The way of each line, at right angles and apart from the others: the corners from its start to its end. */
export function routesOf(lines: readonly Line[], cards: readonly Card[]): Map<string, Point[]> {
  const routes = new Map<string, Point[]>()
  const lanes: Lane[] = []
  for (const line of lines) {
    const { from, to, top, isBranch } = line
    const edge = from.x + CARD_WIDTH
    const start = { x: isBranch ? from.x + BRANCH_LEFT : edge, y: from.y + top }
    const end = { x: to.x - DOT, y: to.y + PORT_TOP }
    if (end.x - edge < LANE) {
      routes.set(line.id, backwards(line, start, end, cards))
    } else if (Math.abs(start.y - end.y) < 1) {
      routes.set(line.id, [start, end])
    } else {
      // Near its end, unless it would then run behind more cards than near its start.
      const turnsLate =
        end.x - edge < CARD_WIDTH ||
        cardsBehind(cards, line, start.y, edge, end.x) <= cardsBehind(cards, line, end.y, edge, end.x)
      const middle = (edge + end.x) / 2
      const first = turnsLate ? Math.max(end.x - STUB - LANE, middle) : Math.min(edge + 3 * LANE, middle)
      const x = laneFor(lanes, first, edge + DOT, to.id, start.y, end.y)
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
