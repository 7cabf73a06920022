import { fileMeta } from '@/www/shared/media/fileMeta'
import { fileStrip } from '@/www/shared/replyBox/fileStrip'
import { openChat } from '../openChat'
import { takesFiles } from './writing'

/** What leaves with the next reply to the open visitor. */
export const strip = fileStrip({
  draft: () => openChat.current?.visitorid ?? '',
  takes: (file) => takesFiles.value || fileMeta.isImage(file) || file.type.startsWith('video/'),
})
export const { files: pastedFiles, addFiles, addScreencut, clear: clearPastedFiles } = strip
