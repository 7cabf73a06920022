import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { Answerer } from './whoAnswers'

export interface AnsweringEvents {
  /** A visitor has written. All who may answer hear at once who does, so that what the first of them does changes nothing. */
  asked: ChatEvents['message'] & { by?: Answerer }
}
