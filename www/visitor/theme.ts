/** Red, green and blue of "#rrggbb", "#rgb" and "rgb(…)"; nothing for colours that are written in another way. */
function partsOf(colour: string): number[] | undefined {
  const [, digits = ''] = /^#([\da-f]{6}|[\da-f]{3})/i.exec(colour) ?? []
  if (digits.length === 3) return [...digits].map((digit) => parseInt(digit + digit, 16))
  if (digits) return [0, 2, 4].map((place) => parseInt(digits.slice(place, place + 2), 16))
  const parts = /^rgb/i.test(colour) ? colour.match(/[\d.]+/g)?.map(Number) : undefined
  return parts && parts.length > 2 ? parts.slice(0, 3) : undefined
}

/** Brightness as the eye has it, from 0 to 1. */
function brightness(parts: number[]): number {
  const [red, green, blue] = parts.map((part) => (part / 255) ** 2.2) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** From here on dark letters can be read better than white ones. */
const BRIGHT = 0.27

/** The chat in a colour of the company's own, as style variables: its bubbles are in it, and the head fades from it. */
export function themeStyle(colour: string): Record<string, string> {
  const parts = partsOf(colour)
  const onColour = parts && brightness(parts) > BRIGHT ? '#1f2329' : '#fff'
  return {
    '--page': '#fff',
    '--main': colour,
    '--main-strong': colour,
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
