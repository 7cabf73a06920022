import { isMac } from './browser'

type KeyPress = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'key' | 'keyCode' | 'metaKey' | 'shiftKey'>

/** The text under which a shortcut is recorded, such as "Ctrl+Alt+K"; '' when the keys make none. */
export function getShortcut(event: KeyPress): string {
  const modifiers = [
    isMac(navigator.userAgent) ? event.metaKey && 'Meta' : event.ctrlKey && 'Ctrl',
    event.altKey && 'Alt',
    event.shiftKey && 'Shift',
  ].filter((name) => name !== false)
  const key = keyName(event)
  if (!key || !modifiers.length || modifiers[0] === 'Shift') return ''
  // Select all, paste, copy, cut and undo stay with the input.
  if ((event.ctrlKey || event.metaKey) && 'AVCXZ'.includes(key)) return ''
  return [...modifiers, key].join('+')
}

/** Letters and digits are named by their place, so that Shift and the keyboard's layout don't change them. */
function keyName({ key, keyCode }: KeyPress): string {
  if (/^F(?:[1-9]|1[0-2])$/.test(key)) return key
  if ((keyCode >= 65 && keyCode <= 90) || (keyCode >= 48 && keyCode <= 57))
    return String.fromCharCode(keyCode)
  return keyCode >= 96 && keyCode <= 105 ? String(keyCode - 96) : ''
}
