import { createReadStream } from 'node:fs'
import { request } from 'node:http'
import { pipeline } from 'node:stream'
import { text } from 'node:stream/consumers'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { MainWindowContext } from '../context'
import { proxyAgent } from './proxyAgent'

export interface Uploaded {
  url: string
  length: number
}

interface UploadOptions {
  /** Hears the share sent so far, from 0 to 1. */
  onProgress?: (share: number) => void
  /** Breaks the upload off. */
  signal?: AbortSignal
}

/** Sends a picked file to the service. */
export function upload(
  context: MainWindowContext,
  file: PickedFile,
  { onProgress, signal }: UploadOptions = {},
): Promise<Uploaded> {
  const { program, sid } = context
  const address = new URL(`files?name=${encodeURIComponent(file.name)}`, program.options.service)
  return new Promise((resolve, reject) => {
    const outgoing = request(address, {
      method: 'PUT',
      signal,
      agent: proxyAgent(program.settings.proxy),
      headers: {
        Authorization: `Bearer ${sid}`,
        'Content-Type': 'application/octet-stream',
        'Content-Length': file.size,
      },
    })
    outgoing.once('response', (response) => {
      void text(response).then((body) => {
        if (response.statusCode === 200) resolve(JSON.parse(body) as Uploaded)
        else if (response.statusCode === 413) reject(new ServiceError('param_error', JSON.parse(body)))
        else reject(new ServiceError('client_offline'))
      }, reject)
    })
    outgoing.once('error', () => reject(new ServiceError('server_error')))

    let sent = 0
    const source = createReadStream(program.server.pickedPath(file))
    source.on('data', (chunk) => onProgress?.((sent += chunk.length) / file.size))
    // The request tells of its own errors, and of those of the file, which destroy it.
    pipeline(source, outgoing, () => undefined)
  })
}
