import type { PushedTo } from '@/contract/pushes'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_quickReply_MultiLang } from '@/www/i18n/main/settings/generalSettings/quickReply'
import { publish } from '@/www/common/requests/api'
import { convertToFileSize } from '@/www/common/util/text'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip } from '@/www/shared/prompts'
import * as changes from './changes'
import { downloadSuccess, exportReplySuccess, importExcel, importReplySuccess } from './importing'
import { loadreplySuccess, movedSuccess, searchkeySuccess } from './replyLists'

const TOO_LARGE = 1001

/**
 * The page that keeps quick replies, as the host calls it by name. `replyLists.ts` holds what shows, `changes.ts` saves
 * groups and deletes, `editor.ts` writes a reply, `importing.ts` reads and writes workbooks.
 */
export const JSQuickReply = publish('JSQuickReply', {
  loadreplySuccess,
  searchkeySuccess,
  addreplygroupSuccess: changes.addreplygroupSuccess,
  updreplygroupSuccess: changes.updreplygroupSuccess,
  delreplygroupSuccess: changes.deleted,
  addQuickReplySuccess: changes.addQuickReplySuccess,
  updQuickReplySuccess: changes.updQuickReplySuccess,
  delQuickReplySuccess: changes.deleted,
  delAllQuickReplySuccess: changes.delAllQuickReplySuccess,
  updQuickreplyGroupSeqSuccess: movedSuccess,
  updQuickReplySeqSuccess: movedSuccess,
  exportReplySuccess,
  importReplySuccess,
  downloadSuccess,
  importExcel,

  /** An upload failed. */
  errorTip(code: number): void {
    const limit = convertToFileSize(JSConfig.UploadMaxSize ?? 0)
    showErrorTip(
      code === TOO_LARGE
        ? Settings_quickReply_MultiLang.getLngStr('uploadsizetip', limit)
        : Main_MultiLang.getLngStr('string12'),
    )
  },
}) satisfies PushedTo<'JSQuickReply'>
