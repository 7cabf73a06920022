import { setTimeout as pause } from 'node:timers/promises'

const PATIENCE = 1_000
const PAUSE = 50

/** Whether something failed because another program holds the file. */
export const isHeld = (error: unknown): boolean =>
  ['EPERM', 'EACCES', 'EBUSY'].includes((error as NodeJS.ErrnoException).code ?? '')

/**
 * Does something to a file and tries again for a second while another program holds it: on Windows a virus scanner reads
 * whatever was just written, and until then nobody may rename it.
 */
export async function whenFree<T>(act: () => T | Promise<T>): Promise<T> {
  const end = performance.now() + PATIENCE
  for (;;) {
    try {
      return await act()
    } catch (error) {
      if (!isHeld(error) || performance.now() >= end) throw error
    }
    await pause(PAUSE)
  }
}
