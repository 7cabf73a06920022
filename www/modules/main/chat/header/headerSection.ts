/*
 * Derives the offered actions from the open conversation's status. Waiting allows accepting,
 * transferring and ending; a status other than waiting or chatting allows only inviting. Without
 * an open conversation every flag is false.
 */
import { computed } from 'vue'
import { visitorStatus } from '@/contract/enums'
import { isOwn } from '../list/viewer'
import { navBar } from '../navigation/navBar'
import { openChat } from '../openChat'

/** Which actions the open conversation offers in its state. */
export const headerButtons = computed(() => {
  const { current } = openChat
  const waits = current?.status === visitorStatus.wait
  const chats = current?.status === visitorStatus.chat
  return {
    accept: waits,
    transfer: waits || chats,
    end: waits || chats,
    invite: Boolean(current) && !waits && !chats,
    pin: chats && navBar.type === 'myChat' && isOwn(current),
  }
})
