import type { MainWindowContext } from '../context'

const OPENED = ['http:', 'https:', 'ftp:', 'mailto:']

/** Opens an address in the system's browser; any other scheme could start a program and is ignored. */
export function openAddress(context: MainWindowContext, address: string): void {
  if (URL.canParse(address) && OPENED.includes(new URL(address).protocol)) context.shell.openExternal(address)
}
