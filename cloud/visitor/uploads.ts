import { once } from 'node:events'
import type { Readable } from 'node:stream'
import type { FastifyInstance } from 'fastify'
import { accessway } from '@/contract/enums'
import { extensionFor, HEAD } from '@/contract/fileKinds'
import type { Office } from '../office'
import { addressOf } from './address'
import type { VisitorDoor } from './door'
import { visitorFeatures } from './features'
import { findVisitor } from './identity'
import { mayWrite } from './mayWrite'

/** Looks at the beginning of what comes, and leaves it in place. */
async function peek(source: Readable, length: number): Promise<Buffer> {
  for (;;) {
    const head = source.read(length) as Buffer | null
    if (head) {
      source.unshift(head)
      return head
    }
    await once(source, 'readable')
  }
}

/** The company decides for its own chat page, not for platforms. */
function maySendFiles(office: Office, visitorid: string): boolean {
  return visitorFeatures(office).files || office.chat.live.get(visitorid)?.accessway !== accessway.web
}

/** Visitors' files come as the bare body of a request, beside the socket, so that talking goes on meanwhile. */
export function uploadRoute(http: FastifyInstance, { office, guard }: VisitorDoor): void {
  http.put<{ Querystring: { name?: string } }>('/visitors/files', async ({ raw, headers, query }, reply) => {
    const refuse = (code: number) => {
      raw.resume()
      return reply.code(code).send()
    }
    const length = Number(headers['content-length'])
    // Bodies of other types were read before they got here.
    if (headers['content-type'] !== 'application/octet-stream' || length === 0) return reply.code(415).send()
    if (!(length <= office.uploadMaxSize)) return reply.code(413).header('Connection', 'close').send()

    const visitorid = findVisitor(office, headers.authorization?.replace(/^Bearer /, '') ?? '')
    const ip = addressOf(raw)
    if (!visitorid) return refuse(401)
    if (!mayWrite(office, visitorid, ip) || !maySendFiles(office, visitorid)) return refuse(403)
    if (!guard.uploads.take(visitorid) || !guard.uploadsOfAddress.take(ip)) return refuse(429)

    const extension = extensionFor(String(query.name ?? ''), await peek(raw, Math.min(length, HEAD)))
    if (!extension) return refuse(415)
    const { name } = await office.files.add(raw, `file.${extension}`, office.uploadMaxSize)
    return { file: name }
  })
}
