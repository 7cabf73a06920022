/*
 * Follows files on their way to the chat as entries in the stream. A placeholder message becomes
 * an entry with an upload state, and later reports find that entry by the id inside the message's
 * JSON content. Progress, completion and most failures only change its state, while a failed file,
 * a cancel or a retry takes the entry out. A report for an id that isn't in the stream has no
 * effect.
 */
import type { Message, Upload } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/api'
import { showErrorTip } from '../../prompts'
import { appendMessage } from '../stream/messages'
import { scrollToBottom } from '../stream/scrolling'
import { isMessage, removeEntry, stream, type MessageEntry, type UploadState } from '../stream/stream'

const FORMAT_REFUSED = 1018

/**
 * Searches from the newest entry back. The test of `entry.upload` comes before the parsing, so the
 * content of ordinary messages, which need not be JSON, is never parsed.
 */
const findUpload = (id: string): MessageEntry | undefined =>
  stream.value.findLast((entry) => isMessage(entry) && entry.upload && uploadOf(entry.message).id === id) as
    MessageEntry | undefined

const uploadOf = ({ content }: Message) =>
  JSON.parse(content) as Upload & { state?: number; percent?: number }

const states = ['connecting', 'running', 'done', 'failed'] as const

/** A file on its way stands in the stream until the stored message takes its place. */
export function onUploading(placeholder: Message): void {
  const entry = appendMessage(placeholder)
  if (!entry) return
  // A placeholder without a state counts as 1, "running"; a number outside the list, such as 7,
  // ends there too.
  const { state = 1, percent = 0 } = uploadOf(placeholder)
  entry.upload = { state: states[state] ?? 'running', percent }
  scrollToBottom()
}

function change(id: string, upload: Partial<UploadState>): void {
  const entry = findUpload(id)
  if (entry?.upload) entry.upload = { ...entry.upload, ...upload }
}

/**
 * At 100 percent the state is "checking", not "done": that comes only with `onUploadCompleted`.
 */
export const onUploadProgress = ({ id, percent }: { id: string; percent: number }): void =>
  change(id, { percent, state: percent < 100 ? 'running' : 'checking' })

export const onUploadCompleted = ({ id }: { id: string }): void => change(id, { state: 'done' })

export const onUploadFailed = ({ id, result }: { id: string; result: number }): void =>
  change(id, { state: result === FORMAT_REFUSED ? 'refused' : 'failed' })

export function onUploadFileFailed({ id }: { id: string }): void {
  const entry = findUpload(id)
  if (!entry) return
  removeEntry(entry)
  showErrorTip(Main_MultiLang.getLngStr('string94'))
}

function removeUpload(id: string, operation: 'cancelUpload' | 'retryUpload'): void {
  const entry = findUpload(id)
  if (!entry) return
  removeEntry(entry)
  api.send('hostChat', operation, id)
}

export const cancelUpload = (id: string): void => removeUpload(id, 'cancelUpload')

/** The host begins anew and shows the file again. */
export const retryUpload = (id: string): void => removeUpload(id, 'retryUpload')
