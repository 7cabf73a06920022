import { isEdge, type Cell, type FlowDocument } from '@/contract/flows/document'
import { mergedEdit } from '@/www/shared/settings/mergedEdit'

/** One line leaves each output, and leads from one card to another. */
function isSound(cells: readonly Cell[]): boolean {
  const ids = new Set(cells.map(({ id }) => id))
  const edges = cells.filter(isEdge)
  const outputs = new Set(edges.map(({ source }) => `${source.cell} ${source.port}`))
  return (
    outputs.size === edges.length &&
    edges.every(({ source, target }) => ids.has(source.cell) && ids.has(target.cell))
  )
}

/** What two have drawn since `seen`, as one flow; nothing where they changed the same card or line. */
export function joinedFlow(mine: string, seen: string, now: string): FlowDocument | undefined {
  if (!seen || !now) return undefined
  const [edited, before, stored] = [mine, seen, now].map((text) => JSON.parse(text) as FlowDocument)
  const { value, clashes } = mergedEdit(edited!, before!, stored!)
  return clashes || !isSound(value.cells) ? undefined : value
}
