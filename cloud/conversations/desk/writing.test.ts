/*
 * Tries out the text tools of an agent's window: sending and rewording in another language,
 * translating what visitors wrote, and summaries. Every test starts with one conversation between
 * omar and mia. Where an engine is needed, a test puts its own function into `office.engines`,
 * often one whose promises it settles by hand, to decide what happens while an answer is still
 * out. What goes out is read from the `message` events in `seen`; translations of received texts
 * are pushed to the window later, so they are polled for.
 */
import { describe, expect, it } from 'vitest'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Message, MessageExtra } from '@/contract/message'
import { deskOf } from '@/cloud/company/agents/signIn'
import { LatePost } from '@/cloud/ground/postJson'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, forbid, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { extraOf } from '../chat/messages/forVisitor'
import { messagesOf } from '../chat/messages/messages'
import { visitorEnds, visitorWrites } from '../chat/visitorActions'
import { beginVisit } from '../chat/visitors/visits'

/**
 * The listener comes after the visitor's 'hello', so `seen` starts empty and holds just what
 * follows.
 */
async function startTalk() {
  const desk = await startDesk()
  await openWindows(desk)
  addVisitor(desk, 'omar')
  const { msgid } = write(desk, 'omar', 'hello')
  const mia = desk.as('mia')
  const { Session } = await mia.call('hostChat', 'loadConversation', 'omar')
  const seen: Message[] = []
  desk.office.events.on('message', ({ message }) => seen.push(message))
  return { desk, mia, msgid, sessionid: Session!.sessionid, seen }
}

/**
 * `content` is what the window shows. For a stored message `translateEach` takes the words from
 * the row, so former words may stand here and the present ones still get translated.
 */
const translation = (msgid: string) => ({
  visitorid: 'omar',
  msgid,
  content: 'hello',
  form: 'auto',
  to: 'cn',
})

describe('without an engine', () => {
  // Without an engine `engine()` throws before there is a promise, so the `catch` in `translate`
  // doesn't replace the error and code 1047 reaches the caller.
  it('every tool fails, and a text to be translated never leaves as it is', async () => {
    const { mia, msgid, sessionid, seen } = await startTalk()
    const failing = [
      mia.call('hostChat', 'adjustTone', { target: 'kind', content: 'x' }),
      mia.call('hostChat', 'simplifyLanguage', { content: 'x' }),
      mia.call('hostChat', 'correctGrammar', { content: 'x' }),
      mia.call('hostChat', 'translate', { content: 'x', from: 'auto', to: 'en' }),
      mia.call('hostChat', 'sessionSummary', { visitorid: 'omar', sessionid }),
      mia.call('hostChat', 'sendText', outgoing('omar', '你好', 'm1', { to_lang: 'en' })),
    ]
    for (const call of failing) await expect(call).rejects.toMatchObject({ code: 1047 })
    await mia.call('hostChat', 'batchTranslate', translation(msgid))
    // Needs no polling: `translateEach` catches the error while it adds the message, and tells the
    // window before it returns.
    expect(mia.last('JSChat.onTranslated')).toEqual([
      { msgid, code: 1047, translate: '', translatelng: 'cn' },
    ])
    expect(seen).toEqual([])
  })
})

