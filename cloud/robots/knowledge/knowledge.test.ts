/*
 * Runs the knowledge operations end to end on a started desk and checks what they leave behind.
 * Changes go in through operation calls, either as the agent "mia" or directly as hostSelf, and
 * most results are read back through entriesOf or the paged lists. Each test starts a desk of its
 * own, so ids, list positions and the order of passages depend on the steps before them in the
 * same test. Where an operation can't produce a state, the test writes it into the store by SQL.
 */
import { createHash } from 'node:crypto'
import { expect, it, vi } from 'vitest'
import { NO_MODEL, type FaqRow } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { playModel } from '@/cloud/testing/playModel'
import { startDesk } from '@/cloud/testing/startDesk'
import { documentText } from './documentText'
import { entriesOf, revisionOf } from './entries'
import { cuttingAnew } from './learning'

type Desk = Awaited<ReturnType<typeof startDesk>>
/**
 * Paging for the list calls. State -1 filters nothing out, and callers that need one state
 * override it after spreading this.
 */
const everything = { state: -1, page: 1, size: 20 } as const

/**
 * The id is looked up in the list of that type, whose first entry is the new base as long as a
 * test adds one base of a type.
 */
async function addBase(desk: Desk, btype: 0 | 1 | 2) {
  const { call } = desk.as('mia')
  await call('hostRobot', 'addRobotBaseList', { name: `base ${btype}`, btype })
  return (await call('hostRobot', 'getRobotBaseList', { btype, name: '' })).list[0]!.id
}

/**
 * Calls an operation of hostSelf without going through the agent's own call. Its `may` grants
 * everything, so a rejection here comes from the data and not from missing rights.
 */
const self = (desk: Desk, name: string, ...args: unknown[]) => {
  const agent = desk.as('mia')
  const may = () => true
  return desk.operations.call(
    { ...desk.office, agent: { id: agent.id, sid: agent.sid, may } },
    'hostSelf',
    name,
    args,
  )
}

/** Pages pass lists as JSON text. */
const json = (list: unknown[]) => JSON.stringify(list) as never
/**
 * An answer part in the stored form; `as const` keeps the content type a literal, which the typed
 * calls need.
 */
const text = (content: string) => ({ contenttype: '0' as const, content })

it('answers from the questions that are in use, and tells others of each change', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const rbid = await addBase(desk, 0)
  // Revisions are compared for difference and not for a value, so a change may raise them by more
  // than one.
  const before = revisionOf(desk.office.store, [rbid])
  await call('hostRobot', 'addFAQ', {
    rbid,
    question: 'Return a sofa?',
    similars: json(['send back']),
    answer: json([text('In 7 days')]),
  })
  expect(revisionOf(desk.office.store, [rbid])).not.toBe(before)
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['knowledge'])

  // The state defaults to -1, so a plain find also returns questions that are out of use.
  const find = async (question: string, state: -1 | 0 | 1 = -1) =>
    (await call('hostRobot', 'getFAQList', { ...everything, rbid, state, question })).list
  // Upper case finds "Return a sofa?", so the search ignores case. The "%" below finds nothing,
  // because it is searched for as a character and doesn't act as a wildcard.
  const [faq] = await find('SOFA')
  expect(faq).toMatchObject({ status: 1, state: 0, similars: '["send back"]' })
  expect(await find('%')).toEqual([])
  expect(entriesOf(desk.office.store, [rbid]).faqs).toMatchObject([
    { question: 'Return a sofa?', similars: ['send back'], answer: [text('In 7 days')] },
  ])

  // State 1 takes the question out of use: it stays stored, but entriesOf no longer offers it for
  // answers.
  await call('hostRobot', 'updateBaseByState', { ids: json([{ id: faq!.id, state: 1 }]) })
  expect(await find('', 0)).toEqual([])
  expect(entriesOf(desk.office.store, [rbid]).faqs).toEqual([])

  const { store } = desk.office
  // The base stands second in the comma list, so finding the robots that use it has to look at
  // each id in the text and not just at the first.
  const robot = store.query.insertInto('robots').values({ name: 'Sunny', baserefs: `9,${rbid}` } as never)
  const robotid = store.run(robot).id
  // A robot's hot list keeps a copy of the question's text beside its ids, which are strings here.
  // An edit of the question therefore has to reach into the settings of the robot too.
  const hot = { id: String(faq!.id), rbid: String(rbid), question: faq!.question }
  const start = { prologue: 'Hi', showhot: 1, hottype: 0, hottip: '', hotlist: [hot] } as const
  saveSetting(store, 'dialog_start', { ...start, hotlist: [hot] }, robotid)
  const content = { question: 'Return a bed?', similars: json([]), answer: json([text('In 7 days')]) }
  await call('hostRobot', 'updateFAQ', { id: faq!.id, rbid, ...content })
  expect(readSetting(store, 'dialog_start', robotid).hotlist).toEqual([{ ...hot, question: 'Return a bed?' }])
  // A base that a robot still refers to can't be deleted; once baserefs is down to "9", the same
  // call goes through.
  await expect(call('hostRobot', 'deleterobotBase', { id: rbid, btype: 0 })).rejects.toMatchObject({
    code: 1060,
  })
  store.statement("UPDATE robots SET baserefs = '9'").run()
  await call('hostRobot', 'deleterobotBase', { id: rbid, btype: 0 })
  expect(await find('')).toEqual([])
  // Deleting the base also takes its questions out of the hot list, while the rest of the setting,
  // such as the prologue, stays.
  expect(readSetting(store, 'dialog_start', robotid)).toMatchObject({ prologue: 'Hi', hotlist: [] })
})

