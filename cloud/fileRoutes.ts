import { Readable } from 'node:stream'
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { ServiceError } from '@/contract/serviceError'
import { deskOf } from '@/cloud/company/agents/signIn'
import type { Office } from './office'

/** Kinds that a browser may show in place; everything else is only ever downloaded. */
const SHOWN: Record<string, string> = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  webp: 'image/webp',
  bmp: 'image/bmp',
  mp3: 'audio/mpeg',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  m4a: 'audio/mp4',
  webm: 'audio/webm',
  mp4: 'video/mp4',
  mov: 'video/quicktime',
}

/** The asked part of a file, as far as there is one; a start behind its end when nothing of it exists. */
function rangeOf(header = '', size: number): { start: number; end: number } | undefined {
  const [, start, end] = /^bytes=(\d+)-(\d*)$/.exec(header) ?? []
  return start === undefined
    ? undefined
    : { start: Number(start), end: Math.min(end ? Number(end) : Infinity, size - 1) }
}

/** Sounds may come in the container of a film. */
const folders = new Map([
  ['image', /^image/],
  ['voice', /^(audio|video)/],
])

const typeOf = (name: string) => SHOWN[name.split('.')[1] ?? '']

const isOfFolder = (folder: string, name: string) => folders.get(folder)?.test(typeOf(name) ?? '') ?? false

const accountNumber = ({ store }: Office) =>
  store.first(store.query.selectFrom('company').select('accountid'))?.accountid

export function fileRoutes(http: FastifyInstance, office: Office): void {
  /** Files go up as the bare body of the request, by a host with a live sign-in. */
  http.put<{ Querystring: { name?: string } }>('/files', async (request, reply) => {
    const sid = request.headers.authorization?.replace(/^Bearer /, '') ?? ''
    if (!deskOf(office, sid)) return reply.code(401).send()
    try {
      const { name, length } = await office.files.add(
        request.raw,
        request.query.name ?? '',
        office.uploadMaxSize,
        Math.min(Number(request.headers['content-length']) || Infinity, office.uploadMaxSize),
      )
      return { url: `${office.address}files/${name}`, length }
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      request.raw.resume()
      return reply.code(413).send(error.details)
    }
  })

  http.get<{ Params: { name: string } }>('/files/:name', (request, reply) =>
    sendFile(office, request.params.name, request, reply),
  )

  /** Where screens find a file of which they keep the stored name alone. */
  http.get<{ Params: { account: string; kind: string; name: string } }>(
    '/Account/:account/material/:kind/:name',
    (request, reply) => {
      const { account, kind, name } = request.params
      const isOurs = account === String(accountNumber(office)) && isOfFolder(kind, name)
      return isOurs ? sendFile(office, name, request, reply) : reply.code(404).send()
    },
  )
}

async function sendFile({ files }: Office, name: string, request: FastifyRequest, reply: FastifyReply) {
  const size = await files.size(name)
  if (size === undefined) return reply.code(404).send()
  const range = rangeOf(request.headers.range, size)
  // Nothing is opened before it is sure to be sent.
  if (range && range.start > range.end) {
    return reply.code(416).header('Content-Range', `bytes */${size}`).send()
  }

  const type = typeOf(name)
  reply.header('Content-Type', type ?? 'application/octet-stream')
  reply.header('X-Content-Type-Options', 'nosniff')
  reply.header('Content-Security-Policy', "default-src 'none'; sandbox")
  reply.header('Cache-Control', 'private, max-age=31536000, immutable')
  reply.header('Accept-Ranges', 'bytes')
  if (!type) reply.header('Content-Disposition', 'attachment')
  reply.header('Content-Length', range ? range.end - range.start + 1 : size)
  if (range) reply.code(206).header('Content-Range', `bytes ${range.start}-${range.end}/${size}`)
  const isRead = size > 0 && request.method === 'GET'
  return reply.send(isRead ? files.read(name, range) : Readable.from([]))
}
