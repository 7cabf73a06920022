import { isEditable } from './editing'

/**
 * Refuses what is dropped where nothing takes it: the browser would open the file or address in place of the page, or
 * in a window of its own. Text still goes into fields.
 */
export function refuseStrayDrops(): void {
  const refuse = (event: DragEvent) => {
    const isText = !event.dataTransfer?.types.includes('Files')
    if (event.defaultPrevented || (isText && isEditable(event.target as Element))) return
    event.preventDefault()
    if (event.dataTransfer) event.dataTransfer.dropEffect = 'none'
  }
  addEventListener('dragover', refuse)
  addEventListener('drop', refuse)
}
