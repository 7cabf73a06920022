/*
 * Lists the documents of knowledge bases, shows their pieces, cuts them anew, takes in new ones
 * and gives back their files. Cutting is awaited before anything is written, since the callbacks
 * that write are synchronous. A document and its pieces are then stored within one change of its
 * base.
 */
import { createHash } from 'node:crypto'
import { LARGEST_FILE, type Chunk, type KnowledgeDocument, type SameFile } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import { changing, demandBase } from './bases'
import { entryList } from './entryLists'
import { namedAlike, sameDocument, withSize } from './files'
import { cut, cutAgain, learnAnew, learnt, storedDocument, storePieces } from './learning'

/**
 * `length` is selected only so that `withSize` can replace it with a readable size. A document
 * without a row in `document_problems` has null as its reason and pictures.
 */
const list = entryList<KnowledgeDocument & { length: number }>({
  table: 'knowledge_documents',
  columns: [
    'displayname',
    'length',
    'uploadtime',
    'chunksettings',
    `(SELECT NULLIF(reason, '') FROM document_problems WHERE rdocid = knowledge_documents.id) AS reason`,
    '(SELECT pictures FROM document_problems WHERE rdocid = knowledge_documents.id) AS pictures',
  ],
  named: 'displayname',
})

export const documentOperations = [
  answers('hostRobot', {
    getDocList(desk, { name, ...request }) {
      const found = list.page(desk, request, name)
      return { ...found, list: found.list.map(withSize) }
    },

    getDocChunkList({ store }, { rdocid, rbid, page, size }) {
      // The inner query ties the document to its base: with the wrong base it gives null, which
      // equals nothing, so the caller gets a count of 0 and an empty list instead of an error.
      const of = `FROM document_chunks WHERE rdocid = (SELECT id FROM knowledge_documents WHERE id = ? AND rbid = ?)`
      const { count } = store.statement(`SELECT count(*) AS count ${of}`).get(rdocid, rbid) as {
        count: number
      }
      const chunks = store.statement(`SELECT seq, content ${of} ORDER BY seq LIMIT ? OFFSET ?`)
      return { list: chunks.all(rdocid, rbid, size, (page - 1) * size) as Chunk[], count, page, size }
    },

    async relearnDoc(desk, { id, settings }) {
      const document = storedDocument(desk, id)
      if (!document) throw new ServiceError('data_error')
      const found = await cutAgain(desk, document.content, settings)
      changing(desk, [document.rbid], () => learnAnew(desk, id, settings, found))
    },

    updateDocByState: list.setStates,
    deleteDoc: list.remove,
  }),

  answers('hostSelf', {
    sameDocument: ({ store }, hash) => sameDocument(store, hash),

    async addDocument(desk, { rbid, displayname, settings, content }) {
      const bytes = Buffer.from(content, 'base64')
      // The limit holds for the decoded bytes; as base64 the same file is about a third longer.
      if (bytes.length > LARGEST_FILE) throw new ServiceError('param_error')
      demandBase(desk, rbid, 1)
      const found = await cut(desk, bytes, settings)
      const { store } = desk
      let same: SameFile | undefined
      store.write(() => {
        // The name is looked up again for each upload after its cutting, with no await before the
        // insertion, so two uploads of one name that were cut at the same time can't both pass. It
        // is searched in all bases, not just in this one.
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
      // A file of the same name means that nothing was stored. A `reason` comes with a document
      // that was stored all the same.
      return same ?? (found.reason ? { reason: found.reason } : {})
    },

    documentFile({ store }, { rdocid, rbid }) {
      const found = store
        .statement('SELECT displayname, content FROM knowledge_documents WHERE id = ? AND rbid = ?')
        .get(rdocid, rbid) as { displayname: string; content: Buffer } | undefined
      if (!found) throw new ServiceError('data_error')
      // Base64 again, as `addDocument` receives it.
      return { displayname: found.displayname, content: found.content.toString('base64') }
    },
  }),
]
