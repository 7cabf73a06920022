import { enumErrorCode } from '@/contract/enums'
import type { FileProblem, SameFile, WaitingAnswer, WaitingFile } from '@/contract/knowledge'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { convertToFileSize } from '@/www/common/util/text'
import { showErrorTip, showFailed } from '@/www/shared/prompts'

const { getLngStr } = Knowledge_MultiLang
const KILO = 1024
const TOO_LARGE = 1001
const REFUSED = 1003

/** The size of a chosen file. */
export function convertFileSize(bytes: number): string {
  if (bytes < KILO) return getLngStr('bytes', bytes)
  return bytes < KILO * KILO ? `${Math.round(bytes / KILO)}K` : `${(bytes / KILO / KILO).toFixed(1)}MB`
}

/** Lets the agent choose a file that waits with the host; nothing when none was chosen, or it was refused. */
export async function chooseFile(
  choose: () => Promise<WaitingAnswer | null>,
): Promise<WaitingFile | undefined> {
  const answer = await choose()
  if (!answer || answer.data) return answer?.data
  const { error_code: code, maxsize = 0, file } = answer
  if (code === TOO_LARGE) showErrorTip(getLngStr('too_large', convertToFileSize(maxsize)))
  else showErrorTip(code === REFUSED ? getLngStr('upload_refused', file) : getLngStr('upload_failed'))
}

/** Why a file can't be learnt. */
export const problemText = (reason: FileProblem): string => getLngStr(`file_${reason}`)

/** Tells why a file was refused, as far as that is known. */
export function showRefusal({ code, reason }: { code: number; reason?: FileProblem }): void {
  const { format_error, limit_error } = enumErrorCode
  const known = reason ?? (code === format_error ? 'unreadable' : code === limit_error ? 'long' : undefined)
  if (known) showErrorTip(problemText(known))
  else showFailed()
}

/** A file that is there already, as its dialog shows it. */
export type FoundFile = Required<SameFile>
export const isFound = (file: SameFile | undefined): file is FoundFile => file?.displayname !== undefined
