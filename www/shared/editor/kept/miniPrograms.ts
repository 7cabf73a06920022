/*
 * Carries certain links through the editor as inline void nodes that hold their complete markup as
 * a string. Before parsing, matching elements are marked; parsing takes the marks off again and
 * stores the rest, which is what saving returns. Drawing only reads from that string, so what is
 * shown can differ from what is saved.
 */
import { Boot, type SlateElement } from '@wangeditor-next/editor'
import { h } from 'snabbdom'

const TYPE = 'miniProgram'

/**
 * A link that opens a mini program in WeChat, or a picture that leads somewhere: the editor shows it whole and never writes it
 * anew. By itself it reads nothing but text in a link.
 */
interface MiniProgram {
  type: typeof TYPE
  markup: string
  children: [{ text: '' }]
}

/**
 * Both steps use this one list, so whatever is set before parsing is also removed before the
 * markup is stored.
 */
const marks = { 'data-w-e-type': TYPE, 'data-w-e-is-void': '' }

function parse(element: Element): MiniProgram {
  for (const name of Object.keys(marks)) element.removeAttribute(name)
  return { type: TYPE, markup: element.outerHTML, children: [{ text: '' }] }
}

function render({ markup }: MiniProgram) {
  // A document made by DOMParser runs no scripts, and the markup is only read here, not put on the
  // page.
  const link = new DOMParser().parseFromString(markup, 'text/html').body.firstElementChild as HTMLElement
  const picture = link.querySelector('img')
  const { miniprogramPath: path = '', miniprogramTitle, miniprogramNickname } = link.dataset
  // A picture comes first, then the first of text, title, nickname and path that is not empty: a
  // link without text but titled "Shop" shows "Shop".
  const shown = picture
    ? h('img', { props: { src: picture.getAttribute('src') ?? '', alt: picture.alt } })
    : link.textContent || miniprogramTitle || miniprogramNickname || path
  return h('span', { props: { className: 'mini-program', title: path } }, [shown])
}

const isOne = (node: unknown) => (node as { type?: string }).type === TYPE

export function keepMiniPrograms(): void {
  Boot.registerModule({
    preParseHtml: [
      {
        selector: '[data-miniprogram-appid], a:has(img)',
        preParseHtml(element) {
          for (const [name, value] of Object.entries(marks)) element.setAttribute(name, value)
          return element
        },
      },
    ],
    parseElemsHtml: [
      {
        selector: `[data-w-e-type="${TYPE}"]`,
        parseElemHtml: (element) => parse(element) as unknown as SlateElement,
      },
    ],
    renderElems: [{ type: TYPE, renderElem: (node) => render(node as unknown as MiniProgram) }],
    elemsToHtml: [{ type: TYPE, elemToHtml: (node) => (node as unknown as MiniProgram).markup }],
    editorPlugin(editor) {
      const { isInline, isVoid } = editor
      // Inline keeps the link within its line of text; void keeps the cursor out of it, as the
      // stored markup would not follow any typing.
      editor.isInline = (node) => isOne(node) || isInline(node)
      editor.isVoid = (node) => isOne(node) || isVoid(node)
      return editor
    },
  })
}
