/*
 * Runs stored messages through the readers and compares what an agent would see: bodies, plain
 * text, event lines, past conversations and page tracks. The small builders below make the
 * messages, from a visitor or from agent 1, and the expectations rest on the agent and settings
 * that `signIn` puts in place. These settings are shared by all tests, so one that changes them
 * has to put them back.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { mergeConfig } from '@/www/shared/config/config'
import { bodyOf } from './body'
import { eventLineOf } from './events'
import { pastEntry, readableMessages } from './history'
import { textOf } from './plainText'
import { message, session, signIn } from './testing'
import { buildTrack } from './track'

beforeAll(() => signIn())
beforeEach(() => void vi.restoreAllMocks())

const json = JSON.stringify

/**
 * Gives a new object at each call, which matters because `bodyOf` and `eventLineOf` cache by
 * object. `changes` is spread last, so it can replace the content type, the sender or even the
 * content.
 */
const written = (content: object, changes: Partial<Message> = {}) =>
  message('a', 1, { content: json(content), ...changes })
const ofAgent = (content: object, changes: Partial<Message> = {}) =>
  written(content, { msgtype: msgType.operatormsg, sender: 1, ...changes })

describe('what a message says', () => {
  // Three ways to fail: content that is no JSON, `extra` that is no JSON, and a form whose inner
  // JSON parses to an object, which has no `map`. The spy keeps the output quiet and collects the
  // first argument of each call, which names the side.
  it('is nothing when it cannot be read, and the console tells why', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => undefined)
    expect(bodyOf(message('a', 1, { content: '{' }), true)).toBeUndefined()
    expect(bodyOf(ofAgent({ content: 'x', extra: '[' }), false)).toBeUndefined()
    expect(bodyOf(written({ content: '{}' }, { contenttype: contentType.form }), true)).toBeUndefined()
    expect(error.mock.calls.map(([drawer]) => drawer as string)).toEqual([
      'buildLeftMessage:',
      'buildRightMessage:',
      'buildLeftMessage:',
    ])
  })

  it('is the edited text, and a visitor’s words as they were typed', () => {
    const edited = ofAgent({ content: 'old', extra: json({ edited_content: 'new<br>line', showailabel: 0 }) })
    expect(bodyOf(edited, false)).toMatchObject({ markup: 'new<br>line', edited: true, byAI: false })
    expect(textOf(edited)).toBe('new\nline')
    // The company's text is markup, so `&amp;` reads as `&`. In a visitor's text the same
    // characters are what was typed and stay as they are.
    expect(textOf(ofAgent({ content: 'a < b &amp; c' }))).toBe('a < b & c')
    expect(textOf(written({ content: 'a <b> &amp;' }))).toBe('a <b> &amp;')
  })

  // With 38,000 opening tags the text has to come back as one span without tags inside: `<br>`
  // becomes a line break, `<i>` goes, and the entity `&lt;` stays escaped.
  it('is the words alone where marks would hold up the window', () => {
    const crowded = ofAgent({ content: `${'<b>'.repeat(38_000)}a &lt; b<br><i>c</i>` })
    const { markup } = bodyOf(crowded, false) as { markup: string }
    expect(markup).toMatch(/^<span [^<>]*>a &lt; b\nc<\/span>$/)
  })

  // The empty `thumburl` makes both cases check the fallback to `url` as well.
  const pictures = json([{ url: 'a.png', thumburl: '' }])
  it.each([
    [{ content: json([{ title: 'Name', value: '' }]), images: pictures }],
    [
      {
        content: json([
          { title: 'Name', value: '' },
          { name: 'images', title: '', value: pictures },
        ]),
      },
    ],
  ])('holds the pictures of a leave form, wherever they stand: %o', (content) => {
    // One row is expected in both cases. `toMatchObject` compares the length of arrays, so an
    // `images` row left among the others would fail the second case.
    expect(bodyOf(written(content, { contenttype: contentType.leaveform }), true)).toMatchObject({
      rows: [{ title: 'Name', markup: '-' }],
      pictures: [{ url: 'a.png', thumburl: 'a.png' }],
    })
  })

  it("names what was asked for by the system's own name in the agent's language", () => {
    const content = json([
      { title: 'Phone', value: '1', field: 'phone' },
      { title: 'Size', value: 'M' },
    ])
    // The first title is replaced through its `field`, the second has none and stays "Size".
    expect(bodyOf(written({ content }, { contenttype: contentType.form }), true)).toMatchObject({
      rows: [{ title: '电话' }, { title: 'Size' }],
    })
  })

  it('names the card of a mini program, whoever sent it', () => {
    const card = {
      title: 'Oak sofa',
      appname: 'Oak shop',
      imgurl: 'a.png',
      appid: '',
      headimg: '',
      pagepath: '',
    }
    const shown = { form: 'link', title: 'Oak sofa', description: 'Oak shop', imgurl: 'a.png' }
    const look = { contenttype: contentType.appcard }
    // The side comes from the second argument of `bodyOf`, not from the message type, so an
    // automatic reply is passed as the company's with `false`.
    expect(bodyOf(ofAgent(card, { ...look, msgtype: msgType.autoreply }), false)).toMatchObject(shown)
    expect(bodyOf(written(card, look), true)).toMatchObject(shown)
  })

  it('depends on who wrote it: forms come from visitors, cards from the company', () => {
    const form = { contenttype: contentType.form }
    // `form` has a reader for visitors alone and `txtlist` for the company alone. On the wrong
    // side the answer is `unknown`, not undefined, since nothing failed.
    expect(bodyOf(ofAgent({ content: '[]' }, form), false)).toEqual({ form: 'unknown' })
    expect(bodyOf(written({ list: [] }, { contenttype: contentType.txtlist }), true)).toEqual({
      form: 'unknown',
    })
    // Three components go in and two fields are expected, and the array must match in length, so
    // one that yields no field has to be left out without a gap.
    const lead = { card_type: 0, content: json({ src: 'a', title: 'b', components: [2, '4', 9] }) }
    expect(bodyOf(ofAgent(lead, { contenttype: contentType.dymsgcard }), false)).toMatchObject({
      card: {
        fields: [
          { text: '请输入电话', chosen: false },
          { text: '请选择意向车系', chosen: true },
        ],
      },
    })
  })
})

