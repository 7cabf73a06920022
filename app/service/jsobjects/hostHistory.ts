import type { ExportTask } from '@/contract/history'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { jsobject } from './handler'

export const hostHistory = jsobject('hostHistory', {
  /** The service writes the file in the language of the window. */
  exporthistory({ context }, order) {
    const lng = context.language as ProgramLanguage
    return context.callService('hostHistory', 'exporthistory', [{ ...order, lng }]) as Promise<ExportTask>
  },
})
