/*
 * Moves questions, documents and tables between the agent's files and the knowledge bases, and
 * saves analyses as workbooks. An import takes several calls: keepPicked holds a picked file and
 * issues a savename, and a later operation names it to have its bytes read through useIssued.
 * Exports go the other way: the service gives the content, and the host builds a file and has it
 * saved. Calls that need the service go through ask.
 */
import { createHash } from 'node:crypto'
import { extname } from 'node:path'
import { contentType } from '@/contract/enums'
import {
  fileName,
  LARGEST_FILE,
  type FaqContent,
  type ImportedFaqs,
  type SameFile,
  type WaitingFile,
} from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { safeFileName } from '../fileName'
import { issue, useIssued } from '../issuedFiles'
import { faqSheet, faqTemplate, readFaqRows } from '../knowledge/faqSheet'
import { readTable, tableSheet, tableTemplate } from '../knowledge/tableSheet'
import { sheetTextsIn } from '../knowledge/texts'
import { pickFiles, PICTURES, uploadPicked } from '../pickedUpload'
import { saveFile } from '../saveFile'
import { readSheets } from '../workbooks/readWorkbook'
import { saveSheets, saveWorkbook } from '../workbooks/saveWorkbook'
import { analysisNames } from '../robotAnalysis/names'
import { jsobject, type Caller } from './handler'

const WORKBOOKS = '.xlsx,.xls'
const DOCUMENTS = '.txt,.pdf'
const REFUSED = 1003
/**
 * Stands in where saving gives no answer, so the page learns that the file was written. A
 * cancelled dialog gives noAnswer, which ?? lets through.
 */
const SAVED = 1

/** Lets the agent pick a file that stays with the host until an operation names it. */
async function keepPicked(caller: Caller, accept: string): Promise<WaitingFile | null> {
  const [file] = await pickFiles(caller, accept)
  if (!file) return null
  const { server } = caller.context.program
  const { name, size: length } = file
  // The ending is compared in lower case, so "Plan.PDF" passes for documents. It is checked again
  // here whatever the dialog offered, and the whole name has to fit the contract as well.
  const isNamed = accept.split(',').includes(extname(name).toLowerCase()) && fileName.safeParse(name).success
  // A file of exactly LARGEST_FILE bytes is still accepted. Only an accepted file is issued and
  // stays with the host.
  if (length <= LARGEST_FILE && isNamed) return { name, savename: issue(caller, file), length }
  // No savename was issued for a refused file, so no later operation could name it; it is let go
  // before the error is thrown.
  server.forget(file)
  // The name decides first: a file that is both too large and badly named is refused for its name.
  throw isNamed
    ? new ServiceError('param_error', { maxsize: LARGEST_FILE })
    : new ServiceError(REFUSED, { file: name })
}

/**
 * The Result is only asserted, not checked; each caller has to name the type that its operation
 * returns.
 */
const ask = <Result>({ context }: Caller, operation: string, ...args: unknown[]) =>
  context.callService('hostSelf', operation, args) as Promise<Result>

const textsFor = ({ context }: Caller) => sheetTextsIn(context.language)

/** Where a file of the same name or content is there already, the agent's own can still be used. */
const isThere = ({ displayname }: SameFile) => displayname !== undefined

/** Knowledge bases, what comes from files and goes into them, and the analyses as workbooks. */
export const hostRobot = jsobject('hostRobot', {
  uploadImage: (caller, _istmp, thumb) => uploadPicked(caller, PICTURES, { thumb }),
  robotUploadTemplate: (caller) => keepPicked(caller, WORKBOOKS),
  robotUploadDoc: (caller) => keepPicked(caller, DOCUMENTS),

  async faqDownloadTemplate(caller) {
    const texts = textsFor(caller)
    return saveSheets(caller, texts.faqs, faqTemplate(texts))
  },

  // The rows are read on the host, so a workbook that doesn't follow the template fails before the
  // service is asked.
  importFAQ: (caller, { rbid, filename }) =>
    useIssued(caller, filename, async (bytes) =>
      ask<ImportedFaqs>(caller, 'importFaqs', rbid, readFaqRows(await readSheets(bytes))),
    ),

  async exportFAQ(caller, { ids }) {
    const faqs = await ask<FaqContent[]>(caller, 'faqsToExport', ids)
    const texts = textsFor(caller)
    return (await saveSheets(caller, texts.faqs, [faqSheet(faqs, texts)])) ?? SAVED
  },

  // Asks whether the document exists already by sending its SHA-256 digest in hex, not its
  // content. The last argument keeps the file usable whatever the answer, so that addDoc can name
  // it afterwards.
  checkDoc: (caller, { filename }) =>
    useIssued(
      caller,
      filename,
      (bytes) => ask<SameFile>(caller, 'sameDocument', createHash('sha256').update(bytes).digest('hex')),
      () => true,
    ),

  // With isThere, the file stays usable if the service reports one that exists already, and the
  // agent can try again without picking it anew.
  addDoc: (caller, { rbid, filename, displayname, settings }) =>
    useIssued(
      caller,
      filename,
      (bytes) => {
        // Sent as base64 text, about a third longer than the file: 3000 bytes become 4000
        // characters.
        const content = bytes.toString('base64')
        return ask<SameFile>(caller, 'addDocument', { rbid, displayname, settings, content })
      },
      isThere,
    ),

  async exportDoc(caller, wanted) {
    const { displayname, content } = await ask<{ displayname: string; content: string }>(
      caller,
      'documentFile',
      wanted,
    )
    // The content is base64 already and saveFile takes an address, so it is wrapped in a data
    // address without decoding.
    const address = `data:application/octet-stream;base64,${content}`
    return (await saveFile(caller, address, safeFileName(displayname, '', contentType.file))) ?? SAVED
  },

  async tableDownloadTemplate(caller) {
    const texts = textsFor(caller)
    return saveSheets(caller, texts.tables, tableTemplate(texts))
  },

  addTable: (caller, { rbid, filename, displayname }) =>
    useIssued(
      caller,
      filename,
      async (bytes) => {
        // Reading may throw when the workbook holds no usable table; then nothing is added.
        const table = readTable(await readSheets(bytes))
        // The length is the size of the workbook in bytes, not the number of rows.
        return ask<SameFile>(caller, 'addTable', { rbid, displayname, length: bytes.length, ...table })
      },
      isThere,
    ),

  async exportTable(caller, wanted) {
    const { displayname, ...table } = await ask<{
      displayname: string
      headers: string[]
      rows: string[][]
    }>(caller, 'tableToExport', wanted)
    // A table named "prices.XLSX" is saved under "prices"; the ending is cut off only at the end
    // of the name.
    const name = displayname.replace(/\.xlsx?$/i, '')
    return (await saveSheets(caller, name, [tableSheet(textsFor(caller).tables, table)])) ?? SAVED
  },

  async robotExportSessionAnalysisData(caller, sheet) {
    const { talks } = analysisNames(caller.context.language)
    // The service writes this workbook itself, unlike the exports above; the host only names it in
    // the language of the window.
    return saveWorkbook(caller, talks, await ask<string>(caller, 'exportRobotTalks', sheet))
  },

  async robotExportMessageAnalysisData(caller, sheet) {
    const { questions } = analysisNames(caller.context.language)
    return saveWorkbook(caller, questions, await ask<string>(caller, 'exportRobotQuestions', sheet))
  },
})
