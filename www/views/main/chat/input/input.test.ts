/*
 * Tests the reply box together with its surroundings: drafts, tabs, files, keys, rewritten texts,
 * voices and work orders. The modules run against two mocks, `invoke` for requests that return a
 * promise and `send` for messages whose answers come separately. Those answers are given by
 * calling the completing functions by hand. So a test can open another visitor between a request
 * and its answer, and check that nothing reaches the wrong one. Before each test both visitors,
 * anna and ben, are emptied, and anna is left open.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { accessway, contentType, visitorStatus } from '@/contract/enums'
import type { MessageExtra, OutgoingMessage } from '@/contract/message'
import type { FastReply } from '@/contract/quickReplies'
import type { Session } from '@/contract/session'
import type { WorkOrder } from '@/contract/workOrders'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { shortcuts } from '@/www/shared/replyBox/shortcuts'
import { prompts } from '@/www/shared/prompts'
import { sessionSummary } from '../dialogs/sessionSummary'
import { detail } from '../../workorder/detail'
import { beginReply, inputSection as orderBox } from '../../workorder/replying'
import { JSChat } from '../JSChat'
import { fillList, listed } from '../list/items'
import { setStates, updateSession, updateSessions } from '../list/sessions'
import { openChat } from '../openChat'
import { loadConversationCompleted, selectVisitor } from '../opening'
import {
  fastreplyActions,
  findFastreplyByHotkeysSuccess,
  loadSelfFastreplyCompleted,
} from '../panels/quickReply'
import { onScreencutSuccess, sendText } from '../sending/sendText'
import { currentTarget } from '../sending/target'
import { speech } from '../speech/speech'
import { synthesisHistory } from '../speech/synthesisHistory'
import { aiAssistant } from './aiAssistant'
import { inputSection } from './inputSection'
import { onBoxKey } from './keys'
import { addFiles, pastedFiles } from './pastedFiles'
import { onPaste } from './pasting'
import { recordingToText, sendRecording } from './recordedVoice'
import { inviteScore, sendScreencut } from './tools'
import { useBox } from './textBox'
import { translateDraft } from './translating'
import { replyTabs } from './writing'

const ME = 7
const send = vi.fn()
const invoke = vi.fn()

/**
 * By default a chat that this agent serves. The sessionid is made of the name, as in 'anna1'; a
 * test that gives another one begins a new conversation with the same visitor.
 */
const session = (visitorid: string) =>
  ({
    visitorid,
    sessionid: `${visitorid}1`,
    accessway: accessway.web,
    status: visitorStatus.chat,
    currentoperatorid: ME,
    currentoperatortype: 0,
    chatoperatorids: String(ME),
    stagids: '',
    tagids: '',
    maxseqid: 0,
  }) as Session

/**
 * The second half of opening. selectVisitor alone leaves the conversation without its answer, a
 * state that some tests need.
 */
const answerOpening = (visitorid: string) =>
  loadConversationCompleted({ Session: session(visitorid), Visitorid: visitorid, Messages: [] })

function open(visitorid: string): void {
  selectVisitor(visitorid)
  answerOpening(visitorid)
}

/**
 * The operation is the second argument of `send` and the request the third.
 */
const sentTo = (operation: string) =>
  send.mock.calls.filter(([, name]) => name === operation).map(([, , request]) => request as OutgoingMessage)

/**
 * Calls the handler directly, so no element needs the focus.
 */
const press = (key: string, keys: KeyboardEventInit = {}) =>
  onBoxKey(new KeyboardEvent('keydown', { key, ...keys }))

beforeEach(() => {
  // Requests that a test doesn't prepare get an empty list; after the reset alone they would get
  // undefined instead of a promise.
  invoke.mockReset().mockResolvedValue([])
  useTransport({ invoke, send })
  mergeConfig({
    OperatorInfo: { id: ME, groupid: 1 } as never,
    RolePermissions: 'k1,k5,k6',
    UserSetting: { displayInputState: 1 } as never,
    UploadMaxSize: 100,
  })
  openChat.selected = ''
  updateSessions([session('anna'), session('ben')])
  // Drafts are kept per visitor for as long as the module lives, so they outlast a test. The box
  // works on the open visitor, which is why each one is opened before it is emptied.
  for (const visitorid of ['anna', 'ben']) {
    open(visitorid)
    inputSection.empty()
    inputSection.clearPastedFiles()
    inputSection.clearEditReply()
    inputSection.switchNormal()
  }
  open('anna')
  // Drops what the preparation itself has sent, so that tests count only their own messages.
  send.mockClear()
  prompts.toast = undefined
})

