/*
 * Sends what a message node holds into the conversation, in the name of the service. `contents`
 * translates each kind of content into that of a chat message, and a kind it lacks is left out.
 */
import { sentContent, type MessageSettings } from '@/contract/automations'
import { contentType } from '@/contract/enums'
import { SERVICE } from '../chat/acts/by'
import { say } from '../chat/acts/say'
import type { LiveSession } from '../chat/liveSessions'
import { buttonsBelow } from '../flows/feedbacks'
import type { Office } from '../office'

const record = (content: string) => JSON.parse(content) as object

/** What a node sends, as messages hold it. */
const contents: Record<number, { contenttype: number; read: (content: string) => object }> = {
  [sentContent.text]: { contenttype: contentType.txt, read: (content) => ({ content }) },
  [sentContent.picture]: { contenttype: contentType.img, read: record },
  [sentContent.file]: { contenttype: contentType.file, read: record },
  [sentContent.video]: { contenttype: contentType.video, read: record },
}

/** One after the other. A message that the channel doesn't take keeps back none of the others. */
export function sendMessages(office: Office, session: LiveSession, settings: MessageSettings): void {
  const { messages = [], feedbacks } = settings
  // Unknown kinds go first because the last place counts: of a text and an unknown kind, the text
  // is the last of one and gets the `feedbacks`.
  const known = messages.filter(({ contenttype }) => contents[contenttype])
  for (const [place, { contenttype, content, buttons }] of known.entries()) {
    const kind = contents[contenttype]!
    const below = buttonsBelow(buttons, place === known.length - 1 ? feedbacks : [])
    // Parsing happens in here too, so content that isn't valid JSON is logged and the next message
    // still goes out.
    const error = office.store.attempt(() => {
      // Without buttons this is 0, which spreads to nothing, so no `extra` is added.
      const marks = below.length && { extra: JSON.stringify({ buttons: below }) }
      const said = JSON.stringify({ ...kind.read(content), ...marks })
      say(office, session, SERVICE, { contenttype: kind.contenttype, content: said })
    })
    if (error) office.log.error('message of an automation', error)
  }
}
