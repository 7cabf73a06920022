import type { Size } from '@/www/shared/menus/place'

/** Tells by which factors a picture is shown, from its own size and the width there is for it. */
export type Scaling = (picture: Size, room: number) => Size

const same = (factor: number): Size => ({ width: factor, height: factor })

export const proportionNoSameManual =
  (width: number, height: number): Scaling =>
  () => ({ width, height })

export const scaleNoSameManual =
  (width: number, height: number): Scaling =>
  (picture) => ({ width: width / picture.width, height: height / picture.height })

export const proportionSameManual =
  (ratio: number): Scaling =>
  () =>
    same(ratio)

export const scaleWidthSameManual =
  (width: number): Scaling =>
  (picture) =>
    same(width / picture.width)

export const scaleWidthproportionHeightManual =
  (width: number, height: number): Scaling =>
  (picture) => ({ width: width / picture.width, height })

/** The picture's own size, or less when it is wider than its place. */
export const proportionAutoManual: Scaling = (picture, room) => same(Math.min(1, room / picture.width))

export const originalManual: Scaling = () => same(1)
