import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { PagePort, ShellWindow } from './shell'
import { signal } from './signal'

export interface DownloadOffers {
  /** Gives an address of our own under which the page can download the file once, as `name`. */
  offerDownload(address: string, name: string): string
}

/** What the page does itself, whatever shows it: file dialogs, downloads, notices, and telling of its focus. */
export function pageServices(
  port: PagePort,
  { offerDownload }: DownloadOffers,
): Pick<ShellWindow, 'pickFiles' | 'saveFile' | 'notify' | 'onFocus'> {
  const requests = new Map<number, (files?: PickedFile[]) => void>()
  const focus = signal<boolean>()
  let number = 0

  port.onEvent((event) => {
    if (event.kind === 'focus' || event.kind === 'blur') focus.emit(event.kind === 'focus')
    else if (event.kind === 'filesPicked') {
      requests.get(event.request)?.(event.files)
      requests.delete(event.request)
    }
  })

  return {
    pickFiles: (options) =>
      new Promise((resolve, reject) => {
        requests.set(++number, (files) => (files ? resolve(files) : reject(new ServiceError('server_error'))))
        port.command({ kind: 'pickFiles', request: number, ...options })
      }),
    saveFile: (address, name) =>
      port.command({ kind: 'saveFile', address: offerDownload(address, name), name }),
    notify: (title, body) => port.command({ kind: 'notify', title, body }),
    onFocus: focus.on,
  }
}
