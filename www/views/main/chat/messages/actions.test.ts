/*
 * Runs the menu of a message, the actions behind it and the read marks against a workbench whose
 * host is simulated. Calls enter through JSChat, as clicks and as the host's answers, and the
 * results are read from the input box, the stream and the list of calls sent to the host. The
 * clock is fake, so the ages of messages are exact. Tests of actions first open a conversation
 * that already holds the messages concerned, because a click finds its message by id there.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { mergeConfig } from '@/www/shared/config/config'
import { prompts } from '@/www/shared/prompts'
import { message, session } from '@/www/shared/messages/testing'
import { inputSection } from '../input/inputSection'
import { JSChat } from '../JSChat'
import { findEntry, MessageEntry } from '../stream/stream'
import { openWorkbench } from '../testing'
import { readMarkOf } from './marks'
import { translationOf } from './translation'

const { operatormsg } = msgType
const MINUTE = 60_000

// The clock starts at minute 100, so a createtime of up to 31 minutes ago is still a positive
// time.
beforeEach(() => void vi.useFakeTimers({ now: 100 * MINUTE }))
afterEach(() => void vi.useRealTimers())

/**
 * The changes are spread last, so they can replace even the content built from the first argument,
 * as the note among the read marks does.
 */
const ofAgent = (content: object, changes: Partial<Message> = {}) =>
  message('a', 1, {
    msgtype: operatormsg,
    sender: 1,
    createtime: Date.now(),
    content: JSON.stringify(content),
    ...changes,
  })

/** Opens a conversation of that channel with these messages. */
async function open(channel: number, messages: Message[] = [], changes = {}) {
  // The order matters: the session has to be in the list and its visitor selected before the
  // loaded conversation arrives for it. The recall limit of 2 minutes is what the tests of time
  // below count on.
  const workbench = await openWorkbench()
  mergeConfig({ ChatMessageUndo: { enable: true, timespan: 2 } })
  JSChat.initCacheSessions([session('a')])
  JSChat.selectVisitor('a')
  const Session = session('a', { accessway: channel, ...changes })
  JSChat.loadConversationCompleted({ Session, Visitorid: 'a', Messages: messages })
  return workbench
}

/**
 * The acts are joined in the order of the buttons, so a comparison with the whole string also pins
 * the order of the menu.
 */
const offered = (message: Message) =>
  JSChat.getMsgBtns(message)
    .map(({ act }) => act)
    .join(' ')

describe('what a message offers', () => {
  // The reply type is a string here and a number in the read mark test; both forms have to count
  // as a note. A note loses reply and reedit, but can still be recalled.
  const note = { content: 'x', extra: '{"replytype":"1"}' }
  it.each<[string, number, Message, string]>([
    ['an own text', accessway.web, ofAgent({ content: 'x' }), 'copy reply forward translate undo reedit'],
    [
      'a colleague’s text',
      accessway.web,
      ofAgent({ content: 'x' }, { sender: 2 }),
      'copy reply forward translate reedit',
    ],
    ['a note for colleagues', accessway.web, ofAgent(note), 'copy forward translate undo'],
    ['a visitor’s text', accessway.web, message('a', 1), 'copy reply forward translate'],
    ['a text in WhatsApp', accessway.whatsapp, ofAgent({ content: 'x' }), 'copy forward translate'],
    [
      'a picture',
      accessway.web,
      message('a', 1, { contenttype: contentType.img }),
      'copy reply forward view saveas',
    ],
    ['a voice', accessway.web, message('a', 1, { contenttype: contentType.voice }), ''],
  ])('%s', async (_, channel, shown, acts) => {
    // The channel comes from the open conversation, not from the message, so one has to be open
    // before the buttons are asked for.
    await open(channel)
    // The table is built while the tests are collected, before the fake clock starts. Its messages
    // carry the real time, so createtime is set anew here to make them zero minutes old.
    expect(offered({ ...shown, createtime: Date.now() })).toBe(acts)
  })

  it('ends with the time for recall and editing', async () => {
    await open(accessway.web)
    const after = (minutes: number) =>
      offered(ofAgent({ content: 'x' }, { createtime: Date.now() - minutes * MINUTE }))
    // Only whole minutes count: 2.99 is 2 and within the limit of 2, while 3 is beyond it. In the
    // same way 30.9 counts as 30 and may still be edited, and 31 may not.
    expect(after(2.99)).toContain('undo')
    expect(after(3)).not.toContain('undo')
    expect(after(30.9)).toContain('reedit')
    expect(after(31)).not.toContain('reedit')
    // A timespan of 0 does not forbid recall: a message two minutes old can still be taken back.
    mergeConfig({ ChatMessageUndo: { enable: true, timespan: 0 } })
    expect(after(2)).toContain('undo')
    // Switched off, recall is missing even at zero minutes, whatever the timespan says.
    mergeConfig({ ChatMessageUndo: { enable: false, timespan: 9 } })
    expect(after(0)).not.toContain('undo')
  })
})

