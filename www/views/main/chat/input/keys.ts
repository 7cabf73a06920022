import { getShortcut } from '@/www/common/util/shortcut'
import { enterDoes, isComposing } from '@/www/shared/replyBox/keys'
import { hotKey_NextChat, hotKey_PreviousChat } from '../hotKeys'
import { hotKey_searchFastreply, isReplyKey } from '../panels/quickReply'
import { sendText } from '../sending/sendText'
import { inputSection } from './inputSection'

const stepKeys = new Map([
  ['ArrowUp', hotKey_PreviousChat],
  ['ArrowDown', hotKey_NextChat],
  ['ArrowLeft', undefined],
  ['ArrowRight', undefined],
])

const hasModifier = ({ ctrlKey, altKey, shiftKey, metaKey }: KeyboardEvent) =>
  ctrlKey || altKey || shiftKey || metaKey

/** The keys of the text box. Those with modifiers go on to the window, which has hot keys of its own. */
export function onBoxKey(event: KeyboardEvent): void {
  if (isComposing(event)) return
  const { key } = event
  const enter = enterDoes(event)

  if (stepKeys.has(key) && !hasModifier(event) && !inputSection.getValue().trim()) {
    event.preventDefault()
    stepKeys.get(key)?.()
  } else if (enter) {
    event.preventDefault()
    if (enter === 'send') sendText()
    else inputSection.appendValue('\n')
  } else if (!event.getModifierState('AltGraph')) searchHotKey(event)
}

function searchHotKey(event: KeyboardEvent): void {
  const shortcut = getShortcut(event)
  if (!shortcut) return
  // In a text, this one brings back what was undone.
  if (shortcut !== 'Ctrl+Y') event.preventDefault()
  // A reply from before the window had these keys for something else.
  if (isReplyKey(shortcut)) event.stopPropagation()
  hotKey_searchFastreply(shortcut)
}
