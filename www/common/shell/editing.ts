import type { EditAction, EditFlags } from '@/contract/windowLink'

const NO_TEXT = [
  'button',
  'checkbox',
  'color',
  'file',
  'hidden',
  'image',
  'radio',
  'range',
  'reset',
  'submit',
]

export function isEditable(element: Element): boolean {
  const field = element.closest('input, textarea')
  if (field instanceof HTMLInputElement && NO_TEXT.includes(field.type)) return false
  if (field) return field.matches(':read-write')
  return element instanceof HTMLElement && element.isContentEditable
}

const hasText = (element: Element) => {
  const field = element.closest<HTMLInputElement | HTMLTextAreaElement>('input, textarea')
  return (field ? field.value : element.textContent) !== ''
}

/** The edit actions that an element allows at this moment. */
export function editFlags(element: Element): EditFlags {
  const editable = isEditable(element)
  const can = (command: string) => document.queryCommandEnabled(command)
  return {
    isEditable: editable,
    canUndo: editable && can('undo'),
    canCut: editable && can('cut'),
    canCopy: can('copy'),
    canPaste: editable,
    canDelete: editable && can('cut'),
    canSelectAll: editable && hasText(element),
  }
}

/** Remembers where the agent was typing or what was selected; the returned function goes back there. */
export function keepSelection(): () => void {
  const focused = document.activeElement
  const selection = getSelection()
  const ranges = Array.from({ length: selection?.rangeCount ?? 0 }, (_, n) => selection!.getRangeAt(n))
  return () => {
    if (focused instanceof HTMLElement) focused.focus()
    // Fields keep their own selection.
    if (focused?.matches('input, textarea')) return
    selection?.removeAllRanges()
    for (const range of ranges) selection?.addRange(range)
  }
}

/** Carries an edit action out in the page, where no browser command can. */
export async function edit(action: EditAction): Promise<void> {
  if (action !== 'paste') return void document.execCommand(action)
  const text = await navigator.clipboard.readText()
  // Fields deal with it as with one by keys.
  const clipboardData = new DataTransfer()
  clipboardData.setData('text/plain', text)
  const paste = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true })
  if (document.activeElement?.dispatchEvent(paste)) document.execCommand('insertText', false, text)
}
