/*
 * Compares what the service does for a visitor's message, storing it and pushing it to a window,
 * with a prepared insert of the same row into a plain database in the same folder. In each round
 * 500 visitors write once, the rows that this stored are read back, and their bare insert is
 * timed. The result is the median-like middle of 15 ratios, which depends less on the speed of the
 * machine than a time would.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import Database from 'better-sqlite3'
import { chatMigrations } from '@/cloud/conversations/chat/schema'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { beginChat, foundWithOne, openAt } from './liveCompany'
import { percentile, timed, type Measurement } from './measure'

const VISITORS = 500
const ROUNDS = 15

/** What the service does with a message, beside what its database needs to keep the same row. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'storing-'))
  const service = openAt(folder)
  const { office } = service
  const { store, hub, chat } = office
  await foundWithOne(service)
  const visitors = store.write(() =>
    Array.from({ length: VISITORS }, (_, index) => beginChat(service, `Visitor ${index}`).session.visitorid),
  )
  let sent = 0
  // Serializing here adds the cost that a real connection would have, and `sent` shows at the end
  // whether pushes came at all.
  hub.connect('window', 1, (number, entryPoint, args) => {
    // As it leaves for the window.
    sent += JSON.stringify(['push', number, entryPoint, ...args]).length
  })
  chat.sync.watch({ id: 1, groupid: 1, seesAll: true, pins: new Map() })

  const bare = new Database(join(folder, 'bare.db'))
  bare.pragma('journal_mode = WAL')
  // In WAL mode, NORMAL syncs at checkpoints and not at each commit, so the bare inserts don't
  // wait for the disk every time.
  bare.pragma('synchronous = NORMAL')
  bare.exec(chatMigrations[0]!.sql)
  const columns =
    'id, visitorid, sessionid, clientmsgid, msgtype, contenttype, content, createtime, sender, receiver, nickname, avatar, translate'
  const insert = bare.prepare(`INSERT INTO messages VALUES (${columns.replace(/\w+/g, '@$&')})`)
  const content = JSON.stringify({ content: '你好，这款沙发有现货吗？ How long does delivery take?' })

  const ratios: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    // The highest id before the round tells its own rows from older ones.
    const last = (store.statement('SELECT max(id) AS id FROM messages').get() as { id: number }).id
    const stored = await timed(async () => {
      for (const visitorid of visitors) {
        visitorWrites(office, visitorid, { contenttype: 0, content, clientmsgid: `message-${round}` })
        // The push leaves with the next turn.
        await Promise.resolve()
      }
    })
    const rows = store.statement('SELECT * FROM messages WHERE id > ?').all(last)
    // No transaction is open around these inserts, so each commits by itself.
    ratios.push(stored / (await timed(() => rows.forEach((row) => insert.run(row)))))
  }
  if (!sent) throw new Error('No message was pushed')
  bare.close()
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return [
    {
      name: 'Storing and pushing a message, to a bare insert',
      value: percentile(ratios),
      unit: 'times',
      atMost: 3,
    },
  ]
}
