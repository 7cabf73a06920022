import { expect, it } from 'vitest'
import { enumErrorCode } from '@/contract/enums'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { flowDrafts } from './drafts'
import { flowRefusal, OpenFlow, type StoredFlow } from './openFlow'

it('keeps as a new flow what somebody deleted while it was open', async () => {
  const saved: Partial<StoredFlow>[] = []
  const flow = new OpenFlow(
    {
      kinds: {},
      palette: [],
      drafts: flowDrafts('drafts'),
      blank: () => ({ cells: [] }),
      load: async () => '',
      loadTemplate: async () => '',
      askName: async (name) => `${name} 2`,
      check: () => undefined,
      async save({ id, name }) {
        saved.push({ id, name })
        return id === 5 ? flowRefusal(id, enumErrorCode.data_error, 'taken') : { id: 6 }
      },
    },
    { id: 5, name: 'Returns' },
  )
  await flow.load()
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
