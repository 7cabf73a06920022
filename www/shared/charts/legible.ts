import { rgbToHex } from '@/www/common/util/text'

/** What large text needs at least against white. */
const CONTRAST = 3
const STEP = 0.94

/** How bright people see a colour, from 0 to 1. */
function luminance(parts: readonly number[]): number {
  const [red, green, blue] = parts.map((part) => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!
}

/** A colour for text on white: the given one, darkened until it can be read; undefined for what is no colour. */
export function legible(colour: string): string | undefined {
  const hex = /^#([\dA-F]{2})([\dA-F]{2})([\dA-F]{2})$/i.exec(rgbToHex(colour))
  if (!hex) return undefined
  let parts = hex.slice(1).map((part) => Number.parseInt(part, 16))
  while (1.05 / (luminance(parts) + 0.05) < CONTRAST) parts = parts.map((part) => part * STEP)
  return `#${parts.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`
}
