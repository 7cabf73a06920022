import type { UploadAnswer, UploadedFile } from '@/contract/answers'
import type { UploadOptions } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { convertToFileSize } from '@/www/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'

const operations = {
  picture: 'uploadImageAsync',
  video: 'uploadVideoAsync',
  voice: 'uploadVoiceAsync',
  file: 'uploadFileAsync',
} as const
export type UploadKind = keyof typeof operations

export interface UploadRules {
  options?: UploadOptions
  /** Takes the place of the host's usual operation. */
  upload?: (options: UploadOptions) => Promise<UploadAnswer | null>
  /** Refuses a file by giving the text that tells why. */
  accepts?: (file: UploadedFile) => string | undefined
  /** Told when it fails, instead of the usual text. */
  failed?: string
}

/** Lets the agent choose a file and stores it. Nothing when none was chosen, or after telling why it wasn't taken. */
export async function uploadOne(
  kind: UploadKind,
  { options, upload, accepts, failed }: UploadRules = {},
): Promise<UploadedFile | undefined> {
  const given: UploadOptions = { istmp: 0, ...options }
  const sent = upload ? upload(given) : api.invoke('hostMain', operations[kind], given)
  const answer = await sent.catch((error: unknown): UploadAnswer => {
    console.error(error)
    return { success: false, error_code: 1003 }
  })
  if (!answer) return undefined

  const refusal = answer.success ? accepts?.(answer) : failureText(answer.maxsize, failed)
  if (refusal || !answer.success) return void showErrorTip(refusal ?? '')
  const { success: _success, ...stored } = answer
  return stored
}

/** Why a file wasn't taken. */
export function failureText(maxsize?: number, failed = Main_MultiLang.getLngStr('string94')): string {
  return maxsize ? Main_MultiLang.getLngStr('string33', convertToFileSize(maxsize)) : failed
}
