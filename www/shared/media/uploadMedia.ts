import type { UploadedFile } from '@/contract/answers'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/requests/api'
import { convertToFileSize } from '@/www/modules/common/util/text'
import { showErrorTip } from '@/www/modules/main/prompts'

const operations = {
  picture: 'uploadImageAsync',
  video: 'uploadVideoAsync',
  sound: 'uploadVoiceAsync',
  file: 'uploadFileAsync',
} as const

export type MediaKind = keyof typeof operations

/**
 * Lets the agent pick a file and uploads it; pictures and videos come with a small picture, sounds with their length.
 * Gives nothing when none was picked or it failed; why it failed is told.
 */
export async function uploadMedia(kind: MediaKind, failed = ''): Promise<UploadedFile | undefined> {
  const { getLngStr } = Main_MultiLang
  const answer = await api
    .invoke('hostMain', operations[kind], { istmp: 0, thumb: 1, playlength: 0 })
    .catch(() => ({ success: false as const, maxsize: undefined }))
  if (answer?.success) return answer
  if (answer?.maxsize) showErrorTip(getLngStr('string33', convertToFileSize(answer.maxsize)))
  else if (answer) showErrorTip(failed || getLngStr(kind === 'picture' ? 'string34' : 'string94'))
  return undefined
}