describe('events', () => {
  const transfer = { nickname: 'omar', targetname: 'mia', remark: '' }
  // Ids come as numbers and as strings, so "1" must still be recognised as the agent signed in.
  // The remark `$&` is a pattern that `String.replace` would fill with the matched text; it has to
  // appear unchanged. An empty nickname or sender reads as the system.
  it.each<[keyof typeof msgType, object, string | undefined]>([
    ['operatortransferchat', { ...transfer, sender: 1, receiver: '1' }, 'omar 请求将此对话转接给自己'],
    [
      'operatortransferchat',
      { ...transfer, sender: 2, receiver: 1, remark: '$&' },
      'omar 请求将此对话转接给 mia，并附言：$&',
    ],
    ['undomsg', { sender: '1', nickname: 'mia' }, '你撤回了一条消息'],
    ['robottooperator', { reason: 7 }, '连续多次无法识别客人问题，正在转接人工...'],
    ['systemclosechat', { extra: json({ chatendtype: '10' }) }, '本次对话已结束'],
    ['systemclosechat', {}, '对话超时，系统结束了对话'],
    ['blacklist', { isblack: true, nickname: '', reason: '' }, '系统 将客人加入黑名单'],
    ['operatorinvitescore', { sender: '', nickname: 'x' }, '系统 发送了评价邀请'],
  ])('%s %o reads %s', (name, content, text) => {
    expect(eventLineOf(written(content, { msgtype: msgType[name] }))?.text).toBe(text)
  })

  it('leave the time alone for an empty summary, and no line when agents are not told', () => {
    // An empty object is still a line, one without text, and so differs from undefined, which
    // stands for no entry at all.
    expect(eventLineOf(written({ summary: '' }, { msgtype: msgType.sessionsummary }))).toEqual({})
    expect(eventLineOf(written({}, { msgtype: msgType.evaluatemsg }))).toBeUndefined()
  })
})