it('keeps a draft with its visitor, also while the next conversation is being opened', () => {
  inputSection.setValue('for anna')
  // ben is selected but his conversation hasn't arrived. The box is his already, and the answer
  // must not wipe what is typed until then.
  selectVisitor('ben')
  expect(inputSection.getValue()).toBe('')
  inputSection.setValue('for ben')
  answerOpening('ben')
  expect(inputSection.getValue()).toBe('for ben')
  sendText()
  expect(sentTo('sendText')).toMatchObject([{ visitorid: 'ben' }])
  // The banner is set for ben, so it must be gone when anna opens with her own draft.
  inputSection.setEditReply({ act: 'reply', msgid: 'm1', content: 'hello' })
  open('anna')
  expect(inputSection.getValue()).toBe('for anna')
  expect(inputSection.getEditReply()).toBeUndefined()
})

it('keeps a note a note, whoever is answered meanwhile and whatever list is shown', () => {
  const sent = () =>
    sentTo('sendText').map(({ visitorid, content }) => {
      // The content is JSON, and its `extra` is JSON in a string once more, hence two steps.
      const { content: text, extra } = JSON.parse(content) as { content: string; extra: string }
      return [visitorid, text, (JSON.parse(extra) as MessageExtra).replytype]
    })
  inputSection.tab = 'inside'
  inputSection.setValue('a difficult one')
  open('ben')
  inputSection.setValue('good morning')
  sendText()
  // An empty list shows that the note doesn't depend on anna's entry there.
  fillList([])
  send.mockClear()
  open('anna')
  expect([inputSection.tab, inputSection.getValue()]).toEqual(['inside', 'a difficult one'])
  // Putting the waiting note back into the box isn't typing, and anna must not be told of any.
  expect(sentTo('inputting')).toEqual([])
  // A reply to a message is begun while the note waits. It must not make an answer of the note,
  // which still leaves with replytype 1.
  JSChat.onMsgBtnClick({ act: 'reply', msgid: '1' })
  sendText()
  expect(sent()).toEqual([['anna', 'a difficult one', 1]])
  open('ben')
  open('anna')
  expect(inputSection.tab).toBe('inside')
  open('ben')
  // Within one conversation the tab is remembered, but the choice ends with the sessionid: 'the
  // next' instead of 'anna1' brings back 'normal'.
  updateSessions([{ ...session('anna'), sessionid: 'the next' }])
  open('anna')
  expect(inputSection.tab).toBe('normal')
})

it('keeps files with their visitor, and those for a note in the note', () => {
  inputSection.tab = 'inside'
  addFiles([new File(['x'], 'bill.png')])
  open('ben')
  expect([pastedFiles.value, inputSection.tab]).toEqual([[], 'normal'])
  // Here the new conversation doesn't bring back 'normal', because a file is waiting. Otherwise a
  // file meant for colleagues would go to the customer.
  updateSessions([{ ...session('anna'), sessionid: 'the next' }])
  open('anna')
  expect([pastedFiles.value.length, inputSection.tab]).toEqual([1, 'inside'])
})

it('goes on with the draft of a work order for the same customer, and never changes for whom it is', () => {
  inputSection.tab = 'inside'
  inputSection.setValue('a difficult one')
  // The text takes its tab along, so a note begun in the chat is still a note in the work order.
  beginReply({ id: 1, visitorid: 'anna' } as WorkOrder)
  expect([orderBox.tab, orderBox.text]).toEqual(['inside', 'a difficult one'])
  Object.assign(detail, { open: true, current: { id: 1, visitorid: 'anna' } })
  orderBox.chooseTab('normal')
  orderBox.setValue('on its way')
  // The way back: the chat takes over the text and the tab as they were left in the work order.
  inputSection.resume()
  expect([inputSection.tab, inputSection.getValue()]).toEqual(['normal', 'on its way'])
  // A text that replaces a sent one is no new answer.
  inputSection.setEditReply({ act: 'edit', msgid: 'm1', content: 'on its way' })
  beginReply({ id: 1, visitorid: 'anna' } as WorkOrder)
  expect(orderBox.text).toBe('')
  // The detail is shared by the whole module and isn't reset before each test.
  detail.open = false
})

it('offers only what fits: no note between colleagues, and no other name once nobody else serves', () => {
  // While a colleague serves, 'anonym' can be chosen. When nobody serves any more, the chosen tab
  // itself must change, not only the list of tabs.
  updateSession({ ...session('anna'), currentoperatorid: 71 })
  inputSection.tab = 'anonym'
  updateSession({ ...session('anna'), status: visitorStatus.visit, currentoperatorid: 0 })
  expect([inputSection.tab, replyTabs.value]).toEqual(['normal', ['normal', 'inside']])
  updateSession({ ...session('anna'), accessway: accessway.colleague })
  expect(replyTabs.value).toEqual(['normal'])
})

