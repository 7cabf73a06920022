import { createEditor, SlateEditor, SlateTransforms, type IDomEditor } from '@wangeditor-next/editor'
import { cleanMarkup } from '@/www/common/markup/cleanMarkup'
import { BODY } from './kept/blocks'

/** The library drops text beside blocks unless something stands around both. */
export const asBody = (markup: string): string =>
  markup.includes('<') ? `<div data-w-e-type="${BODY}">${cleanMarkup(markup, 'editor')}</div>` : markup

/** Shows another text: it is no edit, so that undoing never brings back the one before. */
export function replaceBody(editor: IDomEditor, markup: string): void {
  const { EXTEND_CONF, sanitizeHtml } = editor.getConfig()
  const { children } = createEditor({ html: asBody(markup), config: { EXTEND_CONF, sanitizeHtml } })
  editor.deselect()
  SlateEditor.withoutNormalizing(editor, () => {
    for (let place = editor.children.length - 1; place >= 0; place--)
      SlateTransforms.removeNodes(editor, { at: [place] })
    SlateTransforms.insertNodes(editor, children, { at: [0] })
  })
  editor.deselect()
  Object.assign(editor, { history: { undos: [], redos: [] } })
}
