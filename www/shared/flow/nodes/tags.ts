import { rgbToHex } from '@/www/modules/common/util/text'
import type { TagKind } from '@/www/shared/tags/tagGroups'

/** A tag as nodes keep it: with the name and colour that it had when it was chosen. */
export interface NodeTag {
  name: string
  color: string
  id: number
}

const inAutomations = ['addcustomertags', 'adddialoguetags']

/** A colour as nodes keep it: those of automations in capitals, those of dialogue flows in small letters. */
export const keptColour = (type: string, colour: string): string => {
  const hex = rgbToHex(colour)
  return inAutomations.includes(type) ? hex.toUpperCase() : hex.toLowerCase()
}

/** What a kind of node tags. */
export const taggedBy = (type: string): TagKind =>
  type === 'customer-label' || type === 'addcustomertags' ? 'customer' : 'session'
