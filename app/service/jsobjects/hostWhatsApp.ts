/*
 * Reads contacts from a picked workbook, offers a template for one and exports contacts. An import
 * is done in a single call: the picked file is read here and its contacts go back to the page, not
 * to the service.
 */
import { readFile } from 'node:fs/promises'
import { ServiceError } from '@/contract/serviceError'
import { pickFiles } from '../pickedUpload'
import { contactTitles, readContactRows } from '../whatsApp/contactWorkbook'
import { readWorkbook } from '../workbooks/readWorkbook'
import { ofToday, saveSheets, saveWorkbook } from '../workbooks/saveWorkbook'
import { jsobject } from './handler'

const WORKBOOKS = '.xlsx,.xls'
const MEGABYTE = 1024 * 1024
/** In megabytes; a thousand contacts take far less. */
const LARGEST = 5

export const hostWhatsApp = jsobject('hostWhatsApp', {
  async importfile(caller) {
    const [file] = await pickFiles(caller, WORKBOOKS)
    if (!file) return null
    const { server } = caller.context.program
    try {
      // Checked before the file is read into memory. The limit is 5242880 bytes, and a file of
      // exactly that size passes; the error carries it as 5, in megabytes.
      if (file.size > LARGEST * MEGABYTE) throw new ServiceError('limit_error', { data: { size: LARGEST } })
      const rows = await readWorkbook(await readFile(server.pickedPath(file)))
      return { filename: file.name, filesize: file.size, contacts: readContactRows(rows) }
    } finally {
      // The file is let go in every case, after a refusal or a failed read as well.
      server.forget(file)
    }
  },

  async contactsDownloadTemplate(caller) {
    const { name, titles } = contactTitles(caller.context.language)
    // The template is one row of titles, the first three only, with a width for each.
    const rows = [titles.slice(0, 3)]
    return saveSheets(caller, name, [{ name, rows, widths: [24, 24, 20] }])
  },

  async whatsappExport(caller, filter) {
    const { language } = caller.context
    // An open start or end of the period goes to the service as an empty string.
    const order = { filter: asSent(filter), ...contactTitles(language), language }
    const bytes = (await caller.context.callService('hostSelf', 'exportWhatsAppContacts', [order])) as string
    return saveWorkbook(caller, ofToday('whatsapp'), bytes)
  },
})

/** The service reads the filter as the page sent it. */
const asSent = <Filter extends { create_start?: number; create_end?: number }>(filter: Filter) => ({
  ...filter,
  create_start: filter.create_start ?? '',
  create_end: filter.create_end ?? '',
})
