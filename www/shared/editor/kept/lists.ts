import { Boot, SlateElement, SlateText, type IDomEditor, type SlateDescendant } from '@wangeditor-next/editor'
import { openingTag } from './attributes'

const TYPE = 'list-item'

/** The library's own form of an entry; those of an inner list follow it one level higher. */
interface Entry {
  type: typeof TYPE
  ordered: boolean
  /** None where the toolbar has made the list. */
  level?: number
  children: SlateDescendant[]
}

const isEntry = (node?: unknown): node is Entry => (node as Partial<Entry> | undefined)?.type === TYPE
const isBlock = (node: SlateDescendant, editor: IDomEditor): node is SlateElement =>
  SlateElement.isElement(node) && !editor.isInline(node)

/** How many lists stand around an element. */
function depthOf({ parentElement }: Element): number {
  return parentElement ? depthOf(parentElement) + Number(parentElement.matches('ul, ol')) : 0
}

/** What stands in an entry: its own line, without the frames in it, and the entries of inner lists. */
const piecesOf = (children: readonly SlateDescendant[], editor: IDomEditor): SlateDescendant[] =>
  children.flatMap((node) =>
    isBlock(node, editor) && !isEntry(node) ? piecesOf(node.children, editor) : node,
  )

function parse(element: Element, children: SlateDescendant[], editor: IDomEditor): SlateElement[] {
  const pieces = piecesOf(children, editor)
  const line = pieces.filter((node) => !isEntry(node))
  const entry: Entry = {
    type: TYPE,
    ordered: element.parentElement?.localName === 'ol',
    level: Math.max(0, depthOf(element) - 1),
    children: line.length ? line : [{ text: '' }],
  }
  return [entry, ...pieces.filter(isEntry)] as unknown as SlateElement[]
}

type Around = Record<'prefix' | 'suffix', string>

/** The tags of the lists that begin before each entry and end behind it. */
function surround(nodes: readonly SlateDescendant[], found: Map<unknown, Around>): Map<unknown, Around> {
  const open: string[] = []
  for (const [place, node] of nodes.entries()) {
    if (!isEntry(node)) {
      if (SlateElement.isElement(node)) surround(node.children, found)
      continue
    }
    const { level = 0, ordered } = node
    const tag = ordered ? 'ol' : 'ul'
    const around = { prefix: '', suffix: '' }
    if (open.length > level && open.at(-1) !== tag) around.prefix += `</${open.pop()}>`
    for (; open.length <= level; open.push(tag)) around.prefix += `<${tag}>`
    const next = nodes[place + 1]
    const left = isEntry(next) ? (next.level ?? 0) + 1 : 0
    while (open.length > left) around.suffix += `</${open.pop()}>`
    found.set(node, around)
  }
  return found
}

const surrounded = new WeakMap<object, Map<unknown, Around>>()

function write(node: SlateElement, inside: string, editor?: IDomEditor) {
  const { children } = editor!
  const known = surrounded.get(children) ?? surround(children, new Map())
  surrounded.set(children, known)
  const color = (node.children.find(SlateText.isText) as { color?: string } | undefined)?.color
  const html = `${openingTag('li', color ? [['style', `color: ${color}`]] : [])}${inside}</li>`
  return { html, ...known.get(node) }
}

/** Lists keep their inner lists, and stand in frames too: the library alone knows entries of the outermost blocks. */
export function keepLists(): void {
  Boot.registerParseElemHtml({ selector: 'li:not([data-w-e-type])', parseElemHtml: parse })
  Boot.registerElemToHtml({ type: TYPE, elemToHtml: write })
}
