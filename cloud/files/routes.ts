/*
 * Takes uploads and hands them out again over HTTP, while `office.files` does the storing and
 * finding. An upload is answered with a url that ends in the issued name, and that name leads the
 * second route back to the file. The name's extension decides whether a browser may show the file
 * or has to download it.
 */
import type { FastifyInstance } from 'fastify'
import { ServiceError } from '@/contract/serviceError'
import { deskOf } from '../accounts/signIn'
import type { Office } from '../office'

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
      )
      return { url: `${office.address}files/${name}`, length }
    } catch (error) {
      // `add` throws a ServiceError when the bytes pass the limit, hence the 413. Other errors,
      // such as a failed write, go on to Fastify.
      if (!(error instanceof ServiceError)) throw error
      return reply.code(413).send(error.details)
    }
  })

  http.get<{ Params: { name: string } }>('/files/:name', async (request, reply) => {
    const { name } = request.params
    // One range with a start is understood: `bytes=0-99` gives 0 and 99, `bytes=500-` leaves the
    // end open. Anything else, such as `bytes=-500` or several ranges, doesn't match and gets the
    // whole file.
    const asked = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '')
    const range = asked && { start: Number(asked[1]), end: asked[2] ? Number(asked[2]) : undefined }
    const file = await office.files.open(name, range ?? undefined)
    if (!file) return reply.code(404).send()

    // `open` found the file, so the name has the issued form with one dot at most, and what
    // follows the dot is the extension.
    const type = SHOWN[name.split('.')[1] ?? '']
    reply.header('Content-Type', type ?? 'application/octet-stream')
    reply.header('X-Content-Type-Options', 'nosniff')
    reply.header('Content-Security-Policy', "default-src 'none'; sandbox")
    // Each upload gets a new random name, so a kept copy doesn't go stale.
    reply.header('Cache-Control', 'private, max-age=31536000, immutable')
    reply.header('Accept-Ranges', 'bytes')
    if (!type) reply.header('Content-Disposition', 'attachment')
    if (range) {
      // Both ends are inclusive. Of 1000 bytes, `bytes=900-2000` gives a last of 999 and a length
      // of 100, while a start of 1000 lies past the last byte and gets 416.
      const last = Math.min(range.end ?? file.size - 1, file.size - 1)
      if (range.start > last) return reply.code(416).header('Content-Range', `bytes */${file.size}`).send()
      reply.code(206).header('Content-Range', `bytes ${range.start}-${last}/${file.size}`)
      reply.header('Content-Length', last - range.start + 1)
    } else {
      reply.header('Content-Length', file.size)
    }
    return reply.send(file.stream)
  })
}
