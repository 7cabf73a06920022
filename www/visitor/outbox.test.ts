import { expect, it, vi } from 'vitest'
import { Outbox } from './outbox'

it('leaves a line alone that has just told that the message is stored', () => {
  vi.useFakeTimers()
  const restart = vi.fn()
  const sent: string[] = []
  const outbox = new Outbox('test', {
    isOpen: () => true,
    newest: () => 0,
    largest: () => Infinity,
    token: () => '',
    send: (frame) => frame.kind === 'send' && sent.push(frame.clientmsgid),
    restart,
  })
  outbox.write('hello')
  outbox.resume([{ clientmsgid: sent[0]!, id: 1 }])
  vi.runAllTimers()
  expect(restart).not.toHaveBeenCalled()
})
