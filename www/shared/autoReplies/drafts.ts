import type { ReplyPeriod, ReplyRule } from '@/contract/autoReplies'
import type { Flag } from '@/contract/sharedConfig'
import type { ReplyContent } from '@/www/shared/replyContents/contents'

export const MOST_KEYWORDS = 10
export const MOST_CONTENTS = 5
export const MOST_TIMES = 4

/** A keyword rule while it is written. */
export interface KeywordDraft {
  id?: number
  name: string
  keywords: string[]
  mode: Flag
  contents: ReplyContent[]
  replytype: Flag
  isopen: Flag
  /** How the switch stood as the rule was opened. */
  wasOpen?: Flag
}

/** The switch, if it was moved: a rule that a colleague has stopped meanwhile stays off. */
export const movedSwitch = ({ isopen, wasOpen }: KeywordDraft): Flag | undefined =>
  isopen === wasOpen ? undefined : isopen

/** A reply while it is written, with the times in which it is given or the seconds for which it waits, where it has any. */
export interface ReplyDraft {
  id?: number
  weektime: string
  times: ReplyPeriod[]
  delay?: number
  /** One, where a screen doesn't offer several. */
  contents: ReplyContent[]
}

export const keywordDraft = (read: (content: string) => ReplyContent[], rule?: ReplyRule): KeywordDraft => ({
  id: rule?.id,
  name: rule?.rule_name ?? '',
  keywords: rule?.keyword ? rule.keyword.split(',') : [],
  mode: rule?.mode ?? 0,
  contents: read(rule?.content ?? ''),
  replytype: rule?.replytype ?? 0,
  isopen: rule?.isopen ?? 1,
  wasOpen: rule?.isopen,
})

/** What was typed as keywords, as it is stored: in parts where a comma stands between them, without blanks around them. */
export const typedKeywords = (rows: readonly string[]): string[] =>
  rows.flatMap((row) => row.split(',')).flatMap((part) => part.trim() || [])
