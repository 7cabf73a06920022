/*
 * Exports the sign-in log as a workbook that the service writes in the window's language, under
 * the sheet's own name.
 */
import { saveWorkbook } from '../workbooks/saveWorkbook'
import { jsobject } from './handler'

export const hostSettings = jsobject('hostSettings', {
  async logLoginLogExport(caller, sheet) {
    const { context } = caller
    const bytes = (await context.callService('hostSelf', 'exportSignIns', [
      sheet,
      context.language,
    ])) as string
    return saveWorkbook(caller, sheet.name, bytes)
  },
})
