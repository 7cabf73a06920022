import { LARGEST_PICTURE } from '@/contract/leaveRules'
import type { ShownMessage } from '@/contract/visitorLink'
import type { VisitorChat } from './visitorChat'

export interface AddedPicture {
  /** Where the browser shows it from. */
  url: string
  /** The name under which the service keeps it, once it is there. */
  file?: string
}

/** What is being written into the form. */
export interface LeaveDraft {
  told: Record<string, string>
  text: string
  pictures: AddedPicture[]
}

export const emptyLeave = (): LeaveDraft => ({ told: {}, text: '', pictures: [] })

/** Those that the service has, shown from there: the browser forgets the visitor's own files with the page. */
export const keptPictures = (pictures: readonly AddedPicture[]): AddedPicture[] =>
  pictures.flatMap(({ file }) => (file ? [{ url: `files/${file}`, file }] : []))

export function removePicture(pictures: AddedPicture[], url: string): void {
  URL.revokeObjectURL(url)
  const place = pictures.findIndex((picture) => picture.url === url)
  if (place >= 0) pictures.splice(place, 1)
}

export const isRightPicture = ({ type, size }: File): boolean =>
  ['image/png', 'image/jpeg'].includes(type) && size <= LARGEST_PICTURE

const RECENT = 10 * 60_000

/** Answered, over, or left already. That somebody joined is no answer, nor are questions to choose from. */
const settles = (message: ShownMessage): boolean => {
  if (message.side === 'event') return message.event === 'ended'
  return (message.side === 'company' && message.form !== 'txtlist') || message.form === 'leaveform'
}

/** What the visitor has just written in vain: nobody shall have to type it again. */
export function writtenInVain({ view }: VisitorChat): string {
  const start = view.messages.findLastIndex(settles) + 1
  return view.messages
    .slice(start)
    .flatMap((message) =>
      message.side === 'visitor' && message.form === 'txt' && Date.now() - message.time < RECENT
        ? [message.content.content]
        : [],
    )
    .join('\n')
}

/** Whether the visitor still reads an answer to what they wrote, or is asked for a rating; the form covers neither by itself. */
export function staysInSight({ view: { messages, state } }: VisitorChat): boolean {
  const asksToRate = (message: ShownMessage) =>
    message.side === 'event' && message.event === 'inviteScore' && state.mayRate
  const last = messages.findLast((message) => message.side !== 'event' || asksToRate(message))
  const isRecent = last && last.side !== 'visitor' && Date.now() - last.time < RECENT
  return !!isRecent && messages.some(({ side }) => side === 'visitor')
}
