/** A tag as nodes keep it: with the name and colour that it had when it was chosen. */
export interface NodeTag {
  name: string
  color: string
  id: number
}

/** What the nodes that set tags set them for. */
export const taggedBy: Readonly<Record<string, 'customer' | 'session'>> = {
  'customer-label': 'customer',
  addcustomertags: 'customer',
  'dialogue-label': 'session',
  adddialoguetags: 'session',
}
