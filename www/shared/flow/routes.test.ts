/*
 * Lays out small sets of cards, runs lines through routesOf and cuts each way into its straight
 * pieces, then checks these against each other or against the cards. Both tests collect what
 * offends in a list and expect it to be empty, so a failure shows the pieces or cards concerned.
 */
import { expect, it } from 'vitest'
import { routesOf, type Line } from './routes'

const card = (id: string, x: number, y: number, height = 60) => ({ id, x, y, height })

it('keeps the lines from one node apart, wherever they lead', () => {
  const from = card('from', 400, 0, 500)
  const ends = Array.from({ length: 8 }, (_, place) => card(`next ${place}`, 740, place * 100))
  const earlier = [card('first', 0, 0), card('second', 0, 700), card('third', 0, 800)]
  const cards = [from, ...ends, ...earlier]
  // The starts are 38 apart, from 40 to 420 below the top, so all eleven lie on the card, which is
  // 500 high.
  const lines = [...ends, ...earlier].map((to, place): Line => ({
    id: to.id,
    from,
    top: 40 + place * 38,
    isBranch: true,
    to,
  }))

  const parts = [...routesOf(lines, cards)].flatMap(([id, points]) =>
    points.slice(1).map((end, place) => ({ id, start: points[place]!, end })),
  )
  // Level pieces are compared first, then upright ones.
  for (const [along, across] of [
    ['x', 'y'],
    ['y', 'x'],
  ] as const) {
    const straight = parts.filter(({ start, end }) => start[across] === end[across])
    // Less than 3 apart counts as the same place, as the tightest lanes are tried in steps of 14 /
    // 4 = 3.5. Pieces that only touch end to end pass.
    const isOver = (a: (typeof parts)[0], b: (typeof parts)[0]) =>
      Math.abs(a.start[across] - b.start[across]) < 3 &&
      Math.max(a.start[along], a.end[along]) > Math.min(b.start[along], b.end[along]) &&
      Math.max(b.start[along], b.end[along]) > Math.min(a.start[along], a.end[along])
    const meeting = straight.flatMap((a, place) =>
      straight.slice(place + 1).filter((b) => a.id !== b.id && isOver(a, b)),
    )
    expect(meeting).toEqual([])
  }
})

it('leads lines around cards, above or below them', () => {
  const cards = [
    card('a', 0, 0, 120),
    card('b', 340, 0, 120),
    card('c', 680, 0, 120),
    card('d', 340, 200, 200),
    card('e', 680, 260),
    card('f', 960, 180),
  ]
  const lines = cards.flatMap((from) =>
    cards
      .filter((to) => to !== from)
      .map((to): Line => ({ id: `${from.id} to ${to.id}`, from, top: 25, isBranch: false, to })),
  )
  const behind = [...routesOf(lines, cards)].flatMap(([id, points]) =>
    points.slice(1).flatMap((end, place) => {
      const start = points[place]!
      // The left and right edges don't count, since a line starts right on the edge of its own
      // card; the upper and lower ones do.
      const covers = ({ x, y, height }: (typeof cards)[0]) =>
        x < Math.max(start.x, end.x) &&
        x + 260 > Math.min(start.x, end.x) &&
        y <= Math.max(start.y, end.y) &&
        y + height >= Math.min(start.y, end.y)
      return cards.filter(covers).map((one) => `${id} behind ${one.id}`)
    }),
  )
  expect(behind).toEqual([])
})
