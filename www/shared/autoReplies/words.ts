/** What a screen calls the parts of its reply rules. */
export interface RuleWords {
  /** The number of a row, where the list shows it. */
  place?: string
  name: string
  nameHint: string
  keywords: string
  keywordHint: string
  /** Told beside the keywords, and instead of adding one too many unless that has words of its own. */
  mostKeywords: string
  fullKeywords?: string
  mode: string
  exact: string
  contains: string
  contents: string
  mostContents: string
  fullContents?: string
  /** Whether all contents are sent; left out where that can't be chosen. */
  replytype?: string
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

/** The same for replies that wait some seconds: `before` and `after` stand around their number. */
export interface DelayWords {
  /** The column. */
  delay: string
  sendtime: string
  before: string
  after: string
}
