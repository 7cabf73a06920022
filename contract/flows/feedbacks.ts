import { getGuid } from '../text/guid'

/** A button or an intent with which the visitor goes on by a branch. */
export interface Feedback {
  key: string
  name: string
  /** Of the intent. */
  id?: number
}

export const newFeedbackKey = (): string => `fb-${getGuid()}`

/** Those of a copied node, which leads elsewhere. */
export const renewed = (feedbacks: readonly Feedback[] = []): Feedback[] =>
  feedbacks.map((one) => ({ ...one, key: newFeedbackKey() }))
