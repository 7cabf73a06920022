/*
 * Checks `FlowDrawing` with three made-up kinds of nodes: how it places and joins cards, what
 * storing settings does to their lines, and what it writes and compiles. Most tests begin with the
 * small flow of `drawn` and change it through the drawing's own methods. `reopened` takes written
 * text back into a new drawing, to show what survives storing.
 */
import { expect, it } from 'vitest'
import { FlowDrawing } from './drawing'
import type { FlowKind, FlowKinds } from './kinds'

const kind = (more: Partial<FlowKind>): FlowKind => ({
  title: 'Step',
  template: 'step-template',
  icon: () => null,
  tone: 'acts',
  input: true,
  output: true,
  acts: [],
  ...more,
})
interface Answer {
  key: string
  target?: string | null
}
const answersOf = (settings: object) => (settings as { answers?: Answer[] }).answers ?? []
const kinds: FlowKinds = {
  start: kind({ input: false }),
  end: kind({ output: false }),
  ask: kind({
    // A judged question has no way out of its own any more; its lines leave from the answers.
    output: (settings) => !settings.judged,
    // The settings come wrapped in `listData` here, while `compile` and `renew` take them bare.
    branches: ({ listData = {} }) => answersOf(listData).map(({ key }) => key),
    compile: (settings, target) => ({
      ...settings,
      answers: answersOf(settings).map((one) => ({ ...one, target: target(one.key) })),
    }),
    // The new keys carry a prefix, so that a test can tell a renewed answer from the one it was
    // copied from.
    renew: (settings) => ({
      ...settings,
      answers: answersOf(settings).map(({ key }) => ({ key: `new ${key}` })),
    }),
  }),
}

/** A start that leads to a question, whose answers "yes" and "no" lead to the end. */
function drawn() {
  const drawing = new FlowDrawing(kinds, 'fixed')
  const [start, ask, end] = ['start', 'ask', 'end'].map((type, place) =>
    drawing.add(type, { x: place * 300, y: 0 }),
  )
  drawing.store(ask!.id, { name: 'Question', answers: [{ key: 'yes' }, { key: 'no' }] })
  drawing.connect(start!.id, '', ask!.id)
  drawing.connect(ask!.id, 'yes', end!.id)
  drawing.connect(ask!.id, 'no', end!.id)
  return { drawing, start: start!, ask: ask!, end: end! }
}
const reopened = (text: string) => {
  const drawing = new FlowDrawing(kinds)
  drawing.read(JSON.parse(text))
  return drawing
}

it('finds places for new cards where they cover no other, copies of copies too', () => {
  const drawing = new FlowDrawing(kinds)
  const placeOf = ({ x, y }: { x: number; y: number }) => [x, y]
  const first = drawing.add('ask', { x: 0, y: 0 })
  drawing.add('ask', { x: 330, y: 30 })
  // A wish that would cover a card ends 84 below the top of that card: 0 + 84 = 84, and 30 + 84 =
  // 114 for the second one. The wish at -250 reaches in from the left and moves on to -320
  // instead, and the one at y = 50 is free as it is.
  expect(
    [
      { x: 10, y: 50 },
      { x: 10, y: 40 },
      { x: 10, y: -40 },
      { x: -250, y: 0 },
      { x: 560, y: 40 },
    ].map((wish) => placeOf(drawing.freePlace(wish, 48))),
  ).toEqual([
    [10, 50],
    [10, 84],
    [10, 84],
    [-320, 0],
    [560, 114],
  ])
  // Both copies are made of the same card: the first lands 58 to the right and 30 down, and the
  // second, finding that place taken, goes the same step once more.
  expect([drawing.copy(first), drawing.copy(first)].map(placeOf)).toEqual([
    [58, 30],
    [116, 60],
  ])
})

it('writes a stored flow letter for letter, with all that it doesn’t know, as long as nothing is changed', () => {
  const { drawing, ask } = drawn()
  const stored = JSON.parse(drawing.write())
  // From here on the stored flow gets what the drawing has no use for: an unknown field, a line
  // between a missing branch and a missing node, and cells in reverse order.
  stored.cells[0].tools = { kept: [1] }
  stored.cells.push({
    id: 'old',
    shape: 'edge',
    source: { cell: ask.id, port: 'gone' },
    target: { cell: 'gone', port: '' },
  })
  stored.cells.reverse()
  const text = JSON.stringify(stored)
  const again = reopened(text)
  expect(again.write()).toBe(text)
  expect(again.isChanged).toBe(false)

  // A real change makes the drawing write anew, but the order of the cells, the dead line and the
  // unknown field must still be there.
  again.move(again.nodes.get(ask.id)!, 5, 6)
  expect(again.isChanged).toBe(true)
  const cells = JSON.parse(again.write()).cells
  expect(cells.map((cell: { id: string }) => cell.id)).toEqual(
    stored.cells.map((cell: { id: string }) => cell.id),
  )
  expect(cells.find((cell: { tools?: object }) => cell.tools)).toBeDefined()
})

