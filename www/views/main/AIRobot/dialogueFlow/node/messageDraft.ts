/*
 * Turns the stored settings of a message node into a draft, finds the first fault in it and turns
 * it back into settings. A stored message has one `content` for either kind, plain text or a
 * picture as JSON; the draft splits it into `text` and `picture`, and `stored` joins them again.
 * Run `refusedIn` first, as `settingsIn` doesn't check anything.
 */
import type { NodeData } from '@/contract/flows/document'
import type { Feedback } from '@/contract/flows/feedbacks'
import {
  contentKinds,
  feedbackTypes,
  messageOf,
  type FeedbackType,
  type KeptButton,
  type Message,
  type MessageSettings,
} from '@/contract/flows/dialogue/message'
import type { Waiting } from '@/contract/flows/dialogue/waiting'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { isDelay, refusedWait, USUAL_DELAY, waitingOf } from './texts'

export interface MessageDraft {
  contenttype: Message['contenttype']
  delay: number
  text: string
  picture?: { url: string; thumburl?: string }
  buttons: KeptButton[]
}

interface Draft extends Waiting {
  messages: MessageDraft[]
  feedbacktype: FeedbackType
  feedbacks: Feedback[]
  replytype: 0 | 1
}

export const newMessage = (contenttype: Message['contenttype']): MessageDraft => ({
  contenttype,
  delay: USUAL_DELAY,
  text: '',
  buttons: [],
})

/**
 * Content that can't be parsed gives no picture instead of breaking the editor; `refusedMessage`
 * then asks for one.
 */
function pictureIn(content: string): MessageDraft['picture'] {
  try {
    return JSON.parse(content) as MessageDraft['picture']
  } catch {
    return undefined
  }
}

/**
 * Messages of other kinds don't enter the draft, so the settings made from it don't hold them
 * either.
 */
const isKnown = ({ contenttype }: Message) =>
  Object.values<number>(contentKinds).includes(Number(contenttype))

/**
 * The array of buttons is new but the buttons in it are the stored ones, so replace a button
 * instead of changing it in place.
 */
const edited = ({ contenttype, delay = USUAL_DELAY, content, buttons }: Message): MessageDraft => ({
  contenttype,
  delay,
  text: contenttype === contentKinds.text ? content : '',
  picture: contenttype === contentKinds.picture ? pictureIn(content) : undefined,
  buttons: [...(buttons ?? [])],
})

export function draftOf(data: NodeData): Draft {
  const stored = messageOf(data)
  return {
    messages: (stored.messages ?? []).filter(isKnown).map(edited),
    feedbacktype: stored.feedbacktype ?? feedbackTypes.none,
    feedbacks: (stored.feedbacks ?? []).map((one) => ({ ...one })),
    replytype: stored.replytype ?? 0,
    ...waitingOf(stored),
  }
}

const { getLngStr } = DialogueFlow_MultiLang

function refusedMessage(
  { contenttype, delay, text, picture }: MessageDraft,
  place: number,
): Refusal | undefined {
  if (!isDelay(delay)) return { field: `delay ${place}`, error: getLngStr('delay_wrong') }
  // Whatever isn't text is checked as a picture, which needs a `url`; a thumbnail may be missing.
  if (contenttype === contentKinds.text)
    return text ? undefined : { field: `text ${place}`, error: getLngStr('text_missing') }
  return picture?.url ? undefined : { field: `picture ${place}`, error: getLngStr('picture_missing') }
}

/** The first thing that is wrong with a node that sends messages. */
export function refusedIn({ messages, feedbacktype, feedbacks, ...waiting }: Draft): Refusal | undefined {
  // Faults within messages are told before a missing message or wrong feedbacks. If the second
  // message has no text and a feedback no name, the answer is "text 1".
  for (const [place, message] of messages.entries()) {
    const refused = refusedMessage(message, place)
    if (refused) return refused
  }
  if (!messages.length) return { field: 'messages', text: getLngStr('messages_missing') }
  const unnamed = feedbacks.findIndex(({ name }) => !name.trim())
  if (unnamed >= 0) return { field: `feedback ${unnamed}`, error: getLngStr('feedback_name') }
  // A node without a feedback type may have no feedbacks; with one it needs at least one, and the
  // type picks the words.
  if (feedbacktype && !feedbacks.length) {
    const isButtons = feedbacktype === feedbackTypes.buttons
    return { field: 'feedbacks', error: getLngStr(isButtons ? 'feedback_no_button' : 'feedback_no_intent') }
  }
  return refusedWait(waiting)
}

/**
 * A picture without a thumbnail, or with an empty one, gets its own `url` for it: `url` "a" alone
 * is saved with `thumburl` "a".
 */
const stored = ({ contenttype, delay, text, picture, buttons }: MessageDraft): Message => ({
  delay,
  contenttype,
  content:
    contenttype === contentKinds.text
      ? text
      : JSON.stringify({ url: picture?.url, thumburl: picture?.thumburl || picture?.url }),
  buttons,
})

/**
 * Names of feedbacks are trimmed only here, as `refusedIn` merely tests them. Seconds are cut to
 * whole ones, 3.9 to 3, and NaN becomes 0.
 */
export const settingsIn = ({
  messages,
  feedbacks,
  feedbacktype,
  silentprobe,
  nonpush,
  silentopensecond,
  replytype,
}: Draft): Omit<MessageSettings, 'name'> & Record<string, unknown> => ({
  messages: messages.map(stored),
  feedbacks: feedbacks.map((feedback) => ({ ...feedback, name: feedback.name.trim() })),
  feedbacktype,
  silentprobe,
  nonpush,
  silentopensecond: Math.trunc(silentopensecond) || 0,
  replytype,
})
