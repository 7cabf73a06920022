import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'
import { contentType, enumErrorCode, msgType } from '@/contract/enums'
import type { Message, MessageContents, MessageExtra } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import { MOST_POINTS, pointsOf } from '@/programs/pictureSize'
import type { PageWindow } from '../bridge/pageWindow'
import { fileInTurn } from './chatOrder'
import type { Caller } from './jsobjects/handler'
import { bring, type Uploaded } from './upload'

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
  /** When it was sent, or tried again, by the clock that never jumps. */
  since: number
  /** The sign-in of who sends it. */
  sid: string
  ending: AbortController
  hasFailed?: boolean
}

/** What each window has under way, and what failed and may succeed another time. */
const underWay = new WeakMap<PageWindow, Map<string, ChatFile>>()

function filesOf(window: PageWindow): Map<string, ChatFile> {
  const files = underWay.get(window) ?? new Map<string, ChatFile>()
  underWay.set(window, files)
  return files
}

/** Shows the files in the conversation at once and sends each in its turn. */
export async function sendFiles(
  caller: Caller,
  files: PickedFile[],
  receiver: Receiver,
  /** What it refuses is told as a wrong kind of file. */
  isRight: (caller: Caller, file: PickedFile) => Promise<boolean> = async () => true,
): Promise<void> {
  const extra = withoutEdit(receiver.extra)
  const { visitorid } = receiver
  const { sid, now: createtime } = caller.context
  const sent = files.map((file) => {
    const ending = new AbortController()
    return { visitorid, extra, id: randomUUID(), file, createtime, since: performance.now(), sid, ending }
  })
  for (const one of sent) begin(caller, one)
  const sending = sent.map((one) =>
    whenItsTurn(caller, one, async () => {
      if (await isRight(caller, one.file)) await carry(caller, one)
      else fail(caller, one.id, new ServiceError('format_error'))
    }),
  )
  await Promise.all(sending)
}

/** By then it may have been cancelled. */
const whenItsTurn = (
  { window }: Caller,
  { id, sid, visitorid }: ChatFile,
  act: () => Promise<void>,
): Promise<void> =>
  fileInTurn(sid, visitorid, async () => {
    if (filesOf(window).has(id)) await act()
  })

/** A file answers a message but never takes the place of one. */
function withoutEdit(extra: string): string {
  return JSON.stringify({ ...(JSON.parse(extra) as MessageExtra), edit_msgid: undefined })
}

export const cancelUpload = (caller: Caller, id: string): void => end(caller, id)?.ending.abort()

export async function retryUpload(caller: Caller, id: string): Promise<void> {
  const file = filesOf(caller.window).get(id)
  if (!file) return
  file.since = performance.now()
  begin(caller, file)
  await whenItsTurn(caller, file, () => carry(caller, file))
}

function begin({ context, window }: Caller, chatFile: ChatFile): void {
  chatFile.hasFailed = false
  filesOf(window).set(chatFile.id, chatFile)
  context.noteWriting()
  show({ context, window }, chatFile)
}

const BEGUN = 0
const FAILED = 3

function show({ context, window }: Caller, { id, file, visitorid, extra, createtime, hasFailed }: ChatFile) {
  const state = hasFailed ? FAILED : BEGUN
  const placeholder: Message = {
    msgid: id,
    clientmsgid: id,
    seqid: 0,
    msgtype: msgType.operatormsg,
    contenttype: contentType.sliceupload,
    content: JSON.stringify({ id, name: file.name, size: file.size, state, percent: 0, extra }),
    createtime,
    visitorid,
    sender: context.operatorid,
    receiver: '',
    state: 1,
  }
  window.push('JSChat.onUploading', placeholder)
}

/** A page that was loaded anew shows what the one before it had under way, and what failed. */
export function showFiles(caller: Caller): void {
  for (const file of filesOf(caller.window).values()) show(caller, file)
}

async function carry({ context, window }: Caller, chatFile: ChatFile): Promise<void> {
  const { id, file, since, sid, ending } = chatFile
  const files = filesOf(window)
  let percent = 0
  const onProgress = (share: number) => {
    const reached = Math.floor(share * 100)
    if (reached !== percent) window.push('JSChat.onUploadProgress', { id, percent: (percent = reached) })
  }
  try {
    const form = await formOf(context, file)
    const uploaded = await bring(context, file, { onProgress, signal: ending.signal, sid, since })
    // Cancelled at the last moment, or another agent has signed in by now.
    if (!files.has(id) || context.sid !== sid) return
    await context.callService('hostSelf', 'sendFile', [messageOf(form, uploaded, chatFile)], true)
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
  const file = filesOf(caller.window).get(id)
  if (file) file.hasFailed = true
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

/** A picture that would hold up every window that draws it goes as a file. */
async function formOf({ program }: Caller['context'], file: PickedFile): Promise<'img' | 'video' | 'file'> {
  const extension = extname(file.name).toLowerCase()
  if (VIDEOS.includes(extension)) return 'video'
  const isDrawn =
    PICTURES.includes(extension) && (await pointsOf(program.server.pickedPath(file))) <= MOST_POINTS
  return isDrawn ? 'img' : 'file'
}

function messageOf(
  form: 'img' | 'video' | 'file',
  { url, length }: Uploaded,
  { id, file: { name }, visitorid, extra, createtime }: ChatFile,
) {
  const contents = {
    img: { url, thumburl: '' },
    video: { url, thumburl: '', length },
    file: { url, name, length },
  } satisfies Partial<MessageContents>
  return {
    msgid: id,
    clientmsgid: id,
    msgtype: msgType.operatormsg,
    contenttype: contentType[form],
    content: JSON.stringify({ ...contents[form], extra }),
    createtime,
    visitorid,
  }
}
