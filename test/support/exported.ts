import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { readWorkbook } from '@/app/service/workbooks/readWorkbook'

/** The workbook that the page hands over once `ask` has asked for it. */
export async function exported(page: Page, ask: () => Promise<unknown>) {
  const [file] = await Promise.all([page.waitForEvent('download'), ask()])
  return { name: file.suggestedFilename(), rows: await readWorkbook(await readFile(await file.path())) }
}
