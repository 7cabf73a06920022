import { getShortcut } from '@/www/modules/common/util/shortcut'
import { shortcuts } from '@/www/modules/main/frame/shortcuts'
import { hotKey_NextChat, hotKey_PreviousChat } from '../hotKeys'
import { hotKey_searchFastreply } from '../panels/quickReply'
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
  const { key, ctrlKey, shiftKey } = event
  // The input method takes Enter and arrows to choose characters.
  if (event.isComposing || event.keyCode === 229) return

  if (stepKeys.has(key) && !hasModifier(event) && !inputSection.getValue().trim()) {
    event.preventDefault()
    stepKeys.get(key)?.()
  } else if (key === 'Enter' && !shiftKey) {
    event.preventDefault()
    if (ctrlKey === (shortcuts.get('send') === 1)) sendText()
    else inputSection.appendValue('\n')
  } else if (!event.getModifierState('AltGraph')) searchHotKey(event)
}

function searchHotKey(event: KeyboardEvent): void {
  const shortcut = getShortcut(event)
  if (!shortcut) return
  // In a text, this one brings back what was undone.
  if (shortcut !== 'Ctrl+Y') event.preventDefault()
  hotKey_searchFastreply(shortcut)
}
