import type { PickedFile } from '@/contract/windowLink'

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

/** Lets the browser download from our own host, under a name that it takes as it stands. */
export function saveFile(address: string, name: string): void {
  Object.assign(document.createElement('a'), { href: address, download: name }).click()
}
