/*
 * Holds a few fixed scenes as lists of shapes and draws the one asked for as a PNG file.
 * Coordinates are pixels from the upper left corner, and what stands later in a list covers what
 * stands before it. Each scene therefore begins with a box as large as the picture, which drawPng
 * also needs to paint over the row above.
 */
import { box, disc, drawPng, line, type Shape } from './drawing'

const WIDTH = 480
const HEIGHT = 360

/**
 * Shared by the scenes that spread it first. The floor starts at 262 and is 98 high, which ends it
 * exactly at HEIGHT.
 */
const room: Shape[] = [
  box('#EFE7DA', 0, 0, WIDTH, HEIGHT),
  box('#D9C3A5', 0, 262, WIDTH, 98),
  box('#CDB592', 0, 262, WIDTH, 5),
]

/**
 * Parts overlap a little so that no gap shows: the legs start at 288, and the seat painted after
 * them reaches down to 204 + 86 = 290.
 */
const sofa: Shape[] = [
  ...room,
  box('#FFFFFF', 40, 34, 96, 118, 4),
  box('#CFE3E6', 46, 40, 40, 106),
  box('#CFE3E6', 90, 40, 40, 106),
  disc('#E5D6BF', 246, 318, 190, 30),
  box('#6B4A2F', 122, 288, 10, 24),
  box('#6B4A2F', 358, 288, 10, 24),
  box('#2F7F78', 108, 150, 274, 110, 24),
  box('#276C66', 92, 204, 306, 86, 20),
  box('#358C84', 126, 206, 118, 50, 12),
  box('#358C84', 248, 206, 118, 50, 12),
  box('#E2A45C', 140, 168, 52, 48, 10),
  box('#F1ECE2', 304, 170, 50, 46, 10),
  box('#A8653C', 424, 240, 30, 42, 6),
  ...line('#4E7F4B', 7, [439, 240], [420, 176]),
  ...line('#5C9358', 7, [439, 240], [440, 160]),
  ...line('#4E7F4B', 7, [439, 240], [460, 182]),
]

/**
 * The slanted legs come before the top, which hides their round upper ends: these reach up to 204
 * - 7 = 197, and the top spans 190 to 208.
 */
const table: Shape[] = [
  ...room,
  ...line('#5A5550', 3, [240, 0], [240, 62]),
  disc('#E2A45C', 240, 82, 46, 24),
  disc('#FFF3D6', 240, 98, 30, 8),
  box('#7A5233', 86, 168, 10, 150, 4),
  box('#7A5233', 92, 238, 52, 10, 4),
  box('#7A5233', 384, 168, 10, 150, 4),
  box('#7A5233', 336, 238, 52, 10, 4),
  ...line('#8F6440', 14, [150, 204], [136, 322]),
  ...line('#8F6440', 14, [330, 204], [344, 322]),
  box('#B07D50', 112, 190, 256, 18, 8),
  box('#C08F61', 112, 190, 256, 7, 4),
  disc('#F6F2EA', 240, 182, 34, 10),
  disc('#D9534F', 230, 176, 9),
  disc('#E2A45C', 246, 174, 10),
]

/** A table leg that broke on its way. */
const damage: Shape[] = [
  box('#D9C3A5', 0, 0, WIDTH, HEIGHT),
  ...[60, 150, 240, 330].map((top) => box('#CDB592', 0, top, WIDTH, 3)),
  box('#B07D50', 0, 0, WIDTH, 66),
  box('#9A6B43', 0, 58, WIDTH, 10),
  ...line('#8F6440', 74, [250, 60], [226, 330]),
  ...line('#A67850', 22, [236, 70], [214, 320]),
  ...line('#3F2A1B', 7, [196, 176], [222, 190], [236, 178], [256, 204], [280, 196]),
  ...line('#F3DDBE', 3, [198, 182], [222, 196], [238, 186], [256, 210]),
  disc('#3F2A1B', 222, 190, 7),
]

const parcel: Shape[] = [
  box('#E9EDEE', 0, 0, WIDTH, HEIGHT),
  box('#D2D9DA', 0, 250, WIDTH, 110),
  disc('#BBC4C5', 240, 304, 150, 16),
  box('#C4935A', 112, 112, 256, 190, 4),
  box('#B5834B', 112, 112, 256, 34, 4),
  box('#E8D3AE', 222, 112, 36, 190),
  box('#FFFFFF', 282, 214, 66, 60, 3),
  ...[226, 236, 246].map((top) => box('#6B7172', 290, top, 50, 4)),
]

/**
 * A scene added here can be drawn by its name at once, since Picture is taken from the keys.
 */
const pictures = { sofa, table, damage, parcel }
export type Picture = keyof typeof pictures

/**
 * Nothing is kept: each call paints and compresses the picture anew.
 */
export const drawPicture = (name: Picture): Buffer => drawPng(WIDTH, HEIGHT, pictures[name])
