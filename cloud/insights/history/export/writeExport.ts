import { createWriteStream } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { once } from 'node:events'
import { basename } from 'node:path'
import { Zip, ZipDeflate, ZipPassThrough } from 'fflate'
import { mayRead } from '@/contract/conversationRights'
import type { HistorySession } from '@/contract/history'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { writeWorkbook } from '@/programs/writeWorkbook'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import { issuedPath } from '@/cloud/ground/files/fileStore'
import type { Store } from '@/cloud/ground/store/store'
import { findIds, sessionsOf, viewerOf, type HistoryRequest } from '../search'
import { messageWriter } from './messagePage'
import { readNames } from './names'
import { pageWriter } from './pages'
import { textsIn } from '@/cloud/language/languages/exportTexts'
import { sheetOf } from './workbook'

const MOST = 20_000
const AT_ONCE = 200
/** A zip file of the plain kind holds 65,535 files; pages come first. */
const MOST_FILES = 40_000

export interface ExportOrder extends HistoryRequest {
  /** "1" pages to read, "0" a workbook. */
  kind: '0' | '1'
  lng: ProgramLanguage
  /** Where the zip file goes. */
  path: string
  /** Where the service keeps the files of messages, and the address under which it serves them. */
  files: { folder: string; address: string }
}

/** A zip file that is written as it grows, so that an export of any size needs little memory. */
function openZip(path: string) {
  const file = createWriteStream(path)
  const zip = new Zip((error, data) => {
    if (error) file.destroy(error)
    else file.write(data)
  })
  return {
    async add(name: string, data: string | Uint8Array, isPacked = false): Promise<void> {
      const entry = isPacked ? new ZipPassThrough(name) : new ZipDeflate(name, { level: 6 })
      zip.add(entry)
      entry.push(typeof data === 'string' ? Buffer.from(data) : data, true)
      if (file.writableNeedDrain) await once(file, 'drain')
    },
    async close(): Promise<void> {
      zip.end()
      file.end()
      await once(file, 'close')
      if (file.errored) throw file.errored
    },
  }
}

function* sessionsIn(store: Store, order: ExportOrder, ids: readonly number[]): Generator<HistorySession> {
  for (let from = 0; from < ids.length; from += AT_ONCE)
    yield* sessionsOf(store, ids.slice(from, from + AT_ONCE), viewerOf(order))
}

/** Writes all that a search finds into a zip file, and tells how many conversations that were. */
export async function writeExport(store: Store, order: ExportOrder): Promise<number> {
  const text = textsIn(order.lng)
  const names = readNames(store, text, order.lng)
  const ids = findIds(store, order, MOST)
  const sessions = sessionsIn(store, order, ids)
  const zip = openZip(order.path)
  if (order.kind === '0') {
    await zip.add(`${text('title')}.xlsx`, await writeWorkbook([sheetOf(sessions, text, names)]), true)
    await zip.close()
    return ids.length
  }

  /** The paths of the files that the messages hold, by their names. */
  const files = new Map<string, string>()
  const fileAt = (url: string) => {
    const name = basename(url)
    const path =
      url.startsWith(order.files.address) && files.size < MOST_FILES && issuedPath(order.files.folder, name)
    if (!path) return url
    files.set(name, path)
    return `../files/${name}`
  }
  const write = messageWriter(text, names, fileAt)
  const pages = pageWriter(order.lng, text, names)
  const viewer = viewerOf(order)
  const entries: string[] = []
  for (const session of sessions) {
    const name = `${String(entries.length + 1).padStart(5, '0')}.html`
    const messages = messagesOf({ store }, session.sessionid).filter((one) => mayRead(session, one, viewer))
    await zip.add(`conversations/${name}`, pages.conversation(session, messages, write))
    entries.push(pages.entry(session, `conversations/${name}`))
  }
  for (const [name, path] of files) {
    const data = await readFile(path).catch(() => undefined)
    if (data) await zip.add(`files/${name}`, data, true)
  }
  await zip.add('index.html', pages.index(entries))
  await zip.close()
  return ids.length
}
