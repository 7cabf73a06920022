/*
 * Drives the dialogs of the chat through a simulated workbench: a test sets what requests are
 * answered with, acts as the agent would, and compares what was sent and what the dialogs then
 * hold. The dialogs are shared objects that keep their state from one test to the next, so each
 * test opens what it needs first. Many promises are left pending on purpose, to look at a dialog
 * between its request and the answer or to let answers arrive in another order.
 */
import { describe, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { accessway, contentType, enumErrorCode, msgType, visitorStatus } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { mergeConfig } from '@/www/shared/config/config'
import { storage } from '@/www/shared/config/storage'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { message, session } from '@/www/shared/messages/testing'
import { JSChat } from '../JSChat'
import { openChat } from '../openChat'
import { openWorkbench } from '../testing'
import { batchActions, offeredActions } from './batchActions'
import { batchSelect } from './batchSelect'
import { collaborate } from './collaborate'
import { createWorkOrder } from './createWorkOrder'
import { relay } from './relay'
import { sessionSummary } from './sessionSummary'
import { transfer } from './transfer'
import { transferAccount } from './transferAccount'

const { wait, visit, leave } = visitorStatus

/**
 * Selecting comes first, then the loaded conversation is handed over as an answer would bring it.
 * The changes go into the session, for instance another sessionid for the same visitor.
 */
function open(visitorid: string, changes: Partial<Session> = {}) {
  JSChat.selectVisitor(visitorid)
  JSChat.loadConversationCompleted({
    Session: session(visitorid, changes),
    Visitorid: visitorid,
    Messages: [],
  })
}

/** Batch mode over all conversations, with the named ones chosen. */
async function choose(sessions: Session[], ...chosen: string[]) {
  const workbench = await openWorkbench('k1,k2,k3,k4,k5,k11,k12')
  // A failed load doesn't matter here, because the conversations come from updateSessions below.
  await JSChat.chooseList('allChat').catch(() => undefined)
  JSChat.updateSessions(sessions)
  // Batch mode copies the list as it is now, so the conversations have to be there already, and
  // only then can they be checked.
  batchSelect.show()
  for (const visitorid of chosen) batchSelect.check(visitorid, true)
  // Emptied in place, since the caller gets this same array. What the preparation sent would
  // otherwise count in the test.
  workbench.sent.length = 0
  return workbench
}

describe('a transfer', () => {
  // One conversation goes out under visitorid, several go out together under visitorids.
  it.each([
    [['a'], 'transferChat', { visitorid: 'a' }],
    [['a', 'b'], 'batchTransferChat', { visitorids: ['a', 'b'] }],
  ])('of %o from batch mode', async (chosen, operation, whom) => {
    const { sent, answers } = await choose([session('b'), session('a')], ...chosen)
    answers.loadTransferObjects = () => [{ id: 2 }]
    batchActions.transfer()
    // Nobody is chosen yet, so confirming must leave the dialog open.
    await transfer.confirm()
    expect(transfer.open).toBe(true)
    Object.assign(transfer.choice, { opid: '2', remark: 'please call' })
    const confirmed = transfer.confirm()
    // Looked at before the answer: the dialog closes at once, while batch mode waits until the
    // transfer has succeeded.
    expect([transfer.open, batchSelect.active]).toEqual([false, true])
    await confirmed
    expect(sent.at(-1)).toEqual([operation, { opid: '2', remark: 'please call', ...whom }])
    expect(batchSelect.active).toBe(false)
  })

  it('comes back after a refusal, with its note and whoever is left to hand over', async () => {
    const { sent, answers } = await choose([session('c'), session('b'), session('a')], 'a', 'b', 'c')
    answers.loadTransferObjects = () => [{ id: 2 }]
    answers.batchTransferChat = () => enumErrorCode.operator_status_error
    batchActions.transfer()
    Object.assign(transfer.choice, { opid: '2', remark: 'please call' })
    // The colleague who was chosen, number 2, turns out to serve one of the three already.
    const served = { currentoperatorid: 2, currentoperatortype: 0 }
    // What the reload after the refusal finds: a is with that colleague and b has left, so c alone
    // remains to be handed over.
    answers.reloadSessions = () => [session('a', served), session('b', { status: leave }), session('c')]
    answers.loadTransferObjects = () => [{ id: 3 }]
    await transfer.confirm()
    expect(transfer).toMatchObject({ open: true, visitorids: ['c'], candidates: [{ id: 3 }] })
    // The text says that this colleague is no longer online.
    expect(transfer.refusal).toMatch(/^这位同事已不在线/)
    // The refused colleague is no longer chosen, but the note survives and its field is open.
    expect(transfer.choice).toMatchObject({ opid: '', remark: 'please call', noting: true })

    // A computed value shows whether the choice is still reactive after the dialog has come back:
    // it has to follow the assignment two lines on.
    const chosen = computed(() => transfer.choice.opid)
    expect(chosen.value).toBe('')
    transfer.choice.opid = '3'
    expect(chosen.value).toBe('3')
    answers.transferChat = () => enumErrorCode.session_status_error
    // This time the reload finds nobody, so there is no one left to come back for.
    answers.reloadSessions = () => []
    await transfer.confirm()
    // With c alone left, the second attempt is a single transfer.
    expect(sent).toContainEqual(['transferChat', { opid: '3', remark: 'please call', visitorid: 'c' }])
    // The dialog stays closed, and the message says that the conversation has ended or that this
    // colleague has it already.
    expect([transfer.open, prompts.toast?.text]).toEqual([false, '对话已结束，或已由这位同事接待。'])
  })

  it('offers colleagues too where an agent of another account was refused', async () => {
    const { answers } = await openWorkbench('k1,k2,k3,k4,k5')
    answers.loadTransferObjects = () => [{ id: 2 }]
    answers.transferOutChat = () => enumErrorCode.operator_status_error
    answers.reloadSessions = () => [session('a')]
    transfer.single({ visitorid: 'a' })
    // The refusal happens on the tab for other accounts, yet the other tab must have its
    // colleagues when the agent turns to it.
    transfer.tab = 'outer'
    transferAccount.choice.opid = '9'
    await transfer.confirm()
    transfer.tab = 'inner'
    expect(transfer.candidates).toEqual([{ id: 2 }])
  })

  it('takes the note of a refused one to no other visitor', async () => {
    const { answers } = await openWorkbench('k1,k2,k3,k4,k5')
    // Collects the resolvers, so that the test decides when each request for colleagues is
    // answered.
    const asked: ((agents: unknown) => void)[] = []
    answers.loadTransferObjects = () => new Promise((resolve) => asked.push(resolve))
    answers.transferChat = () => enumErrorCode.operator_status_error
    answers.reloadSessions = () => [session('a')]
    transfer.single({ visitorid: 'a' })
    asked[0]!([{ id: 2 }])
    await vi.waitFor(() => expect(transfer.candidates).toBeDefined())
    Object.assign(transfer.choice, { opid: '2', remark: 'of a' })
    const refused = transfer.confirm()
    // The second request belongs to the refusal. While it is pending, the agent closes the dialog
    // and opens it for b.
    await vi.waitFor(() => expect(asked).toHaveLength(2))
    transfer.open = false
    transfer.single({ visitorid: 'b' })
    // Now the late answer for a arrives together with the one for b. Answering the first request
    // again has no effect, as its promise is settled.
    for (const answer of asked) answer([{ id: 3 }])
    await refused
    await vi.waitFor(() => expect(transfer.candidates).toBeDefined())
    // Had the refusal restored its state, the note written about a would go along with b.
    expect(transfer.choice.remark).toBe('')
  })

  it('offers who fits the newest word, without the choice and note made before', async () => {
    const { answers } = await openWorkbench()
    // Resolvers by search word, which lets the later search be answered first.
    const waiting = new Map<string, (agents: unknown) => void>()
    answers.loadTransferObjects = (word: string) => new Promise((resolve) => waiting.set(word, resolve))
    transfer.single({ visitorid: 'a' })
    transfer.choice.remark = 'note'
    const old = transfer.innerSearch('o')
    const wanted = transfer.innerSearch('om')
    waiting.get('om')!([{ id: 2 }])
    // The answer to the older word comes last and holds two colleagues. It must be ignored, so one
    // candidate remains.
    waiting.get('o')!([{ id: 2 }, { id: 3 }])
    await Promise.all([old, wanted])
    expect(transfer.candidates).toHaveLength(1)
    expect(transfer.choice.remark).toBe('')
  })

  // The second value is how many requests are expected. Five digits, a leading zero and the
  // agent's own account lead to none; 200002 is looked up.
  it.each([
    ['12345', 0],
    ['012345', 0],
    ['100001', 0],
    ['200002', 1],
  ])('looks for the account %s', async (number, times) => {
    const { answers, told } = await openWorkbench()
    answers.loadTransferOutObjects = () => ({ code: 1004 })
    // Makes 100001 the agent's own account, which is what the third row relies on.
    mergeConfig({ AccountID: 100001 })
    transferAccount.reset()
    transferAccount.number = number
    await transferAccount.outerAccountSearch()
    expect(told('loadTransferOutObjects')).toHaveLength(times)
    // A lookup without a result ends in 'none', whereas a number that wasn't looked up leaves the
    // state at 'empty'.
    expect(transferAccount.state).toBe(times ? 'none' : 'empty')
  })
})

describe('forwarding', () => {
  // The extra part is JSON text inside the JSON text of the content, hence the two calls.
  const text = (extra: object) => ({
    contenttype: contentType.txt,
    msgtype: msgType.operatormsg,
    content: JSON.stringify({ content: 'old', extra: JSON.stringify(extra) }),
  })
  // The length is there to be left out: of a picture, url and thumburl go on.
  const picture = { url: 'p', thumburl: 't', length: 9 }

  // In turn: an edited text replaces the original; without an edit the original goes; a visitor's
  // text becomes markup, where the bracket before a letter is escaped and the one before a digit
  // stays; a note keeps its replytype, now as a number, but loses the message it replied to; a
  // picture loses its length.
  it.each([
    [text({ edited_content: 'new' }), { contenttype: 0, content: 'new' }],
    [text({}), { contenttype: 0, content: 'old' }],
    [
      { msgtype: msgType.visitormsg, content: JSON.stringify({ content: '<L> 宽<2米' }) },
      { contenttype: 0, content: '&lt;L> 宽<2米' },
    ],
    [
      text({ replytype: '1', reply_msgid: '7' }),
      { contenttype: 0, content: 'old', extra: '{"replytype":1}' },
    ],
    [
      { contenttype: contentType.img, content: JSON.stringify(picture) },
      { contenttype: 1, url: 'p', thumburl: 't' },
    ],
  ])('%o', async (changes, content) => {
    const { answers, sent } = await openWorkbench()
    // Showing the dialog starts a search, so that needs an answer as well as the forwarding
    // itself.
    Object.assign(answers, { forwardSearch: () => [], forwardMsg: () => ({ code: 0 }) })
    relay.show(message('a', 1, changes))
    relay.turn(session('b'))
    await relay.confirm()
    expect(JSON.parse((sent.at(-1)![1] as { content: string }).content)).toEqual(content)
  })

  // A line break doesn't count as a format; a link does, as would a picture.
  it.each([
    ['a<br>b', false],
    ['see <a href="https://a.example/">here</a>', true],
  ])('tells whether channels must show formats for %s', async (content, formatted) => {
    const { answers, told } = await openWorkbench()
    answers.forwardSearch = () => []
    const msgtype = msgType.operatormsg
    relay.show(message('a', 1, { msgtype, content: JSON.stringify({ content }) }))
    expect(told('forwardSearch')[0]![1]).toEqual({ word: '', contenttype: 0, formatted })
  })

  it('goes to ten visitors at most, and to none of them unasked', async () => {
    const { answers, told } = await openWorkbench()
    answers.forwardSearch = () => []
    relay.show(message('a', 1))
    // Nobody is chosen, so this must send nothing and leave the dialog as it is.
    await relay.confirm()
    expect(told('forwardMsg')).toEqual([])
    // Twelve are tried, and v0 to v9 fill the ten places; v10 and v11 are turned away.
    for (let index = 0; index < 12; index++) relay.turn(session(`v${index}`))
    expect(relay.chosen).toHaveLength(10)
    // Turning v3 again takes it back, which frees the place that v11 then gets.
    relay.turn(session('v3'))
    relay.turn(session('v11'))
    expect(relay.chosen.at(-1)?.visitorid).toBe('v11')
  })

  it('comes back with what was typed for those whom it did not reach', async () => {
    const { answers } = await openWorkbench()
    answers.forwardSearch = () => []
    relay.show(message('a', 1))
    for (const visitorid of ['b', 'c']) relay.turn(session(visitorid))
    relay.note = 'For you'
    // Confirms with the given answer and tells what the dialog holds afterwards, or false if it
    // stayed closed. Each call goes on from what the one before left chosen.
    const left = async (answer: object) => {
      answers.forwardMsg = () => answer
      await relay.confirm()
      return relay.open && [relay.note, ...relay.chosen.map(({ visitorid }) => visitorid)]
    }
    // A failure that names nobody counts for all receivers; one that names c keeps c alone.
    expect(await left({ code: enumErrorCode.error })).toEqual(['For you', 'b', 'c'])
    expect(await left({ code: enumErrorCode.error, failed: ['c'] })).toEqual(['For you', 'c'])
    expect(await left({ code: 0 })).toBe(false)
  })
})

describe('batch mode', () => {
  // One conversation for each case: one waiting with no agent yet, two idle ones, and one with the
  // default state of session().
  const mixed = [
    session('waits', { status: wait, currentoperatorid: 0 }),
    session('looks', { status: visit }),
    session('left', { status: leave }),
    session('talks'),
  ]
  // Names of the offered actions, in the order in which offeredActions returns them.
  const offered = () =>
    Object.entries(offeredActions(batchSelect.selected())).flatMap(([name, shown]) => (shown ? name : []))

  it('offers what fits the chosen conversations, and acts on those that fit', async () => {
    const { told } = await choose(mixed, 'waits', 'looks', 'left')
    // The waiting one brings transfer, close and accept, the idle ones bring invite, and
    // permissions bring the other two.
    expect(offered().join(' ')).toBe('transfer tagCustomer block close accept invite')
    batchActions.batchInviteChat()
    answerQuestion(true)
    // Of the three chosen, the waiting one is left out. The order is that of the list, not that in
    // which they were checked.
    const idle = ['left', 'looks'].map((visitorid) => ({ visitorid, sessionid: `${visitorid}-1` }))
    // Nothing is awaited before this, so the request has to go out as soon as the question is
    // answered.
    expect(told('batchInviteChat')).toEqual([['batchInviteChat', idle]])
    expect(batchSelect.active).toBe(false)
    await choose(mixed, 'left')
    // A visitor who has left can be neither transferred, closed nor accepted.
    expect(offered().join(' ')).toBe('tagCustomer block invite')
  })

  it('ends those that the agent may end, and leaves the others', async () => {
    const { told } = await choose(
      [session('mine'), session('hers', { currentoperatorid: 2 })],
      'mine',
      'hers',
    )
    // Narrows the permissions after the choice was made. With k5 alone the agent may end their own
    // conversation but not the one of colleague 2.
    mergeConfig({ RolePermissions: 'k5' })
    batchActions.batchCloseChat()
    answerQuestion(true)
    expect(told('batchCloseChat')).toEqual([['batchCloseChat', ['mine']]])
  })

  it('lets go of what ended or went to a colleague after it was chosen', async () => {
    const all = ['mine', 'writes', 'ended', 'taken', 'gone'].map((visitorid) => session(visitorid))
    const { told } = await choose(all, ...all.map(({ visitorid }) => visitorid))
    // A new message leaves the choice as it is, while an end or another agent takes it back.
    JSChat.updateSessions([
      session('writes', { lastmsg: 'One more thing' }),
      session('ended', { status: visit }),
      session('taken', { currentoperatorid: 2 }),
    ])
    JSChat.removeSessions(['gone'])
    const shown = batchSelect.items.map((item) => [item.visitorid, item.session.currentoperatorid])
    // Only the removed one disappears. The others stay in view, and the one that was taken shows
    // its new agent.
    expect(shown).toHaveLength(4)
    expect(shown).toContainEqual(['taken', 2])
    batchActions.batchCloseChat()
    answerQuestion(true)
    // Flattened and sorted, because the order doesn't matter here.
    expect(told('batchCloseChat').flat(2).toSorted()).toEqual(['batchCloseChat', 'mine', 'writes'])
  })

  it('takes 20 at most', async () => {
    const many = Array.from({ length: 25 }, (_, index) => session(`v${index}`))
    // Checks 22 one after another; the last two find no room.
    await choose(many, ...many.slice(0, 22).map(({ visitorid }) => visitorid))
    expect(batchSelect.checked.size).toBe(20)
    await choose(many)
    // With 25 in the list, choosing all does nothing at all, rather than taking the first 20.
    batchSelect.checkAll(true)
    expect(batchSelect.checked.size).toBe(0)
    // Exactly 20 are left, which is still within the limit.
    await choose(many.slice(5))
    batchSelect.checkAll(true)
    expect(batchSelect.selected()).toHaveLength(20)
  })

  it('ends when another list is chosen, and has nothing to do with colleagues', async () => {
    // The colleague's conversation is in the list but not in the copy that batch mode makes.
    const { answers } = await choose([session('a'), session('c', { accessway: accessway.colleague })])
    expect(batchSelect.items).toHaveLength(1)
    answers.reloadSessions = () => []
    await JSChat.chooseList('wait')
    expect(batchSelect.active).toBe(false)
  })
})

it('keeps the frequent colleagues in their order, without those who have left, and lists whoever is added', async () => {
  const { told, sent, answers } = await openWorkbench()
  mergeConfig({ GroupList: [{ id: 1, name: 'Sales' }], RobotList: [{ id: 2, name: 'Q', avatar: '' }] })
  const self = { otype: '0', oid: '1' }
  // Both have the oid 2, so only the type in front, as in 0:2 and 1:2, tells them apart.
  const [omar, robot] = [
    { otype: '0', oid: '2' },
    { otype: '1', oid: '2' },
  ]
  // The agent's own entry and the unknown number 9 are stored too, and neither may show up when
  // the dialog opens.
  storage.set('friendList', [robot, self, { otype: '0', oid: '9' }, omar])
  collaborate.show()
  expect(collaborate.chosen).toEqual(['1:2', '0:2'])
  collaborate.chosen = collaborate.chosen.toReversed()
  // Needs no await: with nobody added, the list is stored before the function first pauses.
  collaborate.confirm()
  expect(storage.get('friendList')).toEqual([omar, robot])
  collaborate.show()
  // Confirming an unchanged list mustn't load the conversations again, so the count below stays at
  // one.
  collaborate.confirm()
  expect(told('loadSessions')).toHaveLength(1)

  storage.set('friendList', [robot])
  collaborate.show()
  // The robot was there before, which makes the agent the one addition.
  collaborate.chosen = ['1:2', '0:2']
  Object.assign(answers, {
    openColleagueChat: () => ({ code: 0, visitorid: 'talk' }),
    reloadSessions: () => [session('talk')],
  })
  await collaborate.confirm()
  // A single addition is opened once, by the step that goes on to the conversation, and not by the
  // loop for several.
  expect(sent.filter(([name]) => name === 'openColleagueChat')).toEqual([['openColleagueChat', { oid: '2' }]])
  expect(told('loadSessions')).toHaveLength(2)
  expect(openChat.selected).toBe('talk')
})

it('sums up the conversation for which the dialog was opened, though the visitor has begun another', async () => {
  const { sent, answers } = await openWorkbench()
  answers.setSessionSummary = () => ({ code: 0 })
  open('a', { sessionid: 'first' })
  sessionSummary.show()
  sessionSummary.text = 'wants a sofa'
  // The same visitor with another sessionid: the summary must still go to the first, which was
  // current when the dialog opened.
  open('a', { sessionid: 'second' })
  await sessionSummary.confirm()
  const request = { visitorid: 'a', sessionid: 'first', accessway: 100, summary: 'wants a sofa' }
  expect(sent.at(-1)).toEqual(['setSessionSummary', request])
})

describe('a work order', () => {
  // A template carries its fields as JSON text.
  const fields = JSON.stringify([{ name: 'description' }])
  const templates = [1, 2].map((id) => ({ id, name: `t${id}`, fields }))

  it('is for the visitor who was open, with the template used last', async () => {
    const { sent } = await openWorkbench()
    open('a')
    createWorkOrder.show()
    createWorkOrder.getTemplateListCallback({ code: 1, list: templates })
    createWorkOrder.chooseTemplate('2')
    // Another visitor is opened before confirming, yet the order has to name a.
    open('b')
    // Left pending, because the answer comes through the callback below, and confirm must be
    // waiting for it by then.
    const making = createWorkOrder.confirm()
    expect(sent.at(-1)).toMatchObject([
      'addWorkOrder',
      { visitorid: 'a', tmplateid: '2' },
      expect.any(String),
    ])
    JSChat.addWorkOrderCallback({ code: 1 })
    await making
    createWorkOrder.show()
    createWorkOrder.getTemplateListCallback({ code: 1, list: templates })
    // The choice made for the first order is remembered for the next one.
    expect(createWorkOrder.form?.templateid).toBe('2')
    createWorkOrder.getTemplateListCallback({ code: 1, list: templates.slice(0, 1) })
    // Where the remembered template is no longer in the list, one that is there takes its place.
    expect(createWorkOrder.form?.templateid).toBe('1')
  })

  // The texts tell of success, of a second order for the same customer within the set time, and of
  // a plain failure. Only success closes the form.
  it.each([
    [{ code: 1 }, '操作成功', false],
    [{ code: 1016, description: '1016' }, '同一客户规定时间内不允许重复创建', true],
    [{ code: 1001 }, '操作失败', true],
  ])('answered by %o tells "%s", and keeps the form unless it is made', async (answer, text, isOpen) => {
    await openWorkbench()
    open('a')
    createWorkOrder.show()
    createWorkOrder.getTemplateListCallback({ code: 1, list: templates })
    const making = createWorkOrder.confirm()
    JSChat.addWorkOrderCallback(answer)
    await making
    expect(prompts.toast?.text).toBe(text)
    expect(createWorkOrder.open).toBe(isOpen)
  })

  it('asks for what has become required meanwhile, beside what was filled in', async () => {
    await openWorkbench()
    open('a')
    createWorkOrder.show()
    createWorkOrder.getTemplateListCallback({ code: 1, list: templates })
    createWorkOrder.form!.fields[0]!.value = 'broken leg'
    const making = createWorkOrder.confirm()
    // The same template as it reads by now, with a required order number that the open form lacks.
    const fields = JSON.stringify([
      { name: 'description' },
      { name: 'orderno', label: 'Order number', type: 0, required: 1 },
    ])
    JSChat.addWorkOrderCallback({ code: 1001, description: 'form outdated', fields })
    await making
    // The text says that the template has changed and asks for the new required fields.
    expect(prompts.toast?.text).toBe('该模板已更新，请填写新增的必填项')
    // The new form keeps what was typed under the same field name and adds the new field empty.
    expect(createWorkOrder.form!.fields).toMatchObject([
      { value: 'broken leg' },
      { field: { name: 'orderno', required: 1 }, value: '' },
    ])
  })
})
