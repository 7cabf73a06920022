// Draws the default pictures of channels, search engines and web entrances: node www/assets/images/avatar/draw.mjs
// They carry letters and plain forms of our own, since the marks of other companies aren't ours to ship, and no Chinese signs,
// which many readers can't tell apart.
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'

/**
 * Each serves as background and, through `currentColor`, as the colour of what looks cut out of a
 * white form.
 */
const green = '#3f9c82'
const blue = '#5b86c9'
const sky = '#4f9dbd'
const slate = '#5f7180'
const violet = '#8579bd'
const amber = '#d4964a'
const coral = '#d97c66'
const rose = '#c96f80'
const teal = '#0b8276'
const grey = '#93a3a6'

/**
 * `x` and `y` are the middle of the text, not its beginning: the style of the page below anchors
 * it there. A letter with no white form under it needs a colour of its own, as the "?" of
 * `unknown` has, or it would vanish into the background.
 */
const letter = (text, x, y, size, colour = 'currentColor') =>
  `<text x="${x}" y="${y}" fill="${colour}" style="font-size: ${size}px">${text}</text>`

// Each form is white on the colour; what is cut out of it takes the colour again.
const bubble = (text) =>
  `<path d="M30 23h36a10 10 0 0 1 10 10v24a10 10 0 0 1-10 10H48L35 77V67h-5a10 10 0 0 1-10-10V33a10 10 0 0 1 10-10z"/>
  ${letter(text, 48, 45.5, text.length > 1 ? 25 : 29)}`
const tile = (text) =>
  `<rect x="22" y="22" width="52" height="52" rx="13"/>
  ${letter(text, 48, 48.5, text.length > 1 ? 28 : 32)}`
/**
 * The letters centre on the glass at 45, not on the picture at 48, because the handle takes the
 * lower right. More than one letter shrinks from 29 to 20 pixels, so that even "360" stays within
 * the circle, 50 wide.
 */
const lens = (text) =>
  `<path d="M64 64l12 12" stroke="#fff" stroke-width="9" stroke-linecap="round"/><circle cx="45" cy="45" r="25"/>
  ${letter(text, 45, 45.5, text.length > 1 ? 20 : 29)}`
const video = (text) =>
  `<rect x="17" y="27" width="46" height="42" rx="10"/><path d="M67 43l9-6q4-2 4 2v18q0 4-4 2l-9-6z"/>
  ${letter(text, 40, 48.5, 28)}`
const person = `<circle cx="48" cy="37" r="14"/><path d="M22 76c0-15 11-22 26-22s26 7 26 22z"/>`
/**
 * Without `fill="none"` the path would inherit white from the svg and become a solid patch.
 */
const line = (d) =>
  `<path d="${d}" fill="none" stroke="#fff" stroke-width="5.5" stroke-linecap="round" stroke-linejoin="round"/>`
/** Lines in the colour of the picture, on a white form. */
const drawn = (d) =>
  `<path d="${d}" fill="none" stroke="currentColor" stroke-width="5.5" stroke-linecap="round" stroke-linejoin="round"/>`
const article = drawn('M33 36h30M33 45h30M33 54h17')
/**
 * Four squares from every pairing of 33 and 51: each is 12 wide, so they span 33 to 45 and 51 to
 * 63, evenly around the middle at 48.
 */
const miniProgram =
  tile('') +
  [33, 51]
    .flatMap((x) => [33, 51].map((y) => [x, y]))
    .map(([x, y]) => `<rect x="${x}" y="${y}" width="12" height="12" rx="3.5" fill="currentColor"/>`)
    .join('')
/**
 * The circle is two half arcs from 22 to 74, as one arc can't end where it begins.
 */
const globe = line(
  'M22 48a26 26 0 1 0 52 0a26 26 0 1 0-52 0M23 40h50M23 56h50M48 22c-14 14-14 38 0 52M48 22c14 14 14 38 0 52',
)

/**
 * Each key becomes the name of a file, each value is background and form. Within a form later
 * parts cover earlier ones, so what is drawn in `currentColor` has to follow the white shape it
 * cuts into.
 */
