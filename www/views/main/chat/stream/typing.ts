import type { Message } from '@/contract/message'
import { serviceTime } from '@/www/common/util/clock'
import { isOpen } from '../openChat'
import { addEntries, MessageEntry, removeEntry, stream } from './stream'

const SHOWN = 5_000

let timer: ReturnType<typeof setTimeout> | undefined

export function clearVisitorInputting(): void {
  clearTimeout(timer)
  timer = undefined
  const shown = stream.value.findLast(({ kind }) => kind === 'typing')
  if (shown) removeEntry(shown)
}

/** Shows what the visitor of the open conversation is typing, until it is sent or five seconds have passed. */
export function onVisitorInputting(typed: Pick<Message, 'msgtype' | 'visitorid' | 'content'>): void {
  if (!isOpen(typed.visitorid)) return
  clearVisitorInputting()
  addEntries([new MessageEntry('typing', { createtime: serviceTime(), ...typed } as Message)], 'end')
  timer = setTimeout(clearVisitorInputting, SHOWN)
}
