/*
 * Works out the buttons of the header from the status of the open conversation, the agent's rights
 * and the shown list. The hot key that ends a conversation reads the same result, so it can't do
 * more than the button.
 */
import { computed } from 'vue'
import { mayEnd, mayTransfer } from '@/contract/conversationRights'
import { visitorStatus } from '@/contract/enums'
import { actor, isOwn } from '../list/viewer'
import { navBar } from '../navigation/navBar'
import { openChat } from '../openChat'

type Button = 'accept' | 'transfer' | 'end' | 'invite' | 'pin'

/** Which actions the open conversation offers in its state and to this agent. */
export const headerButtons = computed((): Partial<Record<Button, boolean>> => {
  const { current } = openChat
  // Without a conversation the names are missing, which readers take for false.
  if (!current) return {}
  const waits = current.status === visitorStatus.wait
  const chats = current.status === visitorStatus.chat
  return {
    accept: waits,
    transfer: mayTransfer(current, actor()),
    end: (waits || chats) && mayEnd(current, actor()),
    invite: !waits && !chats,
    pin: chats && navBar.type === 'myChat' && isOwn(current),
  }
})