describe('past conversations', () => {
  const ids = (messages: Message[]) => messages.map(({ msgid }) => msgid).join('')
  // Listed newest first, so that the expected order "abcde" proves the sorting by `seqid`.
  const mixed = [
    ofAgent({}, { msgid: 'e', seqid: 5, sender: 2 }),
    written({}, { msgid: 'd', seqid: 4, receiver: 2 }),
    written({}, { msgid: 'c', seqid: 3, receiver: 1 }),
    written({}, { msgid: 'b', seqid: 2, msgtype: msgType.robotmsg, sender: 9 }),
    ofAgent({}, { msgid: 'a', seqid: 1 }),
  ]

  it('are read from the oldest message on, and only as far as the agent may', () => {
    const own = session('a')
    expect(ids(readableMessages(own, mixed))).toBe('abcde')
    mergeConfig({ RolePermissions: '' })
    // Without the permission, "d" goes because it was meant for agent 2 and "e" because agent 2
    // sent it. The robot's "b" stays, as it is neither a visitor's nor an agent's message.
    expect(ids(readableMessages(own, mixed))).toBe('abc')
    const colleagues = { accessway: accessway.colleague, initiator: 2 }
    // Between colleagues it is all or nothing: whoever takes part reads every message, whatever
    // its sender or receiver.
    expect(ids(readableMessages(session('b', { ...colleagues, receiver: 3 }), mixed))).toBe('')
    expect(ids(readableMessages(session('b', { ...colleagues, receiver: 1 }), mixed))).toBe('abcde')
    // Puts the permission back for the tests that follow.
    mergeConfig({ RolePermissions: 'k5' })
  })

  it('show what they answer and the buttons below them, as their customers got them', () => {
    const question = written({ content: 'Is it oak?' }, { msgid: '7' })
    const buttons = ['a', 'b', 'c', 'd', 'e'].map((title) => ({ title, style_type: 0, style_color: '' }))
    const answer = ofAgent({ content: 'It is', extra: json({ reply_msgid: '7', buttons }) })
    const line = session('a', { accessway: accessway.line })
    const entry = pastEntry(line, answer, [question, answer])
    // Five buttons are stored and four expected, the number that `buttonsBelow` leaves for this
    // channel.
    expect(entry).toMatchObject({ quote: 'Is it oak?', buttons: buttons.slice(0, 4) })
    // The quote is looked up among the messages passed in, so without the question there is none.
    expect(pastEntry(line, answer, [answer])).toMatchObject({ quote: undefined })
  })

  it('put colleagues on the left, and name agents as they were called then', () => {
    const colleagues = session('b', { accessway: accessway.colleague, initiator: 2, receiver: 1 })
    const text = { content: 'x' }
    // An agent's message would stand on the right in a customer's conversation; between
    // colleagues, that of the other one stands on the left.
    expect(pastEntry(colleagues, ofAgent(text, { sender: 2 }))).toMatchObject({
      side: 'left',
      sender: { name: 'omar' },
    })
    // The `nickname` stored with the message wins over the name found for sender 7.
    expect(pastEntry(session('a'), ofAgent(text, { sender: 7, nickname: 'ann' }))).toMatchObject({
      side: 'right',
      sender: { name: 'ann' },
    })
  })
})

it('tells from where a page was reached', () => {
  const track = { pageurl: 'https://x.cn/a', pagetitle: '', createtime: 0 }
  // Joins three parts with spaces, so a line without a `word` shows two spaces in a row.
  const lines = (pagerefer: string) =>
    buildTrack({ ...track, pagerefer }).lines.map(({ kind, word, text }) => [kind, word, text].join(' '))
  const page = 'page  https://x.cn/a'
  expect(lines('')).toEqual([page])
  // A search engine's address gives up its query, `wd=abc`, as the word; another site is named by
  // its host alone. The origin comes before the page.
  expect(lines('https://www.baidu.com/s?wd=abc')).toEqual(['search abc www.baidu.com', page])
  expect(lines('https://y.cn/b')).toEqual(['from  y.cn', page])
})
