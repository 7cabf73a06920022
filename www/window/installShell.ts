/*
 * Joins the page to its host in both directions. Commands that arrive over the link are looked up
 * by kind in one table and carried out, while focus, size, picked files and screen pictures go
 * back as reports.
 */
import type { ShellCommand } from '@/contract/windowLink'
import type { WindowLink } from '@/www/common/requests/windowLink'
import { copyTxt } from '@/www/common/util/clipboard'
import { silenceBrowserKeys } from '@/www/common/shell/browserKeys'
import { copyImage } from '@/www/common/shell/clipboard'
import { edit } from '@/www/common/shell/editing'
import { refuseStrayDrops } from '@/www/common/shell/drops'
import { installEditMenu } from './editMenu'
import { saveFile } from '@/www/common/shell/files'
import { leaveNow } from '@/www/common/shell/leaving'
import { guardNavigation } from '@/www/common/shell/navigation'
import { notify } from '@/www/common/shell/notify'
import { captureScreen } from './captureScreen'
import { pickFiles } from './pickFiles'

/**
 * Ties each handler to the command of its own kind, so a new kind in ShellCommand doesn't compile
 * until it has a handler here.
 */
type Commands = {
  [Kind in ShellCommand['kind']]: (command: Extract<ShellCommand, { kind: Kind }>) => unknown
}

/** Gives the page what a window of a program has. Every page calls it before anything else. */
export function installShell(link: WindowLink): void {
  // Taken before the guards are installed, so openExternal keeps this function even if window.open
  // is replaced later.
  const openWindow = window.open.bind(window)
  let hosts: readonly string[] = []
  // Handed over as a function because the guard command replaces the array: the list itself would
  // stay the empty one from the start.
  guardNavigation(() => hosts)
  refuseStrayDrops()
  const showEditMenu = installEditMenu(link)
  silenceBrowserKeys()
  reportWindow(link)

  const commands: Commands = {
    guard: (command) => (hosts = command.hosts),
    contextMenu: ({ items }) => showEditMenu(items),
    edit: ({ action }) => edit(action),
    pickFiles: async ({ request, ...wanted }) => {
      // A failure turns into undefined, so the host still gets a report for its request.
      const files = await pickFiles(wanted, link.secret).catch(() => undefined)
      link.report({ kind: 'filesPicked', request, files })
    },
    captureScreen: async ({ request }) => {
      // Here undefined means that it failed, while an empty text means that the agent cancelled.
      const picture = await captureScreen().catch(() => undefined)
      link.report({ kind: 'screenCaptured', request, picture })
    },
    saveFile: ({ address, name }) => saveFile(address, name),
    copyText: ({ text }) => copyTxt(text),
    copyImage: ({ address }) => copyImage(address),
    notify: ({ title, body }) => notify(title, body),
    openExternal: ({ address }) => openWindow(address, '_blank', 'noopener'),
    show: ({ address }) => leaveNow(() => show(address)),
    reload: () => leaveNow(() => location.reload()),
    toggleFullScreen: () =>
      document.fullscreenElement ? document.exitFullscreen() : document.documentElement.requestFullscreen(),
    close: () =>
      leaveNow(() => {
        window.close()
        // Browsers close only tabs without a past.
        location.replace('/?closed')
      }),
  }
  // TypeScript can't match the looked-up handler with the command, hence the cast; it holds
  // because the table is keyed by the same kind.
  link.onCommand((command) => void (commands[command.kind] as (command: ShellCommand) => unknown)(command))
}

function show(address: string): void {
  const [page] = address.split('#')
  const isSamePage = page === location.href.split('#')[0]
  location.replace(address)
  // A new secret behind the "#" alone, as after choosing the same language again, would load nothing.
  if (isSamePage) location.reload()
}

function reportWindow(link: WindowLink): void {
  addEventListener('focus', () => link.report({ kind: 'focus' }))
  addEventListener('blur', () => link.report({ kind: 'blur' }))
  let settled: number | undefined
  const resized = () => {
    clearTimeout(settled)
    // Each event starts the wait anew, so a burst ends in one report 100 ms after the last event,
    // with the full-screen state of that moment.
    settled = window.setTimeout(
      () => link.report({ kind: 'resized', fullScreen: document.fullscreenElement !== null }),
      100,
    )
  }
  // Two of these events are fired at or below the document; capturing lets the window hear them
  // before a handler further down can stop them.
  for (const event of ['resize', 'visibilitychange', 'fullscreenchange'])
    addEventListener(event, resized, true)
}
