import { shallowReactive } from 'vue'
import type { ReplyTab } from '@/www/shared/replyBox/replyBox'

/** A message that the agent answers or writes anew, as the banner above the text box shows it. */
export interface EditReply {
  act: 'reply' | 'edit'
  msgid: string
  content: string
}

/** What was begun for a visitor and isn't sent. A text goes only with its tab and banner: a note is no answer. */
export interface Draft {
  text: string
  tab: ReplyTab
  /** The conversation in which the tab was chosen. */
  sessionid?: string
  banner?: EditReply
  /** What stood there when the agent began to write a message anew. It comes back after that. */
  before?: Pick<Draft, 'text' | 'tab' | 'banner'>
}

const drafts = new Map<string, Draft>()

/** The visitor's draft, which outlasts every list that shows the visitor. */
export function draftOf(visitorid: string): Draft {
  const known = drafts.get(visitorid)
  if (known) return known
  const draft = shallowReactive<Draft>({ text: '', tab: 'normal', banner: undefined })
  drafts.set(visitorid, draft)
  return draft
}
