/*
 * Checks sending from the agent's side: texts, edits, refusals, translation, voices and quick
 * replies. Each test starts with openWorkbench, opens a conversation and acts through JSChat and
 * inputSection. It then compares what the host was told with what the stream and the conversation
 * list show. The service's answers are played by calling JSChat callbacks by hand, so a sent
 * message stays on its way until the test completes it.
 */
import { describe, expect, it } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message, MessageExtra } from '@/contract/message'
import type { FastReply } from '@/contract/quickReplies'
import { storage } from '@/www/shared/config/storage'
import { prompts } from '@/www/shared/prompts'
import { message, ofColleague, session } from '@/www/shared/messages/testing'
import { inputSection } from '../input/inputSection'
import { translateDraft } from '../input/translating'
import { updateTransSettings } from '../input/transSettings'
import { JSChat } from '../JSChat'
import { findItem } from '../list/items'
import { isMessage, stream } from '../stream/stream'
import { refusedTo } from './outbox'
import { openWorkbench } from '../testing'

/**
 * Opens a conversation in three steps: the visitor enters the list, is selected, and then the
 * conversation arrives. The changes go only into the loaded session, not into the one that the
 * list was given. Calling it again for the same visitor plays a reload.
 */
function open(visitorid: string, changes = {}, messages: Message[] = []) {
  JSChat.updateSessions([session(visitorid)])
  JSChat.selectVisitor(visitorid)
  JSChat.loadConversationCompleted({
    Session: session(visitorid, changes),
    Visitorid: visitorid,
    Messages: messages,
  })
}

const shown = () => stream.value.filter(isMessage).map((entry) => entry.message)
/**
 * The content is JSON, and the extra inside it is JSON text once more, so extraOf has to parse
 * twice.
 */
const contentOf = (sent: unknown) =>
  JSON.parse((sent as Message).content) as { content: string; extra: string }
const extraOf = (sent: unknown) => JSON.parse(contentOf(sent).extra) as MessageExtra

/**
 * Waiting one microtask lets work that sendText starts without awaiting it move on before the test
 * looks at the result.
 */
async function write(text: string) {
  inputSection.setValue(text)
  JSChat.sendText()
  await Promise.resolve()
}

