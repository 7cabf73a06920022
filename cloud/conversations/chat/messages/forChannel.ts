import { channelCan } from '@/contract/channelRules'
import { contentType } from '@/contract/enums'
import type { MessageContents, MessageExtra } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { linesOf } from '@/contract/text/markupWords'
import { attribute, LINK, writtenOut } from '@/contract/text/writtenLinks'
import type { Said } from '../acts/say'

export interface Sayable {
  contenttype: number
  content: object
  extra?: MessageExtra
}

const PICTURE = /<img\b[^<>]*>/gi
const LINKED_PICTURE = /(<a\b[^<>]*>)\s*(<img\b[^<>]*>)\s*(<\/a>)/gi

/** Markup as text whose links are kept or written out. */
function textIn(markup: string, hasLinks: boolean): string {
  const links = markup.match(LINK) ?? []
  // Private characters stand for them meanwhile.
  const text = plainAsMarkup(linesOf(markup.replaceAll('\ue000', '').replace(LINK, '\ue000')))
  return text.replaceAll('\ue000', () => {
    const link = links.shift()!
    return hasLinks ? link : writtenOut(link)
  })
}

/**
 * What the company has written with looks, as a channel takes it. Without formatted texts, the address of a link stands behind its
 * words, and pictures go as messages of their own, between the texts around them. Buttons stay below all.
 */
export function forChannel(channel: number, said: Sayable): Sayable[] {
  if (said.contenttype !== contentType.txt || channelCan(channel, 'richText')) return [said]
  const markup = (said.content as MessageContents['txt']).content.replace(LINKED_PICTURE, '$2$1$3')
  const pictures = markup.match(PICTURE) ?? []
  const hasLinks = channelCan(channel, 'textLinks')
  if (!pictures.length && (hasLinks || !/<a\b/i.test(markup))) return [said]

  const { buttons, node: _, ...marks } = said.extra ?? {}
  const extra = said.extra && marks
  const parts = markup.split(PICTURE).flatMap((text, place): Sayable[] => {
    const content = textIn(text, hasLinks)
    const url = attribute(pictures[place] ?? '', 'src')
    return [
      ...(content ? [{ contenttype: contentType.txt, content: { content }, extra }] : []),
      ...(url ? [{ contenttype: contentType.img, content: { url, thumburl: url }, extra }] : []),
    ]
  })
  return parts.map((part, place) =>
    buttons && place === parts.length - 1 ? { ...part, extra: said.extra } : part,
  )
}

/** A message as it is sent, with its options inside. */
export const asSaid = ({ contenttype, content, extra }: Sayable): Pick<Said, 'contenttype' | 'content'> => ({
  contenttype,
  content: JSON.stringify(extra ? { ...content, extra: JSON.stringify(extra) } : content),
})
