/** A tag as nodes keep it: with the name and colour that it had when it was chosen. */
export interface NodeTag {
  name: string
  color: string
  id: number
}
