/*
 * Runs `OpenFlow` against a source held in memory, to see what a save does when the stored flow
 * was deleted or redrawn meanwhile. `openReturns` loads flow 5 with stubs for the rest, so a test
 * brings only `load` and `save`. Where a save asks something, the test starts it without awaiting,
 * polls `prompts.question`, answers and only then awaits the result; awaiting first would hang.
 */
import { expect, it } from 'vitest'
import { enumErrorCode } from '@/contract/enums'
import type { FlowDocument, NodeCell } from '@/contract/flows/document'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { flowDrafts } from './drafts'
import { FlowDrawing } from './drawing'
import { flowRefusal, OpenFlow, type FlowSource, type StoredFlow } from './openFlow'

const returns = { id: 5, name: 'Returns' }

async function openReturns(source: Pick<FlowSource, 'load' | 'save'>) {
  const flow = new OpenFlow(
    {
      kinds: {},
      palette: [],
      drafts: flowDrafts('drafts'),
      blank: () => ({ cells: [] }),
      loadTemplate: async () => '',
      // Asked only while the flow's id is 0, so the ending shows that a save went through the
      // naming of a new flow.
      askName: async (name) => `${name} 2`,
      check: () => undefined,
      ...source,
    },
    returns,
  )
  await flow.load()
  return flow
}

it('keeps as a new flow what somebody deleted while it was open', async () => {
  const saved: Partial<StoredFlow>[] = []
  const flow = await openReturns({
    load: async () => ({ flow_info: '', updatetime: '' }),
    async save({ id, name }) {
      saved.push({ id, name })
      // Id 5 with `data_error` reads as gone, which sets the id to 0 and asks; after the yes, the
      // second save arrives with 0 and gets 6.
      return id === 5 ? flowRefusal(id, enumErrorCode.data_error, 'taken') : { id: 6 }
    },
  })
  const saving = flow.save()
  await expect.poll(() => prompts.question).toBeTruthy()
  answerQuestion(true)
  expect(await saving).toBe(true)
  expect(saved).toEqual([
    { id: 5, name: 'Returns' },
    { id: 0, name: 'Returns 2' },
  ])
  expect(flow.state).toMatchObject({ id: 6, name: 'Returns 2' })
})

const cell = (id: string, x = 0) => ({
  id,
  shape: 'custom-html',
  position: { x, y: 0 },
  size: { width: 260, height: 48 },
  data: { id, title: id, type: 'talk' },
  ports: { items: ['right', 'left'].map((group) => ({ group, id: `${group}-${id}` })) },
})
const drawn = (...cells: object[]) => JSON.stringify({ cells })

it('joins what two have drawn, and asks before it replaces the same, not what this page saved or was tidied, also when a draft goes on', async () => {
  let stored = drawn(cell('a'), cell('b'))
  let updatetime = '1'
  const source: Parameters<typeof openReturns>[0] = {
    load: async () => ({ flow_info: stored, updatetime }),
    async save({ flow_info }) {
      // The service leaves out what is gone.
      stored = `${flow_info} `
      // Text and time both change here, yet the next save sees nothing newer, since `send` loads
      // the flow again and takes that as seen.
      updatetime += '1'
      return { id: 5 }
    },
  }
  const flow = await openReturns(source)
  expect(await flow.save()).toBe(true)
  // A tag that it set was deleted.
  stored += ' '
  // Only the text differs now, not the time, so it doesn't count as a colleague's change and
  // nothing is joined.
  expect(await flow.save()).toBe(true)

  const places = () => (JSON.parse(stored) as FlowDocument).cells.map((one) => (one as NodeCell).position.x)
  const move = ({ drawing }: OpenFlow, x: number) => drawing.move(drawing.nodes.get('a')!, x, 0)
  move(flow, 10)
  // Against the seen places 0 and 0, this page moved `a` to 10 and the colleague `b` to 20 and
  // added `c`: no clash, hence 10, 20, 30.
  stored = drawn(cell('a'), cell('b', 20), cell('c', 30))
  updatetime = '2'
  expect(await flow.save()).toBe(true)
  expect(places()).toEqual([10, 20, 30])

  move(flow, 11)
  flow.keepDraft()
  // The draft keeps 10 as the seen place of `a`; 11 here and 12 there clash, so the restored flow
  // has to ask.
  stored = drawn(cell('a', 12), cell('b'))
  updatetime = '3'
  const restored = await openReturns(source)
  expect(restored.state.isRestored).toBe(true)
  const answered = async (mayReplace: boolean) => {
    const saving = restored.save()
    await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
    answerQuestion(mayReplace)
    return saving
  }
  expect(await answered(false)).toBe(false)
  expect(places()).toEqual([12, 0])
  expect(await answered(true)).toBe(true)
  // A yes writes the whole drawing over the stored one, so `c` is back and `b` stands at 20 again.
  expect(places()).toEqual([11, 20, 30])
})

it('joins a line from a card with what a colleague set on that card, and asks where lines would lead in a circle or a card was deleted', async () => {
  let stored = drawn(cell('a'), cell('b'), cell('c'))
  let updatetime = '1'
  const flow = await openReturns({
    load: async () => ({ flow_info: stored, updatetime }),
    async save({ flow_info }) {
      stored = flow_info
      return { id: 5 }
    },
  })
  const colleague = new FlowDrawing({})
  const saveTheirs = (change: () => void) => {
    colleague.read(JSON.parse(stored) as FlowDocument)
    change()
    stored = colleague.write()
    updatetime += '1'
  }
  flow.drawing.connect('a', '', 'b')
  // Both sides write `a` anew, but its ports are left out of the comparison, so line and settings
  // join without a question.
  saveTheirs(() => colleague.store('a', { text: 'theirs' }))
  expect(await flow.save()).toBe(true)
  colleague.read(JSON.parse(stored) as FlowDocument)
  expect(colleague.edgeFrom('a')?.to).toBe('b')
  expect(colleague.nodes.get('a')!.data.listData).toEqual({ text: 'theirs' })

  const { drawing } = flow
  for (const [mine, theirs] of [
    [() => drawing.connect('b', '', 'c'), () => colleague.connect('c', '', 'b')],
    [() => drawing.store('b', { text: 'mine' }), () => colleague.remove('b')],
  ] as const) {
    // Goes back to what this page last saved, without the colleague's later changes, so that each
    // round begins with no edits of its own.
    flow.discardDraft()
    mine()
    saveTheirs(theirs)
    const saving = flow.save()
    await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
    answerQuestion(false)
    expect(await saving).toBe(false)
  }
})
