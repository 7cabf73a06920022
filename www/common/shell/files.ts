import type { PickedFile, ShellCommand } from '@/contract/windowLink'
import { previewOf } from './preview'

type Wanted = Omit<Extract<ShellCommand, { kind: 'pickFiles' }>, 'kind' | 'request'>

function chooseFiles(accept: string, multiple: boolean): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
  return new Promise((resolve) => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  })
}

/** Hands a file's bytes to the host, beside the socket; requests then name the answer. */
export async function handOver(file: File, secret: string): Promise<PickedFile> {
  const answer = await fetch(`/picked?name=${encodeURIComponent(file.name)}`, {
    method: 'PUT',
    headers: { Authorization: `Bearer ${secret}` },
    body: file,
  })
  if (!answer.ok) throw new Error(`The host didn't take the file (${answer.status})`)
  return (await answer.json()) as PickedFile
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
      return { ...(await handOver(file, secret)), preview }
    }),
  )
}

/** Lets the browser download from our own host, under a name that it takes as it stands. */
export function saveFile(address: string, name: string): void {
  Object.assign(document.createElement('a'), { href: address, download: name }).click()
}
