/*
 * Tests that seeing a conversation does not mean being allowed to read each of its messages.
 * startTalk builds one that passes from Mia to Lena, and the tests then edit, undo, translate,
 * summarise and search as different agents. They also check which of the company's messages can be
 * edited, and that translation works on the stored words.
 */
import { expect, it } from 'vitest'
import { find } from '@/cloud/testing/searchHistory'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { robot, SERVICE } from '../chat/acts/by'
import { say } from '../chat/acts/say'
import { visitorEnds } from '../chat/visitorActions'

/** Mia has given Omar's conversation to Lena, and neither may read what is written to others; the boss may. */
async function startTalk() {
  const rights = ['k2', 'k23']
  const desk = await startDesk({ agents: { mia: { rights }, lena: { rights }, boss: {} } })
  await openWindows(desk)
  const [mia, lena, boss] = [desk.as('mia'), desk.as('lena'), desk.as('boss')]
  const { office } = desk
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  await mia.call('hostChat', 'sendText', outgoing('omar', 'one moment'))
  // What Omar writes and Lena answers from here on is closed to Mia, though she can still open the
  // conversation.
  await mia.call('hostChat', 'transferChat', { visitorid: 'omar', opid: String(lena.id), remark: '' })
  const asked = write(desk, 'omar', 'is <L> in stock?')
  await lena.call('hostChat', 'sendText', outgoing('omar', 'it is not', 'answer'))
  await lena.call('hostChat', 'sendText', outgoing('omar', 'a difficult one', 'note', { replytype: 1 }))
  // Loaded as the boss, who may read them all, so that the tests have ids even for messages closed
  // to Mia.
  const messages = (await boss.call('hostChat', 'loadConversation', 'omar')).Messages
  const idOf = (clientmsgid: string) => messages.find((one) => one.clientmsgid === clientmsgid)!.msgid
  const translated: string[] = []
  // Notes each text before it returns it with an exclamation mark, so a test can tell exactly what
  // reached the engine.
  office.engines.translate = async (text) => (translated.push(text), `${text}!`)
  // The content is stored nowhere in the talk: if "sold out" reached the engine, the window's
  // words would have been used.
  const translation = (msgid: string) => ({
    visitorid: 'omar',
    msgid,
    content: 'sold out',
    form: '',
    to: 'en',
  })
  const { sessionid } = office.chat.live.get('omar')!
  return { office, mia, lena, boss, sessionid, asked: asked.msgid, messages, idOf, translation, translated }
}

it('lets nobody do anything with a message by its number who may not read it', async () => {
  const { office, mia, sessionid, asked, idOf, translation, translated } = await startTalk()
  const answer = idOf('answer')
  const edit = { visitorid: 'omar', msgid: answer, content: 'it is' }
  await expect(mia.call('hostChat', 'editMsg', edit)).rejects.toMatchObject({ code: 1013 })
  await expect(mia.call('hostChat', 'undoMsg', 'omar', answer)).rejects.toMatchObject({ code: 1013 })
  await mia.call('hostChat', 'batchTranslate', [asked, answer, idOf('note')].map(translation))
  expect(translated).toEqual([])
  // Mia's window still gets an answer, with the code of the refusal and an empty translation.
  expect(mia.last('JSChat.onTranslated')).toMatchObject([{ code: 1013, translate: '' }])

  // Gives the transcript back unchanged, so the check below sees just what the engine was handed.
  office.engines.summarise = async (text) => text
  const { content } = await mia.call('hostChat', 'sessionSummary', { visitorid: 'omar', sessionid })
  expect(content).toBe('visitor: hello\nagent: one moment')
  const { session } = await mia.call('hostMain', 'loadHistorySession', 'omar', sessionid)
  // Lena wrote twice after this, but the last message shown to Mia is the last that she may read.
  expect(session.lastmsg).toBe('one moment')
})

it('finds what is over by the words that the agent may read, and shows the last of them', async () => {
  const { office, mia, lena, boss } = await startTalk()
  visitorEnds(office, 'omar')
  const foundBy = async (agent: typeof mia, chatcontent: string) =>
    (await find(agent, { chatcontent })).list.Item2.map(({ lastmsg }) => lastmsg)
  expect(await foundBy(mia, '')).toEqual(['one moment'])
  expect(await foundBy(mia, 'moment')).toEqual(['one moment'])
  // Both come from after the transfer, the first from Omar's question and the second from Lena's
  // note. Even a hit without its text would tell Mia that they were said.
  for (const words of ['in stock', 'difficult']) expect(await foundBy(mia, words)).toEqual([])
  expect(await foundBy(lena, 'difficult')).toHaveLength(1)
  expect(await foundBy(boss, 'stock')).toHaveLength(1)
})

it('lets whoever may read it word anew what the company has said, and no event', async () => {
  const { office, boss, messages, idOf } = await startTalk()
  const session = office.chat.live.get('omar')!
  // Neither of these was written by an agent, yet both count as the company's words and can be
  // edited like Lena's answer.
  const said = [robot(1), SERVICE].map((by) =>
    say(office, session, by, { contenttype: 0, content: '{"content":"tomorow"}' }),
  )
  const edit = (msgid: string) =>
    boss.call('hostChat', 'editMsg', { visitorid: 'omar', msgid, content: 'tomorrow' })
  for (const { msgid } of [{ msgid: idOf('answer') }, ...said])
    expect((await edit(msgid)).msg.content).toContain('tomorrow')
  const event = messages.find(({ content }) => content.includes('targetname'))!
  await expect(edit(event.msgid)).rejects.toMatchObject({ code: 1013 })
})

it('translates what is stored, whatever a window says that it reads', async () => {
  const { boss, asked, idOf, messages, translation, translated } = await startTalk()
  const answer = idOf('answer')
  await boss.call('hostChat', 'editMsg', { visitorid: 'omar', msgid: answer, content: 'it is' })
  const event = messages.find(({ content }) => content.includes('targetname'))!.msgid
  await boss.call('hostChat', 'batchTranslate', [asked, event, answer].map(translation))
  expect(boss.last('JSChat.onTranslated')).toMatchObject([{ msgid: event, code: 1018 }])
  // The question arrives as stored, with its first sign escaped, and the answer as it reads after
  // the edit. The texts are polled for and sorted because neither their moment nor their order is
  // fixed.
  await expect.poll(() => translated.toSorted()).toEqual(['is &lt;L> in stock?', 'it is'])
})
