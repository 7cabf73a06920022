import { shallowReactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { ImportOutcome } from '@/contract/quickReplies'
import type { ReplyFile } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { loadReplies, replyLists } from './replyLists'

/** The layouts that a workbook can have: our own, and those of three other products. */
export const importKinds = ['0', '1', '2', '3'] as const

const closed = () => ({
  open: false,
  kind: '0' as (typeof importKinds)[number],
  /** The workbook that waits for the import; the host knows it by its stored name, once. */
  file: undefined as ReplyFile | undefined,
  busy: false,
  templateFailed: false,
  /** What came of the import, as long as there is something to tell. */
  outcome: undefined as (ImportOutcome & { code: number }) | undefined,
})

export const importing = shallowReactive(closed())

export const importExcel = {
  show: (): void => void Object.assign(importing, closed(), { open: true }),
}

export async function chooseWorkbook(): Promise<void> {
  const file = await api.invoke('hostQuickReply', 'uploadFile', { istmp: 1 })
  if (file?.success) Object.assign(importing, { file, outcome: undefined })
}

export const forgetWorkbook = (): void => void (importing.file = undefined)

export function confirmImport(): void {
  importing.busy = true
  importing.outcome = undefined
  const op = replyLists.tab === 1 ? '1' : '0'
  const filename = importing.file?.savename
  api.send('hostQuickReply', 'importReply', { ...(filename && { filename }), op, kind: importing.kind })
}

export function importReplySuccess(code: number, outcome: Partial<ImportOutcome> = {}): void {
  const { taken = 0, alike = 0, refused = [] } = outcome
  importing.busy = false
  // Here it means that nothing in the workbook could be taken, of which the dialog tells the reasons.
  if (code === enumErrorCode.data_error) showErrorTip(Main_MultiLang.getLngStr('string12'))
  else if (code) showFailed()
  else {
    showDone()
    forgetWorkbook()
    void loadReplies()
  }
  importing.open = code !== 0 || refused.length > 0 || alike > 0
  importing.outcome = importing.open ? { taken, alike, refused, code } : undefined
}

export const downloadTemplate = (): void => void api.invoke('hostQuickReply', 'downTemplate')

export function downloadSuccess(code: number): void {
  if (code === 1) return showDone()
  showFailed()
  importing.templateFailed = true
}

export function exportReplies(): void {
  api.send('hostQuickReply', 'exportReply', { op: replyLists.tab === 1 ? '1' : '0' })
}

export function exportReplySuccess(code = 0): void {
  if (code) showFailed()
  else showDone()
}
