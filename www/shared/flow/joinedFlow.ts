import { isEdge, type Cell, type FlowDocument, type NodeCell } from '@/contract/flows/document'
import { mergedEdit, mergedRecords, type Joined } from '@/www/shared/settings/mergedEdit'

/** One line leaves each output that is there, and leads from one card to another, never back to where it came from. */
function isSound(cells: readonly Cell[]): boolean {
  const nodes = new Map(cells.filter((cell) => !isEdge(cell)).map((cell) => [cell.id, cell]))
  const edges = cells.filter(isEdge)
  const outputs = new Set(edges.map(({ source }) => `${source.cell} ${source.port}`))
  const ways = new Set(edges.map(({ source, target }) => `${source.cell} ${target.cell}`))
  const isThere = ({ cell, port }: { cell: string; port: string }) => {
    const node = nodes.get(cell)
    return !!node && (node.ports?.items?.some(({ id }) => id === port) ?? true)
  }
  return (
    outputs.size === edges.length &&
    edges.every(({ source, target }) => isThere(source) && isThere(target)) &&
    !edges.some(({ source, target }) => ways.has(`${target.cell} ${source.cell}`))
  )
}

/** A card's size and ports follow from what is set on it and the lines there, which others can have drawn. */
function joinedCell(mine: Cell, old: Cell, now: Cell): Joined<Cell> {
  if (isEdge(mine) || isEdge(old) || isEdge(now)) return mergedEdit(mine, old, now)
  const bare = ({ size: _size, ports: _ports, ...cell }: NodeCell) => cell
  const { value, clashes } = mergedEdit(bare(mine), bare(old), bare(now))
  const settings = (cell: Pick<NodeCell, 'data'>) => JSON.stringify(cell.data.listData)
  const { size, ports } = settings(value) === settings(now) ? now : mine
  return { value: { ...value, size, ...(ports && { ports }) }, clashes }
}

/** A card that is edited while a colleague deletes it would come back without the lines that led there. */
function isEditedAndGone(mine: readonly Cell[], old: readonly Cell[], now: readonly Cell[]): boolean {
  const texts = new Map(mine.map((cell) => [cell.id, JSON.stringify(cell)]))
  const left = new Set(now.map(({ id }) => id))
  return old.some(
    (cell) => !left.has(cell.id) && texts.has(cell.id) && texts.get(cell.id) !== JSON.stringify(cell),
  )
}

/** What two have drawn since `seen`, as one flow; nothing where they changed the same of a card or line. */
export function joinedFlow(mine: string, seen: string, now: string): FlowDocument | undefined {
  if (!seen || !now) return undefined
  const read = (text: string) => (JSON.parse(text) as FlowDocument).cells
  const versions = [read(mine), read(seen), read(now)] as const
  const { value, clashes } = mergedRecords(...versions, joinedCell)
  return clashes || isEditedAndGone(...versions) || !isSound(value) ? undefined : { cells: value }
}