it('joins imported rows to the entries of their questions, and takes none that breaks a rule', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const rbid = await addBase(desk, 0)
  await call('hostRobot', 'addFAQ', {
    rbid,
    question: 'q',
    similars: json(['a']),
    answer: json([text('one')]),
  })
  const row = (question: string, content: string, kind: FaqRow['kind'] = '0', similars: string[] = []) => ({
    question,
    similars,
    kind,
    content,
  })
  // Numbering starts at 2, so the first row here is reported as row 2. Rows 2 to 5 are taken: a
  // new similar "b" for "q", a second answer, a new entry, and a similar without an answer, which
  // is fine because row 4 gave "new" one. Row 10 has the same form as row 5 but is refused, since
  // no entry answers its question.
  const plainRows = [
    row('q', 'one', '0', ['a', 'b', 'q']),
    row('q', 'two'),
    row('new', 'http://x.test/1.png', '2'),
    row('new', '', '0', ['other']),
    row('x'.repeat(141), 'too long'),
    row('unknown kind', 'text', null),
    row('script', 'javascript:alert(1)', '2'),
    row('no answer', ''),
    row('only asked', '', '0', ['other']),
    row('q', 'two'),
    row(
      'q',
      'three',
      '0',
      Array.from({ length: 9 }, (_, place) => `similar ${place}`),
    ),
    row('q', 'x'.repeat(1_001)),
    row('', 'text'),
  ]
  // The stored picture of an entry has a smaller one, which no workbook tells.
  const uploaded = { contenttype: '2', url: 'http://x.test/2.png', thumburl: 'http://x.test/2-small.png' }
  await call('hostRobot', 'addFAQ', {
    rbid,
    question: 'pictured',
    similars: json([]),
    answer: json([uploaded]),
  })
  // These become rows 15 to 18. Formatted answers are measured by the text they show: row 17 shows
  // 1001 characters and is too long, while row 18 shows 500 + 500 and fits, though its markup is
  // far longer. Row 16 shows nothing and so counts as no answer.
  plainRows.push(
    row('pictured', 'http://x.test/2.png', '2'),
    row('formatted', '<p><br></p>', '1'),
    row('formatted', `<p>${'&lt;'.repeat(1_001)}</p>`, '1'),
    row('formatted', `<p><b>${'&lt;'.repeat(500)}</b></p><p>${'x'.repeat(500)}</p>`, '1'),
  )
  const rows = plainRows.map((one, place) => ({ ...one, row: place + 2 }))
  // Taken are rows 2, 3, 4, 5 and 18. Row 12 is refused as "full" although part of it is kept: "q"
  // already has "a" and "b", so eight of its nine similars fit up to ten, and its answer "three"
  // is added.
  expect(await self(desk, 'importFaqs', rbid, rows)).toEqual({
    taken: 5,
    // The earlier answer to "q" stays.
    beside: 1,
    refused: [
      { row: 6, problem: 'long_question' },
      { row: 7, problem: 'kind' },
      { row: 8, problem: 'address' },
      { row: 9, problem: 'answer' },
      { row: 10, problem: 'answer' },
      { row: 11, problem: 'exists' },
      { row: 12, problem: 'full' },
      { row: 13, problem: 'long_answer' },
      { row: 14, problem: 'question' },
      { row: 15, problem: 'exists' },
      { row: 16, problem: 'answer' },
      { row: 17, problem: 'long_answer' },
    ],
  })
  // An imported picture comes with one address, which then serves as its small picture too.
  const picture = { contenttype: '2', url: 'http://x.test/1.png', thumburl: 'http://x.test/1.png' }
  expect(entriesOf(desk.office.store, [rbid]).faqs).toMatchObject([
    {
      question: 'q',
      similars: ['a', 'b', ...Array.from({ length: 8 }, (_, place) => `similar ${place}`)],
      answer: [text('one'), text('two'), text('three')],
    },
    { question: 'pictured', answer: [uploaded] },
    { question: 'new', similars: ['other'], answer: [picture] },
    { question: 'formatted', answer: { length: 1 } },
  ])
  // Rows 6 to 10 all break a rule. When nothing at all is taken the call rejects, and the same
  // counts travel in the error's details.
  await expect(self(desk, 'importFaqs', rbid, rows.slice(4, 9))).rejects.toMatchObject({
    details: { taken: 0, refused: { length: 5 } },
  })
})

