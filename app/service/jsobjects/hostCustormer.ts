/*
 * Exports customers as a workbook: the service writes the bytes in the language of the window, and
 * the host has them saved.
 */
import { ofToday, saveWorkbook } from '../workbooks/saveWorkbook'
import { jsobject, noAnswer } from './handler'

export const hostCustormer = jsobject('hostCustormer', {
  // The page's sexs is taken out here and doesn't reach the service.
  async crmExportData(caller, { sexs: _sexs, ...sheet }) {
    const order = { ...sheet, lng: caller.context.language }
    const bytes = (await caller.context.callService('hostSelf', 'exportCustomers', [order])) as string
    const answer = await saveWorkbook(caller, ofToday('customers'), bytes)
    // The page still waits, but for no code.
    if (answer === noAnswer) caller.window.push('JSCustomer.crmExportDataCallback')
    return answer
  },
})
