/** One of the answers to a question; a visitor gets any of them. */
export type FaqAnswer =
  /** Plain text (0) or markup (1). */
  { contenttype: '0' | '1'; content: string } | { contenttype: '2'; url: string; thumburl: string }

/** How far something is learnt: on its way, done, or not understood. */
export const learnStatus = { learning: 0, learnt: 1, failed: 2 } as const
export type LearnStatus = (typeof learnStatus)[keyof typeof learnStatus]