describe('an answer that comes when another visitor is open', () => {
  const recording = { bytes: new Uint8Array(3), playlength: 2 }
  const text = { code: 0, data: { content: 'an answer for anna' } }

  // Each row holds a name, the answer that comes late, and the call that asks for it.
  it.each<[string, unknown, () => unknown]>([
    ['a translation', text, translateDraft],
    ['another tone', text, () => aiAssistant.adjustTone('kind')],
    ['a corrected text', text, aiAssistant.correctGrammar],
    ['a summary', text, aiAssistant.chatSummary],
    [
      'spoken words',
      { success: true, url: 'u', ...text },
      () => recordingToText(currentTarget()!, recording),
    ],
  ])('is dropped: %s', async (_what, answer, ask) => {
    inputSection.setValue('how are you')
    // The mock hands its resolver to `arrive`, so the test decides when the answer comes.
    let arrive = (_answer: unknown): void => undefined
    invoke.mockReturnValue(
      new Promise((resolve) => {
        arrive = resolve
      }),
    )
    // Not awaited yet: the answer is only given further down, and waiting here would never end.
    const done = ask()
    open('ben')
    inputSection.setValue('for ben')
    arrive(answer)
    await done
    // A late answer could end up in the box, in the summary dialog or in a message, depending on
    // the row, so all three are checked.
    expect(inputSection.getValue()).toBe('for ben')
    expect(sessionSummary.open).toBe(false)
    expect(sentTo('sendText')).toEqual([])
  })

  it('is dropped: a picture of the screen', () => {
    sendScreencut()
    open('ben')
    onScreencutSuccess('data:image/png;base64,AAAA')
    expect(pastedFiles.value).toEqual([])
    // The same picture is taken when nobody else was opened in between, which proves that the
    // switch was the reason for dropping it.
    sendScreencut()
    onScreencutSuccess('data:image/png;base64,AAAA')
    expect(pastedFiles.value).toHaveLength(1)
  })

  it('still sends voices, files and quick replies to the visitor they were made for', async () => {
    const voice = { success: true, url: 'u', playlength: 2 }
    const reply = { id: 1, contenttype: 0, content: 'hi' }
    // The quick reply is looked up by name; any other operation gets the answer of an upload.
    invoke.mockImplementation(async (_object, name) => (name === 'getFastreply' ? reply : voice))
    addFiles([new File(['x'], 'plan.pdf')])
    // Everything is begun while anna is open and awaited only after ben is, so each sender must
    // have noted its visitor at the start.
    const sending = [sendRecording(currentTarget()!, recording), fastreplyActions('send', 1)]
    sendText()
    open('ben')
    await Promise.all(sending)
    // The pasted file goes out with sendText, which gives no promise to wait for, so the test asks
    // until it has left.
    await vi.waitFor(() => expect(sentTo('sendPastedFile')).toHaveLength(1))
    expect(sentTo('sendPastedFile')[0]).toMatchObject({ visitorid: 'anna' })
    expect(sentTo('sendText')).toMatchObject([{ visitorid: 'anna' }])
    expect(sentTo('sendMsg')).toMatchObject([{ visitorid: 'anna', contenttype: contentType.voice }])
  })
})

it('invites a visitor to rate once, however often it is clicked before the answer', async () => {
  // A placeholder until the mock puts the resolver of the first request here.
  let answer = (_result: { code: number }) => {}
  invoke.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)))
  const first = inviteScore()
  // The first request is still open, so this call returns without making one of its own.
  await inviteScore()
  expect(invoke).toHaveBeenCalledTimes(1)
  answer({ code: 0 })
  await first
  invoke.mockResolvedValue({ code: 0 })
  // The lock ends with the answer: a later click asks again, which makes two requests in all.
  await inviteScore()
  expect(invoke).toHaveBeenCalledTimes(2)
})

