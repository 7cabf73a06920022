import {
  Boot,
  SlateEditor,
  SlateElement,
  SlateNode,
  SlateTransforms,
  type IDomEditor,
  type SlateDescendant,
} from '@wangeditor-next/editor'
import { h, type VNode } from 'snabbdom'
import { attributesOf, openingTag, type Attributes } from './attributes'

const FRAME = 'frame'
/** Stands around a whole text while it is read. */
export const BODY = 'body'

/** A paragraph, or a frame around other blocks; articles of other editors are made of "sections" with their own looks. */
interface Block {
  type: 'paragraph' | typeof FRAME
  /** None for a plain paragraph. */
  kept?: { tag: string; attributes: Attributes }
  children: SlateDescendant[]
}

const isFrame = (node: unknown) => (node as Partial<Block>).type === FRAME
const paragraph = (children: SlateDescendant[]) =>
  ({ type: 'paragraph', children }) as unknown as SlateElement

const isBlockOf = (editor: IDomEditor) => (node: SlateDescendant) =>
  SlateElement.isElement(node) && !editor.isInline(node)

/** Text that stands beside blocks becomes a paragraph among them. */
function asBlocks(children: readonly SlateDescendant[], isBlock: (node: SlateDescendant) => boolean) {
  const blocks: SlateElement[] = []
  let line: SlateDescendant[] = []
  const endLine = () => {
    if (line.some((node) => SlateElement.isElement(node) || node.text.trim())) blocks.push(paragraph(line))
    line = []
  }
  for (const node of children) {
    if (isBlock(node)) {
      endLine()
      blocks.push(node as SlateElement)
    } else line.push(node)
  }
  endLine()
  return blocks
}

/** Whether an editor is for texts of other editors too: `config: { EXTEND_CONF: keepsLooks }`. */
export const keepsLooks = { keepsLooks: true }

function parse(element: Element, children: SlateDescendant[], editor: IDomEditor) {
  const tag = element.localName
  const attributes = attributesOf(element)
  const isBlock = isBlockOf(editor)
  const isPlain = editor.getConfig().EXTEND_CONF !== keepsLooks
  if (isPlain && children.some(isBlock)) return asBlocks(children, isBlock)
  const kept = isPlain || (tag === 'p' && !attributes.length) ? undefined : { tag, attributes }
  const block: Block = children.some(isBlock)
    ? { type: FRAME, kept, children: asBlocks(children, isBlock) }
    : { type: 'paragraph', kept, children: children.length ? children : [{ text: '' }] }
  return block as unknown as SlateElement
}

function write(node: SlateElement, inside: string): string {
  const { tag, attributes } = (node as unknown as Block).kept ?? { tag: 'p', attributes: [] }
  return `${openingTag(tag, attributes)}${inside || '<br>'}</${tag}>`
}

function render(node: SlateElement, children: VNode[] | null): VNode {
  const { tag, attributes } = (node as unknown as Block).kept ?? { tag: 'p', attributes: [] }
  const { style } = document.createElement('p')
  style.cssText = attributes.find(([name]) => name === 'style')?.[1] ?? ''
  const looks = Object.fromEntries(Array.from(style, (name) => [name, style.getPropertyValue(name)]))
  return h(tag, { style: looks }, children ?? [])
}

/** Enter in the last, empty line of a frame goes on below it; there would be no other way out at the end of a text. */
function leaveFrame(editor: IDomEditor): boolean {
  const [line] = SlateEditor.nodes(editor, {
    match: (node) => (node as Partial<Block>).type === 'paragraph',
    mode: 'lowest',
  })
  if (!line || SlateNode.string(line[0]) || (line[0] as SlateElement).children.length > 1) return false
  const [frame, place] = SlateEditor.parent(editor, line[1])
  if (!isFrame(frame) || line[1].at(-1) !== frame.children.length - 1 || frame.children.length < 2)
    return false
  SlateTransforms.liftNodes(editor, { at: line[1] })
  SlateTransforms.unsetNodes(editor, 'kept' as never, { at: [...place.slice(0, -1), place.at(-1)! + 1] })
  return true
}

/** Blocks keep their looks and what stands in them, however deep; the library alone knows plain paragraphs. */
export function keepBlocks(): void {
  const other = ':is(section, div, figure, figcaption, article, aside, center, header, footer, main)'
  for (const selector of ['p:not([data-w-e-type])', `${other}:not([data-w-e-type])`])
    Boot.registerParseElemHtml({ selector, parseElemHtml: parse })
  Boot.registerParseElemHtml({
    selector: `[data-w-e-type="${BODY}"]`,
    parseElemHtml: (_, children, editor) => asBlocks(children, isBlockOf(editor)),
  })
  for (const type of ['paragraph', FRAME]) {
    Boot.registerElemToHtml({ type, elemToHtml: write })
    Boot.registerRenderElem({ type, renderElem: render })
  }
  Boot.registerPlugin((editor) => {
    const { insertBreak } = editor
    editor.insertBreak = () => void (leaveFrame(editor) || insertBreak())
    return editor
  })
}
