import { channelCan } from '@/contract/channelRules'
import { contentType } from '@/contract/enums'
import { readMessage, replyTypeOf } from '@/www/shared/messages/readMessage'
import { openChat } from '../openChat'
import { isRead } from '../stream/receipts'
import type { MessageEntry } from '../stream/stream'

const uploads: readonly number[] = [
  contentType.sliceupload,
  contentType.uploadfile,
  contentType.uploadimage,
  contentType.uploadvoice,
  contentType.uploadvideo,
]

/** A file on its way, which the stored message replaces. */
export const isUpload = (contenttype: number): boolean => uploads.includes(contenttype)

/** A message that the service doesn't have yet. */
export const isOnItsWay = ({ kind, message }: MessageEntry): boolean =>
  kind === 'right' && message.state === 1 && !message.seqid && !message.id && !isUpload(message.contenttype)

/** The name of the read mark's text; none where nobody knows or nothing went out. */
export function readMarkOf({ kind, message }: MessageEntry): 'isread' | 'isunread' | undefined {
  const { current } = openChat
  if (kind !== 'right' || message.id || !current || isUpload(message.contenttype)) return undefined
  if (message.state === 3) return undefined
  if (!channelCan(current.accessway, 'readMark') || current.currentoperatortype !== 0) return undefined
  const { extra } = readMessage(message)
  if (Number(extra.entsenshit) || Number(extra.botsenshit) || replyTypeOf(extra) === 1) return undefined
  return isRead(message.seqid) ? 'isread' : 'isunread'
}
