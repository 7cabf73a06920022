const known = new Map<string, number>()
let pen: CanvasRenderingContext2D | null | undefined

/** How many pixels a text of a list takes in one line, without drawing it; letters of links are a little heavier. */
export function textWidth(text: string, weight: 400 | 500 = 500): number {
  const key = `${weight} ${text}`
  const before = known.get(key)
  if (before !== undefined) return before
  pen ??= document.createElement('canvas').getContext('2d')
  if (!pen) return 0
  pen.font = `${weight} 14px ${getComputedStyle(document.body).fontFamily}`
  const width = Math.ceil(pen.measureText(text).width)
  known.set(key, width)
  return width
}
