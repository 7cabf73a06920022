/*
 * Describes a node that sends messages and then branches by feedback or by silence. The settings
 * are stored with a key per feedback, and branches lists those keys as outputs. Compiling asks
 * target for the node behind each key, so both must use the same keys, or a line would lead
 * nowhere.
 */
import type { QuickButton } from '../../quickReplies'
import { settingsOf, type FlowShape, type Led } from '../shapes'
import { renewed, type Feedback } from '../feedbacks'
import { withPlaceholders } from '../placeholders'
import type { Waiting } from './waiting'

/** What a message keeps of a quick button. */
export type KeptButton = Pick<QuickButton, 'acttype' | 'content' | 'style_color' | 'style_type' | 'title'>

export const contentKinds = { text: 0, picture: 1 } as const

export interface Message {
  delay?: number
  contenttype: 0 | 1
  /** Markup, or for a picture `{ url, thumburl }` as JSON text. */
  content: string
  buttons?: KeptButton[]
}

export const feedbackTypes = { none: 0, buttons: 1, intents: 2 } as const
export type FeedbackType = 0 | 1 | 2

export interface MessageSettings extends Waiting {
  name: string
  messages: Message[]
  feedbacks: Feedback[]
  feedbacktype: FeedbackType
  /** 0 all messages, 1 one of them. */
  replytype: 0 | 1
}

/** The same as the service runs it. */
export type RunningMessages = Partial<Omit<MessageSettings, 'feedbacks'>> & { feedbacks?: Led<Feedback>[] }

export const SILENT_BRANCH = 'silent-reply-message'

export const messageOf = (data: Parameters<typeof settingsOf>[0]) =>
  settingsOf(data) as Record<string, unknown> & Partial<MessageSettings>

export const messageNode: Partial<FlowShape> = {
  branches(data) {
    const { feedbacks = [], silentprobe } = messageOf(data)
    // Feedbacks keep their order and silence comes last: keys a and b with silentprobe set give a,
    // b, silent-reply-message.
    return [...feedbacks.map(({ key }) => key), ...(silentprobe ? [SILENT_BRANCH] : [])]
  },

  // Only feedbacks are replaced, since the silent branch has the same constant key in every node.
  renew: (settings) => ({
    ...settings,
    feedbacks: renewed((settings as Partial<MessageSettings>).feedbacks),
  }),

  // Placeholders go into text alone, because a picture's content is JSON that must stay parseable.
  // Without silentprobe, silenttarget is null.
  compile(settings, target) {
    const { feedbacks = [], messages = [], silentprobe } = settings as Partial<MessageSettings>
    return {
      ...settings,
      messages: messages.map((message) =>
        message.contenttype === contentKinds.text
          ? { ...message, content: withPlaceholders(message.content) }
          : message,
      ),
      feedbacks: feedbacks.map(({ key, ...feedback }) => ({ ...feedback, target: target(key) })),
      silenttarget: silentprobe ? target(SILENT_BRANCH) : null,
    }
  },
}
