import { shallowReactive } from 'vue'
import type { Message } from '@/contract/message'

/** Forwards a message to other visitors. */
export const relay = shallowReactive({
  message: undefined as Message | undefined,
  show: (message: Message): void => void (relay.message = message),
})
