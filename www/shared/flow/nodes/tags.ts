import { rgbToHex } from '@/www/modules/common/util/text'
import type { TagKind } from '@/www/shared/tags/tagGroups'

const inAutomations = ['addcustomertags', 'adddialoguetags']

/** A colour as nodes keep it: those of automations in capitals, those of dialogue flows in small letters. */
export const keptColour = (type: string, colour: string): string => {
  const hex = rgbToHex(colour)
  return inAutomations.includes(type) ? hex.toUpperCase() : hex.toLowerCase()
}

/** What a kind of node tags. */
export const taggedBy = (type: string): TagKind =>
  type === 'customer-label' || type === 'addcustomertags' ? 'customer' : 'session'
