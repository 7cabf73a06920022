import styles from './onSite.css?inline'
import type { ShownOnSite, ToSite } from './talk'

type News = Extract<ToSite, { kind: 'news' }>

const ICON =
  'M3 20l1.3 -3.9c-2.324 -3.437 -1.426 -7.872 2.1 -10.374c3.526 -2.501 8.59 -2.296 11.845 .48c3.255 2.777 3.695 7.266 1.029 10.501c-2.666 3.235 -7.615 4.215 -11.574 2.293l-4.7 1'

/** Narrow screens, and phones held across. */
const PHONE = '(max-width: 600px), (max-height: 500px) and (pointer: coarse)'

function make<Name extends keyof HTMLElementTagNameMap>(name: Name, className: string, text = '') {
  const element = document.createElement(name)
  element.className = className
  element.textContent = text
  return element
}

/**
 * The chat button, the preview of answers and the window on a company's page. They stand in a tree of their own beside
 * the page's body, so that neither side's styles reach the other.
 */
export function drawing(frame: HTMLIFrameElement) {
  const host = document.createElement('div')
  // Nothing but this wins over every rule of the page.
  const set = (name: string, value: string) => host.style.setProperty(name, value, 'important')
  const own = { all: 'initial', position: 'fixed', 'z-index': '2147483000', display: 'none' }
  for (const [name, value] of Object.entries(own)) set(name, value)
  const root = host.attachShadow({ mode: 'open' })
  addStyles(root)

  const box = make('div', 'box')
  const button = make('button', 'button')
  button.type = 'button'
  const count = make('span', 'count')
  button.append(icon(), count)
  const news = make('div', '')
  // Screen readers tell what comes into an element that was there before.
  const told = make('div', '')
  told.setAttribute('role', 'status')
  const note = make('button', 'note')
  const close = make('button', 'close', '×')
  told.append(note)
  news.append(told, close)
  close.addEventListener('click', () => preview(false))
  frame.className = 'window'
  box.append(news, button, frame)
  root.append(box)
  preview(false)

  const phone = matchMedia(PHONE)
  let look: ShownOnSite | undefined
  let isOpen = false
  let isWide = false
  let unseen = 0
  let card = 0

  function preview(isShown: boolean): void {
    news.className = isShown ? 'news' : ''
    note.hidden = close.hidden = !isShown
  }

  function draw(next = look): void {
    look = next
    if (!look) return
    const isPhone = phone.matches
    const { edge, left, side, bottom, shown } = isPhone ? look.phone : look.desktop
    const hasButton = shown === 'always' || (shown === 'talking' && (look.hasTalked || unseen > 0))
    box.className = [
      'box',
      edge && 'edge',
      left && 'left',
      isPhone && 'phone',
      isWide && 'wide',
      isOpen ? 'open' : card && 'card',
    ]
      .filter(Boolean)
      .join(' ')
    button.hidden = isOpen || !hasButton
    count.hidden = !unseen
    count.textContent = unseen > 99 ? '99+' : String(unseen)
    button.setAttribute('aria-label', unseen ? `${look.chat}, ${look.news}: ${unseen}` : look.chat)
    frame.title = look.chat
    const sizes = {
      '--main': look.colour,
      '--letters': look.letters,
      '--side': `${side}px`,
      '--bottom': `${bottom}px`,
      '--width': `${look.desktop.width}px`,
      '--height': `${look.desktop.height}px`,
      '--card': `${card}px`,
      '--share': `${look.phone.share / 100}`,
    }
    for (const [name, value] of Object.entries(sizes)) box.style.setProperty(name, value)
  }
  phone.addEventListener('change', () => draw())
  keepAboveKeyboard(box)

  // The frame has to load before anything is known of the look.
  document.documentElement.append(host)

  return {
    button,
    note,
    close,
    /** Draws the button; without a look nothing stays to be seen. */
    draw(next?: ShownOnSite): void {
      set('display', next ? 'block' : 'none')
      draw(next)
    },
    /** Shows how many answers wait, with the newest where the company wants that; none without `next`. */
    showNews(next?: News): void {
      unseen = next?.unseen ?? 0
      const hasText = !!look?.preview && !!next?.text && unseen > 0
      preview(hasText)
      if (hasText) {
        note.replaceChildren(make('b', '', next.name), make('span', '', next.text))
        close.setAttribute('aria-label', next.close)
      }
      draw()
    },
    /** The frame shows a card of this height, until the chat takes its place; none with 0. */
    showCard(height: number): void {
      card = height
      draw()
    },
    place(open: boolean, wide = false): void {
      isOpen = open
      isWide = wide
      draw()
    },
  }
}

/** Pages may forbid style elements, but not this; older browsers know only the element. */
function addStyles(root: ShadowRoot): void {
  if ('adoptedStyleSheets' in root) {
    const sheet = new CSSStyleSheet()
    sheet.replaceSync(styles)
    root.adoptedStyleSheets = [sheet]
  } else (root as ShadowRoot).append(make('style', '', styles))
}

function icon(): SVGSVGElement {
  const space = 'http://www.w3.org/2000/svg'
  const picture = document.createElementNS(space, 'svg')
  picture.setAttribute('viewBox', '0 0 24 24')
  picture.setAttribute('aria-hidden', 'true')
  const path = document.createElementNS(space, 'path')
  path.setAttribute('d', ICON)
  picture.append(path)
  return picture
}

/** On phones the window ends where the soft keyboard begins. */
function keepAboveKeyboard(box: HTMLElement): void {
  const screen = window.visualViewport
  const measure = () => {
    // A magnified page is smaller too, but nothing covers it.
    if (!screen || screen.scale > 1) return
    const covered = Math.max(0, innerHeight - screen.height - screen.offsetTop)
    box.style.setProperty('--covered', `${covered}px`)
    box.style.setProperty('--seen', `${screen.height}px`)
  }
  screen?.addEventListener('resize', measure)
  screen?.addEventListener('scroll', measure)
}
