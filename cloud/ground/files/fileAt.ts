import type { Office } from '../../office'

/** The path of a file of the service by the address that messages give; anything else could lead anywhere. */
export function fileAt(
  { address, files }: Pick<Office, 'address' | 'files'>,
  url: string,
): string | undefined {
  const folder = `${address}files/`
  return url.startsWith(folder) ? files.path(url.slice(folder.length)) : undefined
}
