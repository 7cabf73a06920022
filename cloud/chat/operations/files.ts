import { answers } from '../../area'
import { sendMessage } from '../sending'

export const fileOperations = answers('hostSelf', {
  sendFile: (desk, message) => void sendMessage(desk, message),
})
