import type { ReplyKind } from '@/contract/autoReplies'
import type { Flag } from '@/contract/sharedConfig'
import type { OfferedKind } from '@/www/shared/replyContents/contents'
import type { RuleField } from './RuleTable.vue'
import type { DelayWords, RuleWords } from './words'

/** A kind of automatic replies, as `AutoReplyPage` shows it. */
export interface ReplyTab {
  kind: ReplyKind
  text: string
  note: string
  /** Whether the account gives such replies; nothing until it is known. */
  on?: Flag
  /** Something else that is on or off for all of them. */
  tick?: { text: string; on?: Flag }
  fields?: readonly RuleField[]
  /** The texts of the button that adds one, which is the dialog's title too, and of the dialog that changes one. */
  add?: string
  edit?: string
  /** What such replies can be made of. */
  offers?: readonly OfferedKind[]
  /** They wait some seconds. */
  delays?: DelayWords
  /** Each can hold several of them, also without keywords. */
  several?: boolean
  /** An account has no more of them; with `full` that is told to whoever adds another. */
  most?: number
  full?: string
  /** What a rule with keywords can hold, where it isn't as much as usual. */
  limits?: { keywords: number; contents: number }
  /** Where they aren't those of the other tabs. */
  words?: RuleWords
}
