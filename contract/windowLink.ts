export type PageRequest = [
  kind: 'call' | 'send',
  number: number,
  object: string,
  operation: string,
  ...args: unknown[],
]

/**
 * What travels between a page and the host over the one socket of its window. The first frame of a page is
 * its secret; frames are JSON lists that begin with their kind.
 */
export type PageFrame =
  /** `again`: the page has only lost its connection and still holds all it had. */
  | [kind: 'hello', secret: string, again?: boolean]
  | PageRequest
  /** A request of either kind that stores what was joined with the records as they were at that `latestChange`. */
  | [kind: 'joined', since: number, ...request: PageRequest]
  | [kind: 'shell', event: ShellEvent]

export type HostFrame =
  | [kind: 'answer', number: number, value: unknown]
  /** The host would not begin, or, with `outdated_error`, the page has to join its edit with newer records. */
  | [kind: 'failed', number: number, code: number]
  | [kind: 'push', entryPoint: string, ...args: unknown[]]
  /** What was sent has ended; its answer, if there is one, goes to the entry point. */
  | [kind: 'ended', number: number, entryPoint?: string, ...args: unknown[]]
  | [kind: 'shell', command: ShellCommand]

/** What a right-click met: the edit actions that the element under it allows. */
export interface EditFlags {
  isEditable: boolean
  canUndo: boolean
  canCut: boolean
  canCopy: boolean
  canPaste: boolean
  canDelete: boolean
  canSelectAll: boolean
}

export type EditAction = 'undo' | 'redo' | 'cut' | 'copy' | 'paste' | 'delete' | 'selectAll'

export type MenuItem = { label: string; action: EditAction | 'developerTools' } | { separator: true }

/** What a window reports to the shell, beside its requests to host objects. */
export type ShellEvent =
  | { kind: 'contextMenu'; flags: EditFlags; x: number; y: number }
  | { kind: 'menuChosen'; action: EditAction | 'developerTools' }
  /**
   * The files that the agent picked stand in the host's folder for picked files; empty when cancelled, absent
   * when they could not be handed over.
   */
  | { kind: 'filesPicked'; request: number; files?: PickedFile[] }
  /** The picture as a data address; empty when the agent chose none, absent when the browser can't take one. */
  | { kind: 'screenCaptured'; request: number; picture?: string }
  | { kind: 'focus' }
  | { kind: 'blur' }
  /** The window's size or visibility changed. */
  | { kind: 'resized'; fullScreen: boolean }

export interface PickedFile {
  /** The name that the host gave the stored copy. */
  stored: string
  /** The name on the agent's disk, only to be shown. */
  name: string
  size: number
  type: string
  /** A small picture of a picture or video, where one was asked for and could be made. */
  preview?: PickedFile
}

/** What the shell asks of the page, where the browser itself has to act. */
export type ShellCommand =
  /** Hosts that the page may navigate to; the page refuses all others by itself. */
  | { kind: 'guard'; hosts: string[] }
  | { kind: 'contextMenu'; items: MenuItem[]; x: number; y: number }
  | { kind: 'edit'; action: EditAction }
  | { kind: 'pickFiles'; request: number; accept: string; multiple: boolean; previews?: boolean }
  | { kind: 'captureScreen'; request: number }
  | { kind: 'saveFile'; address: string; name: string }
  | { kind: 'copyText'; text: string }
  /** The address is our own and gives the picture once. */
  | { kind: 'copyImage'; address: string }
  | { kind: 'notify'; title: string; body: string }
  | { kind: 'openExternal'; address: string }
  /** Leads a tab on to another page of ours. */
  | { kind: 'show'; address: string }
  | { kind: 'toggleFullScreen' }
  /** In development: the page was built anew. */
  | { kind: 'reload' }
  | { kind: 'close' }
