import type { Message } from '@/contract/message'
import type { Store } from '@/cloud/ground/store/store'
import { extraOf } from './forVisitor'

/** The node whose message stands above the button that a visitor has pressed, where their page tells that. */
export function nodeAbove(store: Store, { visitorid, content }: Message): string | undefined {
  const { below } = extraOf(content)
  const above =
    below &&
    store.statement('SELECT content FROM messages WHERE id = ? AND visitorid = ?').get(below, visitorid)
  return above ? extraOf((above as Pick<Message, 'content'>).content).node : undefined
}
