import type { TagKind } from '@/www/shared/tags/tagGroups'

/** A tag as nodes keep it: with the name and colour that it had when it was chosen. */
export interface NodeTag {
  name: string
  color: string
  id: number
}

/** What a kind of node tags. */
export const taggedBy = (type: string): TagKind =>
  type === 'customer-label' || type === 'addcustomertags' ? 'customer' : 'session'
