import { plainAsMarkup } from './plainAsMarkup'

/**
 * The most signs of a text that agents send, its markup included. Longer ones would take a moment to look through, for each
 * who gets them.
 */
export const LONGEST_SENT = 20_000
/** The most replies of the company, and of each agent. */
export const MOST_REPLIES = 500
/** The most quick buttons below one reply. */
export const MOST_BUTTONS = 5

type Written = { contenttype: number; content: string }

/** A reply of words as the message that it becomes: one without formats is kept as it was typed. */
export const sentMarkup = ({ contenttype, content }: Written): string =>
  (contenttype === 1 ? content : plainAsMarkup(content)).replace(/\r\n|\n|\r/g, '<br>')

/** Whether a reply has too many words to be sent. */
export const isTooLong = (reply: Written): boolean =>
  reply.contenttype <= 1 && sentMarkup(reply).length > LONGEST_SENT
