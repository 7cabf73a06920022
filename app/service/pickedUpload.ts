import { open } from 'node:fs/promises'
import { parseFile } from 'music-metadata'
import type { UploadedFile } from '@/contract/answers'
import { HEAD, isPicture } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import type { PickedFile } from '@/contract/windowLink'
import type { Caller } from './jsobjects/handler'
import { upload } from './upload'

export const PICTURES = 'image/png,image/jpeg,image/gif,image/webp,image/bmp'
export const VIDEOS = 'video/mp4,video/quicktime,video/webm'
const SOUNDS = 'audio/*'

const FAILED = 1003

export const pickFiles = async ({ context, window }: Caller, accept: string, multiple = false) =>
  (await context.shellWindow(window)?.pickFiles({ accept, multiple })) ?? []

/** Lets the agent pick a file and uploads it; nothing when the dialog is cancelled. */
export async function uploadPicked(caller: Caller, accept = ''): Promise<UploadedFile | null> {
  const [file] = await pickFiles(caller, accept)
  if (!file) return null
  // The dialog can be talked into showing other files.
  if (accept === PICTURES && !isPicture(await headOf(caller, file)))
    throw new ServiceError(FAILED, { file: file.name })
  return uploadKept(caller, file)
}

async function headOf({ context }: Caller, file: PickedFile): Promise<Buffer> {
  const handle = await open(context.program.server.pickedPath(file))
  try {
    const { buffer, bytesRead } = await handle.read(Buffer.alloc(HEAD), 0, HEAD, 0)
    return buffer.subarray(0, bytesRead)
  } finally {
    await handle.close()
  }
}

/** Uploads a file that the host keeps; one that is too large fails with `maxsize`, any other failure names it. */
export async function uploadKept({ context }: Caller, file: PickedFile): Promise<UploadedFile> {
  try {
    const { url, length } = await upload(context, file)
    return { url, thumburl: url, name: url.slice(url.lastIndexOf('/') + 1), displayname: file.name, length }
  } catch (error) {
    if (error instanceof ServiceError && error.details.maxsize) throw error
    throw new ServiceError(FAILED, { file: file.name })
  } finally {
    context.program.server.forget(file)
  }
}

/** The same for a sound, with its length in whole seconds. */
export async function uploadSound(caller: Caller): Promise<UploadedFile | null> {
  const [file] = await pickFiles(caller, SOUNDS)
  if (!file) return null
  const path = caller.context.program.server.pickedPath(file)
  const { format } = await parseFile(path, { duration: true }).catch(() => {
    throw new ServiceError(FAILED, { file: file.name })
  })
  return { ...(await uploadKept(caller, file)), playlength: Math.round(format.duration ?? 0) }
}