it('joins two nodes once, never in a ring of two, and only from free outputs to inputs', () => {
  const { drawing, start, ask, end } = drawn()
  const other = drawing.add('ask', { x: 0, y: 300 })
  drawing.connect(ask.id, '', other.id)
  // In this order: `ask` already leads to `other`, and its "yes" to the end; the way back would
  // close a ring of two; a start has no input; a card can't lead to itself. The last is allowed,
  // though `ask` leads to the end as well.
  expect([
    drawing.canConnect(ask.id, 'yes', other.id),
    drawing.canConnect(other.id, '', ask.id),
    drawing.canConnect(other.id, '', start.id),
    drawing.canConnect(other.id, '', other.id),
    drawing.canConnect(other.id, '', end.id),
  ]).toEqual([false, false, false, false, true])
})

it('keeps the lines of the branches that an editor kept, and drops those of the others', () => {
  const { drawing, ask, end } = drawn()
  drawing.connect(ask.id, '', end.id)
  // "yes" is gone and takes its line along, "no" keeps its line although it now stands second, and
  // "maybe" begins without one. Being judged, the card also loses the line that left from no
  // branch.
  drawing.store(ask.id, { judged: true, answers: [{ key: 'maybe' }, { key: 'no' }] })
  expect([...drawing.edges.values()].map(({ branch, to }) => [branch, to])).toEqual([
    ['', ask.id],
    ['no', end.id],
  ])
  expect(reopened(drawing.write()).edgeFrom(ask.id, 'no')?.to).toBe(end.id)
})

it('lets the first branch of a card lead where its only way led', () => {
  const { drawing, start, ask } = drawn()
  const other = drawing.add('ask', { x: 0, y: 300 })
  drawing.connect(other.id, '', ask.id)
  // Unlike in the test before, this card had no answers until now, so its single line passes to
  // "yes", the first of them, and "no" stays open.
  drawing.store(other.id, { judged: true, answers: [{ key: 'yes' }, { key: 'no' }] })
  const ways = ['', 'yes', 'no'].map((branch) => drawing.edgeFrom(other.id, branch)?.to)
  expect(ways).toEqual([undefined, ask.id, undefined])
  expect(drawing.edgeFrom(start.id)?.to).toBe(ask.id)
})

it('compiles where each branch leads, without names, and gives copies keys of their own', () => {
  const { drawing, start, ask, end } = drawn()
  const copy = drawing.copy(ask)
  // The start takes its line along, which leaves the two lines of the answers; the copy came
  // without any, so its targets are null.
  drawing.remove(start.id)
  expect(drawing.compiled()).toEqual([
    {
      id: ask.id,
      type: 'ask',
      data: {
        answers: [
          { key: 'yes', target: end.id },
          { key: 'no', target: end.id },
        ],
      },
      target: null,
    },
    { id: end.id, type: 'end', data: {}, target: null },
    {
      id: copy.id,
      type: 'ask',
      data: {
        answers: [
          { key: 'new yes', target: null },
          { key: 'new no', target: null },
        ],
      },
      target: null,
    },
  ])
  expect(
    JSON.parse(drawing.write()).cells.filter((cell: { shape: string }) => cell.shape === 'edge'),
  ).toHaveLength(2)
})

it('leaves the fixed line where it is', () => {
  const { drawing, start, ask } = drawn()
  const stored = JSON.parse(drawing.write())
  // The line from the start gets the id that the new drawing is told to protect, so `cut` has to
  // leave it alone.
  stored.cells.find((cell: { source?: { cell: string } }) => cell.source?.cell === start.id).id = 'fixed'
  const again = new FlowDrawing(kinds, 'fixed')
  again.read(stored)
  again.cut('fixed')
  expect(again.edgeFrom(start.id, '')?.to).toBe(ask.id)
})
