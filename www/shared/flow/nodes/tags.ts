import { rgbToHex } from '@/www/modules/common/util/text'

const inAutomations = ['addcustomertags', 'adddialoguetags']

/** A colour as nodes keep it: those of automations in capitals, those of dialogue flows in small letters. */
export const keptColour = (type: string, colour: string): string => {
  const hex = rgbToHex(colour)
  return inAutomations.includes(type) ? hex.toUpperCase() : hex.toLowerCase()
}
