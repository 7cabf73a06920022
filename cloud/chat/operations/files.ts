/*
 * Hands an agent's file message to sendMessage within inOrder, discarding sendMessage's result.
 */
import { answers } from '../../area'
import { inOrder } from '../inOrder'
import { sendMessage } from '../sending'

export const fileOperations = answers('hostSelf', {
  sendFile: (desk, message) => inOrder(desk, message.visitorid, () => void sendMessage(desk, message)),
})
