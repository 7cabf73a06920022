import { chunkSettings, learnStatus, type ChunkSettings, type FileProblem } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import type { CutDocument } from './cutDocument'

/** A document that takes its reader too much memory or time has too much in it. */
export async function cut(
  { reader, log }: Office,
  content: Uint8Array,
  settings: ChunkSettings,
): Promise<CutDocument> {
  try {
    return await reader.runBounded('cutDocument', content, settings)
  } catch (error) {
    log.error('reading a document', error)
    return { pieces: [], reason: 'long' }
  }
}

/** Only these tell of a file that was read whole. */
const withoutText: readonly unknown[] = ['scanned', 'empty'] satisfies FileProblem[]

/** Cuts a document that was learnt before. What can't be read whole now is a failure, and takes nothing away. */
export async function cutAgain(
  office: Office,
  content: Uint8Array,
  settings: ChunkSettings,
): Promise<CutDocument> {
  const found = await cut(office, content, settings)
  const { reason } = found
  if (reason && !withoutText.includes(reason)) throw new ServiceError('format_error', { reason })
  return found
}

/** How a document stands after it was cut anew. */
export const learnt = ({ clock }: Office, settings: ChunkSettings, { pieces }: CutDocument) => ({
  chunksettings: JSON.stringify(settings),
  status: pieces.length ? learnStatus.learnt : learnStatus.failed,
  learntime: timeText(clock.now()),
})

export function storePieces(
  { store }: Office,
  id: number,
  { pieces, reason, pictures = 0 }: CutDocument,
): void {
  store.statement('DELETE FROM document_chunks WHERE rdocid = ?').run(id)
  store.statement('DELETE FROM document_problems WHERE rdocid = ?').run(id)
  if (reason || pictures)
    store
      .statement('INSERT INTO document_problems (rdocid, reason, pictures) VALUES (?, ?, ?)')
      .run(id, reason ?? '', pictures)
  const insert = store.statement('INSERT INTO document_chunks (rdocid, seq, content) VALUES (?, ?, ?)')
  pieces.forEach((piece, place) => insert.run(id, place + 1, piece))
}

interface StoredDocument {
  rbid: number
  chunksettings: string
  content: Buffer
}

export const storedDocument = ({ store }: Office, id: number) =>
  store.statement('SELECT rbid, chunksettings, content FROM knowledge_documents WHERE id = ?').get(id) as
    StoredDocument | undefined

/** Takes the place of what was learnt of a document before; one that is gone meanwhile is refused. */
export function learnAnew(office: Office, id: number, settings: ChunkSettings, found: CutDocument): void {
  const { store } = office
  const changed = learnt(office, settings, found)
  const { changes } = store.run(
    store.query.updateTable('knowledge_documents').set(changed).where('id', '=', id),
  )
  if (!changes) throw new ServiceError('data_error')
  storePieces(office, id, found)
}

/** Cuts a document that was learnt when documents were cut otherwise. */
export const cuttingAnew = job<number>({
  name: 'knowledge.cutAnew',
  atOnce: 1,
  tries: 3,
  async work(office, id, { finish }) {
    const document = storedDocument(office, id)
    if (!document) return
    const settings = chunkSettings.parse(JSON.parse(document.chunksettings))
    const found = await cutAgain(office, document.content, settings)
    finish(() => {
      if (!storedDocument(office, id)) return
      learnAnew(office, id, settings, found)
      office.store
        .statement('UPDATE knowledge_bases SET revision = revision + 1 WHERE id = ?')
        .run(document.rbid)
    })
  },
})
