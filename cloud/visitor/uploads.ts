/*
 * Takes a file from a visitor's page and answers with the name under which it is kept, which a
 * later message then uses. The checks run from cheap to costly: length, visitor, permission,
 * allowances, and only then is the body read. Until a message holds the file, it is noted as
 * unsent.
 */
import type { FastifyInstance } from 'fastify'
import { accessway } from '@/contract/enums'
import { extensionFor } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import { Pictures } from '@/cloud/ground/files/pictures'
import { addressOf } from '@/cloud/ground/gate/address'
import { findsNobody, formFor } from '@/cloud/crm/leaveMessages/form'
import type { Office } from '../office'
import type { VisitorDoor } from './door'
import { visitorFeatures } from './features'
import { findVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { mayWrite } from './mayWrite'
import { noteUnsent } from '@/cloud/ground/files/unsentFiles'

/** The company decides for its own chat page, not for platforms; a form can ask for pictures all the same. */
function maySendFiles(office: Office, visitorid: string): boolean {
  const session = office.chat.live.get(visitorid)
  if (visitorFeatures(office).files || session?.accessway !== accessway.web) return true
  // With files switched off, a visitor of the web chat may send one only while nobody is there and
  // the form to leave a message asks for pictures.
  return (findsNobody(office, session) && formFor(office, session)?.pictures) || false
}

/** Visitors' files come as the bare body of a request, beside the socket, so that talking goes on meanwhile. */
export function uploadRoute(http: FastifyInstance, { office, guard }: VisitorDoor): void {
  const pictures = new Pictures(office.files)
  http.put<{ Querystring: { name?: string } }>('/visitors/files', async ({ raw, headers, query }, reply) => {
    const length = Number(headers['content-length'])
    if (length === 0) return reply.code(415).send()
    // Written the wrong way round on purpose of NaN: without a length header every comparison is
    // false, so such a request is refused too. The connection is closed because the body hasn't
    // been read.
    if (!(length <= office.uploadMaxSize)) return reply.code(413).header('Connection', 'close').send()

    const visitorid = findVisitor(office, headers.authorization?.replace(/^Bearer /, '') ?? '')
    if (!visitorid) return reply.code(401).send()
    const who = [visitorid, addressOf(raw)] as const
    if (!mayWrite(office, ...who) || !maySendFiles(office, visitorid)) return reply.code(403).send()
    // Asked in this order, and a refusal ends it: the bytes aren't counted when the number of
    // uploads is used up.
    const isWithinShare = guard.uploads.take(who) && guard.uploadedBytes.take(who, length)
    // Gives back the function that frees the place again, or nothing when all are taken.
    const leave = isWithinShare && guard.uploadPlaces.enter(who)
    if (!leave) return reply.code(429).send()

    try {
      // The ending is chosen while receiving, from the given name and the first bytes together.
      // Throwing here stops a file of a kind that isn't taken.
      const received = await office.files.receive(raw, length, (head) => {
        const extension = extensionFor(String(query.name ?? ''), head)
        if (!extension) throw new ServiceError('param_error')
        return extension
      })
      // The name can change here, so only the settled one is noted and returned.
      const name = await pictures.settle(received.name, who[1])
      noteUnsent(office, name, length)
      return { file: name }
    } catch (error) {
      // A ServiceError means that the file was not acceptable. Anything else is a failure of the
      // service and goes on up.
      if (!(error instanceof ServiceError)) throw error
      // Reads away what is left of the body, so that the page gets to the answer instead of being
      // stuck sending.
      raw.resume()
      return reply.code(415).send()
    } finally {
      // Runs on success and failure alike; a place not given back would count against this visitor
      // from then on.
      leave()
    }
  })
}
