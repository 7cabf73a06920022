import type { FastifyInstance } from 'fastify'
import { accessway, visitorStatus } from '@/contract/enums'
import type { ToVisitorPage } from '@/contract/visitorLink'
import { awaitAgents, lastPulse } from '@/cloud/company/agents/presence'
import type { Area } from '../area'
import { takeLeave } from '@/cloud/conversations/dialogueRules/departure'
import { isHeld } from '@/cloud/conversations/dialogueRules/ending'
import { addressOf } from '@/cloud/ground/gate/address'
import type { SocketRoutes } from '@/cloud/ground/gate/sockets'
import { Turns } from '@/cloud/ground/gate/turns'
import type { Office } from '../office'
import { Guard } from './guard'
import { inviteAfterEnding } from './invitation'
import { VisitorLines } from './lines'
import { bringNews } from './news'
import { pageRoutes } from '@/cloud/ground/builtPages'
import { visitorMigrations } from './schema'
import { remembered, usualMinutes } from './state'
import { tidyUnsent } from '@/cloud/ground/files/unsentFiles'
import { uploadRoute } from './uploads'
import { VisitorPage } from './visitorPage'

const LARGEST_FRAME = 32 * 1024

function routes(http: FastifyInstance, office: Office, sockets: SocketRoutes): void {
  // After a start thousands stand at the door, and agents among them.
  const turns = new Turns((error) => office.log.error('visitors', error), awaitAgents(office))
  const leave = (visitorid: string, since: number) => {
    // Who came back may have waited for this turn too.
    if (lines.has(visitorid)) return
    const session = office.chat.live.get(visitorid)
    // Their page may well have lost its line with those of the agents.
    if (session && isHeld(office, session)) lines.expect(visitorid, since)
    else takeLeave(office, visitorid, since)
  }
  // Thousands can be gone in the same moment: in one go, the service would stand still for all others.
  const lines: VisitorLines = new VisitorLines(office.clock, (visitorid, since) =>
    turns.add(() => leave(visitorid, since)),
  )
  const guard = new Guard(office.clock)
  const door = { office, lines, guard, turns, usualMinutes: remembered(office, usualMinutes) }
  bringNews(door)
  inviteAfterEnding(door)
  pageRoutes(http, {
    '/chat': 'visitor/index.html',
    '/window': 'visitor/window.html',
    '/platforms': 'platforms/index.html',
  })
  // The address that others know the service by.
  http.get('/', (_request, reply) => reply.redirect('/chat'))
  uploadRoute(http, door)
  sockets.add('/visitors', {
    largest: LARGEST_FRAME,
    sign: JSON.stringify({ kind: 'beat' } satisfies ToVisitorPage),
    serve(link, request, greeted) {
      const useragent = (request.headers['user-agent'] ?? '').slice(0, 500)
      const origin = { ip: addressOf(request), useragent }
      // Whoever has told waits for the others' turns, however long: cut off, all would come again and wait longer.
      link.once('message', greeted)
      new VisitorPage(link, { ...door, origin }).open()
    },
  })
  // Whoever was there before the service started may still be; sample visitors have no browser that could leave.
  const since = lastPulse(office)
  const key = office.store.statement('SELECT 1 FROM visitor_keys WHERE visitorid = ?')
  for (const { accessway: channel, status, visitorid } of office.chat.live.all()) {
    if (channel !== accessway.web || status === visitorStatus.leave) continue
    if (key.get(visitorid)) lines.expect(visitorid, since)
  }
  http.addHook('onClose', async () => {
    lines.close()
    turns.close()
  })
}

/** People outside the company: the web chat, over which they write to it. */
export const visitor: Area = { migrations: visitorMigrations, routes, rounds: [tidyUnsent] }
