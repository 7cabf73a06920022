import type { Message } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { sharedEnds } from '@/contract/text/sharedEnds'
import { escapeHtmlEntities } from '@/www/common/util/markup'
import { breakLines, htmlToPlain } from '@/www/common/util/plainText'
import { textOf } from '@/www/shared/messages/plainText'
import { readMessage } from '@/www/shared/messages/readMessage'

/** A tag, a reference or a single sign of a message, with what the text box has of it, and where. */
interface Piece {
  source: string
  text: string
  begin: number
  end: number
}

const PIECE = /<[^>]*>|&(?:[a-z][a-z\d]*|#\d+|#x[\da-f]+);|[^]/gi

const isTag = ({ source }: Piece) => source.length > 1 && source.startsWith('<')
const isLook = (piece: Piece) => isTag(piece) && !/^<br\b/i.test(piece.source)

const breaksIn = (markup: string) => breakLines(markup).split('\n').length

function piecesOf(markup: string): Piece[] {
  let begin = 0
  let before = ''
  return Array.from(markup.matchAll(PIECE), ({ 0: source, index }) => {
    const rest = index + source.length === markup.length ? '' : '.'
    let text = source
    if (source.length > 1)
      text = source.startsWith('<')
        ? '\n'.repeat(breaksIn(before + source + rest) - breaksIn(`${before}.`))
        : htmlToPlain(`.${source}`).slice(1)
    before = source
    const end = begin + text.length
    const piece = { source, text, begin, end }
    begin = end
    return piece
  })
}

/** Which pieces stand for a part of the text; nothing where looks would go with it. */
function placeOf(
  pieces: readonly Piece[],
  from: number,
  to: number,
): [first: number, next: number] | undefined {
  if (from === to) {
    const before = pieces.findLastIndex(({ text, end }) => text && end === from)
    const behind = pieces.findIndex(({ text, begin }) => text && begin === from)
    // What is typed where a line begins belongs to that line.
    const isBehind = behind >= 0 && !isTag(pieces[behind]!) && (before < 0 || isTag(pieces[before]!))
    const place = isBehind ? behind : before + 1
    return [place, place]
  }
  const first = pieces.findIndex(({ text, begin }) => text && begin === from)
  const last = pieces.findLastIndex(({ text, end }) => text && end === to)
  return first < 0 || last < 0 || pieces.slice(first, last + 1).some(isLook) ? undefined : [first, last + 1]
}

/**
 * A message of the company as its text stands in the box by now: pictures, links and looks, which the box can't hold, stay around the
 * words that were changed. Nothing where it can't be told what is to become of them.
 */
export function reworded(message: Message, text: string): string | undefined {
  const { content, extra } = readMessage(message)
  const markup = escapeHtmlEntities(String(extra.edited_content || content.content).replace(/\r\n?/g, '\n'))
  if (!/<(?!br\b)[a-z]/i.test(markup)) return plainAsMarkup(text)

  const former = textOf(message)
  const pieces = piecesOf(markup)
  if (pieces.map((piece) => piece.text).join('') !== former) return undefined
  const [from, behind] = sharedEnds(former, text)
  const place = placeOf(pieces, from, former.length - behind)
  if (!place) return undefined
  const typed = plainAsMarkup(text.slice(from, text.length - behind)).replaceAll('\n', '<br>')
  const sources = pieces.map(({ source }) => source)
  return [...sources.slice(0, place[0]), typed, ...sources.slice(place[1])].join('')
}
