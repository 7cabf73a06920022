/**
 * Copies a text to the clipboard and tells whether that worked. The text answers the copy command itself: a field
 * with the text selected would need the focus, which an open dialog doesn't give away.
 */
export function copyTxt(text: string): boolean {
  let copied = false
  const answer = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
    event.stopImmediatePropagation()
    copied = true
  }
  document.addEventListener('copy', answer, { capture: true })
  document.execCommand('copy')
  document.removeEventListener('copy', answer, { capture: true })
  if (!copied) console.error('unable to copy')
  return copied
}
