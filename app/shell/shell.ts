import type { PickedFile, ShellCommand, ShellEvent } from '@/contract/windowLink'
import type { SaveOutcome } from '../bridge/downloads'

export type WindowKind = 'login' | 'main' | 'about'

export interface WindowPlan {
  kind: WindowKind
  /** The page's whole address; its fragment carries the window's secret. */
  address: string
  title: string
  width: number
  height: number
  resizable: boolean
}

/** The host's end of a window's socket, as far as the shell needs it. */
export interface PagePort {
  command(command: ShellCommand): void
  onEvent(listener: (event: ShellEvent) => void): void
  /** Runs each time the page has loaded and connected. */
  onAttached(listener: () => void): void
  /** Runs when the page is gone and hasn't come back, as after a closed tab. */
  onGone(listener: () => void): void
}

export type WindowState = 'normal' | 'minimised' | 'maximised'

export interface ShellWindow {
  readonly kind: WindowKind
  close(): void
  minimise(): void
  /** Maximises, or restores a maximised window. */
  toggleMaximise(): void
  bringToFront(): void
  /** Lets the agent pick files; the copies lie in the folder for picked files. Empty when cancelled. */
  pickFiles(options: { accept: string; multiple: boolean; previews?: boolean }): Promise<PickedFile[]>
  /** A picture of what the agent chooses of the screen, as a data address; empty when cancelled. */
  captureScreen(): Promise<string>
  /**
   * Saves what the address gives where the browser keeps downloads, or asks the agent, with `name` as its suggestion.
   * Resolves once that is over.
   */
  saveFile(address: string, name: string): Promise<SaveOutcome>
  copyText(text: string): void
  /** Puts the picture at the address on the clipboard. */
  copyImage(address: string): void
  notify(title: string, body: string): void
  onClosed(listener: () => void): void
  onState(listener: (state: WindowState) => void): void
  onFocus(listener: (focused: boolean) => void): void
}

export interface ApplicationMenu {
  title: string
  items: ApplicationMenuItem[]
}

type ApplicationMenuItem =
  | { separator: true }
  /** One of the system's own actions, such as hiding the program. */
  | { label: string; role: string }
  | { label: string; accelerator?: string; click: () => void }

/** Everything the program asks of the desktop. One shell serves one login window and what opens after it. */
export interface Shell {
  open(plan: WindowPlan, port: PagePort): Promise<ShellWindow>
  /** Opens an address in the system's browser; callers have checked its scheme. */
  openExternal(address: string): void
  /** macOS: the program's icon was clicked or the program was switched to. */
  onActivate(listener: () => void): void
  setTaskbarIdentity(name: string): void
  setApplicationMenu(menus: ApplicationMenu[]): void
}
