/*
 * Runs the helpers for markup, caret, clipboard and script loading in a real browser, since their
 * results rest on its parser, selection and focus. The modules are bundled into one page, the
 * tests hand plain values over through `page.evaluate`, and what comes back is compared here. All
 * tests share that page and some replace its body, so a test that needs elements builds them
 * first.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import type * as cleaner from '@/www/common/markup/cleanMarkup'
import type * as markup from '@/www/common/markup/textToMarkup'
import type * as common from '@/www/common/util/common'
import { openPage } from './openPage'

/**
 * `modules` exists in the page alone, so only functions that run there through `page.evaluate` may
 * use it. Here it is no more than a type.
 */
declare const modules: typeof common & typeof markup & typeof cleaner
type Drawer = 'removeIllegalTag' | 'formatTxtMsg' | 'textToMarkup' | 'clearHtmlExceptImg' | 'clearHtmlTag'

let page: Page
beforeAll(async () => {
  page = await openPage(`
    export * from '@/www/common/util/common'
    export * from '@/www/common/markup/cleanMarkup'
    export * from '@/www/common/markup/textToMarkup'`)
})
afterAll(() => page.context().browser()?.close())

/**
 * A function given to `page.evaluate` runs in the page and sees no variable of this scope, so name
 * and text travel as its argument. `as const` keeps them a pair, in which `name` is still a
 * `Drawer`.
 */
const draw = (drawer: Drawer, text: string) =>
  page.evaluate(([name, message]) => modules[name](message), [drawer, text] as const)

describe('markup of messages', () => {
  // Each row holds a message and its exact result. Words that could run are broken by a space, as
  // `alert(1)` into `a lert(1)`. A link to `_self` gets `_blank`, one without a target gets none,
  // and one with a script address loses it.
  it.each([
    ['<script>alert(1)</script>', '&lt;script&gt; a lert(1)'],
    ['<img src=x onerror="alert(1)">', '<img src="x" on error="a lert(1)">'],
    ['<img src="x" OnPointerDown="go()">', '<img src="x" on pointerdown="go()">'],
    ['<a href="https://x.cn" target="_self">x</a>', '<a href="https://x.cn" target="_blank">x</a>'],
    ['<a href="https://x.cn">x</a>', '<a href="https://x.cn">x</a>'],
    ['<a href=" java\nscript:go()" data-href="javascript:go()">x</a>', '<a>x</a>'],
    ['<p style="color: red; position: fixed" class="mask">x</p>', '<p style="color: red">x</p>'],
    ['2<3 > 1 & a<b, see R&D &copy=1', '2&lt;3 > 1 &amp; a&lt;b, see R&amp;D &amp;copy=1'],
    ['window.open(eval(x))', ' w indow.open(eval(x))'],
  ])('makes %s harmless', async (text, expected) => {
    expect(await draw('removeIllegalTag', text)).toBe(expected)
  })

  it('keeps the markup of an agent and shows that of a visitor as text', async () => {
    const link = (text: string) =>
      `<a data-href="https://${text}" href="https://${text}" target="_blank">${text}</a>`
    // In text, a browser reads `&lt` as `<` even without a semicolon. Both drawers must therefore
    // write `&amp;lt=2`, which keeps the address whole. The quote and the full stop behind the
    // address stay outside the link.
    const text = `<b>I'm</b> here & waiting,\nsee "www.x.cn/?a=1&lt=2".`
    expect(await draw('formatTxtMsg', text)).toBe(
      `<b>I'm</b> here &amp; waiting,<br>see "${link('www.x.cn/?a=1&amp;lt=2')}".`,
    )
    expect(await draw('textToMarkup', text)).toBe(
      `&lt;b&gt;I'm&lt;/b&gt; here &amp; waiting,<br>see "${link('www.x.cn/?a=1&amp;lt=2')}".`,
    )
  })

  it('reduces a rich text to its words and pictures of the web', async () => {
    const text =
      '<p onclick=go()>1 <2 <img src="https://x.cn/a.png" onerror=go() width=9><img src="file:///a"></p>'
    // The lone `<` before the 2 stays as a character. The first picture loses its handler and
    // width, and the one from `file:` goes altogether.
    expect(await draw('clearHtmlExceptImg', text)).toBe('1 &lt;2 <img src="https://x.cn/a.png">')
  })

  it('leaves a dialog its breaks, emphasis and links to the web', async () => {
    const text =
      '<b>a</b><br><img src=x><a href="https://x.cn" target=_self>b</a><a href="ftp://x.cn">c</a><p>d</p>'
    const body = await page.evaluate((markup) => modules.cleanMarkup(markup, 'dialog'), text)
    // The picture goes, the `ftp:` link keeps its element without the address, and the paragraph
    // leaves just its word.
    expect(body).toBe('<b>a</b><br><a href="https://x.cn" target="_blank">b</a><a>c</a>d')
  })

  it('lets nothing act, whatever was sent', async () => {
    const hostile = [
      '<img src=x onerror=go()>',
      '<img/src=x/onerror=go()>',
      '<svg><g/onload=go()></svg><svg onload=go()>',
      '<a href="&#106;avascript:go()">x</a>',
      '<iframe srcdoc="<script>go()</script>">',
      '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=go()&gt;">',
      '<form action="javascript:go()"><button formaction="javascript:go()">x</button></form>',
      '<scr<script>ipt>go()</script><object data="javascript:go()"></object><base href="//x.cn/">',
      'http://x.cn/"onmouseover="go()" <a href="http://x.cn/\'onclick=\'go()">',
      '<details open ontoggle=go()><template><img src=x onerror=go()></template>',
    ]
    // Gives the name of a drawer once for each message whose markup could still act, so the right
    // answer is an empty list.
    const acting = await page.evaluate((messages) => {
      const drawers = [
        'removeIllegalTag',
        'formatTxtMsg',
        'textToMarkup',
        'clearHtmlExceptImg',
        'clearHtmlTag',
      ] as const
      // Elements are held against what is allowed, so an unforeseen one fails too. HTML elements
      // have upper case names here, while `svg` and `g` keep lower case and count as acting.
      const allowed = new Set(['A', 'B', 'BR', 'IMG', 'TABLE', 'TBODY', 'TR', 'TD'])
      const acts = (element: Element) =>
        !allowed.has(element.nodeName) ||
        [...element.attributes].some(({ name, value }) => /^on./.test(name) || /^\W*javascript:/i.test(value))
      return messages.flatMap((message) =>
        drawers.filter((name) => {
          // Parsing the result again shows what a browser would make of it, without running its
          // scripts. Entities are decoded by then, so `&#106;avascript:` is found as
          // `javascript:`.
          const page = new DOMParser().parseFromString(modules[name](message), 'text/html')
          return [...page.body.querySelectorAll('*')].some(acts)
        }),
      )
    }, hostile)
    expect(acting).toEqual([])
  })
})