describe('a text', () => {
  it('is shown, sent and told in the list at once', async () => {
    const { told } = await openWorkbench()
    JSChat.updateSessions([session('b')])
    open('a')
    JSChat.updateSessions([session('c')])
    await write('hello\nyou')
    expect(contentOf(told('sendText')[0]![1]).content).toBe('hello\nyou')
    // No answer has come yet: seqid 0 and state 1 mark a message that is still on its way.
    expect(shown()[0]).toMatchObject({ visitorid: 'a', seqid: 0, state: 1 })
    // The message keeps its line break, while the one-line preview in the list shows a space
    // instead.
    expect(findItem('a')!.session.lastmsg).toBe('hello you')
    expect(inputSection.getValue()).toBe('')
  })

  // A Chinese character counts 1 and a Latin letter half: 1,000 characters or 2,000 letters just
  // reach the limit of 1,000, and one letter more goes beyond it.
  it.each([
    ['字'.repeat(1_000), true],
    ['a'.repeat(2_000), true],
    [`${'字'.repeat(1_000)}a`, false],
    ['', false],
  ])('of %s goes out: %s', async (text, leaves) => {
    const { told } = await openWorkbench()
    open('a')
    await write(text)
    expect(told('sendText')).toHaveLength(leaves ? 1 : 0)
    // A text that is turned away stays in the box, so the agent can shorten it.
    expect(inputSection.getValue()).toBe(leaves ? '' : text)
  })

  it('keeps the picture and the link of one that is worded anew, or asks before they go', async () => {
    const { told } = await openWorkbench()
    const content = JSON.stringify({ content: 'Our <a href="https://x.cn">oak</a> sofa<img src="a.png">' })
    const own = message('a', 7, { msgtype: msgType.operatormsg, sender: 1, content })
    open('a', {}, [own])
    const reword = async (text: string) => {
      JSChat.onMsgBtnClick({ act: 'reedit', msgid: '7' })
      await write(text)
    }
    // Each call is told as name, callback and change; the new markup is in the third.
    const sent = () => told('editMsg').map(([, , change]) => (change as { content: string }).content)
    await reword('Our oak chair')
    // Only the unmarked word "sofa" was replaced, so the link around "oak" and the picture
    // survive.
    expect(sent()).toEqual(['Our <a href="https://x.cn">oak</a> chair<img src="a.png">'])
    // The answer brings back the original message, so the next rewording again starts from one
    // with a link and a picture.
    JSChat.editMsgCompleted({ code: 0, msg: own })
    await reword('Sold out')
    // "Sold out" no longer holds the linked word "oak". The single edit is still the first one,
    // and the text waits in the box until the question is answered.
    expect(sent()).toHaveLength(1)
    expect(inputSection.getValue()).toBe('Sold out')
    prompts.question!.onOk()
    expect(sent().at(-1)).toBe('Sold out')
    expect(inputSection.getValue()).toBe('')
    JSChat.editMsgCompleted({ code: 0, msg: own })
  })

  it('changes an earlier one, except in notes and anonymous replies', async () => {
    const { told } = await openWorkbench()
    const own = message('a', 7, { msgtype: msgType.operatormsg, sender: 1 })
    open('a', {}, [own])
    inputSection.setEditReply({ act: 'edit', msgid: '7', content: 'old' })
    await write('new')
    expect(told('editMsg')).toEqual([
      ['editMsg', 'JSChat.editMsgCompleted', { visitorid: 'a', msgid: '7', content: 'new' }],
    ])
    // A failed edit gives the agent both the text and the edit banner back, so that it can be
    // tried again.
    JSChat.editMsgCompleted({ code: 5 } as never)
    expect(prompts.toast?.text).toBe('编辑消息失败！')
    expect([inputSection.getValue(), inputSection.getEditReply()?.msgid]).toEqual(['new', '7'])
    JSChat.editMsgCompleted({ code: 0, msg: { ...own, content: '{"content":"new"}' } })
    expect(shown()[0]!.content).toBe('{"content":"new"}')

    inputSection.setEditReply({ act: 'edit', msgid: '7', content: 'old' })
    // The inside tab is second in the list of tabs, which gives replytype 1. Only replytype 0
    // edits, so the text leaves through sendText as a new note, despite the edit banner.
    inputSection.tab = 'inside'
    await write('note')
    expect(extraOf(told('sendText')[0]![1]).replytype).toBe(1)
  })

  it('that was refused is marked, waits when the conversation is opened again, and can be sent again', async () => {
    const { told } = await openWorkbench()
    open('r')
    updateTransSettings({ sendtr: 1 })
    await write('hello')
    const { clientmsgid } = shown()[0]!
    open('b')
    // The refusal arrives while another conversation is open. It is matched by clientmsgid and
    // shows once the visitor is opened again.
    JSChat.onSendCompleted({ clientmsgid, state: 3 })
    open('r')
    expect(shown()).toMatchObject([{ clientmsgid, state: 3 }])
    updateTransSettings({ sendtr: 0 })
    JSChat.sendAgain(shown()[0]!)
    expect(shown()).toMatchObject([{ clientmsgid, state: 1 }])
    // Both attempts carry the same clientmsgid, which ties them to one message.
    expect(told('sendText').map(([, again]) => (again as Message).clientmsgid)).toEqual([
      clientmsgid,
      clientmsgid,
    ])
    // The language is worked out anew for each attempt: translation was on at first and had been
    // switched off before the second.
    expect(told('sendText').map(([, again]) => extraOf(again).to_lang)).toEqual(['en', undefined])
    // The stored message has the same clientmsgid and so replaces the local one instead of
    // standing beside it.
    open('r', {}, [message('r', 3, { clientmsgid, msgtype: msgType.operatormsg, sender: 1 })])
    expect(shown()).toMatchObject([{ msgid: '3' }])
  })

  it('stands between failed files as they were written, also after a reload', async () => {
    await openWorkbench()
    open('f')
    // The state is an index into the upload states: 3 stands for failed and 0 for connecting.
    const sendFile = (id: string, createtime: number, state: number) =>
      JSChat.onUploading({
        ...message('f', 0, { msgid: id, clientmsgid: id, msgtype: msgType.operatormsg, createtime }),
        contenttype: contentType.sliceupload,
        content: JSON.stringify({ id, name: 'plan.pdf', size: 8, state }),
      })
    await write('as you see')
    const { clientmsgid, createtime } = shown()[0]!
    JSChat.onSendCompleted({ clientmsgid, state: 3 })
    // This file is reported after the text but was created 1 ms before it. Its place must
    // therefore come from createtime, not from the order of arrival.
    sendFile('before', createtime - 1, 3)
    sendFile('after', createtime + 1, 3)
    sendFile('moving', createtime + 3, 0)
    // The stored message lies at +2 ms, between "after" at +1 and "moving" at +3. Its own
    // clientmsgid doesn't matter here, so any value is accepted.
    open('f', {}, [message('f', 3, { createtime: createtime + 2 })])
    expect(shown().map(({ clientmsgid }) => clientmsgid)).toEqual([
      'before',
      clientmsgid,
      'after',
      expect.anything(),
      'moving',
    ])
    expect(stream.value.filter(isMessage).map(({ upload }) => upload?.state)).toEqual([
      'failed',
      undefined,
      'failed',
      undefined,
      'connecting',
    ])
  })

  it('goes out in the language of its customer, or the one chosen for them, and as typed in the agent’s own', async () => {
    const { told } = await openWorkbench()
    open('ja', { lng: 'ja' })
    // The agent's own language is cn, so a text for a customer with lng cn needs no translation.
    updateTransSettings({ sendtr: 1, tgtlang: 'cn' })
    const goesTo = async (visitorid: string, lng: string) => {
      open(visitorid, { lng })
      await write('hello')
      return extraOf(told('sendText').at(-1)![1]).to_lang
    }
    expect(await goesTo('ja', 'ja')).toBe('ja')
    expect(await goesTo('vi', 'vi')).toBe('vi')
    expect(await goesTo('cn', 'cn')).toBeUndefined()
    // With no language known and none chosen, English is the fallback.
    expect(await goesTo('unknown', '')).toBe('en')
    // Chosen while a customer without a language is open: it leaves ja alone, but "another", who
    // has no language either, gets ko below.
    updateTransSettings({ srclang: 'ko' })
    expect(await goesTo('ja', 'ja')).toBe('ja')
    // Chosen while ja is open, so it holds for that customer alone: vi keeps its own language, and
    // ja gets en even after being opened again.
    updateTransSettings({ srclang: 'en' })
    expect(await goesTo('vi', 'vi')).toBe('vi')
    expect(await goesTo('ja', 'ja')).toBe('en')
    expect(await goesTo('another', '')).toBe('ko')
    // A language that becomes known later takes precedence over the ko used until then.
    JSChat.updateVisitorInfo(session('another', { lng: 'th' }))
    await write('hello')
    expect(extraOf(told('sendText').at(-1)![1]).to_lang).toBe('th')
  })

  it('goes out as it stands where the agent has had it translated before, and corrected it', async () => {
    const { told, answers } = await openWorkbench()
    open('a', { lng: 'en' })
    updateTransSettings({ sendtr: 1, tgtlang: 'cn' })
    answers.translate = () => ({ code: 0, data: { content: 'One moment' } })
    const languages = () => told('sendText').map(([, sent]) => extraOf(sent).to_lang)
    const writeAfter = async (text: string) => {
      inputSection.setValue('稍等')
      await translateDraft()
      await write(text)
    }
    // The first text is the translation itself and the second a light correction, so neither is
    // translated again. The third still holds Chinese, and the text after the loop had no
    // translation before it; both go out with en.
    for (const text of ['One moment', 'One short moment', 'One moment，稍等']) await writeAfter(text)
    await write('Here it is')
    expect(languages()).toEqual([undefined, undefined, 'en', 'en'])
  })

  it('that was refused can be worded anew or taken away on every channel, without the service', async () => {
    const { told, sent } = await openWorkbench()
    open('r', { accessway: accessway.line })
    const acts = () => JSChat.getMsgBtns(shown()[0]!).map(({ act }) => act)
    const refuse = async (text: string) => {
      await write(text)
      JSChat.onSendCompleted({ clientmsgid: shown().at(-1)!.clientmsgid, state: 3 })
      return shown().at(-1)!.msgid
    }
    inputSection.tab = 'inside'
    const first = await refuse('frist')
    expect(acts()).toEqual(['copy', 'forward', 'translate', 'undo', 'reedit'])
    // The tab is changed on purpose, to show that rewording brings back the one the message was
    // written under.
    inputSection.tab = 'normal'
    JSChat.onMsgBtnClick({ act: 'reedit', msgid: first })
    // A note stays one.
    expect([inputSection.getValue(), inputSection.tab]).toEqual(['frist', 'inside'])
    await write('first')
    expect(shown().map((one) => contentOf(one).content)).toEqual(['first'])
    // The new message keeps the replytype of the note and carries no trace of the edit.
    expect(extraOf(told('sendText').at(-1)![1])).toEqual({ replytype: 1 })

    const second = await refuse('second')
    JSChat.onMsgBtnClick({ act: 'undo', msgid: second })
    expect(shown().map((one) => contentOf(one).content)).toEqual(['first'])
    // Taking the refused text away also ends the warning and sets the preview in the list back to
    // the message before it.
    expect([refusedTo('r'), findItem('r')!.session.lastmsg]).toEqual([undefined, 'first'])
    expect(sent.filter(([name]) => ['undoMsg', 'editMsg'].includes(String(name)))).toEqual([])

    const third = await refuse('third')
    open('b')
    open('r', {}, [message('r', 1), message('r', 2, { createtime: Date.now() + 1_000 })])
    // The filter leaves out "first", which is still unanswered with seqid 0 and state 1. The
    // refused text stands between the stored ones by its time.
    expect(shown().flatMap(({ msgid, seqid, state }) => (seqid || state === 3 ? msgid : []))).toEqual([
      '1',
      third,
      '2',
    ])
  })

  it('that was refused warns until the agent writes on, and stays with its conversation', async () => {
    await openWorkbench()
    open('p', { sessionid: 'first' })
    const finish = async (text: string, state: number) => {
      await write(text)
      JSChat.onSendCompleted({ clientmsgid: shown().at(-1)!.clientmsgid, state })
      return Boolean(refusedTo('p'))
    }
    const texts = () => shown().map((one) => contentOf(one).content)
    expect(await finish('lost', 3)).toBe(true)
    // While the warning stands, the refused text is also shown in the visitor's next conversation.
    // Once "found" has gone out, it shows only in the conversation it was written in.
    open('p', { sessionid: 'second' })
    expect(texts()).toEqual(['lost'])
    expect(await finish('found', 1)).toBe(false)
    open('p', { sessionid: 'first' })
    expect(texts()).toEqual(['lost'])
    open('p', { sessionid: 'third' })
    expect(texts()).toEqual([])
  })

  it('outlasts the page until the service has it, and is left to the agent when it comes late', async () => {
    const { told } = await openWorkbench()
    open('k')
    await write('hello')
    const { clientmsgid } = shown()[0]!
    // The outbox is shared by all visitors, so only the entries of this one are compared.
    const kept = () =>
      (storage.get<{ message: Message }[]>('outbox') ?? []).filter(({ message }) => message.visitorid === 'k')
    const [sent] = kept()
    // Completing the message empties the outbox. The saved copy is then put back with the wanted
    // time, and initCacheSessions plays the start of a new page.
    const reload = (createtime: number) => {
      JSChat.onSendCompleted({ clientmsgid, state: 1 })
      expect(kept()).toEqual([])
      storage.set('outbox', [{ ...sent, message: { ...sent!.message, createtime } }])
      JSChat.initCacheSessions([session('k')])
      const again = told('sendText').filter(([, message]) => (message as Message).clientmsgid === clientmsgid)
      return [again.length, Boolean(refusedTo('k'))]
    }
    // A fresh message is sent a second time by itself, without a warning.
    expect(reload(Date.now())).toEqual([2, false])
    // One that is an hour old isn't sent again: the count stays at 2, and it is marked as refused
    // for the agent to decide.
    expect(reload(Date.now() - 3_600_000)).toEqual([2, true])
  })
})

