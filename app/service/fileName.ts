import { contentType } from '@/contract/enums'
import { timeText } from '@/contract/text/timeText'

const EXTENSIONS: Record<number, string> = {
  [contentType.img]: '.png',
  [contentType.voice]: '.mp3',
  [contentType.video]: '.mp4',
}

const RESERVED = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i

/** The last part of an address. Whoever made it may have meant a plain "%". */
export function nameIn(address: string): string {
  const last = address.split('/').pop() ?? ''
  try {
    return decodeURIComponent(last)
  } catch {
    return last
  }
}

/** What the service calls files. It tells nobody anything. */
const NUMBERED = /^[\da-f]{32}(?=\.|$)/

/**
 * A name that every file system takes and that stays inside its folder, whoever made the suggested one. What has none, as a
 * picture, is called by the day on which it is saved.
 */
export function safeFileName(suggested: string, address: string, kind: number, now = new Date()): string {
  const named =
    suggested || nameIn(new URL(address).pathname).replace(NUMBERED, timeText(now).replaceAll(':', ''))
  const last = named.split(/[\\/]/).pop() ?? ''
  // eslint-disable-next-line no-control-regex -- control characters are what must go
  const clean = last.replace(/[<>:"|?*\u0000-\u001f\u202a-\u202e]/g, '_').replace(/^[. ]+|[. ]+$/g, '')
  const name = RESERVED.test(clean) ? `_${clean}` : clean
  return (name || `file${EXTENSIONS[kind] ?? ''}`).slice(-200)
}

/** What a stored file is called when it is saved under a title that somebody typed. */
export function titledFileName(title: string, address: string): string {
  const extension = /\.[0-9a-z]{1,8}$/i.exec(new URL(address).pathname)?.[0] ?? ''
  const isNamed = title.toLowerCase().endsWith(extension.toLowerCase())
  return safeFileName(`${title.replace(/[\\/]/g, '_')}${isNamed ? '' : extension}`, address, contentType.file)
}
