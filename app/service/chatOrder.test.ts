import { expect, it, onTestFinished, vi } from 'vitest'
import type { MainWindowContext } from '../context'
import { allSent, fileInTurn, textInTurn } from './chatOrder'

/** An agent's line, and files that stay on their way until they are let through. */
function startLine(sid: string) {
  let comeBack = () => {}
  const back = new Promise<void>((resolve) => (comeBack = resolve))
  const context = { sid, isConnected: true, serviceBack: () => back, noteWriting: () => {} }
  const went: string[] = []
  const files = new Map<string, () => void>()
  return {
    context,
    went,
    comeBack() {
      context.isConnected = true
      comeBack()
    },
    file: (name: string) =>
      fileInTurn(sid, 'omar', async () => {
        // The entry appears only when the file's turn begins; until then letThrough keeps trying,
        // as calling a missing entry throws.
        await new Promise<void>((resolve) => files.set(name, resolve))
        went.push(name)
      }),
    letThrough: (name: string) => vi.waitFor(() => files.get(name)!()),
    text: (text: string) =>
      textInTurn(context as MainWindowContext, 'omar', async () => void went.push(text)),
  }
}

it('lets texts pass files, except for what is written during a break', async () => {
  const { context, went, comeBack, file, letThrough, text } = startLine('order')
  void file('file 1')
  await text('text 1')
  context.isConnected = false
  void text('text 2')
  void file('file 2')
  void text('text 3')
  comeBack()
  // The line is back, but earlier texts are still held for this visitor, so this one queues behind
  // them instead of passing.
  void text('text 4')
  await letThrough('file 1')
  await letThrough('file 2')
  await allSent('order')
  expect(went).toEqual(['text 1', 'file 1', 'text 2', 'file 2', 'text 3', 'text 4'])
})

it('lets no text wait for long, and fails one whose line never returns', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { context, went, comeBack, file, text } = startLine('patience')
  void file('file')
  context.isConnected = false
  const sent = text('text')
  comeBack()
  // The file is never let through, so only the patience of 10,000 ms frees the text: not after
  // 9,000, but after 1,000 more.
  await vi.advanceTimersByTimeAsync(9_000)
  expect(went).toEqual([])
  await vi.advanceTimersByTimeAsync(1_000)
  await sent
  expect(went).toEqual(['text'])

  // The first file still blocks the queue, so the text is held; the failed return then rejects it
  // without sending.
  Object.assign(context, { isConnected: false, serviceBack: () => Promise.reject(new Error('away')) })
  await expect(text('too late')).rejects.toThrow('away')
  expect(went).toEqual(['text'])
})
