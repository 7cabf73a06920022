import { open } from 'node:fs/promises'
import { parseFile } from 'music-metadata'
import type { UploadedFile } from '@/contract/answers'
import { extensionFor, HEAD, isPicture, isVideo } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import type { PastedFile, UploadOptions } from '@/contract/uploads'
import type { PickedFile } from '@/contract/windowLink'
import type { Caller } from './jsobjects/handler'
import { bring } from './upload'

export const PICTURES = 'image/png,image/jpeg,image/gif,image/webp,image/bmp'
/** What the company's card takes. */
export const CARD_PICTURES = 'image/png,image/jpeg,image/gif'
export const VIDEOS = 'video/mp4,video/quicktime,video/webm'
const SOUNDS = 'audio/*'

const FAILED = 1003

/** The dialog can be talked into showing other files, so their content decides. */
const isOfKind: Record<string, (head: Buffer) => boolean> = {
  [PICTURES]: isPicture,
  [CARD_PICTURES]: (head) => ['png', 'jpg', 'gif'].includes(extensionFor('', head) ?? ''),
  [VIDEOS]: isVideo,
}

export const pickFiles = async (
  { context, window }: Caller,
  accept: string,
  multiple = false,
  previews = false,
) => (await context.shellWindow(window)?.pickFiles({ accept, multiple, previews })) ?? []

/** Lets the agent pick a file and uploads it; nothing when the dialog is cancelled. */
export async function uploadPicked(
  caller: Caller,
  accept = '',
  { thumb = 0, maxsize = Infinity }: UploadOptions & { maxsize?: number } = {},
): Promise<UploadedFile | null> {
  const isRight = isOfKind[accept]
  const [file] = await pickFiles(caller, accept, false, thumb === 1 && isRight !== undefined)
  if (!file) return null
  if (isRight && !isRight(await headOf(caller, file))) return refuse(caller, file)
  if (file.size > maxsize) {
    forget(caller.context, file)
    throw new ServiceError('param_error', { maxsize })
  }
  const uploaded = await uploadKept(caller, file)
  // A picture that no small one was made of stands for itself.
  return accept === PICTURES && thumb === 1 ? { thumburl: uploaded.url, ...uploaded } : uploaded
}

function forget({ program }: Caller['context'], file: PickedFile): void {
  program.server.forget(file)
  if (file.preview) program.server.forget(file.preview)
}

function refuse({ context }: Caller, file: PickedFile): never {
  forget(context, file)
  throw new ServiceError(FAILED, { file: file.name })
}

/** Whether what an agent picked as a picture is one. */
export const isPictureFile = async (caller: Caller, file: PickedFile): Promise<boolean> =>
  isPicture(await headOf(caller, file))

async function headOf({ context }: Caller, file: PickedFile): Promise<Buffer> {
  const handle = await open(context.program.server.pickedPath(file))
  try {
    const { buffer, bytesRead } = await handle.read(Buffer.alloc(HEAD), 0, HEAD, 0)
    return buffer.subarray(0, bytesRead)
  } finally {
    await handle.close()
  }
}

/** What a page has brought itself, as a file of the host. */
export const keepPasted = async ({ context }: Caller, file: PastedFile): Promise<PickedFile> =>
  'bytes' in file ? context.program.server.keep(file.name, file.bytes) : file

export async function uploadPastedPicture(caller: Caller, pasted: PastedFile): Promise<UploadedFile> {
  const file = await keepPasted(caller, pasted)
  const uploaded = (await isPictureFile(caller, file)) ? await uploadKept(caller, file) : refuse(caller, file)
  return { thumburl: uploaded.url, ...uploaded }
}

/** A picture that the page has brought, or else the agent picks one. */
export const uploadPicture = (caller: Caller, pasted?: PastedFile): Promise<UploadedFile | null> =>
  pasted ? uploadPastedPicture(caller, pasted) : uploadPicked(caller, PICTURES, { thumb: 1 })

/** Uploads a file that the host keeps; one that is too large fails with `maxsize`, any other failure names it. */
export async function uploadKept({ context }: Caller, file: PickedFile): Promise<UploadedFile> {
  try {
    const { url, length } = await bring(context, file)
    const name = url.slice(url.lastIndexOf('/') + 1)
    const preview = file.preview && (await bring(context, file.preview).catch(() => undefined))
    return { url, name, displayname: file.name, length, ...(preview && { thumburl: preview.url }) }
  } catch (error) {
    if (error instanceof ServiceError && error.details.maxsize) throw error
    throw new ServiceError(FAILED, { file: file.name })
  } finally {
    forget(context, file)
  }
}

/** The same for a sound, with its length in whole seconds, none of which is cut short. */
export async function uploadSound(
  caller: Caller,
  { playlength }: UploadOptions = {},
): Promise<UploadedFile | null> {
  const [file] = await pickFiles(caller, SOUNDS)
  if (!file) return null
  const path = caller.context.program.server.pickedPath(file)
  const { format } = await parseFile(path, { duration: true }).catch(() => refuse(caller, file))
  return { ...(await uploadKept(caller, file)), playlength: playlength || Math.ceil(format.duration ?? 0) }
}
