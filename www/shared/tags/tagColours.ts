import { rgbToHex } from '@/www/common/util/text'

/** The border that marks a chosen tag, by the tag's own colour. */
const borders: Record<string, string> = {
  '#FEF1D3': '#F8B823',
  '#FFE5D4': '#FF7F2A',
  '#FCD8D8': '#F03D3D',
  '#F9D7EA': '#E03997',
  '#E0D6F4': '#6435C9',
  '#D8E7FF': '#3D85FF',
  '#CCF0EF': '#00B5AD',
  '#D2F1DA': '#21BA46',
  '#EDE0D8': '#A5673F',
  '#E3E3E3': '#767676',
}

export const markedBorder = (colour: string): string => borders[rgbToHex(colour)?.toUpperCase()] ?? '#0fcda3'

/** The colours that new tags can have. */
export const tagColours = [
  '#f9c64f',
  '#ffa569',
  '#f47676',
  '#ec88c0',
  '#a285de',
  '#76a9ff',
  '#56dcbe',
  '#63ce7d',
  '#c09478',
  '#9e9e9e',
]

/** The offered colour that a tag has, or the first for one with another. */
export const offeredColour = (colour: string): string =>
  tagColours.find((one) => one === rgbToHex(colour)?.toLowerCase()) ?? tagColours[0]!
