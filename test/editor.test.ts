/*
 * Runs the rich text editor in a browser page and checks which markup it keeps, rewrites or drops.
 * A script given to `openPage` sets up the editor's extensions and exports small functions, which
 * the tests call within the page through `modules`. Most of them hand back the markup that the
 * editor writes, to be compared as text. The toolbar tests work on a visible editor instead, with
 * real clicks and keys, and read its markup afterwards.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { openPage } from './openPage'

/**
 * Types for what the script below exports, as callbacks that run within the page see it.
 * `selected` and `written` read the editor that `openWithTool` opened last, so that one has to be
 * called before them.
 */
declare const modules: {
  roundTrip(markup: string, whole: boolean): string
  typeOnPiece(markup: string, text: string): string
  insertFromDialog(): string[]
  openWithTool(tool: string): void
  selected(): string
  written(): string
}

let page: Page
beforeAll(async () => {
  // The keep functions and `writeBehindPieces` run once, before an editor is created, and so hold
  // for the editors of all tests. In `insertFromDialog` the selection is remembered at the end of
  // "two" and the cursor then moved to the start of "one", so that the result tells which of both
  // places was used.
  page = await openPage(`
    import { createEditor, createToolbar } from '@wangeditor-next/editor'
    import { asBody, replaceBody } from '@/www/shared/editor/body'
    import { insertAt } from '@/www/shared/editor/insertMarkup'
    import { keepBlocks, keepsLooks } from '@/www/shared/editor/kept/blocks'
    import { keepChips } from '@/www/shared/editor/kept/chips'
    import { keepLists } from '@/www/shared/editor/kept/lists'
    import { keepMiniPrograms } from '@/www/shared/editor/kept/miniPrograms'
    import { keepPictures } from '@/www/shared/editor/kept/pictures'
    import { writeBehindPieces } from '@/www/shared/editor/kept/pieces'
    import { enterList, leaveList } from '@/www/shared/editor/toolLists'
    import { cleanMarkup } from '@/www/common/markup/cleanMarkup'
    keepPictures()
    keepMiniPrograms()
    keepChips()
    keepBlocks()
    keepLists()
    writeBehindPieces()
    const sanitizeHtml = (markup) => cleanMarkup(markup, 'editor')
    export const roundTrip = (markup, whole) =>
      createEditor({ html: asBody(markup), config: { sanitizeHtml, EXTEND_CONF: whole && keepsLooks } }).getHtml()
    export const typeOnPiece = (markup, text) => {
      const editor = createEditor({ html: markup, config: { sanitizeHtml } })
      editor.select({ path: [0, 1, 0], offset: 0 })
      editor.insertText(text)
      return editor.getHtml()
    }
    export const insertFromDialog = () => {
      document.body.innerHTML = '<div id="text"></div>'
      const editor = createEditor({ selector: '#text', config: { sanitizeHtml } })
      replaceBody(editor, '<p>one</p><p>two</p><p>three</p>')
      editor.focus()
      editor.select({ path: [1, 0], offset: 3 })
      const { selection } = editor
      editor.select({ path: [0, 0], offset: 0 })
      insertAt(editor, '<p>new</p>', selection)
      const first = editor.getHtml()
      replaceBody(editor, '<p>other</p>')
      insertAt(editor, '<p>new</p>', editor.selection)
      return [first, editor.getHtml()]
    }
    let open
    export const written = () => open.getHtml()
    export const selected = () => open.getSelectionText()
    export const openWithTool = (tool) => {
      document.body.innerHTML = '<div id="tools"></div><div id="text"></div>'
      open = createEditor({ selector: '#text', html: '<p>a</p><p>b</p>', config: { sanitizeHtml } })
      createToolbar({ editor: open, selector: '#tools', config: { toolbarKeys: [tool] } })
      open.select({ path: [0, 0], offset: 0 })
      const tools = document.querySelector('#tools')
      tools.addEventListener('click', (event) => enterList(event, open))
      tools.addEventListener('keydown', (event) => {
        if (event.key === 'Escape') leaveList(event, () => open.hidePanelOrModal())
      })
    }`)
})
// The browser outlives the page unless it is closed itself. Playwright can return null for the
// browser of a context, hence the optional call.
afterAll(() => page.context().browser()?.close())