it('leaves alone what the agent has changed while a text was rewritten, and tells of failures', async () => {
  inputSection.setValue('how are you')
  invoke.mockImplementation(async () => {
    // Changes the box during the request, after the draft was read and before the translation
    // arrives.
    inputSection.setValue('how are you today')
    return { code: 0, data: { content: 'Wie geht es dir' } }
  })
  await translateDraft()
  expect(invoke.mock.calls[0]![2]).toMatchObject({ content: 'how are you' })
  expect(inputSection.getValue()).toBe('how are you today')

  invoke.mockResolvedValue({ code: 1002 })
  await aiAssistant.simplifyLanguage()
  expect(prompts.toast?.style).toBe('error')
  expect(inputSection.getValue()).toBe('how are you today')
  // The failing answer is still in force, so speaking fails too, but it keeps the text that was
  // asked for.
  await speech.textToSpeech('v1')
  expect(speech.spoken).toMatchObject({ state: 'failed', text: 'how are you today' })

  const read = { id: 1, createtime: 1, audio: 'a.mp3', name: '', profile: '', remoteImage: '', text: '' }
  // The two recordings differ only in their duration, and one message leaves: the limit lies
  // between 60 and 61.
  for (const duration of [61, 60]) synthesisHistory.send({ ...read, duration })
  expect(sentTo('sendMsg')).toHaveLength(1)
})

describe('the keys of the text box', () => {
  // The columns are the name, the chosen send key, the pressed key with its modifiers, the text
  // left in the box and the number of messages. With 0 Enter sends and Ctrl+Enter breaks the line,
  // with 1 it is the other way round. While an input method is composing, Enter does neither.
  it.each<[string, 0 | 1, string, KeyboardEventInit, string, number]>([
    ['Enter sends', 0, 'Enter', {}, '', 1],
    ['Ctrl+Enter begins a line', 0, 'Enter', { ctrlKey: true }, 'hello\n', 0],
    ['Enter begins a line', 1, 'Enter', {}, 'hello\n', 0],
    ['Ctrl+Enter sends', 1, 'Enter', { ctrlKey: true }, '', 1],
    ['Enter chooses characters of an input method', 0, 'Enter', { isComposing: true }, 'hello', 0],
  ])('%s with send key %d', (_what, chosen, key, keys, text, sent) => {
    // The setting outlasts a row, so 0 has to be set as well.
    shortcuts.set('send', chosen)
    inputSection.setValue('hello')
    press(key, keys)
    expect(inputSection.getValue()).toBe(text)
    expect(sentTo('sendText')).toHaveLength(sent)
  })

  it('go on to the next conversation from an empty box, unless the window has a hot key of its own', () => {
    // The order is taken from the list itself, so the test doesn't depend on how it is sorted.
    const [first, second] = listed.value.map(({ visitorid }) => visitorid) as [string, string]
    open(first)
    // Blanks count as an empty box, so it is the Ctrl key alone that holds the first arrow back.
    inputSection.setValue('  ')
    press('ArrowDown', { ctrlKey: true })
    expect(openChat.selected).toBe(first)
    press('ArrowDown')
    expect(openChat.selected).toBe(second)
    answerOpening(second)
    inputSection.setValue('text')
    // Now there is text in the box, so the arrow is left to the cursor and the selection stays.
    press('ArrowUp')
    expect(openChat.selected).toBe(second)
  })

  it('look quick replies up by their hot keys, for the open conversation', () => {
    // The reply comes URI-encoded. Angle brackets, an empty line and a percent sign would show if
    // it were decoded twice or treated as markup.
    const text = 'Free for < 5 kg, paid for > 5 kg\n\n100%'
    const reply = { id: 1, contenttype: 0, content: encodeURIComponent(text) } as FastReply
    const box = document.createElement('textarea')
    // Connects the element with the box as the page does, so that inserted text comes back through
    // the input event.
    box.addEventListener('input', () => inputSection.onEntering(box.value))
    useBox(box)
    press('1', { ctrlKey: true, shiftKey: true, keyCode: 49 })
    press('c', { ctrlKey: true, keyCode: 67 })
    // Ctrl+C is no hot key of a reply and isn't looked up; the combination is the fourth argument.
    expect(send.mock.calls.map((call) => call[3])).toEqual(['Ctrl+Shift+1'])
    findFastreplyByHotkeysSuccess(reply)
    expect(inputSection.getValue()).toBe(text)
    press('1', { ctrlKey: true, shiftKey: true, keyCode: 49 })
    // The answer to the second lookup comes with ben open, so it must not be inserted there.
    open('ben')
    findFastreplyByHotkeysSuccess(reply)
    expect(inputSection.getValue()).toBe('')
    // Releases the element, or later tests would write into it.
    useBox(undefined)
  })

  it('end a conversation by the window’s hot key, unless a reply has the same', () => {
    const event = new KeyboardEvent('keydown', { key: 'j', ctrlKey: true, keyCode: 74 })
    const stop = vi.spyOn(event, 'stopPropagation')
    // No reply has Ctrl+J yet, so the event may go on to the window and its hot key.
    onBoxKey(event)
    expect(stop).not.toHaveBeenCalled()
    const reply = { contenttype: 0, content: 'hi', hotkeys: 'Ctrl+J' } as FastReply
    loadSelfFastreplyCompleted({ success: true, groups: [], replys: [reply] })
    // The same event again: only the loaded reply is new, so it must be what stops the event.
    onBoxKey(event)
    expect(stop).toHaveBeenCalled()
  })
})

