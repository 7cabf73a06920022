/*
 * Has the service write a report as a workbook and saves it under the sheet's name.
 */
import { saveWorkbook } from '../workbooks/saveWorkbook'
import { jsobject } from './handler'

export const hostStatistic = jsobject('hostStatistic', {
  async exportStatistic(caller, sheet) {
    const bytes = (await caller.context.callService('hostSelf', 'exportReport', [sheet])) as string
    return saveWorkbook(caller, sheet.name, bytes)
  },
})
