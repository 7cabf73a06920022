import { APPLICATION_NAME } from '../application'
import type { Program } from '../program'
import { applicationMenu } from '../shell/applicationMenu'
import type { Shell } from '../shell/shell'
import { hostText } from '../texts/hostText'

const RUNS_ON =
  'The last window is closed. The program runs on; Ctrl+C ends it, and "npm start" opens a window again.'

/** Opens the first login window and gives the program what belongs to it on this system. */
export async function openDesktop(
  program: Program,
  shell: Shell,
  quit: () => void,
  platform = process.platform,
): Promise<void> {
  const isMac = platform === 'darwin'
  const context = await program.openLogin(shell)
  // On macOS a program lives on without windows.
  program.onLastWindowClosed(isMac ? () => console.log(RUNS_ON) : quit)
  shell.onActivate(() => context.bringToFront())
  if (platform === 'win32') shell.setTaskbarIdentity(APPLICATION_NAME)
  if (!isMac) return
  shell.setApplicationMenu(
    applicationMenu(APPLICATION_NAME, hostText(program.settings.language), {
      showAbout: () => void context.showAbout(),
      exit: () => void context.exit(),
    }),
  )
}
