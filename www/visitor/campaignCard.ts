/*
 * Builds a campaign's card from plain DOM elements: a header, an optional picture, the texts, the
 * buttons and a message bar. `campaignCard` only returns the element; placing and removing it is
 * left to the caller. What the visitor does leaves through the callbacks of `Surroundings`, apart
 * from links and copying, which are handled here.
 */
import { buttonAct } from '@/contract/campaignButtons'
import type { CampaignAppearance, CampaignButton } from '@/contract/campaigns'
import type { CardWords } from '@/contract/visitorLink'
import { isWebAddress } from '@/contract/storedText'
import { callLink } from '@/contract/text/callLink'
import { copyTxt } from '@/www/common/util/clipboard'
import './styles/campaignCard.css'
import { themeStyle } from '../common/colours'

interface Surroundings {
  words: CardWords
  /** The address of the picture. */
  picture: string
  /** Stands where the picture is still missing. */
  placeholder?: string
  /** Brings a text into the conversation. */
  say(text: string): void
  close(): void
}

const COPIED_SHOWN = 2_000

function make<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  className: string,
  given: Partial<HTMLElementTagNameMap[Name]> = {},
): HTMLElementTagNameMap[Name] {
  // Sets properties, not attributes, so texts given as `textContent` are never parsed as markup.
  return Object.assign(document.createElement(name), { className, ...given })
}

const asButton = (className: string, given: Partial<HTMLButtonElement>) =>
  make('button', className, { type: 'button', ...given })

/**
 * The card of a campaign, as visitors see it on the company's pages and agents in the preview. Without a framework: it
 * stands there before anybody has asked for the chat.
 */
export function campaignCard(
  { displayimg, title, subtitle, buttons, enablemsg }: CampaignAppearance,
  surroundings: Surroundings,
): HTMLElement {
  const { words, picture, placeholder, close } = surroundings
  const head = make('header', '', { textContent: words.tag })
  head.append(asButton('close', { textContent: '×', ariaLabel: words.close, onclick: close }))
  const card = make('section', 'campaign-card', { ariaLabel: title || words.tag })
  card.append(head)
  // Without an address the placeholder stands in; without `displayimg` neither is shown.
  if (displayimg && picture) card.append(make('img', '', { src: picture, alt: '' }))
  else if (displayimg && placeholder) card.append(make('p', 'placeholder', { textContent: placeholder }))

  const body = make('div', 'body')
  if (title) body.append(make('p', 'title', { textContent: title }))
  if (subtitle) body.append(make('p', 'subtitle', { textContent: subtitle }))
  body.append(...buttons.map((button) => drawButton(button, surroundings)))
  // A card without title, subtitle and buttons gets no empty box.
  if (body.childElementCount) card.append(body)
  if (enablemsg) card.append(messageBar(surroundings))
  return card
}

function drawButton(button: CampaignButton, { words, say, close }: Surroundings): HTMLElement {
  const { acttype, text, data = '', style, color } = button
  const className = style ? 'act solid' : 'act'
  const leading = (href: string) =>
    make('a', className, { textContent: text, href, target: '_blank', rel: 'noopener' })
  const acting = (onclick: (event: MouseEvent) => void) => asButton(className, { textContent: text, onclick })
  const copy = ({ currentTarget }: MouseEvent) => {
    // `currentTarget` is null once the event is over, so the button is kept for the timer.
    const pressed = currentTarget as HTMLElement
    // If copying fails, the label stays as it is.
    if (!copyTxt(data)) return
    pressed.textContent = words.copied
    setTimeout(() => (pressed.textContent = text), COPIED_SHOWN)
  }
  // A table of functions, so only the chosen kind of element is created.
  const drawn = {
    [buttonAct.send]: () => acting(() => say(text)),
    [buttonAct.call]: () => leading(callLink(data)),
    // Other addresses would run in the visitor's page.
    [buttonAct.open]: () => (isWebAddress(data) ? leading(data) : acting(close)),
    [buttonAct.close]: () => acting(close),
    [buttonAct.copy]: () => acting(copy),
  }[acttype]()
  // `setProperty` also takes custom properties, which can't be assigned by name on `style`.
  for (const [name, value] of Object.entries(themeStyle(color))) drawn.style.setProperty(name, value)
  return drawn
}

/** Whoever writes here begins the conversation with it. */
function messageBar({ words, say }: Surroundings): HTMLElement {
  const field = make('input', '', { placeholder: words.input, ariaLabel: words.input, maxLength: 1_000 })
  // While characters are composed, Enter belongs to the input method.
  field.addEventListener('keydown', (event) => {
    // Some browsers report the Enter that ends a composition with `isComposing` already false, but
    // with `keyCode` 229. Stopping the key keeps the form from being submitted.
    if (event.key === 'Enter' && (event.isComposing || event.keyCode === 229)) event.preventDefault()
  })
  const bar = make('form', 'bar')
  // Given no type, this button submits the form, so a click and Enter take the same path.
  bar.append(field, make('button', 'send', { textContent: '➤', ariaLabel: words.send }))
  bar.addEventListener('submit', (event) => {
    // Otherwise the browser would submit the form itself and leave the page.
    event.preventDefault()
    const text = field.value.trim()
    // Blanks alone are trimmed to nothing and begin no conversation.
    if (text) say(text)
  })
  return bar
}