it('sends what took its time to the visitor for whom it was made', async () => {
  const { told } = await openWorkbench()
  open('a')
  const target = JSChat.currentTarget()!
  open('b')
  // The target was taken while "a" was open, so the voice goes there and the stream of "b" stays
  // empty.
  JSChat.sendVoice(target, 'voice.mp3', 4)
  expect(told('sendMsg')[0]![1]).toMatchObject({ visitorid: 'a' })
  expect(shown()).toEqual([])
  expect(findItem('a')!.session.lastmsg).toBe('[VOICE]')
})

describe('quick replies', () => {
  // Kinds 6 and 7 are tried as well, though no channel in the table accepts them.
  const kinds = [0, 1, 2, 3, 4, 5, 6, 7]
  it.each([
    ['web', '0 1 2 3 4 5'],
    ['messenger', '0 2'],
    ['wxshop', '0 2 5'],
    ['mp', '0 2 3 4 5'],
    ['wework', '0 2 3 5'],
  ] as const)('on %s are of the kinds %s', async (channel, accepted) => {
    await openWorkbench()
    open('a', { accessway: accessway[channel] })
    expect(kinds.filter(JSChat.fastreplyCanSend).join(' ')).toBe(accepted)
  })

  it('are kept from conversations in which the agent may not write', async () => {
    await openWorkbench('k5')
    open('a', ofColleague('a'))
    expect(JSChat.fastreplyCanSend(0)).toBe(false)
  })

  it('carry their buttons, and line breaks as markup, to the visitor who was open at the click', async () => {
    const { told, answers } = await openWorkbench()
    open('a')
    const reply = { id: 3, contenttype: 0, content: 'a\r\nb', buttons: '[{"title":"ok"}]' }
    answers.getFastreply = () => reply as FastReply
    // Not awaited yet, so that the conversation changes while the reply is still being fetched.
    const sending = JSChat.fastreplyActions('send', 3)
    open('b')
    await sending
    const sent = told('sendText')[0]![1]
    expect(sent).toMatchObject({ visitorid: 'a' })
    expect(contentOf(sent).content).toBe('a<br>b')
    expect(extraOf(sent)).toEqual({ replytype: 0, buttons: [{ title: 'ok' }] })
  })
})
