import type { PastedFile } from '@/contract/uploads'
import { handOver } from '@/www/common/requests/api'

/** Larger files go to the host beside the socket, so that messages needn't wait for them. */
const LARGE = 512 * 1024

/** A pasted or dropped file in the form in which requests carry it. */
export async function carriedFile(file: File): Promise<PastedFile> {
  const { name, size } = file
  if (size > LARGE) return handOver(file)
  return { bytes: new Uint8Array(await file.arrayBuffer()), name, size }
}
