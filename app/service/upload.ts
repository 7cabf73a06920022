import { createReadStream } from 'node:fs'
import { request, type ClientRequest, type IncomingMessage } from 'node:http'
import { request as requestSecure } from 'node:https'
import { pipeline } from 'node:stream'
import { text } from 'node:stream/consumers'
import { setTimeout as pause } from 'node:timers/promises'
import { enumErrorCode } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { MainWindowContext } from '../context'
import { proxyAgent } from './proxyAgent'

const SILENCE = 60_000
/** An upload that stands still for so long after the agent's line has broken is dead too. */
const STILL = 4_000
/** A file that fails is begun again for so long, once a second. */
const PATIENCE = 60_000
const PAUSE = 1_000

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

/** Takes a picked file to the service. When the connection breaks it waits until that is back, and begins again. */
export async function bring(
  context: MainWindowContext,
  file: PickedFile,
  /** `sid`: the sign-in that it belongs to; `since`: when it was asked for, as it may have waited for others. */
  {
    sid = context.sid,
    since = performance.now(),
    ...options
  }: UploadOptions & { sid?: string; since?: number } = {},
): Promise<Uploaded> {
  let end = Infinity
  for (;;) {
    // Only tries over a line that stands count.
    if (!context.isConnected) end = Infinity
    await context.serviceBack(since)
    if (context.sid !== sid) throw new ServiceError('client_sid_error')
    try {
      return await upload(context, file, options)
    } catch (error) {
      const isBroken = error instanceof ServiceError && error.code === enumErrorCode.server_error
      end = Math.min(end, performance.now() + PATIENCE)
      if (!isBroken || options.signal?.aborted || performance.now() > end) throw error
    }
    options.onProgress?.(0)
    await pause(PAUSE)
  }
}

/** Sends a picked file to the service; fails with `server_error` where that could not be reached. */
export async function upload(
  context: MainWindowContext,
  file: PickedFile,
  { onProgress, signal }: UploadOptions = {},
): Promise<Uploaded> {
  const { program, sid, lineBroken } = context
  const address = new URL(`files?name=${encodeURIComponent(file.name)}`, program.options.service)
  const ask = address.protocol === 'https:' ? requestSecure : request
  const outgoing = ask(address, {
    method: 'PUT',
    signal,
    agent: proxyAgent(address, program.proxyTo(address.href)),
    headers: {
      Authorization: `Bearer ${sid}`,
      'Content-Type': 'application/octet-stream',
      'Content-Length': file.size,
    },
  })
  // A line that died without a word would otherwise hold the upload for as long as the system waits.
  outgoing.setTimeout(SILENCE, () => outgoing.destroy())
  const hurry = () => {
    if (outgoing.socket?.connecting) outgoing.destroy()
    else outgoing.setTimeout(STILL)
  }
  lineBroken?.addEventListener('abort', hurry)
  outgoing.once('close', () => lineBroken?.removeEventListener('abort', hurry))
  const answer = answerTo(outgoing)

  let sent = 0
  const source = createReadStream(program.server.pickedPath(file))
  source.on('data', (chunk) => onProgress?.((sent += chunk.length) / file.size))
  // The request tells of its own errors, and of those of the file, which destroy it.
  pipeline(source, outgoing, () => undefined)
  return answer
}

async function answerTo(outgoing: ClientRequest): Promise<Uploaded> {
  try {
    const response = await new Promise<IncomingMessage>((resolve, reject) => {
      outgoing.once('response', resolve).on('error', reject)
    })
    if (response.statusCode === 401) throw new ServiceError('client_offline')
    // A proxy on the way answers with a page of its own where it can't reach the service or takes no file of this size.
    const record = JSON.parse(await text(response)) as object
    if (response.statusCode === 200) return record as Uploaded
    throw response.statusCode === 413
      ? new ServiceError('param_error', { ...record })
      : new ServiceError('error')
  } catch (error) {
    throw error instanceof ServiceError ? error : new ServiceError('server_error')
  }
}
