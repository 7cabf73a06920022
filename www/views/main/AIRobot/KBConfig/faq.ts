/*
 * Connects the screens of an FAQ base with the host: listing, saving, learning, export and the
 * import of a workbook. Requests made through `ask` are answered at the published JSFAQ object;
 * exports and the template are only sent, and their end is told by `exportSuccess` or
 * `uploadSuccess`. An import takes the file name that the host gave when the workbook was chosen.
 */
import type { Faq, ImportedFaqs } from '@/contract/knowledge'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { api } from '@/www/common/requests/api'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showDone, showErrorTip } from '@/www/shared/prompts'
import { askingHost } from '../askingHost'
import { askToExport, entryList, exportSuccess, tell } from './entries'
import { chooseFile, showRefusal } from './waitingFile'

const { getLngStr } = Knowledge_MultiLang

const ask = askingHost(
  'JSFAQ',
  ['getFAQList', 'addFAQ', 'updateFAQ', 'updateBaseByState', 'relearnFAQ', 'deleteFAQ', 'importFAQ'],
  { exportSuccess, uploadSuccess: showDone },
)

/** The questions of one FAQ base. */
export function openFaqs(rbid: number) {
  const entries = entryList<Faq>({
    page: ({ state, word: question }, page, size) => ask.getFAQList({ rbid, state, question, page, size }),
    setStates: ask.updateBaseByState,
    remove: (request) => ask.deleteFAQ({ ...request, rbid }),
  })
  return {
    ...entries,
    relearn: (faq: Faq) => entries.relearn(faq, () => ask.relearnFAQ({ rbid, id: faq.id })),
    exportSome: (ids: readonly (string | number)[], sent: () => void) =>
      askToExport(ids, () => {
        // Reached only after the agent has confirmed and with at least one id ticked. `sent` runs
        // right after sending, not once the file is written.
        api.send('hostRobot', 'exportFAQ', { ids: JSON.stringify(ids) })
        sent()
      }),
  }
}

interface FaqEntry {
  rbid: number
  question: string
  similars: string
  answer: string
}

/**
 * Asks for a single row by id, in either state and with no search word. A failed request is passed
 * on as undefined rather than as an empty list, so that `storedIn` can tell it from an entry that
 * is gone.
 */
export async function findFaq(rbid: number, id: number) {
  const request = { rbid, id, state: -1, question: '', page: 1, size: 1 } as const
  const { code, list } = await ask.getFAQList(request)
  return storedIn(code === 1 ? list : undefined, (faq) => faq.id === id)
}

/**
 * Without an id the entry is added, otherwise the stored one is updated; the result is true only
 * for code 1.
 */
export const saveFaq = async (entry: FaqEntry, id?: number): Promise<boolean> =>
  tell(await (id === undefined ? ask.addFAQ(entry) : ask.updateFAQ({ ...entry, id })))

export const chooseWorkbook = () => chooseFile(() => api.invoke('hostRobot', 'robotUploadTemplate'))
export const downloadTemplate = () => api.send('hostRobot', 'faqDownloadTemplate')

/** Tells what became of the rows of a workbook; nothing when it was refused as a whole. */
export async function importFaqs(rbid: number, filename?: string): Promise<ImportedFaqs | undefined> {
  if (!filename) return void showErrorTip(getLngStr('file_missing'))
  const answer = await ask.importFAQ({ rbid, filename })
  const { taken = 0, beside = 0, refused } = answer
  // A missing `refused` list means the whole workbook was turned down. An empty one means no row
  // was refused, and only then is success shown; otherwise the caller gets the refused rows to
  // show.
  if (!refused) return void showRefusal(answer)
  if (!refused.length) showDone()
  return { taken, beside, refused }
}
