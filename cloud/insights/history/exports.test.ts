/*
 * Tries exports from end to end: a desk is started, a conversation is held and ended, an agent
 * orders the export, and the zip file is fetched over HTTP and unpacked. openCompany prepares a
 * conversation full of awkward text, exported orders and waits until the file is ready, and
 * fetchZip gives the files or the status of a refusal. The tests then look at the pages, at
 * pictures and films, and at the workbook.
 */
import { existsSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { strFromU8, unzipSync } from 'fflate'
import { expect, it, vi } from 'vitest'
import { contentType } from '@/contract/enums'
import { visitorEnds, visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { listen } from '@/cloud/testing/openChat'
import { rowsOf } from '@/cloud/testing/rowsOf'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'
import { addVisitor, forbid, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { searchFor } from '@/cloud/testing/searchHistory'

/** Libraries are read at the first export, which takes its time on a busy machine. */
const PATIENCE = 20_000
// Twice the patience, so that one wait may use up all of its time and fail with its own message
// before the whole test is cut off.
vi.setConfig({ testTimeout: 2 * PATIENCE })

/**
 * Serves as nickname and as message. It holds a tag, an ampersand and quotes, so a spot that
 * forgets to escape it shows up as a raw '<img' in a page.
 */
const HOSTILE = '<img src=x onerror=alert(1)> & "more"'

/** What the visitor didn't get, or not from whom it seems. */
const notShown = [
  ['a note', { replytype: 1 }],
  ['without a name', { replytype: 2 }],
  ['a bad word', {}],
] as const

/**
 * The steps depend on each other: the word is forbidden before anyone writes it, the visitor
 * writes first so that the agent has a message to reply to, and the visitor leaves last.
 */
async function openCompany() {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  await openWindows(desk)
  forbid(desk, 'bad word')
  addVisitor(desk, 'v1', { nickname: HOSTILE, country: '中国', province: '广东', city: '深圳' })
  const { msgid } = write(desk, 'v1', HOSTILE)
  const buttons = [{ id: 1, title: 'Show <more>', style_type: 0, style_color: '' }]
  await desk
    .as('mia')
    .call(
      'hostChat',
      'sendText',
      outgoing('v1', '<b>Bold</b> words', 'm1', { reply_msgid: msgid, buttons }) as never,
    )
  // The text is used twice, as the words and in the place that held 'm1' above, so that the three
  // messages differ there too.
  for (const [text, extra] of notShown)
    await desk.as('mia').call('hostChat', 'sendText', outgoing('v1', text, text, extra) as never)
  // Read before visitorEnds, while the conversation is still among the live ones.
  const { sessionid } = desk.office.chat.live.get('v1')!
  const customer = { visitorid: 'v1', sessionid, fields: { phone: '13800138000' } }
  await desk.as('mia').call('hostChat', 'saveCustomerInfo', customer)
  visitorEnds(desk.office, 'v1')
  return { desk, address: await listen(desk) }
}

/**
 * Gives the tsid only once the export is ready, so the file can be fetched right after. A status
 * of 0 answers the order itself; the 2 waited for is the `ready` of the stored task.
 */
async function exported(agent: TestAgent, kind: '0' | '1'): Promise<string> {
  const order = { search: searchFor({}), export: kind, lng: 'en' as const }
  const { tsid, status } = await agent.call('hostHistory', 'exporthistory', order)
  expect(status).toBe(0)
  await vi.waitFor(
    async () =>
      expect(await agent.call('hostHistory', 'exportstatus', { tsid })).toMatchObject({ status: 2 }),
    PATIENCE,
  )
  expect(await agent.call('hostHistory', 'getstatus', { kind: 100, subkind: 100 })).toMatchObject({
    tsid,
    total: 1,
    createtime: new Date('2026-03-02T10:00:00').getTime(),
  })
  return tsid
}

/**
 * A refusal comes back as its number, which lets a test compare it with 404 directly.
 */
const fetchZip = async (address: string, { sid }: TestAgent, tsid: string) => {
  const answer = await fetch(`${address}api/Export/historyexport/100001/${sid}/${tsid}`)
  return answer.ok ? unzipSync(new Uint8Array(await answer.arrayBuffer())) : answer.status
}

it('exports pages in which strangers write nothing but text, for their owner alone', async () => {
  const { desk, address } = await openCompany()
  const [mia, omar] = [desk.as('mia'), desk.as('omar')]
  const tsid = await exported(mia, '1')
  const files = (await fetchZip(address, mia, tsid)) as Record<string, Uint8Array>
  expect(Object.keys(files)).toEqual(['conversations/00001.html', 'index.html'])
  // Nobody sent a picture in this conversation, so an '<img' could only come from the hostile
  // text.
  for (const page of Object.values(files)) expect(strFromU8(page)).not.toContain('<img')
  const page = strFromU8(files['conversations/00001.html']!)
  expect(page).toContain('&lt;img src=x onerror=alert(1)&gt; &amp; &quot;more&quot;')
  expect(page).toContain('<dd>2026-03-02 10:00:00</dd>')
  // One pattern checks three things in order: the quoted message is escaped, the tags of the
  // agent's own text are gone while its words stay, and the button's title is escaped within its
  // brackets.
  expect(page).toMatch(
    /Reply: ?&lt;img src=x[^<>]*<\/small><div>Bold words<\/div><\/div><small>\[Show &lt;more&gt;\]/,
  )
  // One label for each entry of notShown: the agent who exports sees these messages, but marked
  // for what they are.
  expect(page.match(/<small>(Internal Reply|Anonymous Reply|The message was blocked)/g)).toHaveLength(3)

  // Tasks are looked up by agent as well as by tsid, so omar's valid sign-in doesn't help him to
  // mia's file. A sign-in that doesn't exist gets the same answer.
  expect(await fetchZip(address, omar, tsid)).toBe(404)
  expect(await fetchZip(address, { ...mia, sid: 'none' }, tsid)).toBe(404)
  await omar.call('hostHistory', 'delstatus', { tsid })
  await mia.call('hostHistory', 'delstatus', { tsid })
  expect(await fetchZip(address, mia, tsid)).toBe(404)
  // The row is deleted within the call, so the address refuses at once. The file goes afterwards
  // without anyone awaiting it, hence the wait.
  await vi.waitFor(
    () => expect(existsSync(join(desk.office.folder, 'exports', `${tsid}.zip`))).toBe(false),
    PATIENCE,
  )
})

it('draws small pictures that lead to the whole ones, and no film unasked', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  const { files } = desk.office
  const mia = desk.as('mia')
  await openWindows(desk)
  // Thirty-one zeros and one letter make names of 32 characters before the ending.
  const names = ['a.png', 'b.webp', 'c.mp4'].map((name) => `${'0'.repeat(31)}${name}`)
  // The content doesn't matter: an export copies the bytes without looking into them.
  for (const name of names) writeFileSync(files.path(name)!, 'x')
  const [url, thumburl, film] = names.map((name) => `${desk.office.address}files/${name}`)
  addVisitor(desk, 'v1')
  // The same picture is sent twice, once as a message and once within a form, so both ways of
  // drawing it are covered.
  const messages = [
    { contenttype: contentType.img, content: { url, thumburl } },
    {
      contenttype: contentType.leaveform,
      content: { content: '[]', images: JSON.stringify([{ url, thumburl }]) },
    },
    { contenttype: contentType.video, content: { url: film, thumburl: '' } },
  ]
  // The place in the list makes the ids v0, v1 and v2, so no message passes for a repetition of
  // another.
  for (const [place, { contenttype, content }] of messages.entries())
    visitorWrites(desk.office, 'v1', {
      contenttype,
      content: JSON.stringify(content),
      clientmsgid: `v${place}`,
    })
  visitorEnds(desk.office, 'v1')
  const exports = (await fetchZip(address, mia, await exported(mia, '1'))) as Record<string, Uint8Array>
  // Each file is packed once under its name, however many messages hold it. The pages are in the
  // zip file too, so the list only has to contain these names.
  expect(Object.keys(exports)).toEqual(expect.arrayContaining(names.map((name) => `files/${name}`)))
  const page = strFromU8(exports['conversations/00001.html']!)
  const picture = `<a href="../files/${names[0]}"><img src="../files/${names[1]}" alt="" loading="lazy"></a>`
  // Three pieces mean that the picture's markup occurs twice. The link leads to the whole picture,
  // the image shows the small one.
  expect(page.split(picture)).toHaveLength(3)
  expect(page).toContain(`<video controls preload="none" src="../files/${names[2]}">`)
})

it('exports a workbook with a row for each conversation', async () => {
  const { desk, address } = await openCompany()
  const mia = desk.as('mia')
  const files = (await fetchZip(address, mia, await exported(mia, '0'))) as Record<string, Uint8Array>
  // Whatever follows the first two rows lands in `more`, which must be empty: a heading and one
  // conversation. The name stands in its cell unescaped, as a cell is no markup.
  const [head, row, ...more] = await rowsOf(files['Chat History.xlsx']!)
  expect([head![0], row![0], more]).toEqual(['Visitor Name', HOSTILE, []])
  // The system's own fields, in the language of whoever reads it.
  expect(row).toEqual(expect.arrayContaining(['Phone: 13800138000', 'China Guangdong Shenzhen']))
})