/** Pages that each show some lines of text, perhaps on a large picture. */
function pdf(...pages: [line: string, hasPicture?: boolean][]) {
  // One bit for each dot: 500 dots fill 62.5 bytes, rounded up to 63 for each of the 500 lines.
  const dots = ' '.repeat(500 * 63)
  const drawn = pages.flatMap(([line, hasPicture], place) => {
    const shown = line.split('\n').map((text) => `(${text}) Tj T*`)
    // T* moves down one line after each text, so an empty line leaves a gap on the page. The text
    // isn't escaped, and Length counts characters, so lines must be plain ASCII without
    // backslashes or unpaired brackets.
    const content = `${hasPicture ? '/I Do ' : ''}BT /F 9 Tf 12 TL 9 89 Td ${shown.join(' ')} ET`
    // Each page takes two object numbers, itself and its content: 6 and 7, then 8 and 9. The Kids
    // list below uses the same formula and must change with it.
    const number = 6 + 2 * place
    return [
      `${number} 0 obj <</Type/Page/Parent 2 0 R/MediaBox[0 0 300 99]/Contents ${number + 1} 0 R/Resources<</Font<</F 3 0 R>>/XObject<</I 4 0 R>>>>>> endobj`,
      `${number + 1} 0 obj <</Length ${content.length}>> stream\n${content}\nendstream endobj`,
    ]
  })
  const kids = pages.map((_, place) => `${6 + 2 * place} 0 R`).join(' ')
  return Buffer.from(`%PDF-1.4
1 0 obj <</Type/Catalog/Pages 2 0 R>> endobj
2 0 obj <</Type/Pages/Kids[${kids}]/Count ${pages.length}>> endobj
3 0 obj <</Type/Font/Subtype/Type1/BaseFont/Helvetica>> endobj
4 0 obj <</Type/XObject/Subtype/Image/Width 500/Height 500/BitsPerComponent 1/ColorSpace/DeviceGray/Length ${dots.length}>> stream
${dots}
endstream endobj
${drawn.join('\n')}
trailer <</Root 1 0 R>>`)
}

