import { Main_MultiLang } from '@/www/i18n/main'
import { copyTxt } from '@/www/common/util/clipboard'
import { showFailed, showSuccessTip } from './'

/** Copies a text and tells whether that worked. */
export function copyWithTip(text: string): void {
  if (copyTxt(text)) showSuccessTip(Main_MultiLang.getLngStr('copycompleted'))
  else showFailed()
}
