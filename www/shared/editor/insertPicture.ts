/*
 * Sends a pasted file to the host, or asks it without one, and turns the answer into either an
 * error tip or an image in the editor.
 */
import type { PastedFile } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { htmlEncode } from '@/www/common/util/markup'
import { convertToFileSize } from '@/www/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'
import { carriedFile } from '@/www/shared/uploads/carriedFile'
import { insertMarkup, type OpenEditor } from './insertMarkup'

/** Puts a pasted picture, or one that the agent picks, where the cursor was, or at the end. */
export async function insertPicture(editor: OpenEditor, pasted?: File): Promise<void> {
  // An empty list leaves the argument out altogether instead of passing undefined.
  const given: [PastedFile?] = pasted ? [await carriedFile(pasted)] : []
  const { code, url = '', maxsize = 0 } = await api.invoke('hostMain', 'editorUploadImage', ...given)
  if (code === 2) showErrorTip(Main_MultiLang.getLngStr('string33', convertToFileSize(maxsize)))
  if (code === 3 || code === 4) showErrorTip(Main_MultiLang.getLngStr('string34'))
  // The address goes into a quoted attribute, so it is encoded. If the editor was destroyed during
  // the wait, insertMarkup does nothing.
  if (code === 0) insertMarkup(editor, `<img src="${htmlEncode(url)}">`)
}
