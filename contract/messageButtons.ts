import { shownButtons } from './channelRules'
import type { MessageButton, MessageExtra } from './message'

/** The buttons below a message, as its customer got them on their channel. */
export function buttonsBelow(
  { buttons = [], fbbuttons = [], template }: MessageExtra,
  channel: number,
): Pick<MessageButton, 'title' | 'style_type' | 'style_color'>[] {
  const all = [...buttons, ...fbbuttons.map(({ name }) => ({ title: name, style_type: 0, style_color: '' }))]
  // A template shows every one of them.
  return template ? all : shownButtons(channel, all)
}
