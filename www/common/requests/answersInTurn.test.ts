/*
 * Plays a host behind a stubbed `WebSocket` to check that answers reach the requests they belong
 * to. Requests go out through the real link, `playHost` notes their numbers, and the test then
 * answers by name in whatever order it likes. The second test follows the reason of a refusal to
 * whoever awaits the answer.
 */
import { expect, it, vi } from 'vitest'
import type { HostFrame } from '@/contract/windowLink'
import { answersInTurn } from './answersInTurn'
import { publish } from './api'
import { refusalReason } from './refusal'
import { connect } from './windowLink'

/** A host that takes requests and answers when and how the test says. */
function playHost() {
  // Request numbers by the first argument of the call, such as `slow`; a name sent again replaces
  // its earlier number.
  const sent = new Map<unknown, number>()
  const sockets: EventTarget[] = []
  class Socket extends EventTarget {
    static readonly OPEN = 1
    readonly readyState = 1
    constructor() {
      super()
      sockets.push(this)
    }
    send(frame: string) {
      const [, number, , , name] = JSON.parse(frame) as [string, number, string, string, string]
      sent.set(name, number)
    }
  }
  vi.stubGlobal('WebSocket', Socket)
  const receive = (...frame: HostFrame) =>
    sockets[0]!.dispatchEvent(new MessageEvent('message', { data: JSON.stringify(frame) }))
  return {
    answer: (name: string, ...args: unknown[]) => receive('ended', sent.get(name)!, 'JSRows.found', ...args),
    // Ends the request without calling a member, so nothing arrives for it.
    endWithout: (name: string) => receive('ended', sent.get(name)!),
    push: (answer: string) => receive('push', 'JSRows.found', answer),
  }
}

it('brings each answer to its own request, however late it comes', async () => {
  const host = playHost()
  const link = connect()
  link.start()
  const found = answersInTurn<string>()
  publish('JSRows', { found: found.arrive })
  const ask = (name: string) => found.after(() => link.send('hostRows', 'find', name))

  const [slow, refused] = [ask('slow'), ask('refused')]
  host.answer('refused', 'no')
  host.answer('slow', 'rows')
  expect(await Promise.all([slow, refused])).toEqual(['rows', 'no'])

  // Once ended, this request has left the queue. Its late answer carries a number that fits
  // neither `next` nor a request without numbers, so it is dropped and `next` still gets its own.
  void ask('cancelled')
  const next = ask('next')
  host.endWithout('cancelled')
  host.answer('cancelled', 'too late')
  host.answer('next', 'its own')
  expect(await next).toBe('its own')

  // Another host may push answers without a number.
  const inTurn = [ask('first'), ask('second')]
  // With no number to go by, the longest waiting request takes the answer.
  host.push('1')
  host.push('2')
  expect(await Promise.all(inTurn)).toEqual(['1', '2'])
  vi.unstubAllGlobals()
})

it('knows why a request was refused as long as its answer is being dealt with', async () => {
  const host = playHost()
  const link = connect()
  link.start()
  const saved = answersInTurn<unknown>()
  publish('JSRows', { found: saved.arrive })
  const reasonOf = (...answer: unknown[]) => {
    // `refusalReason` has to run in the `then` directly: the reason is forgotten by a timeout,
    // which comes after the promise callbacks.
    const reason = saved.after(() => link.send('hostRows', 'save', 'row')).then(refusalReason)
    host.answer('row', ...answer)
    return reason
  }
  // The code may stand beside the answer, as 1013 here, or within it, as 1017 below; 0 is no known
  // reason.
  expect(await reasonOf(null, 1013)).toBe('right')
  expect(await reasonOf({ error_code: 1017 })).toBe('change')
  expect(await reasonOf({ code: 0 }, 0)).toBeUndefined()
  vi.unstubAllGlobals()
})
