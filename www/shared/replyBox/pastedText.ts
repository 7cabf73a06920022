import { Main_MultiLang } from '@/www/i18n/main'
import { countTxtLength } from '@/www/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'
import { LONGEST } from './replyBox'

/** A pasted text comes in without its looks, and not too long to be sent; empty where there is none. */
export function pastedText({ clipboardData }: ClipboardEvent): string {
  const text = clipboardData?.getData('text/plain') ?? ''
  if (!text.trim()) return ''
  if (countTxtLength(text) <= LONGEST) return text
  showErrorTip(Main_MultiLang.getLngStr('pasted_cut'))
  return text.slice(0, LONGEST)
}
