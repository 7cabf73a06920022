import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'
import { contentType, enumErrorCode, msgType } from '@/contract/enums'
import type { Message, MessageContents, MessageExtra } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { PageWindow } from '../bridge/pageWindow'
import type { Caller } from './jsobjects/handler'
import { upload, type Uploaded } from './upload'

export interface Receiver {
  visitorid: string
  /** A `MessageExtra` as JSON text. */
  extra: string
}

/** A file on its way to a visitor. Its id names the placeholder in the page and the message that replaces it. */
interface ChatFile extends Receiver {
  id: string
  file: PickedFile
  createtime: number
  ending: AbortController
}

/** What each window has under way, and what failed and may succeed another time. */
const underWay = new WeakMap<PageWindow, Map<string, ChatFile>>()

function filesOf(window: PageWindow): Map<string, ChatFile> {
  const files = underWay.get(window) ?? new Map<string, ChatFile>()
  underWay.set(window, files)
  return files
}

/** Shows the files in the conversation at once and sends them one after the other, so that they keep their order. */
export async function sendFiles(
  caller: Caller,
  files: PickedFile[],
  receiver: Receiver,
  /** What it refuses is told as a wrong kind of file. */
  isRight: (caller: Caller, file: PickedFile) => Promise<boolean> = async () => true,
): Promise<void> {
  const extra = withoutEdit(receiver.extra)
  const sent = files.map((file) => {
    const ending = new AbortController()
    return { visitorid: receiver.visitorid, extra, id: randomUUID(), file, createtime: Date.now(), ending }
  })
  for (const one of sent) begin(caller, one)
  for (const one of sent) {
    if (await isRight(caller, one.file)) await carry(caller, one)
    else fail(caller, one.id, new ServiceError('format_error'))
  }
}

/** A file answers a message but never takes the place of one. */
function withoutEdit(extra: string): string {
  return JSON.stringify({ ...(JSON.parse(extra) as MessageExtra), edit_msgid: undefined })
}

export const cancelUpload = (caller: Caller, id: string): void => end(caller, id)?.ending.abort()

export async function retryUpload(caller: Caller, id: string): Promise<void> {
  const file = filesOf(caller.window).get(id)
  if (!file) return
  begin(caller, file)
  await carry(caller, file)
}

function begin({ context, window }: Caller, chatFile: ChatFile): void {
  const { id, file, visitorid, extra, createtime } = chatFile
  filesOf(window).set(id, chatFile)
  const placeholder: Message = {
    msgid: id,
    clientmsgid: id,
    seqid: 0,
    msgtype: msgType.operatormsg,
    contenttype: contentType.sliceupload,
    content: JSON.stringify({ id, name: file.name, size: file.size, state: 0, percent: 0, extra }),
    createtime,
    visitorid,
    sender: context.operatorid,
    receiver: '',
    state: 1,
  }
  window.push('JSChat.onUploading', placeholder)
}

async function carry(
  { context, window }: Caller,
  { id, file, ending, ...receiver }: ChatFile,
): Promise<void> {
  const files = filesOf(window)
  const { sid } = context
  let percent = 0
  const onProgress = (share: number) => {
    const reached = Math.floor(share * 100)
    if (reached > percent) window.push('JSChat.onUploadProgress', { id, percent: (percent = reached) })
  }
  try {
    if (!files.has(id)) return
    const uploaded = await upload(context, file, { onProgress, signal: ending.signal })
    // Cancelled at the last moment, or another agent has signed in by now.
    if (!files.has(id) || context.sid !== sid) return
    await context.callService('hostSelf', 'sendFile', [{ ...messageOf(id, file, uploaded, receiver) }])
    window.push('JSChat.onUploadCompleted', { id })
    end({ context, window }, id)
  } catch (error) {
    if (!files.has(id)) return
    fail({ context, window }, id, error instanceof ServiceError ? error : new ServiceError('server_error'))
  }
}

/** What can't succeed another time is forgotten. */
function fail(caller: Caller, id: string, { code, details }: ServiceError): void {
  caller.window.push('JSChat.onUploadFailed', { id, result: code, ...details })
  if (code === enumErrorCode.format_error || details.maxsize) end(caller, id)
}

function end({ context, window }: Caller, id: string): ChatFile | undefined {
  const files = filesOf(window)
  const file = files.get(id)
  if (!file) return undefined
  files.delete(id)
  context.program.server.forget(file.file)
  return file
}

const PICTURES = ['.png', '.jpg', '.jpeg', '.gif', '.webp', '.bmp']
const VIDEOS = ['.mp4', '.mov', '.webm']

function messageOf(
  id: string,
  { name }: PickedFile,
  { url, length }: Uploaded,
  { visitorid, extra, createtime }: Receiver & { createtime: number },
) {
  const message = <Form extends keyof MessageContents>(form: Form, content: MessageContents[Form]) => ({
    msgid: id,
    clientmsgid: id,
    msgtype: msgType.operatormsg,
    contenttype: contentType[form],
    content: JSON.stringify({ ...content, extra }),
    createtime,
    visitorid,
  })
  const extension = extname(name).toLowerCase()
  if (PICTURES.includes(extension)) return message('img', { url, thumburl: '' })
  if (VIDEOS.includes(extension)) return message('video', { url, thumburl: '', length })
  return message('file', { url, name, length })
}
