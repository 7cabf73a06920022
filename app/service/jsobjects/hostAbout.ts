/*
 * Answers the about page with the product name and version, and lets a page minimise, maximise or
 * close its own window.
 */
import type { ShellWindow } from '../../shell/shell'
import { APPLICATION_NAME } from '../../application'
import { jsobject } from './handler'

export const hostAbout = jsobject('hostAbout', {
  ready: ({ context }) => ({ AppTitle: APPLICATION_NAME, Version: context.program.options.version }),

  setWindowState: ({ context, window }, code) => setWindowState(context.shellWindow(window), code),
})

export function setWindowState(window: ShellWindow | undefined, code: '1' | '2' | '3'): void {
  // When the context has no shell window, each branch does nothing.
  if (code === '1') window?.minimise()
  else if (code === '2') window?.toggleMaximise()
  else window?.close()
}
