/*
 * Keeps the documents of knowledge bases and the pieces they are cut into. A document is cut by
 * the reader first, which takes a wait, and only then are its row, its pieces and any reason for
 * failure written together inside `changing`. Cutting again replaces the pieces and leaves the
 * stored content as it is. Lists, changes of state and removal come from the shared `entryList`.
 */
import { createHash } from 'node:crypto'
import {
  LARGEST_FILE,
  learnStatus,
  type Chunk,
  type ChunkSettings,
  type KnowledgeDocument,
  type SameFile,
} from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../area'
import { timeText } from '../clock'
import type { Desk } from '../office'
import { changing, demandBase } from './bases'
import { entryList } from './entryLists'
import type { CutDocument } from './cutDocument'
import { namedAlike, sameDocument, withSize } from './files'

/**
 * The reason stands in a table of its own, so it is null for documents that were cut without
 * trouble.
 */
const list = entryList<KnowledgeDocument & { length: number }>({
  table: 'knowledge_documents',
  columns: [
    'displayname',
    'length',
    'uploadtime',
    'chunksettings',
    '(SELECT reason FROM document_problems WHERE rdocid = knowledge_documents.id) AS reason',
  ],
  named: 'displayname',
})

/** A document that stops its reader is kept as one that can't be read. */
async function cut(
  { reader, log }: Desk,
  content: Uint8Array,
  settings: ChunkSettings,
): Promise<CutDocument> {
  // The `await` has to stand inside the `try`: a promise returned as it is would reject past the
  // `catch`.
  try {
    return await reader.runApart('cutDocument', content, settings)
  } catch (error) {
    // The error itself goes to the log alone; callers get no pieces, which `learnt` turns into the
    // failed status.
    log.error('reading a document', error)
    return { pieces: [], reason: 'unreadable' }
  }
}

/** How a document stands after it was cut anew. */
const learnt = ({ clock }: Desk, settings: ChunkSettings, { pieces }: CutDocument) => ({
  chunksettings: JSON.stringify(settings),
  status: pieces.length ? learnStatus.learnt : learnStatus.failed,
  learntime: timeText(clock.now()),
})

/**
 * Replaces all that an earlier cut left behind. Callers run it inside `changing`, after the row of
 * the document is written.
 */
function storePieces({ store }: Desk, id: number, { pieces, reason }: CutDocument): void {
  store.statement('DELETE FROM document_chunks WHERE rdocid = ?').run(id)
  // An old reason has to go even when the new cut succeeds, or the document would still be listed
  // with it.
  store.statement('DELETE FROM document_problems WHERE rdocid = ?').run(id)
  if (reason) store.statement('INSERT INTO document_problems (rdocid, reason) VALUES (?, ?)').run(id, reason)
  const insert = store.statement('INSERT INTO document_chunks (rdocid, seq, content) VALUES (?, ?, ?)')
  // Pieces are numbered from 1 in the order of the text, and `getDocChunkList` sorts by that
  // number.
  pieces.forEach((piece, place) => insert.run(id, place + 1, piece))
}

export const documentOperations = [
  answers('hostRobot', {
    getDocList(desk, { name, ...request }) {
      const found = list.page(desk, request, name)
      return { ...found, list: found.list.map(withSize) }
    },

    getDocChunkList({ store }, { rdocid, rbid, page, size }) {
      // The inner query ties the document to its base. With another base it yields null, which
      // equals nothing, so the answer is a count of 0 and an empty list, not an error.
      const of = `FROM document_chunks WHERE rdocid = (SELECT id FROM knowledge_documents WHERE id = ? AND rbid = ?)`
      const { count } = store.statement(`SELECT count(*) AS count ${of}`).get(rdocid, rbid) as {
        count: number
      }
      const chunks = store.statement(`SELECT seq, content ${of} ORDER BY seq LIMIT ? OFFSET ?`)
      // Pages count from 1: page 3 with a size of 20 skips 40 pieces.
      return { list: chunks.all(rdocid, rbid, size, (page - 1) * size) as Chunk[], count, page, size }
    },

    async relearnDoc(desk, { id, settings }) {
      const { store } = desk
      const stored = store.statement('SELECT rbid, content FROM knowledge_documents WHERE id = ?').get(id)
      if (!stored) throw new ServiceError('data_error')
      const { rbid, content } = stored as { rbid: number; content: Buffer }
      // Cut before `changing`, whose callback can't wait.
      const found = await cut(desk, content, settings)
      changing(desk, [rbid], () => {
        const changed = learnt(desk, settings, found)
        const { changes } = store.run(
          store.query.updateTable('knowledge_documents').set(changed).where('id', '=', id),
        )
        // The document may have been deleted during the cut. Then no row changes, and throwing
        // here keeps pieces from being stored for a document that is gone.
        if (!changes) throw new ServiceError('data_error')
        storePieces(desk, id, found)
      })
    },

    updateDocByState: list.setStates,
    deleteDoc: list.remove,
  }),

  answers('hostSelf', {
    sameDocument: ({ store }, hash) => sameDocument(store, hash),

    async addDocument(desk, { rbid, displayname, settings, content }) {
      const bytes = Buffer.from(content, 'base64')
      // Measured after decoding, as base64 is about a third longer than the file; a file of
      // exactly the largest size passes.
      if (bytes.length > LARGEST_FILE) throw new ServiceError('param_error')
      demandBase(desk, rbid, 1)
      const found = await cut(desk, bytes, settings)
      const { store } = desk
      let same: SameFile | undefined
      store.write(() => {
        // The name is looked up after the cut and within the same write as the insert, since
        // another upload may have taken it during the wait. When it is taken, nothing is stored.
        same = namedAlike(store, 'knowledge_documents', displayname)
        if (same) return
        changing(desk, [rbid], () => {
          const state = learnt(desk, settings, found)
          const { id } = store.run(
            store.query.insertInto('knowledge_documents').values({
              ...state,
              rbid,
              displayname,
              uploadtime: state.learntime,
              length: bytes.length,
              hash: createHash('sha256').update(bytes).digest('hex'),
              content: bytes,
            }),
          )
          storePieces(desk, id, found)
        })
      })
      // A document with a reason was stored all the same; the reason only tells the uploader about
      // it.
      return same ?? (found.reason ? { reason: found.reason } : {})
    },

    documentFile({ store }, { rdocid, rbid }) {
      const found = store
        .statement('SELECT displayname, content FROM knowledge_documents WHERE id = ? AND rbid = ?')
        .get(rdocid, rbid) as { displayname: string; content: Buffer } | undefined
      // Unlike the list of pieces, a document asked for under the wrong base is an error here.
      if (!found) throw new ServiceError('data_error')
      return { displayname: found.displayname, content: found.content.toString('base64') }
    },
  }),
]
