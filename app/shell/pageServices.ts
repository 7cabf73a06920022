import { ServiceError } from '@/contract/serviceError'
import type { ShellCommand, ShellEvent } from '@/contract/windowLink'
import type { OfferedDownload, SaveOutcome } from '../bridge/downloads'
import type { PagePort, ShellWindow } from './shell'
import { signal } from './signal'

export interface DownloadOffers {
  /** Gives an address of our own under which the page can download the file once, as `name`. */
  offerDownload(address: string, name: string): Promise<OfferedDownload>
}

interface PageOptions extends DownloadOffers {
  /** What became of a download, where the shell can learn more than that the file went out. */
  followDownload?(offered: OfferedDownload): Promise<SaveOutcome>
}

type Request = Extract<ShellCommand, { request: number }>
type Answer = Extract<ShellEvent, { request: number }>
type Asked<Command> = Command extends Request ? Omit<Command, 'request'> : never

/** What the page does itself, whatever shows it: file dialogs, downloads, notices, and telling of its focus. */
export function pageServices(
  port: PagePort,
  { offerDownload, followDownload = ({ outcome }) => outcome }: PageOptions,
): Pick<
  ShellWindow,
  'pickFiles' | 'captureScreen' | 'saveFile' | 'copyText' | 'copyImage' | 'notify' | 'onFocus'
> {
  const requests = new Map<number, (answer: Answer) => void>()
  const focus = signal<boolean>()
  let number = 0

  port.onEvent((event) => {
    if (event.kind === 'focus' || event.kind === 'blur') focus.emit(event.kind === 'focus')
    else if ('request' in event) {
      requests.get(event.request)?.(event)
      requests.delete(event.request)
    }
  })

  /** Lets the page ask the agent; fails when the answer lacks what was asked for. */
  const ask = <Result>(command: Asked<Request>, read: (answer: Answer) => Result | undefined) =>
    new Promise<Result>((resolve, reject) => {
      requests.set(++number, (answer) => {
        const result = read(answer)
        if (result === undefined) reject(new ServiceError('server_error'))
        else resolve(result)
      })
      port.command({ ...command, request: number })
    })

  return {
    pickFiles: (options) =>
      ask({ kind: 'pickFiles', ...options }, (answer) =>
        answer.kind === 'filesPicked' ? answer.files : undefined,
      ),
    captureScreen: () =>
      ask({ kind: 'captureScreen' }, (answer) =>
        answer.kind === 'screenCaptured' ? answer.picture : undefined,
      ),
    async saveFile(address, name) {
      const offered = await offerDownload(address, name)
      if (offered.path) port.command({ kind: 'saveFile', address: offered.path, name })
      return followDownload(offered)
    },
    copyText: (text) => port.command({ kind: 'copyText', text }),
    async copyImage(address) {
      const { path } = await offerDownload(address, 'picture')
      if (path) port.command({ kind: 'copyImage', address: path })
    },
    notify: (title, body) => port.command({ kind: 'notify', title, body }),
    onFocus: focus.on,
  }
}
