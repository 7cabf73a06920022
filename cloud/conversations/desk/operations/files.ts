/*
 * Sends files in the conversation's queue, checked when their turn comes and never translated.
 */
import { answers } from '../../../area'
import { inOrder } from '../inOrder'
import { asSent, sendMessage } from '../sending'

export const fileOperations = answers('hostSelf', {
  sendFile: (desk, message) =>
    inOrder(desk, message.visitorid, () => void sendMessage(desk, asSent(desk, message))),
})
