import type { Size } from '@/www/shared/menus/place'

export interface HotArea {
  title: string
  /** Left, top, right and bottom in picture pixels, joined by commas; empty while the area isn't drawn. */
  map: string
}

export interface Rect extends Size {
  left: number
  top: number
}

export function readMap(map: string): Rect | undefined {
  if (!map) return undefined
  const [left = 0, top = 0, right = 0, bottom = 0] = map.split(',').map(Number)
  return { left, top, width: right - left, height: bottom - top }
}

export const writeMap = ({ left, top, width, height }: Rect) =>
  [left, top, left + width, top + height].map(Math.round).join()

const between = (least: number, value: number, most: number) => Math.max(least, Math.min(value, most))

/** Moves an area as far as the picture reaches. */
export const move = (area: Rect, by: Size, picture: Size): Rect => ({
  ...area,
  left: between(0, area.left + by.width, picture.width - area.width),
  top: between(0, area.top + by.height, picture.height - area.height),
})

/** Changes an area's size, between the smallest that can be used and the picture's edges. */
export const resize = (area: Rect, by: Size, picture: Size, least: Size): Rect => ({
  ...area,
  width: between(least.width, area.width + by.width, picture.width - area.left),
  height: between(least.height, area.height + by.height, picture.height - area.top),
})
