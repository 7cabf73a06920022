import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/requests/api'
import { htmlEncode } from '@/www/modules/common/util/markup'
import { convertToFileSize } from '@/www/modules/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'
import { insertMarkup, type OpenEditor } from './insertMarkup'

/** Lets the agent pick a picture and puts it where the cursor was, or at the end. */
export async function insertPicture(editor: OpenEditor): Promise<void> {
  const { code, url = '', maxsize = 0 } = await api.invoke('hostMain', 'editorUploadImage')
  if (code === 2) showErrorTip(Main_MultiLang.getLngStr('string33', convertToFileSize(maxsize)))
  if (code === 3 || code === 4) showErrorTip(Main_MultiLang.getLngStr('string34'))
  if (code === 0) insertMarkup(editor, `<img src="${htmlEncode(url)}">`)
}
