const MOST_SHOWN = 3
const shown: Notification[] = []
let open = () => {}

/** Where a notice leads that is pressed, beside to its window. */
export function leadNotices(to: () => void): void {
  open = to
}

/**
 * Shows a notice of the system. The browser keeps each one, with all that listens to it, until it is closed; nobody closes
 * hundreds in a day, nor any that could not show.
 */
export async function notify(title: string, body: string): Promise<void> {
  if (Notification.permission === 'default') await Notification.requestPermission()
  if (Notification.permission !== 'granted') return
  const notice = new Notification(title, { body })
  notice.addEventListener('click', () => {
    window.focus()
    open()
  })
  shown.push(notice)
  if (shown.length > MOST_SHOWN) shown.shift()!.close()
}
