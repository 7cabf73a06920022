import type { MessageButton } from '@/contract/message'
import { sameText } from '@/cloud/language/words/tokens'

/** What a visitor can press to go on by a branch. */
export interface Feedback {
  name: string
  target?: string | null
}

/** All buttons for below a message: quick buttons, then those that lead on. Visitors can also write what stands on them. */
export const joinButtons = (
  quick: readonly Partial<MessageButton>[] = [],
  feedbacks: readonly Feedback[] = [],
): MessageButton[] =>
  [...quick, ...feedbacks.map(toButton)].map((button, id) => ({ ...(button as MessageButton), id }))

const toButton = ({ name }: Feedback): Omit<MessageButton, 'id'> => ({
  title: name,
  acttype: 'send',
  style_type: 0,
  // That of the company's chat.
  style_color: '',
})

/** The button that an answer means, letter for letter or nearly so. */
export function pressed<Button extends Feedback>(
  feedbacks: readonly Button[],
  answer: string,
): Button | undefined {
  const text = answer.trim()
  const said = sameText(text)
  return (
    feedbacks.find(({ name }) => name.trim() === text) ??
    // Nothing is left of marks such as 👍, which would all be the same.
    (said ? feedbacks.find(({ name }) => sameText(name) === said) : undefined)
  )
}

/** The button of today that leads where one led that is called otherwise since it was shown. */
export function renamed<Button extends Feedback>(
  feedbacks: readonly Button[],
  shown: readonly Feedback[],
  answer: string,
): Button | undefined {
  const old = pressed(shown, answer)
  return old && feedbacks.find(({ target = null }) => target === (old.target ?? null))
}
