import { z } from 'zod'
import { count, flag, text } from './schemas'
import type { PickedFile } from './windowLink'

/** `istmp` 1 marks a file that is read once; `playlength` 0 lets the host measure it. */
export const uploadOptions = z.object({
  istmp: flag.optional(),
  thumb: flag.optional(),
  playlength: count.optional(),
})
export type UploadOptions = z.infer<typeof uploadOptions>

const bytes = z.preprocess(
  (value) => (typeof value === 'string' ? Buffer.from(value, 'base64') : value),
  z.instanceof(Uint8Array),
) as z.ZodType<Uint8Array, Uint8Array>

export const recordedVoice = z.object({
  bytes,
  name: text(255, 1),
  playlength: count,
  istmp: flag,
})

/** A file that a page has handed to the host beforehand, since it is too large to stand in a request. */
const pickedFile = z.object({
  stored: text(64, 1),
  name: text(255, 1),
  size: count,
  type: text(255),
}) satisfies z.ZodType<PickedFile>

/** A file that the agent pasted or dropped into the reply. */
export const pastedFile = z.union([pickedFile, z.object({ bytes, name: text(255, 1), size: count })])
export type PastedFile = z.input<typeof pastedFile>

/** A file that a quick reply keeps, or an import reads. */
export interface ReplyFile {
  url: string
  thumburl?: string
  /** The name that the agent knows. */
  name: string
  savename: string
  length: number
  playlength?: number
}
