import {
  Boot,
  SlateEditor,
  SlateTransforms,
  type IDomEditor,
  type SlateElement,
} from '@wangeditor-next/editor'

/** A click can put the caret into a picture, a chip or the like, where no text can stand. */
function leavePiece(editor: IDomEditor): void {
  const isPiece = (node: unknown) =>
    editor.isInline(node as SlateElement) && editor.isVoid(node as SlateElement)
  const piece = SlateEditor.above(editor, { match: isPiece })
  const behind = piece && SlateEditor.after(editor, piece[1])
  if (behind) SlateTransforms.select(editor, behind)
}

/** Lets what is typed on something that is one piece stand behind it. */
export function writeBehindPieces(): void {
  Boot.registerPlugin((editor) => {
    const { insertText } = editor
    editor.insertText = (text) => {
      leavePiece(editor)
      insertText(text)
    }
    return editor
  })
}
