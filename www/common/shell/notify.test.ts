/*
 * Counts the notices left open, with a class of its own in place of the browser's.
 */
import { expect, it, vi } from 'vitest'
import { leadNotices, notify } from './notify'

it('leaves no notice open that nobody will close, and leads to what those that are pressed tell of', async () => {
  const open = new Set<object>()
  class Notice extends EventTarget {
    static permission = 'granted'
    constructor() {
      super()
      open.add(this)
    }
    close() {
      open.delete(this)
    }
  }
  vi.stubGlobal('Notification', Notice)
  for (let count = 1; count <= 9; count++) await notify('Workbench', `${count} new messages`)
  // From the fourth on, showing one closes the oldest, so 7, 8 and 9 remain.
  expect(open.size).toBe(3)
  const lead = vi.fn()
  // Set after the notices were shown; their click handler looks up where to lead when it is
  // pressed.
  leadNotices(lead)
  for (const notice of open) (notice as Notice).dispatchEvent(new Event('click'))
  expect(lead).toHaveBeenCalledTimes(3)
  Notice.permission = 'denied'
  await notify('Workbench', 'could not show')
  expect(open.size).toBe(3)
})