it('reads the lines of a page as they were typed', async () => {
  // The blank lines must come back as well, since they are what parts paragraphs later on.
  const list = 'Prices\n\nOak door $50\nPine door $40\nGarden gate $120\n\nAsk Sam'
  expect((await documentText(pdf([list]))).pages).toEqual([list])
})

it('cuts documents into passages, tells the same one by content and name, and cuts it anew', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const rbid = await addBase(desk, 1)
  const content = Buffer.from('Sofas last.\n\nChairs too.')
  const add = (displayname: string, bytes: Buffer) =>
    self(desk, 'addDocument', { rbid, displayname, settings: { mode: 0 }, content: bytes.toString('base64') })
  expect(await add('care.txt', content)).toEqual({})
  // The name is taken, so the answer describes the stored document: 24 bytes is the length of
  // `content`, not of "other".
  expect(await add('care.txt', Buffer.from('other'))).toEqual({ displayname: 'care.txt', filesize: '24B' })
  const hash = createHash('sha256').update(content).digest('hex')
  expect(await self(desk, 'sameDocument', hash)).toMatchObject({ displayname: 'care.txt' })
  await add('rules.pdf', pdf(['Seven days'], ['', true]))
  // Neither text nor pdf, whatever its name says.
  expect(await add('picture.txt', Buffer.from([0x89, 0x50, 0, 1]))).toEqual({ reason: 'unreadable' })
  // A page number on a picture doesn't count as text, so this is a scan; rules.pdf has a picture
  // page too but is learnt, because its other page has words.
  expect(await add('scan.pdf', pdf(['Page 1 of 1', true]))).toEqual({ reason: 'scanned' })
  expect(await add('blank.txt', Buffer.from(' \n'))).toEqual({ reason: 'empty' })

  const { list } = await call('hostRobot', 'getDocList', { ...everything, rbid, name: '' })
  // Documents that failed are kept and listed with their reason, newest first. care.txt has null
  // pictures because storePieces writes a problem row just for a reason or a picture.
  expect(
    list.map(({ displayname, status, reason, pictures }) => [displayname, status, reason, pictures]),
  ).toEqual([
    ['blank.txt', 2, 'empty', 0],
    ['scan.pdf', 2, 'scanned', 0],
    ['picture.txt', 2, 'unreadable', 0],
    ['rules.pdf', 1, null, 1],
    ['care.txt', 1, null, null],
  ])
  const id = list[4]!.id
  const passages = () => entriesOf(desk.office.store, [rbid]).passages.map(({ text }) => text)
  expect(passages()).toEqual(['Sofas last.', 'Chairs too.', 'Seven days'])
  // Overwriting the pieces by hand makes the job's work visible: "Sofas last." can come back only
  // by cutting the stored file again. The job runs in the background, hence the poll.
  desk.office.store.statement(`UPDATE document_chunks SET content = 'old' WHERE rdocid = ?`).run(id)
  desk.office.jobs.add(cuttingAnew, id)
  await expect.poll(passages).toContain('Sofas last.')
  await call('hostRobot', 'relearnDoc', { id, settings: { mode: 1, segmentmethod: 0 } })
  // Cutting anew deletes the pieces and inserts them again, so they now stand behind those of
  // rules.pdf.
  expect(passages()).toEqual(['Seven days', 'Sofas last.', 'Chairs too.'])
  expect(await self(desk, 'documentFile', { rdocid: id, rbid })).toMatchObject({
    content: content.toString('base64'),
  })

  // What can't be read whole takes nothing away: here the time runs out, then the file is broken.
  const relearn = () => call('hostRobot', 'relearnDoc', { id, settings: { mode: 0 } })
  const reading = vi.spyOn(desk.office.reader, 'runBounded')
  // Fails one reading only; the next goes to the real reader. `cut` turns any such failure into
  // the reason "long".
  reading.mockRejectedValueOnce(new ServiceError('timeout_error'))
  await expect(relearn()).rejects.toMatchObject({ details: { reason: 'long' } })
  // The same four bytes as picture.txt, written into the stored file.
  desk.office.store.statement(`UPDATE knowledge_documents SET content = x'89500001' WHERE id = ?`).run(id)
  await expect(relearn()).rejects.toMatchObject({ details: { reason: 'unreadable' } })
  expect(passages()).toEqual(['Seven days', 'Sofas last.', 'Chairs too.'])
  await call('hostRobot', 'deleteDoc', { ids: json([id]) })
  expect(passages()).toEqual(['Seven days'])
})

