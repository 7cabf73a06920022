import fastify, { type FastifyInstance } from 'fastify'
import { isCostly } from '@/contract/costlyJson'
import { repeat } from '../background'
import type { Clock } from '../clock'
import { addressOf } from './address'
import { Share } from './allowance'
import type { Offices } from './offices'
import { Places } from './places'

const MEGABYTE = 1024 * 1024
const LARGEST_JSON = 16 * 1024
/** A request that moved less than this since the last look has ended, for all we know. */
const LEAST_MOVED = 120 * 1024
const LOOK = 30_000
const REST = 2_000

/**
 * The service's routes. Each has a limit, a time and an end without doing anything for it: one address gets only so
 * many requests, and whoever sends or reads too slowly is cut off.
 */
export function openRoutes(clock: Clock, offices: Offices): FastifyInstance {
  const http = fastify({
    bodyLimit: MEGABYTE,
    forceCloseConnections: true,
    // A proxy keeps idle connections for a minute or two, and must not send a request into one that just ends.
    keepAliveTimeout: 150_000,
    http: { headersTimeout: 10_000, connectionsCheckingInterval: 5_000 },
  })
  // Nothing is read that the route doesn't ask for: see `jsonRoutes`. Uploads are read as they come, never gathered in memory.
  http.removeAllContentTypeParsers()
  http.addContentTypeParser('application/octet-stream', (_request, _payload, done) => done(null))
  const strangers = {
    share: new Share(clock, [[3_000, 300]], [10_000, 2_000]),
    places: new Places(200, 2_000),
  }
  // Those of agents have no limit in common: at nine o'clock a whole company loads its pictures.
  const agents = { share: new Share(clock, [[3_000, 300]]), places: new Places(200) }

  http.addHook('onRequest', (request, reply, next) => {
    const address = addressOf(request.raw)
    const seat = offices.seatAt(address)
    const { share, places } = seat ? agents : strangers
    const who = [seat ?? address]
    const leave = share.take(who) ? places.enter(who) : undefined
    if (!leave) {
      reply.code(429).header('Retry-After', '5').header('Connection', 'close').send()
      return
    }
    const { socket } = request.raw
    const moved = () => socket.bytesRead + socket.bytesWritten
    let before = moved()
    const endLooking = repeat(() => {
      if (moved() - before < LEAST_MOVED) socket.destroy()
      before = moved()
    }, LOOK)
    reply.raw.once('close', () => {
      endLooking()
      leave()
      // What was refused may go on coming for a moment, since browsers read the answer afterwards.
      if (!request.raw.complete) setTimeout(() => request.raw.complete || socket.destroy(), REST).unref()
    })
    next()
  })
  return http
}

/** For routes that read JSON: little of it, and nothing that is nested deeply, which would hold up everybody. */
export function jsonRoutes(http: FastifyInstance, add: (scope: FastifyInstance) => void): void {
  void http.register(async (scope) => {
    const parse = scope.getDefaultJsonParser('error', 'error')
    const options = { parseAs: 'string', bodyLimit: LARGEST_JSON } as const
    scope.addContentTypeParser('application/json', options, (request, body: string, done) => {
      if (isCostly(body)) done(Object.assign(new Error(), { statusCode: 400 }))
      else void parse(request, body, done)
    })
    add(scope)
  })
}