/**
 * `evaluate` passes a single argument into the page, so both values travel as one tuple. Without
 * `as const` its type would be a plain array of mixed values, which does not fit the parameters.
 */
const roundTrip = (markup: string, whole = true) =>
  page.evaluate(([given, isWhole]) => modules.roundTrip(given, isWhole), [markup, whole] as const)

describe('a body that goes through the editor', () => {
  // The comparison is by exact text, so a sample has to be written just as the editor writes it,
  // down to the order of attributes and the blanks in styles. Odd values such as data-ratio="NaN"
  // have to come back unchanged too.
  it.each([
    [
      'a link to a mini program',
      '<p><a data-miniprogram-appid="wx1" data-miniprogram-path="p?a=1&amp;b=2" href="">Go</a></p>',
    ],
    [
      'a picture that opens one',
      '<p>a<a data-miniprogram-appid="wx1" data-miniprogram-path="p" href=""><img src="https://x.cn/a.png" alt="" data-width="null" data-ratio="NaN"></a>b</p>',
    ],
    [
      'a picture that leads to a page',
      '<p>a<a href="https://x.cn/" target="_blank"><img src="https://x.cn/a.png" alt="Sofa"></a>b</p>',
    ],
    [
      "a card of WeChat's own editor",
      '<p><mp-miniprogram class="card" data-miniprogram-appid="wx1" data-miniprogram-path="p" data-miniprogram-title="Shop"></mp-miniprogram></p>',
    ],
    ['a picture', '<p><img class="rich" src="https://x.cn/a.png" alt="" data-ratio="0.75" data-w="480"></p>'],
    [
      'frames with their looks',
      '<section style="padding: 16px;"><p style="font-size: 17px;"><strong>T</strong></p><section>x<img src="b.png"></section></section><p>z</p>',
    ],
    [
      'a chip of a flow',
      '<p>Hi <span data-type="qvt-field" data-kind="qvt" data-id="a&amp;b" data-w-e-type="qvt-field" contenteditable="false" style="display: inline-block; padding: 0 6px; border-radius: 8px; font-size: 12px; color: #0fcda3; background-color: #d8f6f0;">A &amp; B</span>!</p>',
    ],
    ['a link', '<p><a href="https://x.cn/" target="_blank">x</a></p>'],
    [
      'lists in lists and frames',
      '<section><ol><li>a</li><li>b</li><ul><li>c</li></ul><li>d</li></ol></section><ol><li>e</li></ol><ul><li>f</li></ul>',
    ],
  ])('keeps %s letter for letter', async (_, markup) => {
    expect(await roundTrip(markup)).toBe(markup)
  })

  // The cursor is put at the start of the piece's own content, at path [0, 1, 0]: first paragraph,
  // second child after the text "a", its first child. What is typed must still land between the
  // end of the piece and "b". Text inside a link, as in "typedGo", would not match.
  it.each([
    '<img src="b.png">',
    '<a data-miniprogram-appid="wx1" data-miniprogram-path="p" href="">Go</a>',
    '<span data-type="qvt-field" data-kind="qvt" data-id="name">Name</span>',
  ])('takes what is typed on %s behind it', async (piece) => {
    const typed = await page.evaluate((given) => modules.typeOnPiece(given, 'typed'), `<p>a${piece}b</p>`)
    expect(typed).toMatch(/^<p>a<.+>typedb<\/p>$/)
  })

  it('takes inner lists as other programs write them', async () => {
    const pasted = '<ul><li>a<ul><li><p>b</p></li></ul></li><li>c</li></ul>'
    // The inner list moves out of its item to stand beside it, and the paragraph within the item
    // dissolves into plain text.
    expect(await roundTrip(pasted)).toBe('<ul><li>a</li><ul><li>b</li></ul><li>c</li></ul>')
  })

  it.each([
    ['numberedList', '<ol><li>a</li></ol><p>b</p>'],
    ['bulletedList', '<ul><li>a</li></ul><p>b</p>'],
  ])('writes the whole list that the toolbar makes: %s', async (tool, markup) => {
    await page.evaluate((given) => modules.openWithTool(given), tool)
    await page.locator('#tools button').click()
    // The cursor stands in the first paragraph, so "a" becomes a list and "b" stays as it is. The
    // markup is polled, since the editor may change a moment after the click.
    await expect.poll(() => page.evaluate(() => modules.written())).toBe(markup)
  })

  it.each([
    ['fontSize', '<p><span style="font-size: 12px;">a</span></p>'],
    ['color', '<p><span style="color: rgb(0, 0, 0);">a</span></p>'],
  ])('lets the keyboard choose from the list of a tool, or leave it: %s', async (tool, markup) => {
    await page.evaluate((given) => modules.openWithTool(given), tool)
    await page.locator('[contenteditable]').press('ControlOrMeta+A')
    // The library hears of it a moment later.
    await expect.poll(() => page.evaluate(() => modules.selected())).toContain('b')
    // Leaves out the disabled state, so the key press waits until the tool can be used on the
    // selection.
    const button = page.locator('#tools button:not(.disabled)')
    const list = page.locator('#tools li').first()
    await button.press('Enter')
    await list.waitFor()
    // Each round of the poll presses Escape again, so a press that comes before the list listens
    // for keys does no harm.
    await expect.poll(() => page.keyboard.press('Escape').then(() => list.isVisible())).toBe(false)
    await button.press('Enter')
    for (const key of ['ArrowDown', 'Enter']) await page.keyboard.press(key)
    // Both paragraphs are selected, but the markup is checked for the first alone, hence
    // `toContain`.
    await expect.poll(() => page.evaluate(() => modules.written())).toContain(markup)
  })

  it('takes what was chosen in a dialog where the cursor was, or at the end of another text', async () => {
    // In the first text the new paragraph follows "two", where the selection was remembered, not
    // "one", where the cursor went later. After the body was replaced it goes behind the only
    // paragraph.
    expect(await page.evaluate(() => modules.insertFromDialog())).toEqual([
      '<p>one</p><p>two</p><p>new</p><p>three</p>',
      '<p>other</p><p>new</p>',
    ])
  })

  it('loses no text beside blocks, and no frames where an editor wants plain paragraphs', async () => {
    const body = 'a<p>b</p><b>c</b><div style="color: red">d<p>e</p></div>'
    // Loose text and inline elements each get a paragraph, inside the styled block as well, where
    // "d" stood bare beside a paragraph. The block itself keeps its style.
    expect(await roundTrip(body)).toBe(
      '<p>a</p><p>b</p><p><strong>c</strong></p><div style="color: red"><p>d</p><p>e</p></div>',
    )
    // Without the setting that keeps looks, the frame goes but its two paragraphs stay.
    expect(await roundTrip(body, false)).toBe('<p>a</p><p>b</p><p><strong>c</strong></p><p>d</p><p>e</p>')
  })

  it.each([
    '<p onclick="go()">x</p><script>go()</script>',
    '<p><img src="x" onerror="go()" alt="&quot; onerror=&quot;go()"></p>',
    '<p><a data-miniprogram-appid="a&quot; onclick=&quot;go()" href="javascript:go()" onclick="go()">x</a></p>',
    '<iframe srcdoc="<script>go()</script>"></iframe><svg onload="go()"></svg>',
  ])('comes back without what could act: %s', async (markup) => {
    const acts = await page.evaluate((given) => {
      // The result is parsed and its elements are looked at, since a search in the text would be
      // misled. In the second sample the words "onerror=" may remain as part of the alternative
      // text, but must not become an attribute. A document from DOMParser runs no scripts.
      const { body } = new DOMParser().parseFromString(modules.roundTrip(given, true), 'text/html')
      const all = [...body.querySelectorAll('*')]
      return all.some(
        (element) =>
          element.matches('script, iframe, svg') ||
          [...element.attributes].some(
            ({ name, value }) => name.startsWith('on') || value.startsWith('javascript:'),
          ),
      )
    }, markup)
    expect(acts).toBe(false)
  })
})
