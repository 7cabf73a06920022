/*
 * Uploads files for quick replies and moves the replies in and out of workbooks. An import takes
 * two calls: uploadFile keeps the picked workbook and gives the page a savename, and importReply
 * redeems it, reads the rows and sends them to the service. Exports and templates are built here
 * in the language of the window.
 */
import type { UploadedFile } from '@/contract/answers'
import type { FastReplyPage, ImportOutcome } from '@/contract/quickReplies'
import { ServiceError } from '@/contract/serviceError'
import type { ReplyFile } from '@/contract/uploads'
import { issue, useIssued } from '../issuedFiles'
import { pickFiles, PICTURES, uploadPicked, uploadSound } from '../pickedUpload'
import { exportSheet, readReplyRows, templateSheets } from '../quickReplies/layout'
import { sheetTextsIn } from '../quickReplies/texts'
import { readWorkbook } from '../workbooks/readWorkbook'
import { saveSheets } from '../workbooks/saveWorkbook'
import { jsobject, noAnswer, type Caller } from './handler'

const WORKBOOKS = '.xlsx,.xls'

/** The page keeps quiet about failed uploads, so the host tells the agent. */
async function uploaded(caller: Caller, upload: Promise<UploadedFile | null>): Promise<ReplyFile | null> {
  // Awaited inside the try, so that a failed upload is caught here. The page gets the error's
  // code, or 1000 if it isn't a ServiceError, and the error still goes on to the caller.
  try {
    const file = await upload
    return file && { ...file, name: file.displayname, savename: file.name }
  } catch (error) {
    caller.window.push('JSQuickReply.errorTip', error instanceof ServiceError ? error.code : 1000)
    throw error
  }
}

const textsFor = ({ context }: Caller) => sheetTextsIn(context.language)

export const hostQuickReply = jsobject('hostQuickReply', {
  uploadImage: (caller) => uploaded(caller, uploadPicked(caller, PICTURES)),
  uploadVoice: (caller) => uploaded(caller, uploadSound(caller)),

  /** A workbook to import stays with the host, which reads it once. */
  async uploadFile(caller, { istmp }) {
    if (!istmp) return uploaded(caller, uploadPicked(caller))
    const [file] = await pickFiles(caller, WORKBOOKS)
    // The url is empty because nothing was uploaded; savename is the issued key that importReply
    // expects as filename.
    return file ? { url: '', name: file.name, savename: issue(caller, file), length: file.size } : null
  },

  importReply: (caller, { filename, op, kind }) =>
    useIssued(caller, filename, async (bytes) => {
      const rows = readReplyRows(await readWorkbook(bytes), kind)
      return (await caller.context.callService('hostSelf', 'importReplies', [
        Number(op),
        rows,
      ])) as ImportOutcome
    }),

  async exportReply(caller, { op }) {
    // Op '0' asks for the replies of owner 0, any other op for those of the signed-in agent.
    const request = { key: '', owner: op === '0' ? 0 : caller.context.operatorid }
    const page = (await caller.context.callService('hostQuickReply', 'quickreplySearch', [
      request,
    ])) as FastReplyPage
    const texts = textsFor(caller)
    return saveSheets(caller, texts.sheet, [exportSheet(page, texts)])
  },

  async downTemplate(caller) {
    const texts = textsFor(caller)
    // Three outcomes: a saved file gives no answer and becomes 1, a failure becomes 0, and a
    // cancelled dialog stays noAnswer, for which nothing is pushed.
    const outcome = await saveSheets(caller, texts.template, templateSheets(texts)).then(
      (answer) => answer ?? 1,
      () => 0,
    )
    if (outcome !== noAnswer) caller.window.push('JSQuickReply.downloadSuccess', outcome)
  },
})
