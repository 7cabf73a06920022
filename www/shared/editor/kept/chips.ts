import { Boot, type SlateElement } from '@wangeditor-next/editor'
import { h } from 'snabbdom'
import { htmlEncode } from '@/www/modules/common/util/markup'

/** Stands for a value that the service fills in: a customer field, or a variable of a flow. */
export interface Chip {
  type: 'qvt-field' | 'qvt-variable'
  id: string
  /** As it was called when the chip was put there. */
  name: string
}

interface ChipElement extends Chip {
  children: [{ text: '' }]
}

const colours: Record<Chip['type'], string> = {
  'qvt-field': 'color: #0fcda3; background-color: #d8f6f0;',
  'qvt-variable': 'color: #1183FE; background-color: #D8E7FF;',
}
const types = Object.keys(colours) as Chip['type'][]
const styleOf = (type: Chip['type']) =>
  `display: inline-block; padding: 0 6px; border-radius: 8px; font-size: 12px; ${colours[type]}`

/** A chip as texts hold it. */
export function chipMarkup({ type, id, name }: Chip): string {
  const marks = `data-type="${type}" data-kind="qvt" data-id="${htmlEncode(id)}" data-w-e-type="${type}"`
  return `<span ${marks} contenteditable="false" style="${styleOf(type)}">${htmlEncode(name)}</span>`
}

const isChip = (node: unknown) => types.includes((node as Chip).type)

const parse = (element: HTMLElement): ChipElement => ({
  type: element.dataset.type as Chip['type'],
  id: element.dataset.id ?? '',
  name: element.textContent,
  children: [{ text: '' }],
})

const render = ({ type, id, name }: Chip) =>
  h(
    'span',
    { props: { title: name }, attrs: { style: styleOf(type) }, dataset: { kind: 'qvt', type, id } },
    name,
  )

/** Chips are one piece: a single backspace takes one away, and nobody types into it. */
export function keepChips(): void {
  Boot.registerModule({
    preParseHtml: [
      {
        selector: 'span[data-kind="qvt"]',
        preParseHtml(element) {
          element.setAttribute('data-w-e-type', element.getAttribute('data-type') ?? '')
          element.setAttribute('data-w-e-is-void', '')
          return element
        },
      },
    ],
    parseElemsHtml: types.map((type) => ({
      selector: `span[data-w-e-type="${type}"]`,
      parseElemHtml: (element) => parse(element as HTMLElement) as unknown as SlateElement,
    })),
    renderElems: types.map((type) => ({ type, renderElem: (node) => render(node as unknown as Chip) })),
    elemsToHtml: types.map((type) => ({ type, elemToHtml: (node) => chipMarkup(node as unknown as Chip) })),
    editorPlugin(editor) {
      const { isInline, isVoid } = editor
      editor.isInline = (node) => isChip(node) || isInline(node)
      editor.isVoid = (node) => isChip(node) || isVoid(node)
      return editor
    },
  })
}
