import { enumErrorCode } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { WorkOrderFile } from '@/contract/workOrders'
import { safeFileName } from '../fileName'
import { PICTURES, uploadPicked } from '../pickedUpload'
import { requireFile } from '../webAddress'
import { jsobject, noAnswer, type Caller } from './handler'

const OTHER = 2

/** Lets the agent pick a file that belongs to a work order. */
export async function uploadAttachment(caller: Caller): Promise<WorkOrderFile | null> {
  const file = await uploadPicked(caller)
  return file && { url: file.url, name: file.displayname, length: file.length }
}

export const hostWorkOrder = jsobject('hostWorkOrder', {
  workUploadFile: uploadAttachment,
  uploadImage: (caller) => uploadPicked(caller, PICTURES, { thumb: 1 }),

  async workorderExport({ context, window }, view) {
    try {
      const lng = context.program.settings.language
      const address = (await context.callService('hostSelf', 'exportWorkOrders', [view, lng])) as string
      const isSaved = await context.shellWindow(window)?.saveFile(address, 'workorders.xlsx')
      if (!isSaved) throw new ServiceError('server_error')
    } catch (error) {
      if (!(error instanceof ServiceError) || error.code !== enumErrorCode.data_error) throw error
      window.push('JSWorkOrder.exportError', 'data error')
      return noAnswer
    }
  },

  /** The name was chosen by whoever added the file. */
  async workorderDownLoad({ context, window }, { url, name }) {
    await requireFile(url)
    context.shellWindow(window)?.saveFile(url, safeFileName(name, url, OTHER))
  },
})
