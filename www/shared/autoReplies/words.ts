/** What a screen calls the parts of its reply rules. */
export interface RuleWords {
  name: string
  nameHint: string
  keywords: string
  keywordHint: string
  /** Told beside the keywords, and instead of adding one too many. */
  mostKeywords: string
  mode: string
  exact: string
  contains: string
  contents: string
  mostContents: string
  /** Whether all contents are sent. */
  replytype: string
  all: string
  random: string
  isOn: string
  isOff: string
}

/** The same for replies by day and hour. */
export interface TimeWords {
  days: string
  times: string
  mostTimes: string
}
