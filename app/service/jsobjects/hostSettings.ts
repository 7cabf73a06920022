import { saveWorkbook } from '../workbooks/saveWorkbook'
import { jsobject } from './handler'

export const hostSettings = jsobject('hostSettings', {
  async logLoginLogExport(caller, sheet) {
    const bytes = (await caller.context.callService('hostSelf', 'exportSignIns', [sheet])) as string
    return saveWorkbook(caller, sheet.name, bytes)
  },
})
