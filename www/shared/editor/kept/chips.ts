/*
 * Teaches the editor to treat chips as inline void elements. On the way in, a span is first marked
 * with its type and then parsed into a node; on the way out, chipMarkup writes the node anew from
 * type, id and name. Other attributes of the span are therefore not kept.
 */
import { Boot, type SlateElement } from '@wangeditor-next/editor'
import { h } from 'snabbdom'
import { chipMarkup, chipStyle, chipTypes, type Chip } from '@/contract/flows/chipMarkup'

interface ChipElement extends Chip {
  /**
   * Slate wants a text child in every element, even in a void one, so it stays empty and the name
   * is held beside it.
   */
  children: [{ text: '' }]
}

const isChip = (node: unknown) => chipTypes.includes((node as Chip).type)

const parse = (element: HTMLElement): ChipElement => ({
  type: element.dataset.type as Chip['type'],
  id: element.dataset.id ?? '',
  name: element.textContent,
  children: [{ text: '' }],
})

const render = ({ type, id, name }: Chip) =>
  h(
    'span',
    { props: { title: name }, attrs: { style: chipStyle(type) }, dataset: { kind: 'qvt', type, id } },
    name,
  )

/** Chips are one piece: a single backspace takes one away, and nobody types into it. */
export function keepChips(): void {
  Boot.registerModule({
    preParseHtml: [
      {
        selector: 'span[data-kind="qvt"]',
        preParseHtml(element) {
          // The parsers below select by this attribute, one for each chip type; a type that is not
          // among them finds no parser here.
          element.setAttribute('data-w-e-type', element.getAttribute('data-type') ?? '')
          element.setAttribute('data-w-e-is-void', '')
          return element
        },
      },
    ],
    parseElemsHtml: chipTypes.map((type) => ({
      selector: `span[data-w-e-type="${type}"]`,
      parseElemHtml: (element) => parse(element as HTMLElement) as unknown as SlateElement,
    })),
    renderElems: chipTypes.map((type) => ({ type, renderElem: (node) => render(node as unknown as Chip) })),
    elemsToHtml: chipTypes.map((type) => ({
      type,
      elemToHtml: (node) => chipMarkup(node as unknown as Chip),
    })),
    editorPlugin(editor) {
      const { isInline, isVoid } = editor
      // Other nodes go on to the functions that were there before, so that several such plugins
      // can stand together.
      editor.isInline = (node) => isChip(node) || isInline(node)
      editor.isVoid = (node) => isChip(node) || isVoid(node)
      return editor
    },
  })
}