const pictures = {
  avatar: [teal, person],
  unknown: [grey, letter('?', 48, 49, 56, '#fff')],
  system: [
    slate,
    bubble('') + [34, 48, 62].map((x) => `<circle cx="${x}" cy="45" r="4.5" fill="currentColor"/>`).join(''),
  ],

  mp: [green, bubble('') + article],
  wxopen: [green, miniProgram],
  wxkf: [
    green,
    line('M25 55V46a23 23 0 0 1 46 0v9M71 60c0 9-7 13-17 13') +
      '<rect x="20" y="47" width="14" height="20" rx="6"/><rect x="62" y="47" width="14" height="20" rx="6"/>',
  ],
  wxshop: [amber, tile('') + drawn('M35 42h26l3 21H32zM41 48v-8a7 7 0 0 1 14 0v8')],
  wework: [blue, bubble('') + drawn('M33 39h30v17H33zM42 38v-5h12v5M33 47h30')],
  feishu: [sky, bubble('F')],
  messenger: [violet, bubble('M')],
  line: [teal, bubble('L')],
  whatsapp: [green, bubble('W')],
  telegram: [sky, bubble('T')],
  weibo: [amber, bubble('@')],
  douyin: [
    slate,
    video('') + drawn('M41 56V38q2 6 9 7') + `<circle cx="36" cy="56" r="6" fill="currentColor"/>`,
  ],
  kuaishou: [amber, video('K')],
  xiaohongshu: [rose, tile('') + drawn('M48 38q-6-4-15-3v24q9-1 15 3q6-4 15-3V35q-9-1-15 3zM48 38v24')],
  app: [
    blue,
    '<rect x="30" y="18" width="36" height="60" rx="9"/><path d="M43 69h10" stroke="currentColor" stroke-width="4" stroke-linecap="round"/>',
  ],

  applet_wx: [green, miniProgram],
  applet_zjtd: [slate, tile('By')],
  applet_bd: [blue, tile('Bd')],
  applet_zfb: [sky, tile('¥')],
  applet_toutiao: [coral, tile('Tt')],

  web_plugin: [
    teal,
    '<path d="M27 24h42a8 8 0 0 1 8 8v32a8 8 0 0 1-8 8H27a8 8 0 0 1-8-8V32a8 8 0 0 1 8-8z"/>' +
      '<path d="M19 37h58" stroke="currentColor" stroke-width="4"/>' +
      '<path d="M48 45h16a4 4 0 0 1 4 4v8a4 4 0 0 1-4 4h-9l-7 6v-6a4 4 0 0 1-4-4v-8a4 4 0 0 1 4-4z" fill="currentColor"/>',
  ],
  web_link: [
    teal,
    line(
      'M41 55a13 13 0 0 0 19 1l11-11a13 13 0 0 0-19-19l-6 6M55 41a13 13 0 0 0-19-1L25 51a13 13 0 0 0 19 19l6-6',
    ),
  ],
  browser_unknown: [slate, globe],
  bcp_pc: [blue, bubble('Bd')],
  browser_baidu_bcp: [blue, bubble('Bd')],
  browser_baidu: [blue, lens('Bd')],
  browser_google: [coral, lens('G')],
  browser_bing: [teal, lens('b')],
  browser_sougou: [amber, lens('So')],
  browser_360: [green, lens('360')],
  browser_sm: [violet, lens('Sm')],
  browser_toutiao: [rose, lens('Tt')],
}

const browsers = ['/usr/bin/chromium', '/usr/bin/google-chrome', process.env.CHROME_PATH ?? '']
/**
 * Takes the first path that exists, so CHROME_PATH counts only when neither of the usual places
 * has a browser. With none found, Playwright looks for a browser of its own.
 */
const browser = await chromium.launch({ executablePath: browsers.find((path) => existsSync(path)) })
/**
 * As large as the svg, so that a screenshot is exactly the picture, with no margin to cut.
 */
const page = await browser.newPage({ viewport: { width: 96, height: 96 } })
for (const [name, [colour, form]] of Object.entries(pictures)) {
  // Replaces the whole document, so nothing of the previous picture stays. The colour goes in
  // twice: as `color` for the cut-out parts and as the rectangle behind everything.
  await page.setContent(`<style>
      body { margin: 0 } svg { display: block; color: ${colour} }
      text {
        font-family: 'Noto Sans CJK SC', sans-serif; font-weight: bold;
        text-anchor: middle; dominant-baseline: central;
      }
    </style>
    <svg width="96" height="96" fill="#fff"><rect width="96" height="96" fill="${colour}"/>${form}</svg>`)
  await page.screenshot({ path: join(import.meta.dirname, `${name}.png`) })
}
// A browser left open would keep the script from ending.
await browser.close()