describe('with an engine', () => {
  it('translations go out in the order of writing, with the typed text beside them', async () => {
    const { desk, mia, msgid, seen } = await startTalk()
    const ends: (() => void)[] = []
    desk.office.engines.translate = (text, _from, to) =>
      new Promise((resolve) => ends.push(() => resolve(`${text} (${to})`)))
    // Neither call is awaited. Both texts have to be with the engine by now, or one would be
    // missing in `ends` and its call would never finish.
    const sent = ['一', '二'].map((text) =>
      mia.call('hostChat', 'sendText', outgoing('omar', text, text, { to_lang: 'en' })),
    )
    // The second text is answered first, so the order of the answers can't be what brings '一' out
    // before '二'.
    for (const end of ends.toReversed()) end()
    await Promise.all(sent)
    const contents = seen.map(({ content }) => JSON.parse(content) as { content: string; extra: string })
    expect(contents.map(({ content }) => content)).toEqual(['一 (en)', '二 (en)'])
    expect((JSON.parse(contents[0]!.extra) as MessageExtra).original_text).toBe('一')

    desk.office.engines.translate = async (text, _from, to) => `${text} (${to})`
    // The edit names no language: `translatedAgain` finds `to_lang` in the stored message, whose
    // id is '一'.
    const edit = { visitorid: 'omar', msgid: '一', content: '三' }
    const { msg } = await mia.call('hostChat', 'editMsg', edit)
    expect(extraOf(msg.content)).toMatchObject({ edited_content: '三 (en)', original_text: '三' })

    // 'money back' contains no forbidden word, so only a check of what was typed can stop the two
    // texts below.
    forbid(desk, '退款')
    desk.office.engines.translate = async () => 'money back'
    const rewording = mia.call('hostChat', 'editMsg', { ...edit, content: '退款' })
    await expect(rewording).rejects.toMatchObject({ code: 1017 })
    await mia.call('hostChat', 'sendText', outgoing('omar', '可以退款吗？', 'held', { to_lang: 'en' }))
    expect(seen.map(({ clientmsgid }) => clientmsgid)).not.toContain('held')

    desk.office.engines.translate = async () => '你好'
    await mia.call('hostChat', 'batchTranslate', [translation(msgid)])
    await expect
      .poll(() => mia.last('JSChat.onTranslated'))
      .toEqual([{ msgid, code: 0, translate: '你好', translatelng: 'cn' }])
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    expect(Messages.find((message) => message.msgid === msgid)?.translate).toBe('你好')

    // Below another wording stands no translation of the former one, be it still on its way.
    const price = outgoing('omar', 'It is 100')
    // Goes out without `to_lang`, so rewording it asks no engine, and `end` below can only belong
    // to `batchTranslate`.
    await mia.call('hostChat', 'sendText', price)
    const ofPrice = { ...translation(price.msgid), content: 'It is 100' }
    const shown = async () => {
      const { Messages: all } = await mia.call('hostChat', 'loadConversation', 'omar')
      return all.find(({ clientmsgid }) => clientmsgid === price.msgid)!.translate
    }
    await mia.call('hostChat', 'batchTranslate', [ofPrice])
    await expect.poll(shown).toBe('你好')
    let end = (_text: string): void => undefined
    desk.office.engines.translate = () => new Promise((resolve) => (end = resolve))
    const reword = (content: string) =>
      mia.call('hostChat', 'editMsg', { visitorid: 'omar', msgid: price.msgid, content })
    expect((await reword('It is 500')).msg.translate).toBe('')
    await mia.call('hostChat', 'batchTranslate', [ofPrice])
    await reword('It is 900')
    // This answers 'It is 500', but the row says 'It is 900' by now. The UPDATE in
    // `keepTranslation` also compares the content, changes 0 rows, and the window gets an empty
    // translation.
    end('500')
    await expect
      .poll(() => mia.last('JSChat.onTranslated'))
      .toMatchObject([{ msgid: price.msgid, translate: '' }])
    expect(await shown()).toBe('')

    // A colleague who reads another language gets a translation of their own.
    desk.office.engines.translate = async (_text, _from, to) => `in ${to}`
    // The order counts: 'cn' comes from the row without a question, 'ja' is asked for. A row holds
    // one translation, so with 'ja' first 'cn' would be asked for again and give 'in cn'.
    for (const [to, translate] of [
      ['cn', '你好'],
      ['ja', 'in ja'],
    ]) {
      await mia.call('hostChat', 'batchTranslate', [{ ...translation(msgid), to: to! }])
      await expect
        .poll(() => mia.last('JSChat.onTranslated'))
        .toMatchObject([{ translate, translatelng: to }])
    }
  })

  it('what the agent does behind a text waits for it, and nobody else ends the conversation under it', async () => {
    const { desk, mia, seen, sessionid } = await startTalk()
    const ends: (() => void)[] = []
    desk.office.engines.translate = (text) => new Promise((resolve) => ends.push(() => resolve(text)))
    const sendText = (text: string, extra = {}) =>
      mia.call('hostChat', 'sendText', outgoing('omar', text, text, extra))
    // All four start together. Only the first needs the engine; the others could be done at once
    // and must still line up behind it.
    const done = [
      sendText('text', { to_lang: 'en' }),
      desk.operations.call(deskOf(desk.office, mia.sid), 'hostSelf', 'sendFile', [
        outgoing('omar', 'file', 'file'),
      ]),
      sendText('note', { replytype: 1 }),
      mia.call('hostChat', 'closeChat', 'omar'),
    ]
    expect(seen).toEqual([])
    ends[0]!()
    await Promise.all(done)
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    const sent = Messages.flatMap(({ clientmsgid }) => (clientmsgid ? [clientmsgid] : []))
    expect(sent.slice(-3)).toEqual(['text', 'file', 'note'])
    expect(desk.office.chat.live.get('omar')).toMatchObject({ sessionid, status: visitorStatus.visit })

    // Without a conversation a text begins one, and stays out of the next when a visitor has ended that.
    const first = sendText('again', { to_lang: 'en' })
    // Texts without `to_lang` add nothing to `ends`, so 1 belongs to 'again' and 2 to 'late'.
    ends[1]!()
    await first
    const late = sendText('late', { to_lang: 'en' })
    // `translated` noted the conversation when 'late' was sent, so the text can't slip into
    // another one after this end.
    visitorEnds(desk.office, 'omar')
    ends[2]!()
    await expect(late).rejects.toMatchObject({ code: 1019 })
    expect(seen.map(({ clientmsgid }) => clientmsgid)).not.toContain('late')
  })

  it('received texts are translated from the newest back, each once, and not into their own language', async () => {
    const { desk, mia } = await startTalk()
    const asked: string[] = []
    const ends = new Map<string, (error?: Error) => void>()
    // `translateEach` reads `atOnce` from the function itself; without it the queue keeps one
    // question open at a time.
    desk.office.engines.translate = Object.assign(
      (text: string) =>
        new Promise<string>((resolve, reject) => {
          asked.push(text)
          ends.set(text, (error) => (error ? reject(error) : resolve(`${text}!`)))
        }),
      { atOnce: 2 },
    )
    // '你好 Mia' counts as Chinese despite the name, so for 'cn' `knownTranslation` gives an empty
    // string and the engine isn't asked.
    const texts = ['one', 'two', 'three', '你好 Mia', 'four']
    const wanted = texts.map((content) => ({ ...translation(write(desk, 'omar', content).msgid), content }))
    const told = () =>
      mia.pushes
        .filter(([entryPoint]) => entryPoint === 'JSChat.onTranslated')
        .map(([, told]) => {
          const { msgid, code, translate } = told as { msgid: string; code: number; translate: string }
          return [wanted.find((one) => one.msgid === msgid)?.content, code, translate]
        })
    await mia.call('hostChat', 'batchTranslate', wanted)
    await mia.call('hostChat', 'batchTranslate', wanted)
    // The whole list is added before the queue starts, and is taken from its end: 'four' and
    // 'three' fill the two places. The second request found the same keys in `asked` and added
    // nothing.
    expect(asked).toEqual(['four', 'three'])
    ends.get('four')!()
    await expect.poll(() => asked).toEqual(['four', 'three', 'two'])
    // A `LatePost` makes the queue give up what still waits: 'one' fails with 1002 without having
    // been asked. 'two' is already out and stays open.
    ends.get('three')!(new LatePost())
    await expect.poll(told).toContainEqual(['one', 1002, ''])
    expect(told()).toContainEqual(['你好 Mia', 0, ''])
    expect(told()).toContainEqual(['four', 0, 'four!'])

    // Whoever looks again doesn't ask again, but a click does.
    await mia.call('hostChat', 'batchTranslate', wanted)
    // 'four' has its translation in the row, 'three' and 'one' are marked late, and 'two' is still
    // open, so nothing new is asked.
    expect(asked).toHaveLength(3)
    // A single object instead of a list is the click, which the late mark doesn't stop. 'two'
    // holds one of two places, so 'one' can go out.
    await mia.call('hostChat', 'batchTranslate', wanted[0]!)
    await expect.poll(() => asked.at(-1)).toBe('one')
  })

  it('a summary is drawn from what visitor and agents said to each other', async () => {
    const { desk, mia, sessionid } = await startTalk()
    await mia.call('hostChat', 'sendText', outgoing('omar', '<b>hi</b>, &lt;L> fits'))
    // Neither this note with `replytype` 1 nor the text with a forbidden word below may show up in
    // the summary.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'he is rude', 'n', { replytype: 1 }))
    forbid(desk, 'refund')
    await mia.call('hostChat', 'sendText', outgoing('omar', 'A refund'))
    const told = (form: 'xhscommentmsg' | 'dymsgcard', content: string) =>
      visitorWrites(desk.office, 'omar', {
        contenttype: contentType[form],
        content: JSON.stringify({ content }),
        clientmsgid: form,
      })
    told('xhscommentmsg', 'Is it oak?')
    told(
      'dymsgcard',
      '{"ctype":0,"clist":[{"label":"Name","value":"Omar"},{"label":"City","value":"Cairo"}]}',
    )
    // Gives back what it gets, so `content` is exactly what an engine would be handed.
    desk.office.engines.summarise = async (text) => text
    const { content } = await mia.call('hostChat', 'sessionSummary', { visitorid: 'omar', sessionid })
    expect(content.split('\n')).toEqual([
      'visitor: hello',
      'agent: hi, <L> fits',
      'visitor: Is it oak?',
      'visitor: Name: Omar, City: Cairo',
    ])
    await mia.call('hostChat', 'setSessionSummary', { visitorid: 'omar', accessway: 100, summary: 'done' })
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    expect(Messages.at(-1)).toMatchObject({
      msgtype: msgType.sessionsummary,
      content: '{"nickname":"mia","summary":"done"}',
    })
  })

  it('a summary belongs to the conversation for which it was written, also once another has begun', async () => {
    const { desk, mia, sessionid } = await startTalk()
    visitorEnds(desk.office, 'omar')
    beginVisit(desk.office, 'omar')
    // Opens a second conversation, so the live one is no longer the one that the summary names.
    write(desk, 'omar', 'me again')
    await mia.call('hostChat', 'setSessionSummary', {
      visitorid: 'omar',
      sessionid,
      accessway: 100,
      summary: 'wanted a sofa',
    })
    // Checks both conversations for the stored summary and for its event: the first must have
    // both, the second neither.
    const [before, now] = [sessionid, desk.office.chat.live.get('omar')!.sessionid].map((id) => ({
      summary: desk.office.store
        .statement('SELECT summary FROM sessions WHERE sessionid = ?')
        .pluck()
        .get(id),
      events: messagesOf(desk.office, id).filter(({ msgtype }) => msgtype === msgType.sessionsummary).length,
    }))
    expect([before, now]).toEqual([
      { summary: 'wanted a sofa', events: 1 },
      { summary: '', events: 0 },
    ])
  })
})
