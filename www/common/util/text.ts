import { parseInt } from './number'

export { getGuid } from '@/contract/text/guid'

/** The length of a message: a character above code 255 counts one, any other half. */
export function countTxtLength(text: string | null | undefined): number {
  const wide = text?.match(/[^\0-\xff]/g)?.length ?? 0
  return Math.ceil(((text?.length ?? 0) + wide) / 2)
}

export function convertToInt(value: unknown): number {
  return parseInt(value)
}

const toHundredths = (size: number) => Math.round(size * 100) / 100

export function convertToFileSize(bytes: number): string {
  if (!bytes) return 'unknown'
  const kilobytes = toHundredths(bytes / 1024)
  if (kilobytes <= 1) return '1KB'
  if (kilobytes < 1024) return `${Math.round(bytes / 1024)}KB`
  const megabytes = toHundredths(kilobytes / 1024)
  return megabytes < 1024 ? `${megabytes}MB` : `${toHundredths(megabytes / 1024)}GB`
}

/** "#rrggbb" for a colour as the browser reports it; any other form stays as it is. */
export function rgbToHex(color: string): string {
  if (color?.startsWith('#')) return color.toUpperCase()
  const parts = /^rgb\((\d+),\s*(\d+),\s*(\d+)\)$/.exec(color)?.slice(1)
  return parts
    ? `#${parts.map((part) => Number(part).toString(16).padStart(2, '0').slice(-2)).join('')}`
    : color
}

export function isSingleEmoji(text: string): boolean {
  return /^\s*[\u2011-\u27bf\ue000-\uf8ff\u{1f000}-\u{1f3ff}\u{1f400}-\u{1f7ff}\u{1f910}-\u{1f9ff}]\s*$/u.test(
    text,
  )
}
