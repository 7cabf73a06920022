import { taggedBy, type NodeTag } from '@/contract/flows/tags'
import { rgbToHex } from '@/www/common/util/text'
import { getCustomerTags, getSessionTags, type Tag } from '@/www/shared/config/lookups'

const inAutomations = ['addcustomertags', 'adddialoguetags']

/** A colour as nodes keep it: those of automations in capitals, those of dialogue flows in small letters. */
const keptColour = (type: string, colour: string): string => {
  const hex = rgbToHex(colour)
  return inAutomations.includes(type) ? hex.toUpperCase() : hex.toLowerCase()
}

/** The tags of a node as they are called now; those that were deleted since are left out. */
export function tagsNow(type: string, tags: readonly NodeTag[] = []): Tag[] {
  const ids = tags.map(({ id }) => id).join(',')
  return (taggedBy[type] === 'customer' ? getCustomerTags : getSessionTags)(ids)
}

export const keptTag = (type: string, { id, name, op }: Tag): NodeTag => ({
  name,
  color: keptColour(type, op),
  id: Number(id),
})
