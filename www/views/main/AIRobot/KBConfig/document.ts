/*
 * Connects the document screens of a knowledge base with the host. Lists and changes go through
 * `ask`, whose answers come back to the published JSDocument object, while choosing a file and
 * checking for a twin are awaited with `api.invoke`. A new document passes from `chooseDocument`
 * to `findSame` and `addDocument` by its `savename`, the name under which the host keeps it.
 */
import type { Chunk, ChunkSettings, KnowledgeDocument, WaitingFile } from '@/contract/knowledge'
import { api } from '@/www/common/requests/api'
import { showDone, showFailed, showSignalTip } from '@/www/shared/prompts'
import { pagedList } from '@/www/shared/lists/pagedList'
import { askingHost } from '../askingHost'
import { entryList, exportSuccess, tell } from './entries'
import { chooseFile, isFound, problemText, type FoundFile } from './waitingFile'

/**
 * These names are also those of the callbacks: getDocList is answered at
 * JSDocument.getDocListCallback. Renaming one here changes where its answer has to arrive.
 */
const ask = askingHost(
  'JSDocument',
  ['getDocList', 'getDocChunkList', 'updateDocByState', 'deleteDoc', 'addDoc', 'relearnDoc'],
  { exportSuccess },
)

/** The documents of one knowledge base. */
export function openDocuments(rbid: number) {
  const entries = entryList<KnowledgeDocument>({
    page: ({ state, word: name }, page, size) => ask.getDocList({ rbid, state, name, page, size }),
    setStates: ask.updateDocByState,
    remove: (request) => ask.deleteDoc({ ...request, rbid }),
  })
  // The spread comes first, so that the `relearn` below replaces the general one, which needs a
  // function that sends the request.
  return {
    ...entries,
    /** Once more as it was cut last. */
    relearn: (document: KnowledgeDocument) =>
      entries.relearn(document, () =>
        ask.relearnDoc({
          id: document.id,
          settings: JSON.parse(document.chunksettings) as ChunkSettings,
        }),
      ),
    download: ({ id: rdocid }: KnowledgeDocument) => api.send('hostRobot', 'exportDoc', { rdocid, rbid }),
  }
}

/** The pieces that a document was cut into. */
export function openPieces({ id: rdocid, rbid }: KnowledgeDocument) {
  const list = pagedList<object, Chunk>(async (_search, page, size) => {
    const { code, ...found } = await ask.getDocChunkList({ rbid, rdocid, page, size })
    // Undefined marks a page that could not be had, which differs from an empty page with no rows.
    if (code !== 1) return undefined
    // Orders the pieces within this page only; which pieces belong to the page is settled by the
    // answer.
    const rows = found.list.toSorted((a, b) => a.seq - b.seq)
    return { rows, total: found.count, page: found.page, size: found.size }
  })
  void list.load({})
  return list
}

export const chooseDocument = () => chooseFile(() => api.invoke('hostRobot', 'robotUploadDoc'))

/** The document that has the same content, if there is one. A check that fails is told and stops nobody. */
export async function findSame(rbid: number, { savename }: WaitingFile): Promise<FoundFile | undefined> {
  const { code, data } = await api.invoke('hostRobot', 'checkDoc', { rbid, filename: savename })
  // A failed check gives the same result as no match, so the caller goes on to add the document.
  if (code !== 1) showFailed()
  return code === 1 && isFound(data) ? data : undefined
}

/** Tells whether it was added, or the document that has its name already. */
export async function addDocument(
  rbid: number,
  { name, savename }: WaitingFile,
  settings: ChunkSettings,
): Promise<boolean | FoundFile> {
  const { code, data } = await ask.addDoc({ rbid, displayname: name, filename: savename, settings })
  // A found name comes with code 1 as well, so it has to be handled before code 1 is taken for
  // success.
  if (code === 1 && isFound(data)) return data
  if (code !== 1) showFailed()
  else if (data.reason) showSignalTip(problemText(data.reason))
  else showDone()
  return code === 1
}

export const changeSettings = async (id: number, settings: ChunkSettings): Promise<boolean> =>
  tell(await ask.relearnDoc({ id, settings }))