describe('actions', () => {
  // The edited wording wins over the content: the actions work with "a", a line break and "b",
  // never with "old".
  const edited = ofAgent({ content: 'old', extra: '{"edited_content":"a<br>b"}' })

  it('copy and write anew what the message says now', async () => {
    const { sent } = await open(accessway.web, [edited])
    JSChat.onMsgBtnClick({ act: 'copy', msgid: '1' })
    expect(sent.at(-1)).toEqual(['copyContent', 'a\nb'])
    JSChat.onMsgBtnClick({ act: 'reedit', msgid: '1' })
    expect(inputSection.getEditReply()).toEqual({ act: 'edit', msgid: '1', content: 'a\nb' })
    expect(inputSection.getValue()).toBe('a\nb')
  })

  it('write anew: what stood in the box comes back afterwards', async () => {
    await open(accessway.web, [edited])
    // A function, since tab, text and banner have to be read afresh after each step.
    const held = () => [inputSection.tab, inputSection.getValue(), inputSection.getEditReply()?.act]
    inputSection.tab = 'inside'
    inputSection.setValue('half a note')
    const begun = ['inside', 'half a note', undefined]
    JSChat.onMsgBtnClick({ act: 'reedit', msgid: '1' })
    // Giving up the new wording restores both the tab and the half-written note, not just the
    // text.
    inputSection.clearEditReply()
    expect(held()).toEqual(begun)
    JSChat.onMsgBtnClick({ act: 'reedit', msgid: '1' })
    inputSection.setValue('new')
    // Sending frees the box at once, before any answer, so the note is back while the edit is
    // still under way.
    JSChat.sendText()
    expect(held()).toEqual(begun)
    // This refusal puts the new wording back together with its banner, so that the next sending is
    // again an edit of the same message.
    JSChat.editMsgCompleted({ code: 1017 } as never)
    expect(held()).toEqual(['normal', 'new', 'edit'])
    JSChat.sendText()
    // By now the message is too old: the new words are a text like any other.
    JSChat.editMsgCompleted({ code: 1037 } as never)
    // The banner is gone but the note is still held back: it returns only when the box takes it
    // up, after the new words have had their turn.
    expect(held()).toEqual(['normal', 'new', undefined])
    inputSection.takeUp()
    expect(held()).toEqual(begun)
  })

  it('recall: a refusal leaves the message, consent removes it here and elsewhere', async () => {
    const { sent } = await open(accessway.web, [
      edited,
      ofAgent({ content: 'x' }, { msgid: '2', clientmsgid: 'c' }),
    ])
    JSChat.onMsgBtnClick({ act: 'undo', msgid: '1' })
    // The host is told the name of the function to call with its answer; until that call the
    // message stays in the stream.
    expect(sent.at(-1)).toEqual(['undoMsg', 'JSChat.undoMsgCompleted', 'a', '1'])
    JSChat.undoMsgCompleted({ code: 1, msgid: '1' })
    expect([findEntry('1')?.message.msgid, prompts.toast?.text]).toEqual(['1', '撤回消息失败！'])
    // Begins a new wording of the very message whose recall is then granted. The typed words
    // survive that, only the banner that ties them to the message goes.
    JSChat.onMsgBtnClick({ act: 'reedit', msgid: '1' })
    JSChat.undoMsgCompleted({ code: 0, msgid: '1' })
    expect([inputSection.getValue(), inputSection.getEditReply()]).toEqual(['a\nb', undefined])
    // A recall made elsewhere names the client's id, so the entry with msgid 2 has to be found by
    // "c".
    JSChat.onUndoMsg({ undoclientid: 'c' })
    expect([findEntry('1'), findEntry('2')]).toEqual([undefined, undefined])
    // Quotes are drawn from there.
    expect(JSChat.currentMessages.size).toBe(0)
  })

  it('translate: the answer replaces the wait, and so does a failure', async () => {
    const { answers } = await open(accessway.web, [message('a', 1)])
    const entry = findEntry('1')!
    JSChat.onMsgBtnClick({ act: 'translate', msgid: '1' })
    expect(entry.translation).toBe('running')
    // The translation arrives in a call of its own and not as the result of the request, so the
    // test plays the host here.
    JSChat.onTranslated({ msgid: '1', code: 0, translate: 'Text' })
    expect([entry.translation, entry.message.translate]).toEqual([undefined, 'Text'])
    expect(translationOf(entry)).toBe('Text')
    // As a colleague reads it.
    JSChat.onTranslated({ msgid: '1', code: 0, translate: 'テキスト', translatelng: 'ja' })
    // The text is stored, but its language is not the one this agent translates into, so nothing
    // is shown below the message.
    expect(translationOf(entry)).toBe('')
    answers.batchTranslate = () => Promise.reject(new Error('offline'))
    JSChat.onMsgBtnClick({ act: 'translate', msgid: '1' })
    // The rejected request is handled asynchronously, so the failure shows only some moments after
    // the click.
    await vi.waitFor(() => expect(entry.translation).toBe('failed'))
  })
})

describe('read marks', () => {
  // The visitor has read up to number 5. A message numbered 6 is therefore unread, and so is one
  // numbered 0, which has no place in the order yet. No mark at all is something else than unread:
  // it stands where reading can't be known.
  it.each<[string, Partial<Message>, object, string | undefined]>([
    ['what the visitor has read', {}, {}, 'isread'],
    ['what came later', { seqid: 6 }, {}, 'isunread'],
    ['what the service has not stored yet', { seqid: 0 }, {}, 'isunread'],
    ['a note for colleagues', { content: '{"extra":"{\\"replytype\\":1}"}' }, {}, undefined],
    ['an earlier conversation', { id: 9 }, {}, undefined],
    ['a robot’s conversation', {}, { currentoperatortype: 1 }, undefined],
    ['a channel that does not tell', {}, { accessway: accessway.line }, undefined],
  ])('%s', async (_, changes, conversation, mark) => {
    await open(accessway.web, [], { maxseqid: 5, ...conversation })
    expect(readMarkOf(new MessageEntry('right', ofAgent({}, changes)))).toBe(mark)
  })
})
