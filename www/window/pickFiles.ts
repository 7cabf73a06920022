/*
 * Opens the browser's file dialog, drops what withinLimit refuses and hands the rest to the host,
 * each with a preview if one is wanted and can be made. Files are handled side by side, yet the
 * result keeps their order.
 */
import type { PickedFile, ShellCommand } from '@/contract/windowLink'
import { handOver } from '@/www/common/shell/files'
import { previewOf } from '@/www/common/shell/preview'

type Wanted = Omit<Extract<ShellCommand, { kind: 'pickFiles' }>, 'kind' | 'request'>

function chooseFiles(accept: string, multiple: boolean): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
  return new Promise((resolve) => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    // Without this a cancelled dialog would leave the promise pending and the host's request
    // without an answer.
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  })
}

/** Lets the agent pick files and hands the bytes to the host of those that the service takes. */
export async function pickFiles(
  { accept, multiple, previews }: Wanted,
  secret: string,
): Promise<PickedFile[]> {
  const chosen = await chooseFiles(accept, multiple)
  const { withinLimit } = await import('@/www/shared/uploads/withinLimit')
  const files = withinLimit(chosen)
  return Promise.all(
    files.map(async (file) => {
      const small = previews ? await previewOf(file) : undefined
      const preview = small && (await handOver(small, secret))
      // One file that can't be handed over rejects the whole pick.
      return { ...(await handOver(file, secret)), preview }
    }),
  )
}
