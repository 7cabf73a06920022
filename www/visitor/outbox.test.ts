/*
 * Runs an `Outbox` against a faked line and a mocked `upload`, with fake timers in place of real
 * waiting. The callbacks given to it record what it sends, and the tests answer in place of the
 * service through `resume` and `remove`.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { Outbox } from './outbox'
import { upload } from './upload'

vi.mock(import('./upload'), async (original) => ({ ...(await original()), upload: vi.fn<typeof upload>() }))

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
  outbox.write(['hello'])
  // `write` has sent by the time it returns, so `sent[0]` is there to be confirmed.
  outbox.resume([{ clientmsgid: sent[0]!, id: 1 }])
  vi.runAllTimers()
  expect(restart).not.toHaveBeenCalled()
})

it('sends what was written during a break in its order, but lets no text wait for long', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const ways: ((name: string) => void)[] = []
  // Each upload hangs until the test calls its entry in `ways`.
  vi.mocked(upload).mockImplementation(() => new Promise((resolve) => void ways.push(resolve)))
  const said: string[] = []
  let isOpen = false
  const outbox = new Outbox('order', {
    isOpen: () => isOpen,
    newest: () => 0,
    largest: () => Infinity,
    token: () => '',
    send: (frame) => {
      if (frame.kind !== 'send') return
      const { body } = frame
      said.push(body.form === 'txt' ? body.text : body.form)
      // Confirmed only after `send` has returned, with ids rising from 1.
      queueMicrotask(() => outbox.remove(frame.clientmsgid, said.length))
    },
    restart: () => {},
  })
  const attach = () =>
    outbox.attach({
      file: new File([], 'a.png'),
      shown: { form: 'img', content: {} } as never,
      body: (file) => ({ form: 'img', file }) as never,
    })
  attach()
  outbox.write(['first'])
  attach()
  outbox.write(['second'])
  isOpen = true
  outbox.resume([])
  await vi.advanceTimersByTimeAsync(1_000)
  // `first` waits behind the unfinished upload before it, though the line is open.
  expect(said).toEqual([])
  ways[0]!('a')
  await vi.advanceTimersByTimeAsync(1_000)
  expect(said).toEqual(['img', 'first'])
  await vi.advanceTimersByTimeAsync(8_000)
  // The second upload never ends, so `second` goes out without it.
  expect(said.at(-1)).toBe('second')
  outbox.write(['third'])
  expect(said.at(-1)).toBe('third')
})
