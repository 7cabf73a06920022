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

const WHITE = [255, 255, 255]
/** #1f2329 */
const TEXT = [31, 35, 41]
/** How much of the colour is in the tint behind what is chosen. */
const TINT = 0.12
/** So much brighter than letters what lies behind them has to be. */
const CONTRAST = 4.6

/** Stands in for what no browser knows as a colour: letters on it would be invisible. */
const DEFAULT = '#0B8276'

const lightness = (colour: string) => brightness(partsOf(colour) ?? [0, 0, 0])

/** Letters that can be read on a colour. */
export const lettersOn = (colour: string): string => (lightness(colour) > BRIGHT ? '#1f2329' : '#fff')

const mixed = (one: number[], share: number, other: number[]) =>
  one.map((part, at) => part * share + other[at]! * (1 - share))

/** The colour itself as letters on white and on its tint, as much darker as it takes to read them there. */
export function lettersOf(colour: string): string {
  const parts = partsOf(colour) ?? TEXT
  const behind = brightness(mixed(parts, TINT, WHITE)) + 0.05
  const canBeRead = (percent: number) =>
    behind / (brightness(mixed(parts, percent / 100, TEXT)) + 0.05) >= CONTRAST
  const percent = [100, 90, 80, 70, 60, 50, 40].find(canBeRead) ?? 30
  return percent === 100 ? colour : `color-mix(in srgb, ${colour} ${percent}%, #1f2329)`
}

/** The chat in a colour of the company's own, as style variables: its bubbles are in it, and the head fades from it. */
export function themeStyle(typed: string): Record<string, string> {
  const colour = CSS.supports('color', typed) ? typed : DEFAULT
  const onColour = lettersOn(colour)
  return {
    '--page': '#fff',
    '--main': colour,
    '--main-strong': colour,
    '--main-tint': `color-mix(in srgb, ${colour} ${TINT * 100}%, #fff)`,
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
