/** Red, green and blue of any colour that the browser knows: it paints one point with it. */
function paint(colour: string): number[] | undefined {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 1
  const point = canvas.getContext('2d')
  if (!point) return undefined
  point.fillStyle = colour
  point.fillRect(0, 0, 1, 1)
  return Array.from(point.getImageData(0, 0, 1, 1).data).slice(0, 3)
}

/** The same at once for "#rrggbb", "#rgb" and "rgb(…)". */
function partsOf(colour: string): number[] | undefined {
  const [, digits = ''] = /^#([\da-f]{6}|[\da-f]{3})$/i.exec(colour) ?? []
  if (digits.length === 3) return [...digits].map((digit) => parseInt(digit + digit, 16))
  if (digits) return [0, 2, 4].map((place) => parseInt(digits.slice(place, place + 2), 16))
  const parts =
    /^rgb/i.test(colour) && !colour.includes('%') ? colour.match(/[\d.]+/g)?.map(Number) : undefined
  return parts && parts.length > 2 ? parts.slice(0, 3) : paint(colour)
}

/** Brightness as the eye has it, from 0 to 1. */
function brightness(parts: number[]): number {
  const [red, green, blue] = parts.map((part) => (part / 255) ** 2.2) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** From here on dark letters can be read better than white ones. */
const BRIGHT = 0.27

/** From here on letters of the colour itself are too pale on white. */
const PALE = 0.18

/** Stands in for what no browser knows as a colour: letters on it would be invisible. */
const DEFAULT = '#0B8276'

const lightness = (colour: string) => brightness(partsOf(colour) ?? [0, 0, 0])

/** Letters that can be read on a colour. */
export const lettersOn = (colour: string): string => (lightness(colour) > BRIGHT ? '#1f2329' : '#fff')

/** The colour itself as letters on white, darker where it is too pale. */
export const lettersOf = (colour: string): string =>
  lightness(colour) > PALE ? `color-mix(in srgb, ${colour} 45%, #1f2329)` : colour

/** The chat in a colour of the company's own, as style variables: its bubbles are in it, and the head fades from it. */
export function themeStyle(typed: string): Record<string, string> {
  const colour = CSS.supports('color', typed) ? typed : DEFAULT
  const onColour = lettersOn(colour)
  return {
    '--page': '#fff',
    '--main': colour,
    '--main-strong': colour,
    '--main-tint': `color-mix(in srgb, ${colour} 12%, #fff)`,
    '--letters': lettersOf(colour),
    '--company-bubble': colour,
    '--company-line': 'transparent',
    '--company-text': onColour,
    '--own-bubble': '#eef0f0',
    '--own-text': 'var(--text)',
    '--head': `linear-gradient(rgb(255 255 255 / 70%), #fff), ${colour}`,
    '--head-text': 'var(--text)',
    '--on-main': onColour,
  }
}