it('tells the visitor of typing every four seconds, and never of internal notes', () => {
  // The four seconds are counted on a clock that the test moves itself.
  vi.useFakeTimers()
  const told = () => sentTo('inputting').length
  inputSection.onEntering('a')
  vi.advanceTimersByTime(3_900)
  inputSection.onEntering('ab')
  // An update of the session must not start the interval anew, or the next key would tell the
  // visitor too early.
  updateSessions([session('anna')])
  inputSection.onEntering('abc')
  expect(told()).toBe(1)
  // 3,900 and 100 milliseconds make the four seconds full, so the next key is told as the second
  // one.
  vi.advanceTimersByTime(100)
  inputSection.onEntering('abcd')
  expect(told()).toBe(2)
  // Long enough for another message to be due, so the silence that follows comes from the
  // half-written text and the note.
  vi.advanceTimersByTime(9_000)
  inputSection.onEntering('half-written', true)
  inputSection.tab = 'inside'
  inputSection.onEntering('note')
  inputSection.tab = 'normal'
  expect(told()).toBe(2)
  vi.useRealTimers()
})

it('takes pasted files that fit and refuses too many at once', () => {
  // The type is that of a picture for run.exe too, so that file can only be refused by its name.
  // large.pdf has 101 bytes, one more than the UploadMaxSize set before each test.
  const file = (name: string, size = 1) => new File(['x'.repeat(size)], name, { type: 'image/png' })
  addFiles([file('image.png'), file('run.exe'), file('large.pdf', 101)])
  // The general name image.png is replaced by one with digits, which tells several screenshots
  // apart.
  expect(pastedFiles.value.map((entry) => entry.file.name)).toEqual([
    expect.stringMatching(/^screenshot_\d+\.png$/),
  ])
  expect(prompts.toast?.style).toBe('error')
  // One file is held already, and 1 + 5 = 6 are too many. The five are refused as a whole, not
  // taken until the box is full; 1 + 4 = 5 fit.
  addFiles(['1', '2', '3', '4', '5'].map((name) => file(`${name}.png`)))
  expect(pastedFiles.value).toHaveLength(1)
  addFiles(['1', '2', '3', '4'].map((name) => file(`${name}.png`)))
  expect(pastedFiles.value).toHaveLength(5)
})

it('tells that a pasted text was cut, and sends no blanks', () => {
  // One character more than the box takes. It counts as one in `length`, so exactly 1,000 remain.
  const clipboardData = { items: [], files: [], getData: () => '字'.repeat(1_001) }
  onPaste({ clipboardData } as unknown as ClipboardEvent)
  expect([inputSection.getValue().length, prompts.toast?.style]).toEqual([1_000, 'error'])
  inputSection.setValue(' \n ')
  sendText()
  expect(sentTo('sendText')).toEqual([])
})

it('sends nothing once the platform takes no more answers, but notes among colleagues', () => {
  // The customer was last heard 25 hours ago, while the last message is from just now. The recent
  // message must not keep the channel open: what counts is heardtime.
  const silent = {
    ...session('anna'),
    accessway: accessway.whatsapp,
    heardtime: Date.now() - 25 * 3_600_000,
    lastmsgtime: Date.now(),
  }
  updateSession(silent)
  inputSection.setValue('still there?')
  sendText()
  // The refused text stays in the box, so the agent loses nothing.
  expect([sentTo('sendText').length, inputSection.getValue()]).toEqual([0, 'still there?'])
  inputSection.tab = 'inside'
  // The same text leaves as a note, since the closed channel concerns only answers to the
  // customer.
  sendText()
  expect(sentTo('sendText')).toHaveLength(1)
  inputSection.switchNormal()
  inputSection.setValue('good to hear from you')
  const times = { lastmsgtime: Date.now(), heardtime: Date.now() }
  // A new state in the list is enough to open the channel again, without opening the conversation
  // anew. The answer is the second message after the note.
  setStates([{ visitorid: 'anna', lastmsg: 'yes', ...times, unread: 1, vcount: 2, ocount: 0 }])
  sendText()
  expect(sentTo('sendText')).toHaveLength(2)
})
