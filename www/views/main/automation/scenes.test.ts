/*
 * Draws the preset scenes from fixed words and checks that the designer can open them, save them
 * unchanged and find nothing left to set up. Further tests compile a scene to follow its branches
 * to their nodes, and compare the heights of the branch ports with known values. All of them start
 * from `drawAutomation`; `open` reads its graph into a drawing, and `compiled` goes on from there
 * to nodes that can be compared.
 */
import { expect, it } from 'vitest'
import { branchOf, isEdge, type EdgeCell, type FlowDocument } from '@/contract/flows/document'
import { FIXED_EDGE } from '@/contract/flows/startPair'
import { drawAutomation } from '@/cloud/robots/automations/scenes/draw'
import { templeteConfigData, type SceneKey } from '@/cloud/robots/automations/scenes/scenes'
import words from '@/cloud/robots/automations/scenes/texts/scenes_cn.json'
import { FlowDrawing } from '@/www/shared/flow/drawing'
import { automationKinds } from './kinds'
import { automationSource } from './source'

const tag = { name: '有意向', color: '#F9C64F', id: 65 }
const scenes = templeteConfigData({
  words,
  welcomes: { zh: words.say_welcome, en: 'Hello', fr: 'Bonjour' },
  others: 'zh',
  // Answers with the same tag whatever is asked for, so the expectations below can name `tag`
  // itself.
  tagOf: () => tag,
})

function open(graph: FlowDocument) {
  const drawing = new FlowDrawing(automationKinds(), FIXED_EDGE)
  drawing.read(graph)
  return drawing
}

/** A compiled scene; nodes are told by their places in it. */
function compiled(key: SceneKey) {
  // The scene is drawn and opened afresh on each call, so no test sees another's nodes.
  const nodes = open(drawAutomation(scenes[key](), words)).compiled()
  const places = new Map(nodes.map(({ id }, place) => [id, place]))
  // Each string value that equals a node's id becomes that node's index, so a link to the second
  // node reads 1 and expectations need no real ids. `??` keeps index 0, which `||` would turn back
  // into the id. Property names are left alone, as the replacer only changes values.
  const text = JSON.stringify(nodes, (_name, value: unknown) =>
    typeof value === 'string' ? (places.get(value) ?? value) : value,
  )
  return JSON.parse(text) as { type: string; data: Record<string, unknown>; target: number | null }[]
}

it.each(Object.keys(scenes) as SceneKey[])('opens and saves the scene %s as it was drawn', (key) => {
  const graph = drawAutomation(scenes[key](), words)
  // The copy through JSON keeps the drawing from sharing objects with `graph`, so the comparison
  // below is with an untouched original.
  const drawing = open(JSON.parse(JSON.stringify(graph)) as FlowDocument)
  expect(drawing.write()).toBe(JSON.stringify(graph))
  expect(drawing.edges.size).toBe(graph.cells.filter(isEdge).length)
  // `check` never asks for a name, so an `askName` that answers with an empty string will do here.
  expect(automationSource(async () => '').check(drawing)).toBeUndefined()
})

it('leads from each branch to its node', () => {
  const [start, trigger, choice] = compiled('browserLanguageReplyData')
  expect(start).toMatchObject({ type: 'start', data: {}, target: 1 })
  expect(trigger).toMatchObject({
    data: { triggers: [{ type: 1, limit: 0, rule: 1, target: 2 }] },
    target: null,
  })
  expect(choice).toMatchObject({
    data: { branches: [{ target: 3 }, { target: 4 }, { target: 5 }], defaulttarget: 3 },
    target: null,
  })
  // Needs its own check, because `toMatchObject` ignores properties that it isn't told about.
  expect(choice!.data).not.toHaveProperty('name')

  expect(compiled('keywordCustomerLabelData')[2]).toMatchObject({ data: { tags: [tag] }, target: null })
  expect(compiled('feedbackCustomerLabelData')[2]).toMatchObject({
    data: {
      feedbacks: [
        { name: '售前问题', target: 3 },
        { name: '售后问题', target: 4 },
      ],
    },
    target: null,
  })
  // `slice` drops the first three nodes, but targets still count from the start of the whole list:
  // the waiting node is number 3 and leads to number 4, the one that ends the dialogue.
  expect(compiled('timeoutAutomaticEndData').slice(3)).toMatchObject([
    { type: 'delaywaiting', data: { delay: '0:0:5' }, target: 4 },
    { type: 'enddialogue', data: {}, target: null },
  ])
})

it.each<[SceneKey, offsets: number[]]>([
  ['enterpriseWelcomeMessageData', [18]],
  ['browserLanguageReplyData', [18, 48.375, 37.125, 25.875, 1.125]],
  ['feedbackDialogueLabelData', [18, 129, 31]],
])('puts the branches of %s beside their rows', (key, offsets) => {
  const { cells } = drawAutomation(scenes[key](), words)
  // Only ports with an `fo` attribute are taken; edges are passed over, and cells without ports
  // add nothing.
  const areas = cells
    .flatMap((cell) => (isEdge(cell) ? [] : (cell.ports?.items ?? [])))
    .filter(({ attrs }) => attrs?.fo)
  expect(areas.map(({ attrs }) => (attrs!.fo as { y: number }).y)).toEqual(offsets)
  // The edges that leave from a branch must come in the same order as the ports, one for each
  // port.
  const leaving = cells.filter((cell): cell is EdgeCell => isEdge(cell) && branchOf(cell) !== '')
  expect(leaving.map(({ source }) => source.port)).toEqual(areas.map(({ id }) => id))
})
