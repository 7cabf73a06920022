import { enumErrorCode } from '@/contract/enums'
import type { Message, Upload } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { convertToFileSize } from '@/www/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'
import { findItem } from '../list/items'
import { isOpen } from '../openChat'
import { appendMessage } from '../stream/messages'
import { scrollToBottom } from '../stream/scrolling'
import { isMessage, removeEntry, stream, type MessageEntry, type UploadState } from '../stream/stream'
import { whyNotSent } from './failures'

const FORMAT_REFUSED = enumErrorCode.format_error
/** The file itself is well, but may not go to this visitor. */
const forbidden: readonly number[] = [
  enumErrorCode.timeout_error,
  enumErrorCode.block_error,
  enumErrorCode.authorize_error,
  enumErrorCode.token_error,
  enumErrorCode.operatorid_invalid,
]

export interface FileUnderWay {
  placeholder: Message
  upload: UploadState
}

/** The files that this window sends, by upload id, also those of conversations that aren't open. */
const underWay = new Map<string, FileUnderWay>()

const findUpload = (id: string): MessageEntry | undefined =>
  stream.value.findLast((entry) => isMessage(entry) && entry.upload && uploadOf(entry.message).id === id) as
    MessageEntry | undefined

const uploadOf = ({ content }: Message) =>
  JSON.parse(content) as Upload & { state?: number; percent?: number }

const states = ['connecting', 'running', 'done', 'failed'] as const

/** A file on its way stands in the stream until the stored message takes its place. */
export function onUploading(placeholder: Message): void {
  const { id, state = 1, percent = 0 } = uploadOf(placeholder)
  const file = { placeholder, upload: { state: states[state] ?? 'running', percent } }
  underWay.set(id, file)
  showUpload(file)
  if (isOpen(placeholder.visitorid)) scrollToBottom()
}

/** Adds it to the stream, or tells the entry that stands there how far it is. */
export function showUpload({ placeholder, upload }: FileUnderWay): void {
  const entry = appendMessage(placeholder)
  if (entry) entry.upload = upload
}

/** The files on their way to a visitor, and those that failed. */
export const uploadsTo = (visitorid: string): FileUnderWay[] =>
  [...underWay.values()].filter(({ placeholder }) => placeholder.visitorid === visitorid)

function change(id: string, changed: Partial<UploadState>): void {
  const file = underWay.get(id)
  if (file) file.upload = { ...file.upload, ...changed }
  const entry = findUpload(id)
  if (entry?.upload) entry.upload = { ...entry.upload, ...changed }
}

export const onUploadProgress = ({ id, percent }: { id: string; percent: number }): void =>
  change(id, { percent, state: percent < 100 ? 'running' : 'checking' })

export function onUploadCompleted({ id }: { id: string }): void {
  change(id, { state: 'done' })
  underWay.delete(id)
}

type Failure = { id: string; result: number; maxsize?: number }

export function onUploadFailed({ id, result, maxsize }: Failure): void {
  const { getLngStr } = Main_MultiLang
  const visitorid = underWay.get(id)?.placeholder.visitorid
  const isRefused = result === FORMAT_REFUSED || maxsize
  const isForbidden = forbidden.includes(result)
  const why = isForbidden && visitorid ? whyNotSent(result, findItem(visitorid)?.session ?? null) : undefined
  change(id, { state: isRefused ? 'refused' : 'failed', why })
  // Another try would end in the same way.
  if (isRefused) underWay.delete(id)
  if (maxsize) {
    removeUpload(id)
    showErrorTip(getLngStr('string33', convertToFileSize(maxsize)))
  } else if (visitorid && !isOpen(visitorid)) showErrorTip(getLngStr('string94'))
}

export function onUploadFileFailed({ id }: { id: string }): void {
  if (removeUpload(id)) showErrorTip(Main_MultiLang.getLngStr('string94'))
}

/** Takes an upload out of the stream; false when it doesn't stand there. */
function removeUpload(id: string): boolean {
  const entry = findUpload(id)
  if (!entry) return false
  underWay.delete(id)
  removeEntry(entry)
  return true
}

export function cancelUpload(id: string): void {
  if (removeUpload(id)) api.send('hostChat', 'cancelUpload', id)
}

/** The host begins anew and shows the file again. */
export function retryUpload(id: string): void {
  if (removeUpload(id)) api.send('hostChat', 'retryUpload', id)
}
