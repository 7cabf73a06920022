import { effectScope, shallowReactive, watch } from 'vue'
import { serviceTime } from '@/www/common/util/clock'
import { storage } from '@/www/shared/config/storage'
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
  /** The language in which the agent wants to write to this visitor, where it isn't the visitor's own. */
  language?: string
  /** What stood there when the agent began to write a message anew. It comes back after that. */
  before?: Pick<Draft, 'text' | 'tab' | 'banner'>
}

/** A text that wasn't sent when the window closed, and when it was last changed. */
interface Kept {
  draft: Draft
  time: number
}

const KEY = 'drafts'
const A_DAY = 24 * 60 * 60_000

const drafts = new Map<string, Draft>()
/** As they are stored: a window that is closed or loaded anew takes no begun answers with it. */
let kept: Map<string, Kept> | undefined
/** Drafts outlast the part of the page that asked for them first. */
const following = effectScope(true)

function keptDrafts(): Map<string, Kept> {
  if (kept) return kept
  const stored = storage.get<[string, Kept][]>(KEY) ?? []
  return (kept = new Map(stored.filter(([, { time }]) => serviceTime() - time < A_DAY)))
}

function keep(visitorid: string, draft: Draft): void {
  const all = keptDrafts()
  if (draft.text || draft.before?.text || draft.language)
    all.set(visitorid, { draft: { ...draft }, time: serviceTime() })
  else if (!all.delete(visitorid)) return
  if (all.size) storage.set(KEY, [...all])
  else storage.remove(KEY)
}

/** The visitor's draft, which outlasts every list that shows the visitor, and the window. */
export function draftOf(visitorid: string): Draft {
  const known = drafts.get(visitorid)
  if (known) return known
  const begun = visitorid ? keptDrafts().get(visitorid)?.draft : undefined
  const draft = shallowReactive<Draft>({ text: '', tab: 'normal', banner: undefined, ...begun })
  drafts.set(visitorid, draft)
  if (visitorid) following.run(() => watch(draft, () => keep(visitorid, draft)))
  return draft
}
