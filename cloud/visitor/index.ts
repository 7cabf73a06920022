import type { FastifyInstance } from 'fastify'
import { accessway, visitorStatus } from '@/contract/enums'
import type { Area } from '../area'
import { visitorLeaves } from '../chat/visitorActions'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { Guard } from './guard'
import { inviteAfterEnding } from './invitation'
import { VisitorLines } from './lines'
import { bringNews } from './news'
import { pageRoutes } from './pages'
import { visitorMigrations } from './schema'
import { socketRoute } from './sockets'
import { uploadRoute } from './uploads'

function routes(http: FastifyInstance, office: Office): void {
  const lines = new VisitorLines((visitorid) => takeLeave(office, visitorid))
  const door = { office, lines, guard: new Guard(office.clock) }
  bringNews(door)
  inviteAfterEnding(door)
  pageRoutes(http, { '/chat': 'visitor/index.html', '/platforms': 'platforms/index.html' })
  uploadRoute(http, door)
  socketRoute(http, door)
  // Whoever was there before the service started may still be; sample visitors have no browser that could leave.
  const key = office.store.statement('SELECT 1 FROM visitor_keys WHERE visitorid = ?')
  for (const { accessway: channel, status, visitorid } of office.chat.live.all()) {
    if (channel !== accessway.web || status === visitorStatus.leave) continue
    if (key.get(visitorid)) lines.expect(visitorid)
  }
  http.addHook('onClose', async () => lines.close())
}

/** No page of the visitor is open any more. Customers of platforms stay where they are. */
function takeLeave(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  if (session?.accessway !== accessway.web) return
  if (session.status !== visitorStatus.chat || readSetting(office.store, 'vcwautoend'))
    visitorLeaves(office, visitorid)
}

/** People outside the company: the web chat, over which they write to it. */
export const visitor: Area = { migrations: visitorMigrations, routes }
