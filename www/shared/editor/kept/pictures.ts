import { Boot, type SlateElement } from '@wangeditor-next/editor'
import { attributesOf, openingTag, type Attributes } from './attributes'

/** The library's own form of a picture, with the attributes that it came with. */
interface Picture {
  type: 'image'
  src: string
  alt?: string
  /** Where a click on it leads. */
  href?: string
  style?: { width?: string; height?: string }
  kept?: Attributes
  children: [{ text: '' }]
}

function parsePicture(element: Element): Picture {
  const { src, alt, dataset, style } = element as HTMLImageElement
  return {
    type: 'image',
    src: element.getAttribute('src') ?? src,
    alt,
    href: dataset.href ?? '',
    style: {
      width: style.width || (element.getAttribute('width') ?? ''),
      height: style.height || (element.getAttribute('height') ?? ''),
    },
    kept: attributesOf(element),
    children: [{ text: '' }],
  }
}

/** What the agent changed since it came; platforms rely on all the rest, such as "data-ratio". */
function write({ src, alt = '', href = '', style: size = {}, kept = [] }: Picture): string {
  const element = new DOMParser().parseFromString(openingTag('img', kept), 'text/html').images[0]!
  const before = parsePicture(element)
  if (src !== before.src) element.setAttribute('src', src)
  if (alt !== before.alt) element.alt = alt
  if (href !== before.href) element.dataset.href = href
  for (const side of ['width', 'height'] as const) {
    const length = size[side] ?? ''
    if (length !== before.style![side]) element.style[side] = /^\d+$/.test(length) ? `${length}px` : length
  }
  return openingTag('img', attributesOf(element))
}

/** Pictures leave every editor with the attributes they had, and never with markup made of them. */
export function keepPictures(): void {
  Boot.registerParseElemHtml({
    selector: 'img:not([data-w-e-type])',
    parseElemHtml: (element) => parsePicture(element) as unknown as SlateElement,
  })
  Boot.registerElemToHtml({ type: 'image', elemToHtml: (node) => write(node as unknown as Picture) })
}
