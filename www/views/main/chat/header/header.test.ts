/*
 * Tests what the header offers for an open conversation: its buttons, ending it, its tags and the
 * blacklist. The cases run in a workbench whose `told` lists the calls of an operation and whose
 * `answers` sets what an operation returns. Questions are answered by hand, which lets a test
 * change the open conversation between the question and the deed.
 */
import { describe, expect, it, vi } from 'vitest'
import { visitorStatus } from '@/contract/enums'
import { prompts, answerQuestion } from '@/www/shared/prompts'
import { ofColleague, session } from '@/www/shared/messages/testing'
import { JSChat } from '../JSChat'
import { navBar } from '../navigation/navBar'
import { openWorkbench } from '../testing'
import { blackList } from './blackList'
import { headerButtons } from './headerSection'
import { addSessionTag, removeSessionTag } from './sessionTags'

/**
 * Goes through the whole opening: the visitor enters the list, is selected, and the answer
 * arrives. The changes are only in the answer, not in the session that the list was given.
 */
function open(visitorid: string, changes = {}) {
  JSChat.updateSessions([session(visitorid)])
  JSChat.selectVisitor(visitorid)
  JSChat.loadConversationCompleted({
    Session: session(visitorid, changes),
    Visitorid: visitorid,
    Messages: [],
  })
}

const { wait, visit, leave } = visitorStatus

describe('the buttons', () => {
  // The rows share the same keys, so the differences come from the status and from who serves. The
  // row without changes shows that the default session is an own chat.
  it.each([
    ['a waiting visitor', { status: wait, currentoperatorid: 0 }, 'accept transfer end'],
    ['one who looks around', { status: visit }, 'invite'],
    ['one who left', { status: leave }, 'invite'],
    ['an own conversation', {}, 'transfer end pin'],
    ["a colleague's", ofColleague('a'), 'transfer end'],
  ])('for %s', async (_who, changes, names) => {
    await openWorkbench('k1,k2,k3,k4,k5,k6')
    open('a', changes)
    // The names come in the order in which headerButtons holds them, and the expected strings
    // follow it.
    const shown = Object.entries(headerButtons.value).flatMap(([name, isShown]) => (isShown ? name : []))
    expect(shown.join(' ')).toBe(names)
  })

  it('offer a pin only in the own list', async () => {
    await openWorkbench()
    open('a')
    // Only the list differs from the row of an own conversation, which has its pin.
    navBar.type = 'allChat'
    expect(headerButtons.value.pin).toBe(false)
  })
})

it('ends the conversation for which the agent was asked, whatever is open by then', async () => {
  const { told } = await openWorkbench('k4,k5')
  JSChat.hotKey_EndChat()
  // With nothing open there is no end button, so the key asks nothing.
  expect(prompts.question).toBeUndefined()
  open('a')
  JSChat.hotKey_EndChat()
  // The answer comes when b is open; the visitor must be fixed with the question, or b's chat
  // would end.
  open('b')
  answerQuestion(true)
  expect(told('closeChat')).toEqual([['closeChat', 'a']])
})

it('takes a tag back that could not be saved, and leaves the tags of other visitors alone', async () => {
  const { answers } = await openWorkbench()
  open('a', { stagids: '1,99' })
  answers.tagSession = () => ({ code: 0 })
  answers.unTagSession = () => ({ code: 7 })
  await addSessionTag('2')
  expect(JSChat.current?.stagids).toBe('1,99,2')
  const removing = removeSessionTag('2')
  // Read before the await, because the removal has to show while the request is still running.
  expect(JSChat.current?.stagids).toBe('1,99')
  await removing
  // Taking back a removal appends the tag: '1,99' becomes '1,99,2' again.
  expect(JSChat.current?.stagids).toBe('1,99,2')
  const late = removeSessionTag('2')
  // The refusal now arrives with b open. Without the check of the visitor, b's '5' would become
  // '5,2'.
  open('b', { stagids: '5' })
  await late
  expect(JSChat.current?.stagids).toBe('5')
})

describe('the blacklist', () => {
  const visitor = (visitorid: string, accessway = 100) => ({ visitorid, accessway, name: visitorid })

  it('takes a single web visitor with the address, and marks the open conversation', async () => {
    const { told, answers } = await openWorkbench()
    open('a')
    answers.addBlacklist = () => ({ code: 0 })
    blackList.add(visitor('b'))
    await blackList.confirm()
    // Only b was blocked, so the open conversation of a stays unmarked.
    expect(JSChat.current?.isblack).toBe(false)
    blackList.add(visitor('a'))
    // This has to follow add(), which empties the reason and the tick for the address.
    Object.assign(blackList, { reason: 'spam', blockip: true })
    await blackList.confirm()
    expect(told('addBlacklist').at(-1)).toEqual([
      'addBlacklist',
      { visitorid: 'a', reason: 'spam', blockip: 1 },
    ])
    expect(JSChat.current?.isblack).toBe(true)
    expect(blackList.open).toBe(false)
  })

  it('tells that a visitor still can’t write whose address stays blocked', async () => {
    const { answers } = await openWorkbench()
    answers.removeBlacklist = () => ({ code: 0, ipblocked: true })
    open('a', { isblack: true })
    blackList.remove({ visitorid: 'a' })
    answerQuestion(true)
    // The request runs after the question is answered, so the second question has to be waited
    // for.
    await vi.waitFor(() => expect(prompts.question?.body).toContain('IP'))
    expect(JSChat.current?.isblack).toBe(false)
  })

  it('takes several without their addresses', async () => {
    const { told, answers } = await openWorkbench()
    answers.batchAddBlacklist = () => ({ code: 7 })
    blackList.batchAdd([visitor('a'), visitor('b')])
    // The tick is set on purpose: the request for several must carry 0 all the same.
    blackList.blockip = true
    await blackList.confirm()
    const request = { visitorids: ['a', 'b'], reason: '', blockip: 0 }
    expect(told('batchAddBlacklist')).toEqual([['batchAddBlacklist', request]])
    expect(prompts.toast?.style).toBe('error')
  })
})
