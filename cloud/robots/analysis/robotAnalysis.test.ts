/*
 * Checks the analyses from the visitor's message to the host call that reads them. Each test opens
 * its own shop, in which ann asks one question and bob two, one of them a call for a person. The
 * expected lists and counts all rest on these three messages, so a change in openShop reaches
 * every test.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { operationKind } from '@/contract/logs'
import { transfer } from '@/cloud/conversations/chat/acts/transfer'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'

/**
 * Without a zone these are local times; the desk's clock has to stand within the week, and the
 * counts below expect 2 March.
 */
const week = {
  timebegin: new Date('2026-03-01T00:00:00').getTime(),
  timeend: new Date('2026-03-07T23:59:59').getTime(),
}
/**
 * Spread before the search in each call, so that a test can override any of it.
 */
const page = { isinit: 0, page: 1, size: 20 } as const

const answers = {
  'How long does delivery take?': { contenttype: '1', content: '<p>Three <b>days</b>.</p>' },
}

/** An AI employee who knows one answer and calls a person upon a keyword, after the first visitors. */
async function openShop() {
  // ana may read the analyses through k39; leo has no rights and serves as the counterexample.
  const agents = { mia: {}, ana: { rights: ['k33', 'k39'] }, leo: { rights: [] } }
  const { desk, store, chat, robotid } = await startShop({ agents, answers })
  const keyword = { keyword: 'person', mode: 0, state: 1, allot: 0, unmatch: 1, targets: '[]' } as const
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords: [keyword] }, robotid)

  // Waits for the jobs to settle, so that the AI employee has reacted before the next message is
  // written. The id is returned as text, as the analyses give it.
  const ask = async (visitorid: string, text: string) => {
    const { seqid } = write(desk, visitorid, text)
    await desk.office.jobs.settle()
    return String(seqid)
  }
  addVisitor(desk, 'ann')
  addVisitor(desk, 'bob', { accessway: accessway.line, appid: 'shop' })
  const first = await ask('ann', 'How long does delivery take?')
  // Worded differently, yet it gets the known answer: only the next message counts as unanswered
  // below.
  await ask('bob', 'delivery: how long')
  await ask('bob', 'a person, please')
  return { desk, chat, robotid, ask, first }
}

it('lists what AI employees were asked with what they answered, found by words without their blanks', async () => {
  const { desk, robotid, ask, first } = await openShop()
  const { call } = desk.as('ana')
  const find = async (search: object) =>
    (await call('hostRobot', 'post messageanalysis', { ...week, ...page, ...search })).list
  // The words are searched without blanks, so a piece that runs across three of them is found. The
  // answer comes without its markup.
  expect(await find({ question: 'longdoesdeliv' })).toMatchObject([
    {
      msgid: first,
      visitorid: 'ann',
      robotid,
      question: 'How long does delivery take?',
      answer: 'Three days.',
    },
  ])
  const questions = async (search: object) => (await find(search)).map(({ question }) => question)
  // The newest comes first.
  expect(await questions({ visitorid: 'bob' })).toEqual(['a person, please', 'delivery: how long'])
  expect(await questions({ isanswer: '1' })).toEqual(['a person, please'])
  expect(await questions({ msgid: first })).toHaveLength(1)
  // A percent sign stands for itself and is no wildcard, and nobody typed one.
  expect(await questions({ question: '%' })).toEqual([])
  // Typed markup stays as it was written, whereas that of an answer is removed.
  await ask('ann', 'What is <img src="a">?')
  expect(await questions({ question: '<img' })).toEqual(['What is <img src="a">?'])
})

it('tells which conversations went to a person, by call or by an agent who took over', async () => {
  const { desk, chat, robotid, ask } = await openShop()
  const { call } = desk.as('ana')
  const find = async (search: object) => {
    const { list } = await call('hostRobot', 'post sessionanalysis', { ...week, ...page, ...search })
    // Sorted, so that the tests do not depend on the order in which conversations are listed.
    return list.map(({ visitorid }) => visitorid).toSorted()
  }
  expect(await find({ transferred: '1' })).toEqual(['bob'])
  expect(await find({ resolved: '1' })).toEqual(['ann'])
  // Channel and account widen the search together: ann is found by the channel, bob by the
  // account.
  expect(await find({ accessway: String(accessway.web), appid: 'shop' })).toEqual(['ann', 'bob'])
  expect(await find({ accessway: String(accessway.telegram) })).toEqual([])
  expect(await find({ robotid: robotid + 1 })).toEqual([])

  const count = async () => {
    const { list } = await call('hostRobot', 'post getairobottotalstatistics', { ...week, oprid: robotid })
    return list
  }
  // These figures hold for both counts below, as ann's later message opens no new conversation.
  const day = { day: '03-02', sessioncount: 2, visitorcount: 2, msgcounttotal: 2 }
  expect(await count()).toEqual([{ ...day, transferredsessioncount: 1, resolvedsessioncount: 1 }])

  // ann's conversation goes from the AI employee to an agent without a keyword, which hearTransfer
  // marks as transferred. So the counts move from one each to two and none.
  const mia = agent(desk.as('mia').id)
  transfer(desk.office, chat.live.get('ann')!, mia, mia)
  await ask('ann', 'thanks')
  expect(await count()).toEqual([{ ...day, transferredsessioncount: 2, resolvedsessioncount: 0 }])
})

it('opens the conversations to whoever may read the analyses, and to nobody else', async () => {
  const { desk } = await openShop()
  const search = { ...week, ...page }
  await expect(desk.as('leo').call('hostRobot', 'post sessionanalysis', search)).rejects.toThrow()
  // Without the right, the conversation itself stays closed too, not just the list.
  await expect(
    desk.as('leo').call('hostMain', 'loadHistorySessionMessage', 'ann', 'customer'),
  ).rejects.toThrow()
  // ana gets in because she holds k39 and ann has a row in robot_talks; the test passes if this
  // does not throw.
  await desk.as('ana').call('hostMain', 'loadHistorySessionMessage', 'ann', 'customer')
})

it('writes what is found into a workbook, keeps who took it out, and says when there is nothing', async () => {
  const { desk } = await openShop()
  const words = { ai: [], accessway: [], third: [], title: { question: 'Question', answer: 'Answer' } }
  const sheet = (search: object) => ({ ...words, search: { ...week, ...page, ...search } })
  // The cast loosens the types of the call, so that the sheets can be put together from plain
  // objects.
  const { call } = desk.as('ana') as unknown as { call(...args: unknown[]): Promise<string> }
  expect((await call('hostSelf', 'exportRobotQuestions', sheet({}))).length).toBeGreaterThan(1_000)
  // No question contains this word, so there is no workbook to hand out.
  await expect(call('hostSelf', 'exportRobotQuestions', sheet({ question: 'nobody' }))).rejects.toMatchObject(
    {
      code: 1017,
    },
  )
  const { store } = desk.office
  const exports = store.query
    .selectFrom('operation_records')
    .select('agentid')
    .where('actiontype', '=', operationKind.exportReport)
  // Exactly one record: the export that found nothing left none.
  expect(store.all(exports)).toEqual([{ agentid: desk.as('ana').id }])
})
