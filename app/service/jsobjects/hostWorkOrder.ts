/*
 * Uploads attachments for work orders, exports the orders and downloads their files. The chat page
 * uses uploadAttachment too, so a change to its result reaches both.
 */
import { enumErrorCode } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { WorkOrderFile } from '@/contract/workOrders'
import { safeFileName } from '../fileName'
import { uploadPicked, uploadPicture } from '../pickedUpload'
import { saveFile } from '../saveFile'
import { requireWebAddress } from '../webAddress'
import { jsobject, noAnswer, type Caller } from './handler'

const OTHER = 2

/** Lets the agent pick a file that belongs to a work order. */
export async function uploadAttachment(caller: Caller): Promise<WorkOrderFile | null> {
  const file = await uploadPicked(caller)
  // The page gets the name the agent knows, not the stored one; null from a cancelled pick passes
  // through.
  return file && { url: file.url, name: file.displayname, length: file.length }
}

export const hostWorkOrder = jsobject('hostWorkOrder', {
  workUploadFile: uploadAttachment,
  uploadImage: (caller, _istmp, _thumb, pasted) => uploadPicture(caller, pasted),

  async workorderExport(caller, view) {
    const { context, window } = caller
    try {
      const lng = context.language
      const address = (await context.callService('hostSelf', 'exportWorkOrders', [view, lng])) as string
      const answer = await saveFile(caller, address, 'workorders.xlsx')
      // The page still waits; this reason shows nothing.
      if (answer === noAnswer) window.push('JSWorkOrder.exportError', 'cancelled')
      return answer
    } catch (error) {
      // Only a data error is turned into a push to the page. Any other error is thrown on,
      // including one that isn't a ServiceError.
      if (!(error instanceof ServiceError) || error.code !== enumErrorCode.data_error) throw error
      window.push('JSWorkOrder.exportError', 'data error')
      // The push has told the page already, so its entry point isn't called as well.
      return noAnswer
    }
  },

  /** The name was chosen by whoever added the file. */
  workorderDownLoad(caller, { url, name }) {
    // Throws for an address that isn't accepted, before a name is made or anything is saved.
    requireWebAddress(url)
    return saveFile(caller, url, safeFileName(name, url, OTHER))
  },
})