describe('caret and clipboard', () => {
  it('inserts markup at the caret, in front of selected text', async () => {
    const result = await page.evaluate(() => {
      document.body.innerHTML = '<div contenteditable>abc</div>'
      const text = document.querySelector('div')!.firstChild!
      const range = document.createRange()
      // The range from 1 to 2 selects the `b` of `abc`. The markup has to go in before it and
      // leave it standing.
      range.setStart(text, 1)
      range.setEnd(text, 2)
      modules.insertHtmlAtCaret('<a href="weixin://menu" data-id="1" onclick="go()">x</a><br><br><br>', range)
      // Without a range the text goes to the caret, which the first call must have left behind its
      // markup. Of the three breaks just one remains, and `onclick` is gone.
      modules.insertHtmlAtCaret('😀')
      return document.body.innerHTML
    })
    expect(result).toBe('<div contenteditable="">a<a href="weixin://menu" data-id="1">x</a><br>😀bc</div>')
  })

  it('replaces the selected text of a field', async () => {
    const result = await page.evaluate(() => {
      const field = document.createElement('textarea')
      field.value = 'abcde'
      // Selects `bcd`. The `x` takes its place, and the caret ends behind it at 2.
      field.setSelectionRange(1, 4)
      modules.insertAtCaret(field, 'x')
      return [field.value, field.selectionStart, field.selectionEnd]
    })
    expect(result).toEqual(['axe', 2, 2])
  })

  it('copies a text while a dialog holds the focus', async () => {
    const copied = await page.evaluate(() => {
      document.body.innerHTML = '<button>copy</button><textarea></textarea>'
      const button = document.querySelector('button')!
      // Acts like a dialog that pulls the focus back as soon as something else takes it.
      const hold = () => button.focus()
      button.focus()
      document.addEventListener('focusin', hold)
      const result = modules.copyTxt('a\n "b"')
      // Has to go before the textarea is focused, or the focus would jump back to the button and
      // the paste would miss the field.
      document.removeEventListener('focusin', hold)
      document.querySelector('textarea')!.focus()
      return result
    })
    await page.keyboard.press('Control+V')
    expect(copied).toBe(true)
    expect(await page.locator('textarea').inputValue()).toBe('a\n "b"')
  })
})

it('calls back when a script has run, and loads it again after a failure', async () => {
  const address = 'https://scripts.test/table.js'
  await page.route(address, (route) => route.abort(), { times: 1 })
  await page.evaluate((script) => {
    modules.loadScript(script)
    const element = document.querySelector(`script[src="${script}"]`)!
    // The listener is added in the same task as the load, before the error event can fire. The
    // last `then` drops that event, so that nothing of it is handed back to the test.
    return new Promise((failed) => element.addEventListener('error', failed, { once: true })).then(() => {})
  }, address)

  await page.route(address, (route) => route.fulfill({ body: 'window.ran = (window.ran ?? 0) + 1' }))
  const runs = await page.evaluate((script) => {
    const ran = () => (window as { ran?: number }).ran
    const load = () => new Promise((done) => modules.loadScript(script, () => done(ran())))
    // Two loads at once and a third after them: all three callbacks come, and each sees 1, because
    // the script ran a single time.
    return Promise.all([load(), load()]).then(async (first) => [...first, await load()])
  }, address)
  expect(runs).toEqual([1, 1, 1])
})