it('learns each row of a table under the titles of its columns', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const rbid = await addBase(desk, 2)
  const table = {
    rbid,
    displayname: 'prices',
    length: 1536,
    headers: ['Name', 'Price'],
    rows: [['Sofa', '10'], ['Bed']],
  }
  // An empty result means the table was added. The second call finds the name taken and describes
  // the stored table, whose 1536 bytes show as "2K".
  expect(await self(desk, 'addTable', table)).toEqual({})
  expect(await self(desk, 'addTable', table)).toEqual({ displayname: 'prices', filesize: '2K' })
  // The second row has no price, so its passage leaves that title out instead of showing it empty.
  expect(entriesOf(desk.office.store, [rbid]).passages).toMatchObject([
    { btype: 2, title: 'prices', text: 'Name: Sofa\nPrice: 10' },
    { text: 'Name: Bed' },
  ])
  const { list } = await call('hostRobot', 'getTableList', { ...everything, rbid, name: '' })
  // With one row to a page, page 2 holds the second row, while the count still covers the whole
  // table.
  const rows = await call('hostRobot', 'getTableRowList', { rbid, rtid: list[0]!.id, page: 2, size: 1 })
  expect(rows).toMatchObject({ count: 2, list: [{ rowdata: '["Bed"]' }] })
})

it('finds other ways to ask a question, by a model where there is one that answers', async () => {
  const { call } = (await startDesk({ agents: ['mia'] })).as('mia')
  const ask = async () =>
    JSON.parse(
      (await call('hostRobot', 'largeModelGeneration', { content: '怎么退货？', num: 3 })) as string,
    ) as string[]
  // The closing mark is cut off, then "怎么" is exchanged for each word like it. The wording equal
  // to the question drops out, which leaves two although three were asked for; a Chinese text gets
  // no "?" back.
  const byRules = ['如何退货', '怎样退货']
  expect(await ask()).toEqual(byRules)
  // No rule fits "do you ship", so without a model there is nothing to offer and the call fails.
  const unknown = call('hostRobot', 'largeModelGeneration', { content: 'Do you ship to Canada?', num: 3 })
  await expect(unknown).rejects.toMatchObject({ code: NO_MODEL })
  // The played model reads this at each request, so setting it before `ask` decides the next
  // reply.
  let told: string | undefined
  const { url } = await playModel(() => told)
  const models = JSON.stringify([{ Value: 'small', Name: 'Small' }])
  await call('hostRobotFlow', 'post custom/save', { id: 0, platform: 7, apikey: 'key', url, models })
  // Four shapes of one answer: a list with mixed marks, a list with a keycap and brackets, JSON,
  // and a plain block. The last has no marks and is found as the longest passage, its neighbours
  // being one line each.
  for (const way of [
    '好的，以下是改写：\n[1]\n1. “想退货找谁”\n- **退货**流程是什么\n希望对您有帮助！',
    '[1] 改写如下：\n1️⃣ 想退货找谁\n（2）『退货流程是什么』\n\n期待您的反馈，祝好！😊',
    '[1]```json\n["想退货找谁", "退货流程是什么"]\n```',
    '[1] 这里有两种说法哦～\n\n```\n想退货找谁\n退货流程是什么\n```\n\n需要其他风格，随时告诉我～',
  ]) {
    told = way
    expect(await ask()).toEqual(['想退货找谁', '退货流程是什么'])
  }
  // No reply, or a refusal in a language other than the question's, falls back to the rules
  // instead of failing.
  for (const way of [undefined, 'Xin lỗi, tôi không thể viết lại câu này.\nBạn cần gì khác không?']) {
    told = way
    expect(await ask()).toEqual(byRules)
  }
})
